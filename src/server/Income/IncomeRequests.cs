using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Books the income and wages of areas. The client decides when; the server computes the amounts.</summary>
sealed class IncomeRequests
{
    const int MaxGuests = 100;

    [Request(Net_income, "area")]
    [Request(Net_activityIncome, "activity area")]
    Answer? BookIncome(Area area)
    {
        area.RequireBuilt();
        var cash = area.Venue.BookIncome(area);
        return cash == 0 ? null : Booked(area, new Booked(IsIncome: true, Rules.Booked.Timed, area.Id, cash));
    }

    [Request(Net_pay, "area")]
    [Request(Net_activityPay, "activity area")]
    Answer? BookPay(Area area)
    {
        area.RequireBuilt();
        var cash = area.Venue.BookPay(area, out var hasLeft);
        if (cash == 0 && !hasLeft) return null;
        return
        [
            hasLeft ? area.StaffChanged(leftByThemselves: true) : null,
            .. Booked(area, new Booked(IsIncome: false, Rules.Booked.Timed, area.Id, cash)),
        ];
    }

    /// <summary>Collects the money that guests have left in an area.</summary>
    [Request(Net_immediateIncome, "area note count 1")]
    Answer? CollectMoney(Player player, Area area, int note, int count) =>
        count is < 1 or > MaxGuests ? throw Refuse.BadRequest : Collect(player, area, note, count);

    /// <summary>Books one served guest. The index is echoed so that the client knows which progress bar completed.</summary>
    [Request(Net_immediateIncome, "area index isProductionArea 2")]
    [Request(Net_activityImmediateIncome, "activity area index")]
    Answer? Serve(Player player, Area area, int index, bool isProductionArea = false) => Collect(player, area, index, 1);

    static Answer? Collect(Player player, Area area, int index, int guests)
    {
        area.RequireBuilt();
        guests = player.Server.Economy.TakesPayments(area) ? area.Payments.Take(guests, player.Server.Now) : 0;
        var cash = area.Venue.BookPayments(area, guests);
        player.Count(Counter.GuestPayments, guests);
        return Booked(area, new Booked(IsIncome: true, Rules.Booked.Immediate, area.Id, cash, index));
    }

    static Answer Booked(Area area, Booked booked) => [Answer.Primary(booked), area.Venue.Balances()];
}

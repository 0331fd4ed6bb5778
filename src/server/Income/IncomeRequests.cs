using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Books what areas earn and cost. The client says when, the amounts are the server's own.</summary>
sealed class IncomeRequests
{
    const int MostGuests = 100;

    [Request(Net_income, "area")]
    [Request(Net_activityIncome, "activity area")]
    Answer? BookIncome(Area area)
    {
        area.MustBeBuilt();
        var cash = area.Venue.BookIncome(area);
        return cash == 0 ? null : Booked(area, new Booked(IsIncome: true, Rules.Booked.Timed, area.Id, cash));
    }

    [Request(Net_pay, "area")]
    [Request(Net_activityPay, "activity area")]
    Answer? BookPay(Area area)
    {
        area.MustBeBuilt();
        var cash = area.Venue.BookPay(area, out var hasLeft);
        if (cash == 0 && !hasLeft) return null;
        return
        [
            hasLeft ? area.StaffChanged(leftByThemselves: true) : null,
            .. Booked(area, new Booked(IsIncome: false, Rules.Booked.Timed, area.Id, cash)),
        ];
    }

    /// <summary>Money that guests have left in an area is picked up.</summary>
    [Request(Net_immediateIncome, "area note count 1")]
    Answer? CollectMoney(Player player, Area area, int note, int count) =>
        count is < 1 or > MostGuests ? throw Refuse.BadRequest : Collect(player, area, note, count);

    /// <summary>A guest has been served; the index tells the client which bar is full.</summary>
    [Request(Net_immediateIncome, "area index _ 2")]
    [Request(Net_activityImmediateIncome, "activity area index")]
    Answer? Serve(Player player, Area area, int index) => Collect(player, area, index, 1);

    static Answer? Collect(Player player, Area area, int index, int guests)
    {
        area.MustBeBuilt();
        guests = area.Payments.Take(guests, player.World.Now);
        var cash = area.Venue.BookPayments(area, guests);
        player.Count(Counter.GuestPayments, guests);
        return Booked(area, new Booked(IsIncome: true, Rules.Booked.Immediate, area.Id, cash, index));
    }

    static Answer Booked(Area area, Booked booked) => [Answer.Naming(booked), area.Venue.Balances()];
}

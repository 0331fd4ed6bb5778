using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Venue
{
    /// <summary>What multiplies the income that is booked here now.</summary>
    internal Boosts Boosts => new(
        DoubleBuff: BuffEnd > World.Now,
        PromotionAds: Player.RunningPromotion,
        DoubleProduction: Player.Raffle.DoubleEarningsEnd > World.Now);

    /// <summary>An activity map earns only as long as its activity is open.</summary>
    internal bool IsEarning => !IsActivity || World.Activities.Of(this) is { } activity && activity.IsOpen(World.Now);

    /// <summary>Books what an area has earned by the clock since the last time.</summary>
    internal long BookIncome(Area area)
    {
        var daily = World.Economy.Boosted(World.Economy.DailyIncome(area, Player), Boosts);
        return Earn(area.Income.Take(daily, World.Now));
    }

    /// <summary>What so many guests pay in an area.</summary>
    internal long BookPayments(Area area, int guests)
    {
        var payment = World.Economy.GuestPayment(area, Player);
        var boosted = World.Economy.Boosted(payment, Boosts, IsProductionArea(area.Id));
        return Earn(guests * (long)boosted);
    }

    /// <summary>
    /// Pays the staff of an area for the time since the last pay. Where the cash does not reach, the last hired leaves.
    /// </summary>
    internal long BookPay(Area area, out bool hasLeft)
    {
        var due = area.Pay.Take(IsEarning ? World.Economy.Pay(area) : 0, World.Now);
        var paid = Math.Min(due, Cash);
        Cash -= paid;
        hasLeft = paid < due;
        if (hasLeft) area.DismissLast();
        return paid;
    }

    /// <summary>Books what the client has not asked for yet.</summary>
    internal void BookOpen()
    {
        foreach (var area in Areas.Where(area => area.IsBuilt))
        {
            BookIncome(area);
            BookPay(area, out _);
        }
    }

    /// <summary>The time until now earns nothing, or has been paid for in another way.</summary>
    internal void SkipOpen()
    {
        foreach (var area in Areas) area.Income.Since = area.Pay.Since = World.Now;
    }

    long Earn(long cash)
    {
        if (!IsEarning) return 0;
        GrantCash(cash);
        if (IsActivity) ActivityIncome = Math.Min(MostCash, ActivityIncome + cash);
        return cash;
    }
}

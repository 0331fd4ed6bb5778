using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Venue
{
    /// <summary>The income multipliers that are active now.</summary>
    internal Boosts Boosts => new(
        DoubleBuff: BuffEnd > Server.Now,
        PromotionAds: Player.RunningPromotion,
        DoubleProduction: Player.Raffle.DoubleEarningsEnd > Server.Now);

    /// <summary>An activity map earns only as long as its activity is open.</summary>
    internal bool IsEarning => !IsActivity || Server.Activities.Of(this) is { } activity && activity.IsOpen(Server.Now);

    /// <summary>The time until which the map has earned, which an activity's end limits.</summary>
    long EarnedUntil => Math.Min(Player.PresentUntil, Server.Activities.Of(this)?.End ?? long.MaxValue);

    /// <summary>How much of the time since the player left the map earns.</summary>
    internal long PaidSecondsAway => Math.Clamp(EarnedUntil - LeftAt, 0, MaxOfflineSeconds);

    /// <summary>
    /// What the map has earned since the player left it, as far as that is not booked. The boosts that the player left running
    /// count until they end.
    /// </summary>
    internal long IncomeAway
    {
        get
        {
            if (LeftAt == 0) return 0;
            var income = 0.0;
            var (from, until) = (LeftAt, LeftAt + PaidSecondsAway);
            foreach (var end in new[] { BuffEnd, PromotionEnd, until }.Order())
            {
                var boosts = new Boosts(DoubleBuff: BuffEnd > from, PromotionAds: PromotionEnd > from ? PromotionAds : 0);
                var to = Math.Clamp(end, from, until);
                income += Server.Economy.Boosted(DailyIncome, boosts) * (to - from) / Economy.Day;
                from = to;
            }
            return (long)income;
        }
    }

    /// <summary>Whether an activity's end is still to be settled.</summary>
    internal bool AwaitsSettlement => !IsSettled && Server.Activities.Of(this) != null;

    /// <summary>Books the area's timed income since the last booking.</summary>
    internal long BookIncome(Area area)
    {
        var daily = Server.Economy.Boosted(Server.Economy.DailyIncome(area, Player), Boosts);
        return Earn(area.Income.Take(daily, EarnedUntil));
    }

    /// <summary>Books the payments of this many guests.</summary>
    internal long BookPayments(Area area, int guests)
    {
        var payment = Server.Economy.GuestPayment(area, Player);
        var boosted = Server.Economy.Boosted(payment, Boosts, IsProductionArea(area.Id));
        return IsEarning ? Earn(guests * (long)boosted) : 0;
    }

    /// <summary>
    /// Pays the area's wages since the last booking. If the cash, with all income earned until now, does not even cover what the
    /// previous booking left unpaid, that debt is cancelled and the newest staff member leaves; the first cook stays, so that the
    /// player can always earn again.
    /// </summary>
    internal long BookPay(Area area, out bool hasLeft)
    {
        if (Cash < (long)area.Pay.Rest) BookIncome();
        var isOverdue = Cash < (long)area.Pay.Rest;
        var paid = PayWages(area);
        if (isOverdue) area.Pay.Rest = 0;
        hasLeft = isOverdue && area.Staff.Count > area.StartingStaff;
        if (hasLeft) area.DismissLast();
        return paid;
    }

    /// <summary>
    /// Books the income and wages that the client has not requested yet. No staff are dismissed, because no
    /// message would report it.
    /// </summary>
    internal void BookPending()
    {
        BookIncome();
        foreach (var area in Areas.Where(area => area.IsBuilt)) PayWages(area);
    }

    /// <summary>Discards the unbooked time, because it earns nothing or was booked as offline earnings.</summary>
    internal void DiscardPending()
    {
        foreach (var area in Areas) area.Income.Since = area.Pay.Since = Server.Now;
    }

    internal void CountActivityIncome(long cash)
    {
        if (IsActivity) ActivityIncome = Math.Min(MaxCash, ActivityIncome + cash);
    }

    void BookIncome()
    {
        foreach (var area in Areas.Where(area => area.IsBuilt)) BookIncome(area);
    }

    /// <summary>Pays the area's wages as far as the cash covers them. The rest stays a debt.</summary>
    long PayWages(Area area)
    {
        var due = area.Pay.Take(Server.Economy.Pay(area), EarnedUntil);
        var paid = Math.Min(due, Cash);
        Cash -= paid;
        area.Pay.Rest += due - paid;
        return paid;
    }

    long Earn(long cash)
    {
        GrantCash(cash);
        CountActivityIncome(cash);
        return cash;
    }
}

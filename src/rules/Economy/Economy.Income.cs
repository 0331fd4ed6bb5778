namespace Quarnel.Rules;

public sealed partial class Economy
{
    /// <summary>
    /// What one guest pays in an area: at least 1 if any facility earns, otherwise 0, and 0 during construction.
    /// </summary>
    public long GuestPayment(IArea area, IPerks perks)
    {
        var value = Earned(area, step => step.Profit) * (1 + RecipeBonus(area.AreaId, perks) / 100.0)
            * TeamFactor(area, needed: 1);
        return value > 0 ? Math.Max(1, WithPerks(value, StaffTrait.Earnings, area, perks)) : 0;
    }

    /// <summary>Guests pay only where staff serve them, unless the area has no places for staff.</summary>
    public bool TakesPayments(IArea area) =>
        area.Staff.Count > 0 || tables.Row("SceneAreaNumber", area.AreaId).Int("staff_max") == 0;

    /// <summary>Whether an area earns nothing until staff are hired.</summary>
    public bool IsIdle(IArea area, IPerks perks) => !TakesPayments(area) && GuestPayment(area, perks) > 0;

    /// <summary>An area's income per game day, excluding guest payments. It needs no staff, but staff raise it.</summary>
    public long DailyIncome(IArea area, IPerks perks) => WithPerks(
        Earned(area, step => step.DailyProfit) * TeamFactor(area, needed: 0), StaffTrait.DailyIncome, area, perks);

    /// <summary>An area's total income per game day.</summary>
    public long Income(IArea area, IPerks perks) =>
        DailyIncome(area, perks) + (TakesPayments(area) ? PaymentsPerDay * GuestPayment(area, perks) : 0);

    public long Income(IEnumerable<IArea> areas, IPerks perks) => areas.Sum(area => Income(area, perks));

    /// <summary>The wages of an area's staff per game day.</summary>
    public long Pay(IArea area)
    {
        if (area.Staff.Count == 0) return 0;
        var rules = tables.Row("SceneAreaNumber", area.AreaId);
        var payments = Day / (rules.Int("staff_expense_cd") + 1);
        var payment = tables.Row("SceneAreaStaffSpecies", rules.Int("staff_id")).Int("settlement_price");
        return (long)area.Staff.Count * payment * payments;
    }

    public long Pay(IEnumerable<IArea> areas) => areas.Sum(Pay);

    /// <summary>Applies the boosts to online income. The production boost doubles only payments of the production area.</summary>
    public double Boosted(double amount, Boosts boosts, bool isProductionPayment = false)
    {
        if (boosts.DoubleBuff) amount *= 2;
        if (boosts.PromotionAds > 0) amount *= 1 + tables.Row("ActivityPromo", boosts.PromotionAds).Number("value") / 100;
        return boosts.DoubleProduction && isProductionPayment ? amount * 2 : amount;
    }

    /// <summary>
    /// The factor for employees beyond those needed. In a production area, the first few serve more guests instead.
    /// </summary>
    double TeamFactor(IArea area, int needed)
    {
        if (tables.Row("SceneAreaNumber", area.AreaId).Int("product_type") == 1) needed = ProductionCrew;
        return 1 + TeamBonus * Math.Max(0, area.Staff.Count - needed);
    }

    double Earned(IArea area, Func<FacilityStep, double> profit)
    {
        double sum = 0;
        if (!area.IsBuilt) return sum;
        foreach (var facility in area.Facilities)
            if (Facilities.At(facility) is { Kind: FacilityProfit.Earnings } step) sum += profit(step);
        return sum;
    }

    long WithPerks(double value, StaffTrait trait, IArea area, IPerks perks)
    {
        value = WithStaff(value, trait, area.Staff);
        value = WithCards(value, CardBonus.Earnings, area.AreaId, perks.CardEffects);
        return RoundDown(value * PassFactor(MapOf(area.AreaId), perks.ClaimedPassLevels));
    }
}

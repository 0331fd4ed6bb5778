using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Decides whether a staff trait or a card effect has anything to act on in an area.</summary>
sealed class BonusTargets(ExcelData tables)
{
    readonly FacilityCatalogue facilities = new(tables);

    public bool CanAct(StaffTrait trait, RowData area) => trait switch
    {
        StaffTrait.Earnings => Offers(area, step => step.Profit > 0),
        StaffTrait.DailyIncome => Offers(area, step => step.DailyProfit > 0),
        StaffTrait.UpgradePrice => HasCashUpgrades(area),
        StaffTrait.SponsorReward => tables.Rows("SceneArea", "area_id", "sponsor_car").Any(stop => MapOf(stop) == MapOf(area)),
        StaffTrait.BuildingTime or StaffTrait.OfflineTime => true,
        // ActionTime too: an area takes about as many payments a day however fast its staff serve.
        _ => false,
    };

    public bool CanAct(CardBonus bonus, RowData area) => bonus switch
    {
        CardBonus.Earnings => Offers(area, step => step.Profit > 0 || step.DailyProfit > 0),
        CardBonus.UpgradePrice => HasCashUpgrades(area),
        CardBonus.BuildPrice => tables.Row("SceneAreaNumber", area.id).Int("price") > 0,
        _ => false,
    };

    static int MapOf(RowData area) => area.Int("scene_id");

    /// <summary>A production area is upgraded as a whole, at a fixed price.</summary>
    bool HasCashUpgrades(RowData area) => tables.Row("SceneAreaNumber", area.id).Int("product_type") != 1
        && Offers(area, step => step is { CostsDiamonds: false, Price: > 0 });

    bool Offers(RowData area, Func<FacilityStep, bool> condition) => tables.Rows("SceneAreaFacility", "regionId", area.id)
        .SelectMany(facility => facilities.Line(facility.Int("itemId")))
        .Any(step => step.Kind == FacilityProfit.Earnings && condition(step));
}

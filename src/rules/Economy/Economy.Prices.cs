namespace Quarnel.Rules;

public sealed partial class Economy
{
    /// <summary>The cash price of building an area.</summary>
    public long BuildPrice(int area, IPerks perks) =>
        RoundDown(WithCards(tables.Row("SceneAreaNumber", area).Number("price"), CardBonus.BuildPrice, area, perks.CardEffects));

    /// <summary>An area's construction time in seconds, including the bonuses of all staff on the map.</summary>
    public int BuildSeconds(int area, IEnumerable<int> staffOfMap, IPerks perks) =>
        (int)RoundDown(BuildTime(tables.Row("SceneAreaNumber", area).Int("build_time"), staffOfMap, perks));

    /// <summary>Applies the bonuses of the map's staff and of the construction manager to a construction time.</summary>
    public double BuildTime(double seconds, IEnumerable<int> staffOfMap, IPerks perks)
    {
        seconds = WithStaff(seconds, StaffTrait.BuildingTime, staffOfMap);
        return perks.HasManager(GeneralManager.Construction)
            ? seconds * ManagerValue(GeneralManager.Construction) / 100
            : seconds;
    }

    /// <summary>The diamond price of finishing a construction immediately.</summary>
    public int FinishBuildPrice(double secondsLeft) => (int)(Math.Ceiling(secondsLeft / 60) * Cost(CostRow.BuildMinutePrice));

    /// <summary>The price of upgrading a facility to a level: in cash, or in diamonds if its line costs diamonds.</summary>
    public long UpgradePrice(IArea area, FacilityStep next, IPerks perks)
    {
        if (next.CostsDiamonds) return RoundDown(next.Price);
        var price = RoundDown(WithStaff(next.Price, StaffTrait.UpgradePrice, area.Staff));
        return RoundDown(WithCards(price, CardBonus.UpgradePrice, area.AreaId, perks.CardEffects));
    }

    /// <summary>The price of a person on the talent market. The first hire for an area costs the same for everyone.</summary>
    public int HirePrice(int person, bool isFirst) =>
        isFirst ? (int)Cost(CostRow.FirstHirePrice) : tables.Row("StaffList", person).Int("employ_price");

    /// <summary>The most cash that a player who is short of it can be given for one purchase.</summary>
    public long MaxPriceDifference(IEnumerable<IArea> areas, IPerks perks) => PriceDifferenceDays * Income(areas, perks);

    /// <summary>The diamond price of finishing a running production immediately.</summary>
    public int FinishProductionPrice(int map, double secondsLeft) =>
        (int)Math.Ceiling(secondsLeft / Math.Max(1, Cost(CostRow.ProductionPriceSeconds)))
            * tables.Row("SceneNumber", map).Int("proc_time_price");

    /// <summary>The maximum time for which a map earns offline, in seconds.</summary>
    public int OfflineSeconds(IEnumerable<int> staffOfMap, IPerks perks) =>
        (int)RoundDown(OfflineTime(Cost(CostRow.OfflineSeconds), staffOfMap, perks));

    /// <summary>Applies the bonuses of the map's staff and of the offline manager to an offline time limit.</summary>
    public double OfflineTime(double seconds, IEnumerable<int> staffOfMap, IPerks perks) =>
        WithStaff(seconds, StaffTrait.OfflineTime, staffOfMap)
        + (perks.HasManager(GeneralManager.Offline) ? ManagerValue(GeneralManager.Offline) : 0);

    int ManagerValue(GeneralManager manager) => tables.Row("GeneralManager", (int)manager).Int("value");
}

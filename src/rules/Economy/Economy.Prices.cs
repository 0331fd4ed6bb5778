namespace Quarnel.Rules;

public sealed partial class Economy
{
    /// <summary>Cash for building an area.</summary>
    public long BuildPrice(int area, IPerks perks) =>
        Whole(WithCards(tables.Row("SceneAreaNumber", area).Number("price"), CardBonus.BuildPrice, area, perks.CardEffects));

    /// <summary>Seconds that an area is being built, with the help of everybody employed on the map.</summary>
    public int BuildSeconds(int area, IEnumerable<int> staffOfMap, IPerks perks) =>
        (int)Whole(BuildTime(tables.Row("SceneAreaNumber", area).Int("build_time"), staffOfMap, perks));

    /// <summary>A building time after the help of the people on the map and of the construction manager.</summary>
    public double BuildTime(double seconds, IEnumerable<int> staffOfMap, IPerks perks)
    {
        seconds = WithStaff(seconds, StaffTrait.BuildingTime, staffOfMap);
        return perks.HasManager(GeneralManager.Construction) ? seconds * ManagerValue(GeneralManager.Construction) / 100 : seconds;
    }

    /// <summary>Diamonds that finish a building site at once.</summary>
    public int FinishBuildPrice(double secondsLeft) => (int)(Math.Ceiling(secondsLeft / 60) * Cost(302));

    /// <summary>What raising a facility to a level costs: cash, or diamonds where its line asks for them.</summary>
    public long UpgradePrice(IArea area, FacilityStep next, IPerks perks)
    {
        if (next.CostsDiamonds) return Whole(next.Price);
        var price = Whole(WithStaff(next.Price, StaffTrait.UpgradePrice, area.Staff));
        return Whole(WithCards(price, CardBonus.UpgradePrice, area.AreaId, perks.CardEffects));
    }

    /// <summary>Diamonds that finish a running production at once.</summary>
    public int FinishProductionPrice(int map, double secondsLeft) =>
        (int)Math.Ceiling(secondsLeft / Math.Max(1, Cost(2001))) * tables.Row("SceneNumber", map).Int("proc_time_price");

    /// <summary>The longest time away that a map earns for, in seconds.</summary>
    public int OfflineSeconds(IEnumerable<int> staffOfMap, IPerks perks) =>
        (int)Whole(OfflineTime(Cost(201), staffOfMap, perks));

    /// <summary>A time away that counts, after the help of the people on the map and of the offline manager.</summary>
    public double OfflineTime(double seconds, IEnumerable<int> staffOfMap, IPerks perks) =>
        WithStaff(seconds, StaffTrait.OfflineTime, staffOfMap)
        + (perks.HasManager(GeneralManager.Offline) ? ManagerValue(GeneralManager.Offline) : 0);

    int ManagerValue(GeneralManager manager) => tables.Row("GeneralManager", (int)manager).Int("value");
}

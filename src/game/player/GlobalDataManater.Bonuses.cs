using Quarnel.Rules;

namespace Quarnel;

/// <summary>The values that staff bonuses apply to.</summary>
public enum StaffAttributeType
{
    ImmediateRevenue = StaffTrait.Earnings,
    StaffTips = StaffTrait.Tips,
    AIActionTime = StaffTrait.ActionTime,
    UpgradePrice = StaffTrait.UpgradePrice,
    DancerDiamond = StaffTrait.DancerDiamond,
    FixedRevenue = StaffTrait.DailyIncome,
    BuildingTime = StaffTrait.BuildingTime,
    OfflineTime = StaffTrait.OfflineTime,
    SponsorReward = StaffTrait.SponsorReward,
}

public sealed partial class GlobalDataManater : IPerks
{
    IEnumerable<KeyValuePair<int, double>> IPerks.CardEffects => CardValueDatas;
    IEnumerable<int> IPerks.ClaimedPassLevels => PassportDataDic.Select(level => level.l);
    bool IPerks.HasManager(GeneralManager manager) => HaveManagerOf((int)manager);
    bool IPerks.HasRecipe(int recipe) => MaterialGet.Contains(recipe.ToString());

    /// <summary>
    /// Applies staff and general-manager bonuses to a value. Build time, offline time and sponsor rewards use the staff of the
    /// whole map; all other kinds use the staff of the area.
    /// </summary>
    /// <param name="mapId">Used only for offline time; all other kinds use the current map.</param>
    public float GetStaffAttribute(string regionId, float orginValue, StaffAttributeType staffAttributeType, string mapId) =>
        (float)(staffAttributeType switch
        {
            StaffAttributeType.BuildingTime => Economy.BuildTime(orginValue, GetCurMapData().Staff, this),
            StaffAttributeType.OfflineTime => Economy.OfflineTime(orginValue, GetMapData(mapId).Staff, this),
            StaffAttributeType.SponsorReward => Economy.WithStaff(orginValue, StaffTrait.SponsorReward, GetCurMapData().Staff),
            _ => Economy.WithStaff(orginValue, (StaffTrait)staffAttributeType, StaffOf(regionId)),
        });

    IReadOnlyCollection<int> StaffOf(string regionId) => GetCurMapData().FindRegionById(regionId)?.Staff ?? [];

    /// <summary>Applies the card effects of the given types that affect the area. The game does not use it.</summary>
    public float GetCardValue(string regionId, float originValue, IEnumerable<int> valueTypes)
    {
        double value = originValue;
        foreach (var type in valueTypes) value = Economy.WithCards(value, (CardBonus)type, regionId.ToInt(), CardValueDatas);
        return (float)value;
    }

    /// <summary>Multiplies a value by the map's earnings factor from the claimed pass levels. The game does not use it.</summary>
    public float GetTrafficPermitAttribute(string regionName, float orginValue, string mapId) =>
        (float)(orginValue * Economy.PassFactor(mapId.ToInt(), PassportDataDic.Select(level => level.l)));

    /// <summary>The electricity that an area uses, or would use if it were built.</summary>
    public int CalRegionConsumeByName(string regionName)
    {
        if (GetRegion(regionName) is { } region) return Economy.ElectricityUse(region);
        var area = MapTables.Area(m_mapId, regionName).Int("id");
        return Economy.ElectricityUse(area, Economy.Facilities.AtStart(area).Select(facility => facility.Facility));
    }

    /// <summary>Recalculates income after the cards, the pass or the tables have changed.</summary>
    void PerksChanged()
    {
        foreach (var map in maps.Values) map.UpdateIncomeAndPay();
    }
}

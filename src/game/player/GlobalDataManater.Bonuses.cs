using Manager;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>What people employed improve.</summary>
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

    /// <summary>
    /// A value after the bonuses of that kind: those of the area's staff, or of everybody on the map where build times,
    /// offline times and sponsors are concerned, and of the general managers.
    /// </summary>
    /// <param name="mapId">Asked for by offline times only; everything else looks at the current map.</param>
    public float GetStaffAttribute(string regionId, float orginValue, StaffAttributeType staffAttributeType, string mapId) =>
        (float)(staffAttributeType switch
        {
            StaffAttributeType.BuildingTime => Economy.BuildTime(orginValue, GetCurMapData().Staff, this),
            StaffAttributeType.OfflineTime => Economy.OfflineTime(orginValue, GetMapData(mapId).Staff, this),
            StaffAttributeType.SponsorReward => Economy.WithStaff(orginValue, StaffTrait.SponsorReward, GetCurMapData().Staff),
            _ => Economy.WithStaff(orginValue, (StaffTrait)staffAttributeType, StaffOf(regionId)),
        });

    IReadOnlyCollection<int> StaffOf(string regionId) => GetCurMapData().FindRegionById(regionId)?.Staff ?? [];

    /// <summary>A value after the card effects of those kinds that reach the area.</summary>
    public float GetCardValue(string regionId, float originValue, IEnumerable<int> valueTypes)
    {
        double value = originValue;
        foreach (var type in valueTypes) value = Economy.WithCards(value, (CardBonus)type, regionId.ToInt(), CardValueDatas);
        return (float)value;
    }

    /// <summary>A value times what the received levels of the pass multiply that map's earnings by.</summary>
    public float GetTrafficPermitAttribute(string regionName, float orginValue, string mapId) =>
        (float)(orginValue * Economy.PassFactor(mapId.ToInt(), PassportDataDic.Select(level => level.l)));

    /// <summary>The electricity that an area takes, or would take if it were built.</summary>
    public int CalRegionConsumeByName(string regionName)
    {
        if (GetRegion(regionName) is { } region) return Economy.ElectricityUse(region);
        var area = ExcelDataHelper.Instance.GetRow("SceneArea", ["area_id", regionName, "scene_id", m_mapId]).Int("id");
        return Economy.ElectricityUse(area, Economy.Facilities.AtStart(area).Select(facility => facility.Facility));
    }

    /// <summary>Cards, the pass or the tables have changed what the maps earn.</summary>
    void PerksChanged()
    {
        foreach (var map in maps.Values) map.UpdateIncomeAndPay();
    }
}

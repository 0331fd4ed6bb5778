using Quarnel.Rules;

namespace Quarnel;

/// <summary>One level of a map's dining room: a row of "RecipeProductLevel".</summary>
public readonly record struct DiningRoomInfo(
    int lv, long price, string picture, long profit, int exp, int cooktop_num, int chair_num,
    string wallpaper, string prop_1, string prop_2)
{
    /// <summary>The levels of the current map; the position in the list is the level.</summary>
    public static List<DiningRoomInfo> OfCurrentMap() =>
    [
        .. Tables.Rows("RecipeProductLevel", "scene", Player.m_mapId).Select(row =>
            new DiningRoomInfo(
                row.Int("lv"), (long)row.Number("price"), row.GetValue("picture"), (long)row.Number("profit"), row.Int("exp"),
                row.Int("cooktop_num"), row.Int("chair_num"), row.GetValue("wallpaper"), row.GetValue("prop_1"),
                row.GetValue("prop_2"))),
    ];

    /// <summary>What a guest would pay in an area at this level, with all of the player's bonuses.</summary>
    public long TotalIncome(IArea area) =>
        GlobalDataManater.Economy.GuestPayment(new Raised(area, lv + 1), Player);

    /// <summary>An area as it would be with every bought facility at a level or above.</summary>
    sealed record Raised(IArea Area, int Level) : IArea
    {
        public int AreaId => Area.AreaId;

        public bool IsBuilt => Area.IsBuilt;

        public IReadOnlyCollection<int> Staff => Area.Staff;

        public IEnumerable<Facility> Facilities => Area.Facilities
            .Where(facility => facility.Level > 0).Select(facility => facility with { Level = Math.Max(facility.Level, Level) });
    }
}

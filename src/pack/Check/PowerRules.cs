/*
 * Compares electricity supply and use per map in two extreme states. Check groups the areas by map
 * and chooses which areas count and how a facility's level is found. Compare turns that into Area
 * objects, lets Economy total both sides and reports a shortage.
 */
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Checks that a map's electricity supply covers its use, both at the start and at the highest levels.</summary>
sealed class PowerRules(ExcelData tables, Findings findings) : RuleGroup(tables, findings)
{
    readonly Economy economy = new(tables);

    public override void Check()
    {
        foreach (var map in Rows("SceneArea").GroupBy(area => area.GetValue("scene_id")))
        {
            var open = map.Where(area => Row("SceneAreaNumber", area.id).Int("open_type") == 0);
            // A piece with isOpen 0 starts at level 1, and one with isOpen 1 at level 0.
            Compare(map.Key, "at the start", open, piece => 1 - piece.Int("isOpen"));
            // The number of steps in a facility's line serves as its highest level, and here areas
            // that open later count too.
            Compare(map.Key, "at the highest levels", map, piece => economy.Facilities.Line(piece.Int("itemId")).Count);
        }
    }

    void Compare(string map, string when, IEnumerable<RowData> rows, Func<RowData, int> level)
    {
        var areas = rows.Select(row => new Area(int.Parse(row.id), Rows("SceneAreaFacility", "regionId", row.id)
            .Select(piece => new Facility(piece.Int("itemId"), level(piece))))).ToList();
        var (supply, use) = (economy.ElectricitySupply(areas), economy.ElectricityUse(areas));
        Expect("SceneAreaItemLvNum", supply >= use, $"{when} map {map} uses {use} electricity and supplies {supply}");
    }

    /// <summary>
    /// Presents table rows to Economy as built areas without staff, since no saved game exists
    /// here.
    /// </summary>
    sealed record Area(int AreaId, IEnumerable<Facility> Facilities) : IArea
    {
        public bool IsBuilt => true;
        public IReadOnlyCollection<int> Staff => [];
    }
}

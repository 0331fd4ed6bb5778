/*
 * Exports the facilities to a temporary workbook and compares it with the SceneAreaFacility table.
 * The ids must match as a whole, then each row's item and open flag are compared.
 */
using MiniExcelLibs;
using Quarnel.Pack;
using Quarnel.Rules;
using Quarnel.Rules.Generation;

namespace Quarnel.Data.Tests;

public sealed class FacilityExportTests
{
    [Fact]
    public void The_workbook_agrees_with_the_facility_table()
    {
        var file = Path.Join(Directory.CreateTempSubdirectory("quarnel-export-").FullName, "facilities.xlsx");
        FacilityExport.ExportExcel(file);
        // The query uses no header row, so cells are keyed by column letter: A is the id, D isOpen
        // and E itemId. The first three rows come before the data.
        var rows = MiniExcel.Query(file, sheetName: "csv").Cast<IDictionary<string, object>>().Skip(3).ToList();
        var table = GameTables.Load(GameTables.FindContent());

        // Map 3 is only announced, and has no layout.
        var facilities = table.Rows("SceneAreaFacility")
            .Where(row => table.Row("SceneArea", row.Int("regionId")).Int("scene_id") != 3);
        Assert.Equal(facilities.Select(row => row.id).Order(), rows.Select(row => $"{row["A"]}").Order());
        foreach (var row in rows)
        {
            var expected = table.Row("SceneAreaFacility", $"{row["A"]}");
            Assert.Equal($"{expected.Int("itemId")} {expected.Int("isOpen")}", $"{row["E"]} {row["D"]}");
        }
        Directory.Delete(Path.GetDirectoryName(file)!, recursive: true);
    }
}

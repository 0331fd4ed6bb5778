using Quarnel.Rules;
using Quarnel.Rules.Generation;

namespace Quarnel.Data.Tests;

public sealed class TablesTests
{
    static readonly ExcelData tables = GameTables.Load(GameTables.FindContent());
    static readonly Economy economy = new(tables);

    [Fact]
    public void A_new_player_can_pay_for_what_the_tutorial_asks()
    {
        var rooms = Number("SceneAreaNumber", "1011", "price") + Number("SceneAreaNumber", "1012", "price");
        var soupCounter = economy.Facilities.At(economy.Facilities.ItemOf(101400), 2)!.Price;
        Assert.InRange(rooms + soupCounter + Number("Cost", "1023", "numValue"), 1000, 20000);
    }

    [Fact]
    public void Exported_tables_round_trip()
    {
        var folder = Directory.CreateTempSubdirectory("tables").FullName;
        GameTables.Write(tables, folder);
        var again = ExcelData.ReadFolder(folder);
        foreach (var table in tables.tables)
            Assert.Equal(table.rowList.Select(row => row.Cells), again.Find(table.fileName)!.rowList.Select(row => row.Cells));
        Directory.Delete(folder, true);
    }

    static double Number(string table, string id, string column) => tables.Row(table, id).Number(column);
}

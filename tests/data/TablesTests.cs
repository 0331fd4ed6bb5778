/*
 * Tests the balance of the shipped tables and their export. The tables and the Economy built from
 * them are loaded once and only read. The balance tests put ranges on prices and incomes, so an
 * edit to the data can break them without any change to the code.
 */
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
        // Adds up two areas, the second level of the soup counter and Cost 1023; the sum must lie
        // between 1000 and 20000.
        var rooms = Number("SceneAreaNumber", "1011", "price") + Number("SceneAreaNumber", "1012", "price");
        var soupCounter = economy.Facilities.At(economy.Facilities.ItemOf(101400), 2)!.Price;
        Assert.InRange(rooms + soupCounter + Number("Cost", "1023", "numValue"), 1000, 20000);
    }

    /// <summary>An area gains least from staff when it has just opened.</summary>
    [Fact]
    public void No_employee_costs_more_than_they_bring()
    {
        // Compares each staff size with one fewer, starting from no employees, so the first one
        // who doesn't pay their way is named.
        foreach (var area in tables.Rows("SceneArea"))
            for (var staff = 1; staff <= Number("SceneAreaNumber", area.id, "staff_max"); staff++)
                Assert.True(NetIncome(area, staff) >= NetIncome(area, staff - 1), $"employee {staff} of area {area.id}");
    }

    [Fact]
    public void Exported_tables_round_trip()
    {
        var folder = Directory.CreateTempSubdirectory("tables").FullName;
        GameTables.Write(tables, folder);
        var again = ExcelData.ReadFolder(folder);
        // Compares the cells in row order, so a reordered row fails as well as a changed value.
        foreach (var table in tables.tables)
            Assert.Equal(table.rowList.Select(row => row.Cells), again.Find(table.fileName)!.rowList.Select(row => row.Cells));
        Directory.Delete(folder, true);
    }

    static long NetIncome(RowData row, int staff)
    {
        const int NoTraits = 1;
        // Takes the facilities that the area starts with, the case in which an employee brings in
        // least.
        var facilities = economy.Facilities.AtStart(row.Int("id")).Select(given => given.Facility);
        var area = new Area(row.Int("id"), [.. facilities], [.. Enumerable.Repeat(NoTraits, staff)]);
        // What the area earns minus what its staff is paid, without cards, managers or pass levels
        // to help.
        return economy.Income(area, Perks.None) - economy.Pay(area);
    }

    static double Number(string table, string id, string column) => tables.Row(table, id).Number(column);
}

/*
 * Checks the game's data rules from both sides: the real content must pass them, and one damaged
 * cell must produce a matching problem. The tables are loaded and packed to bytes once, then each
 * damage case reads its own copy, changes a cell and runs DataCheck.Check on it. Since no case
 * edits shared tables, the cases can run in any order. The expected texts are fragments of the
 * checker's messages, so rewording a message means changing its case here.
 */
using Quarnel.Pack;
using Quarnel.Pack.Check;
using Quarnel.Rules;
using Quarnel.Rules.Generation;

namespace Quarnel.Data.Tests;

public sealed class CheckTests
{
    /// <summary>
    /// Must stay above packed: static fields are initialized in textual order, and Pack reads this
    /// one.
    /// </summary>
    static readonly string content = GameTables.FindContent();
    static readonly byte[] packed = Pack();

    [Fact]
    public void The_tables_pass_every_rule() => AssertNoErrors(DataCheck.Run(content).Problems);

    [Fact]
    public void The_assets_and_templates_have_no_errors() =>
        AssertNoErrors(ContentCheck.Assets(content, AllContent.PackagesOf(content)));

    /// <summary>
    /// The arguments are the table, the row id, the column to overwrite, the bad value and a
    /// fragment of the expected message. The cases depend on the real data: "Robin Room" in row 640
    /// is wrong only because another row already holds that text.
    /// </summary>
    [Theory]
    [InlineData("Scene", "2", "car_num", "3_1", "is not a range")]
    [InlineData("Scene", "1", "name", "map9", "is not found in Launguage.name")]
    [InlineData("SceneArea", "1015", "openTime", "24", "the shift needs an end")]
    [InlineData("Launguage", "640", "English", "Robin Room", "'Robin Room' occurs more than once")]
    [InlineData("SceneArea", "2015", "staff_type", "cleaner", "differs from bartender")]
    [InlineData("SceneAreaNumber", "1016", "need_material_list", "5999", "is not found in Material")]
    [InlineData("SceneAreaNumber", "1016", "need_count_list", "3#4", "a different number of entries")]
    [InlineData("SceneAreaItem", "1014101", "lv_max", "12", "does not match the number of levels")]
    [InlineData("SceneAreaItemLvCost", "1014103", "price", "1", "must not be less than")]
    [InlineData("SceneAreaItemLvNum", "1003101", "profit", "5", "at the start map 1 uses")]
    [InlineData("SceneStar", "6", "need_prosperity", "999999", "cannot be reached")]
    [InlineData("SceneOrder", "1001", "materials", "2001#2101", "must all be made in one production area")]
    [InlineData("SceneProductRecipe", "1003", "area_item", "203700", "is in a different area")]
    [InlineData("SceneProductRecipe", "1303", "need_power", "300", "earns less in the same time than box 1302")]
    [InlineData("StaffList", "82", "attributes_ids", "1", "trait 1 cannot act in zoo_entrance")]
    [InlineData("StaffList", "3", "attributes_ids", "8", "trait 8 cannot act in restaurant on map 1")]
    [InlineData("StaffList", "31", "attributes_ids", "7", "trait 7 cannot act in bar on map 1")]
    [InlineData("SceneEffect", "32", "param", "2#2#1#1014", "the effect of card 3 cannot act in restaurant")]
    [InlineData("CardStar", "11", "count", "99", "differs from CardLevel")]
    [InlineData("SceneTask", "105", "target_count", "2", "can be 1 to 1")]
    [InlineData("Level", "5", "function1", "0", "gold vault")]
    [InlineData("ActivityCasino", "2", "open_month_time", "1", "begins before row")]
    [InlineData("HotelAIFactory", "1", "role_type", "199", "no role has the type 199")]
    [InlineData("HotelAIFactory", "1", "action_id", "2387", "is not a row of HotelAIAction")]
    [InlineData("HotelAIAction", "1058", "nextAction1", "77777_1100", "unknown condition 77777")]
    [InlineData("HotelAIAction", "1100", "nextAction1", "0_5", "leads to the unknown row 5")]
    [InlineData("HotelAIAction", "1058", "nextAction1", "0_1058", "never leads to a row that leaves")]
    [InlineData("HotelAIAction", "1058", "area_id", "dive_area", "is not an area of map 1")]
    [InlineData("HotelAIAction", "1201", "queue", "0", "joins another queue")]
    [InlineData("HotelAIVehicle", "1", "model_name", "parasol", "has no row in NewNPCInfos")]
    [InlineData("Config", "3", "deploy", "700", "minute 02")]
    public void An_invalid_cell_is_reported_with_its_table_and_row(
        string table, string row, string column, string value, string problem)
    {
        // Reading from the bytes gives this case tables of its own, so the bad value can't leak
        // into another case.
        var tables = ExcelData.Read(new MemoryStream(packed));
        tables.Row(table, row)!.Add(column, value);
        // One bad cell may break several rules at once, so the problems are filtered by the
        // expected text rather than counted. The hasArt callback answers true for everything,
        // which keeps the result independent of art files.
        var found =
            DataCheck.Check(tables, tables, hasArt: (_, _) => true).Problems.Where(text => text.Contains(problem)).ToList();
        // A message that names a row must name the changed one. A message without "row " is also
        // accepted, as some rules concern a whole table, but the table name is required either
        // way.
        Assert.Contains(found, text => text.Contains(table) && (text.Contains($"row {row}") || !text.Contains("row ")));
    }

    /// <summary>
    /// The first case renames onPurchase to gotoTex, a name that texts/common.tsv already defines.
    /// The last two change the placeholders of the English text: one has another number, the other
    /// an extra name.
    /// </summary>
    [Theory]
    [InlineData("name", "gotoTex", "texts/shop.tsv, text gotoTex, column name: is already defined in texts/common.tsv")]
    [InlineData("English", "", "texts/shop.tsv, text onPurchase, column English: is empty")]
    [InlineData("English", "Buy {1}", "texts/shop.tsv, text onPurchase, column English: placeholders")]
    [InlineData("English", "Buy {0} {count}", "texts/shop.tsv, text onPurchase, column English: placeholders")]
    public void An_invalid_UI_text_is_reported_with_its_file_and_name(string column, string value, string problem)
    {
        var tables = ExcelData.Read(new MemoryStream(packed));
        tables.Rows(UITextTable.Name).Single(row => row.GetValue("name") == "onPurchase").Add(column, value);
        // Stricter than the test for cells: the damage must cause exactly one problem, and its
        // text must begin with the file, the text's name and the column.
        Assert.StartsWith(problem, Assert.Single(DataCheck.Check(tables, tables, hasArt: (_, _) => true).Problems));
    }

    /// <summary>
    /// Joins the problems into the failure message, so a failed run lists them all instead of only
    /// their count.
    /// </summary>
    static void AssertNoErrors(IReadOnlyList<string> errors) => Assert.True(errors.Count == 0, string.Join('\n', errors));

    static byte[] Pack()
    {
        var stream = new MemoryStream();
        GameTables.Load(content).Write(stream);
        return stream.ToArray();
    }
}

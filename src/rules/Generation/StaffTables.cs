/*
 * Turns each row of the staff list into a StaffList row and a HotelAIRole row that share the
 * person's id. The person's name also forms the portrait and head names, so renaming someone
 * changes which pictures are used.
 */
namespace Quarnel.Rules.Generation;

/// <summary>Generates the rows of hireable staff: their talent market entries and their appearance in the venue.</summary>
static class StaffTables
{
    /// <summary>The id and role type of each kind of staff.</summary>
    static readonly Dictionary<string, (int Number, int Role)> kinds = new()
    {
        ["bartender"] = (3, 203), ["cleaner"] = (4, 204), ["waiter"] = (6, 206), ["chef"] = (7, 207),
        ["skicoach"] = (8, 208), ["swimcoach"] = (9, 209), ["divecoach"] = (10, 210), ["surfcoach"] = (11, 211),
        ["sales"] = (12, 215), ["breeder"] = (16, 216),
    };

    /// <summary>
    /// Indexed by stars minus 1, so one star costs 500 and five cost 100000. A rating outside 1 to
    /// 5 throws.
    /// </summary>
    static readonly int[] prices = [500, 1500, 6000, 25000, 100000];

    public static void Add(WorldDefinition world, ExcelData tables)
    {
        foreach (var person in world["staff"].rowList)
        {
            var kind = person.GetValue("kind");
            tables.Open("StaffList").Add(person.id,
                ("name_English", person.GetValue("name")), ("staff_name", $"portrait_{person.GetValue("name")}"),
                ("star_lv", person.GetValue("stars")), ("employ_price", prices[person.Int("stars") - 1]),
                ("attributes_ids", person.GetValue("traits")));
            var sex = person.Int("sex") == 0 ? "woman" : "man";
            // A kind that is missing from the dictionary throws here, so a new kind of staff needs
            // an entry there first. Its name also selects the clothes picture.
            tables.Open("HotelAIRole").Add(person.id,
                ("role_type", kinds[kind].Role), ("model_id", person.id), ("model_ident", kinds[kind].Number), ("model_stage", 9),
                ("sex", person.GetValue("sex")), ("age", 1),
                ("role_body", sex), ("role_head", $"head{person.GetValue("name")}"),
                ("role_pic", $"{kind}Clothes"), ("role_head_pic", ""));
        }
    }
}

using Quarnel.Pack.Tables;
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>People who can be hired, and the three general managers.</summary>
static class StaffRules
{
    const int FewestOfAKind = 3, LastVenueTrait = 20, TraitsInFront = 3;

    /// <summary>The numbers of the kinds that can be hired.</summary>
    static readonly Dictionary<string, int> kinds = new()
    {
        ["bartender"] = 3, ["cleaner"] = 4, ["waiter"] = 6, ["chef"] = 7, ["skicoach"] = 8, ["swimcoach"] = 9, ["divecoach"] = 10,
        ["surfcoach"] = 11, ["sales"] = 12, ["breeder"] = 16,
    };

    public static void Check(ExcelData tables, Findings findings)
    {
        var roles = tables.Rows("HotelAIRole").Where(role => role.Int("model_id") > 0).ToLookup(role => role.Int("model_id"));
        foreach (var person in tables.Rows("StaffList"))
        {
            var role = roles[int.Parse(person.id)].FirstOrDefault();
            findings.Expect(role != null && kinds.ContainsValue(role.Int("model_ident")), person, "id", "has no HotelAIRole row of a kind that can be hired");
            findings.Expect(person.Ids("attributes_ids").Skip(TraitsInFront).All(trait => trait <= LastVenueTrait), person, "attributes_ids",
                "traits for trips must be among the first three");
        }
        if (tables.Row("StaffList", 1) == null) findings.Add("StaffList", "person 1 is missing");
        foreach (var kind in tables.Rows("SceneArea").Select(area => area.GetValue("staff_type")).Distinct().Where(kinds.ContainsKey))
            if (tables.Rows("StaffList").Count(person => roles[int.Parse(person.id)].Any(role => role.Int("model_ident") == kinds[kind])) < FewestOfAKind)
                findings.Add("StaffList", $"the talent market needs {FewestOfAKind} people of the kind {kind}");

        var facades = tables.Rows("StaffAttributesFacade").ToDictionary(row => row.id);
        foreach (var trait in tables.Rows("StaffAttributes"))
            findings.Expect(facades.GetValueOrDefault(trait.id)?.GetValue("type") == trait.GetValue("type"), trait, "type", "differs in StaffAttributesFacade");

        var managers = tables.Rows("GeneralManager");
        if (!managers.Select(manager => manager.id).SequenceEqual(["1", "2", "3"])) findings.Add("GeneralManager", "needs the rows 1, 2, 3 in this order");
        else if ((managers[2].Int("value") + tables.Row("Cost", 201).Int("numValue")) % 3600 != 0)
            findings.Add(managers[2], "value", "must make whole hours together with Cost 201");
    }
}

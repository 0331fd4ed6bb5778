/*
 * Checks the people in StaffList, the jobs that their HotelAIRole rows give them, and their
 * traits. Check tests the people, then the number of candidates per kind, then the trait tables
 * and the general managers. CheckTrait searches a person's possible workplaces for one where a
 * trait has no effect, and asks BonusTargets for most trait types.
 */
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Checks hireable staff and the three general managers.</summary>
sealed class StaffRules(ExcelData tables, Findings findings) : RuleGroup(tables, findings)
{
    const int MinPerKind = 3, LastVenueTrait = 20, TraitsInFront = 3, TripTrait = 0;

    /// <summary>The hireable kinds of staff with their <c>model_ident</c> values.</summary>
    static readonly Dictionary<string, string> kinds = new()
    {
        ["bartender"] = "3", ["cleaner"] = "4", ["waiter"] = "6", ["chef"] = "7", ["skicoach"] = "8", ["swimcoach"] = "9",
        ["divecoach"] = "10", ["surfcoach"] = "11", ["sales"] = "12", ["breeder"] = "16",
    };

    readonly BonusTargets targets = new(tables);

    public override void Check()
    {
        Expect("StaffList", Row("StaffList", 1) != null, "person 1 is missing");
        foreach (var person in Rows("StaffList"))
        {
            var roles = Rows("HotelAIRole", "model_id", person.id);
            Expect(person, "id", roles.Any(role => kinds.ContainsValue(role.GetValue("model_ident"))),
                "has no HotelAIRole row for a job");
            // The first three traits are exempt. With five traits, the fourth and fifth must have
            // ids of at most 20.
            var hidden = person.Ids("attributes_ids").Skip(TraitsInFront);
            Expect(person, "attributes_ids", hidden.All(trait => trait <= LastVenueTrait),
                "traits for trips must be among the first three");
            foreach (var trait in person.Ids("attributes_ids")) CheckTrait(person, trait);
        }
        // Takes the kinds that areas really ask for. The filter drops staff types that are not
        // hireable, so the lookup in kinds below cannot miss.
        foreach (var kind in Rows("SceneArea").Select(area => area.GetValue("staff_type")).Distinct().Where(kinds.ContainsKey))
        {
            var people = Rows("HotelAIRole", "model_ident", kinds[kind])
                .Count(role => Row("StaffList", role.GetValue("model_id")) != null);
            Expect("StaffList", people >= MinPerKind, $"needs {MinPerKind} people of the kind {kind}");
        }
        foreach (var trait in Rows("StaffAttributes"))
            Expect(trait, "type", Row("StaffAttributesFacade", trait.id)?.GetValue("type") == trait.GetValue("type"),
                "differs in StaffAttributesFacade");

        ExpectIds("GeneralManager", 1, 3);
        // The sum is in seconds: 7200 + 1800 = 9000 leaves a remainder of 1800 and is reported,
        // while 7200 + 3600 passes. A change to the Cost row can therefore break this rule too.
        var longest = Tables.Cost(CostRow.OfflineSeconds) + Row("GeneralManager", 3).Int("value");
        Expect("GeneralManager", longest % 3600 == 0, "the value of row 3 must make whole hours together with Cost 201");
    }

    /// <summary>A person can be hired for every area of the kind, so a trait must act in all that the player keeps.</summary>
    void CheckTrait(RowData person, int trait)
    {
        // The job is read from the person's first role row and turned into text, because kinds
        // holds its values as strings.
        var job = Rows("HotelAIRole", "model_id", person.id).FirstOrDefault().Int("model_ident").ToString();
        var type = Row("StaffAttributes", trait).Int("type");
        // Finds the first area of the person's job, on a permanent map that is not closed, where
        // the trait cannot act. One such area is enough for a finding, so further ones are not
        // listed. Staff types missing from kinds give null, which matches no job.
        var idle = Rows("SceneArea")
            .Where(area => kinds.GetValueOrDefault(area.GetValue("staff_type")) == job)
            .Where(area => area.Int("scene_id") is not MapIds.Closed and var map && MapIds.IsPermanent(map))
            .FirstOrDefault(area => !CanAct(area));
        if (idle != null)
            Report(person, "attributes_ids",
                $"trait {trait} cannot act in {idle.GetValue("area_id")} on map {idle.Int("scene_id")}");

        // Trips are decided here by map, as they work anywhere but in the zoo. Other types are
        // cast to StaffTrait and left to BonusTargets.
        bool CanAct(RowData area) =>
            type == TripTrait ? area.Int("scene_id") != MapIds.Zoo : targets.CanAct((StaffTrait)type, area);
    }
}

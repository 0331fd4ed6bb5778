/*
 * Checks the Level table: experience, rewards and the function codes by which a level unlocks
 * features. The loop validates the rows and gathers their codes in one set. The tests after it ask
 * whether the required codes occur at any level, so they must run once the set is complete.
 */
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Checks the level pass and the features it unlocks.</summary>
sealed class PassRules(ExcelData tables, Findings findings) : RuleGroup(tables, findings)
{
    const int VaultLevel = 4;

    public override void Check()
    {
        ExpectIncreasing(Rows("Level"), "MaxExp");
        var functions = new HashSet<int>();
        foreach (var level in Rows("Level"))
        {
            Expect(level, "scene", level.Int("scene") != MapIds.Closed, "the map cannot be entered");
            // Ids start one above the levels: row 1 is level 0, and row 5 is level 4.
            Expect(level, "id", int.Parse(level.id) == level.Int("level") + 1, "must be the level + 1");
            // Counts the reward columns that are filled, not their amounts. Money and diamonds
            // together give 2 and fail, whichever level it is.
            var rewards = new[] { "money", "diamonds", "material_list" }.Count(column => level.Int(column) > 0);
            Expect(level, "money", rewards == (level.Int("level") == 0 ? 0 : 1),
                "a level has exactly one reward, and level 0 none");
            foreach (var column in new[] { "function1", "function2" }.Where(column => level.Int(column) > 0))
            {
                var code = level.GetValue(column);
                functions.Add(int.Parse(code));
                Expect(level, column, Rows("LevelTask", "leveltask", code).Count == 1, $"{code} needs one row in LevelTask");
                Expect(level, column, Rows("Launguage", "name", $"levelpass_{code}").Count == 1,
                    $"needs the text levelpass_{code}");
            }
        }
        // Looks at function1 alone, so the vault's code in function2 of this level does not
        // satisfy the rule.
        Expect("Level", Rows("Level", "level", $"{VaultLevel}").Any(level => level.Int("function1") == PassFunction.Vault),
            $"level {VaultLevel} opens the gold vault ({PassFunction.Vault})");
        Expect("Level", functions.Contains(PassFunction.NextMap), $"no level points at the next map ({PassFunction.NextMap})");
        // Without this function, a map shows no marker above its buildable areas.
        foreach (var map in Rows("Scene").Select(map => int.Parse(map.id)).Where(map => map != MapIds.Closed))
        {
            // The build code is derived from the map's id: map 2 needs 20003.
            var build = map * 10000 + 3;
            Expect("Level", functions.Contains(build), $"no level lets the player build on map {map} ({build})");
        }
    }
}

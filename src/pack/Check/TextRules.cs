/*
 * Checks that texts are unique and well formed, and that names which exist only as constants or
 * built strings have a row. Check handles the UI texts through CheckUITexts, then looks up the
 * refusals in StringTips and the manager and staff names in Launguage.
 */
using System.Text.RegularExpressions;
using Quarnel.Rules;
using Quarnel.Rules.Generation;

namespace Quarnel.Pack.Check;

/// <summary>Checks the UI texts, the refusal texts, and the names that the code builds from table rows.</summary>
sealed partial class TextRules(ExcelData tables, Findings findings) : RuleGroup(tables, findings)
{
    static readonly string[] managers = ["js", "gg", "lx"];
    static readonly string[] managerTexts = ["slogan", "title", "name", "des", "skill", "school", "exp"];

    public override void Check()
    {
        CheckUITexts();
        ExpectDistinct(Rows("Launguage"), "name");
        ExpectDistinct(Rows("StringTips"), "code");
        ExpectDistinct(Rows("StringTips"), "English");

        // The constants are read by reflection, so a new one in Refusal needs a StringTips row
        // with its value as the code. A public field there that is not a string constant would
        // make this throw.
        var refusals = typeof(Refusal).GetFields().Select(field => (string)field.GetRawConstantValue()!);
        foreach (var word in refusals)
            Expect("StringTips", Rows("StringTips", "code", word).Count > 0, $"the refusal {word} has no text");

        var names = managers.SelectMany(manager => managerTexts.Select(text => $"manager_{manager}_{text}"))
            .Concat(Rows("SceneArea").Select(area => area.GetValue("staff_type")).Distinct().Where(kind => kind != "none"));
        foreach (var name in names) Expect("Launguage", Rows("Launguage", "name", name).Count > 0, $"{name} is missing");
    }

    void CheckUITexts()
    {
        foreach (var row in Rows(UITextTable.Name))
        {
            // The row finds at least itself, so index 0 exists. Later duplicates are reported with
            // the file of the first.
            var first = Rows(UITextTable.Name, "name", row.GetValue("name"))[0];
            Expect(row, "name", row == first, $"is already defined in {first.GetValue("file")}");
            Expect(row, "English", HasValidPlaceholders(row.GetValue("English")),
                "placeholders must be numbered {0}, {1} and so on without gaps");
        }
    }

    static bool HasValidPlaceholders(string text)
    {
        // "{1} {0} {0}" gives 0, 1 and passes; "{0} {2}" gives 0, 2 and fails against 0, 1. Text
        // without placeholders passes.
        var numbers = Placeholder().Matches(text).Select(match => int.Parse(match.Groups[1].Value)).Distinct().Order().ToList();
        // Braces left after removal belong to no placeholder, as in "{name}" or "{10}".
        var hasStrayBrace = Placeholder().Replace(text, "").AsSpan().ContainsAny('{', '}');
        return !hasStrayBrace && numbers.SequenceEqual(Enumerable.Range(0, numbers.Count));
    }

    [GeneratedRegex(@"\{(\d)(:[^{}]+)?\}")]
    private static partial Regex Placeholder();
}

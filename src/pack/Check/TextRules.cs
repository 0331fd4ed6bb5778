using System.Text.RegularExpressions;
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Texts that the code asks for by name. A missing one would show as nothing.</summary>
sealed partial class TextRules(ExcelData tables, Findings findings) : RuleGroup(tables, findings)
{
    static readonly string[] managers = ["js", "gg", "lx"];
    static readonly string[] managerTexts = ["slogan", "title", "name", "des", "skill", "school", "exp"];

    public override void Check()
    {
        ExpectDistinct(Rows("UILanguage"), "name");
        ExpectDistinct(Rows("Launguage"), "name");
        ExpectDistinct(Rows("StringTips"), "code");
        ExpectDistinct(Rows("StringTips"), "English");
        foreach (var (name, places) in WindowTexts()) CheckWindowText(name, places);

        var refusals = typeof(Refusal).GetFields().Select(field => (string)field.GetRawConstantValue()!);
        foreach (var word in refusals)
            Expect("StringTips", Rows("StringTips", "code", word).Count > 0, $"the refusal {word} has no text");

        var names = managers.SelectMany(manager => managerTexts.Select(text => $"manager_{manager}_{text}"))
            .Concat(Rows("SceneArea").Select(area => area.GetValue("staff_type")).Distinct().Where(kind => kind != "none"));
        foreach (var name in names) Expect("Launguage", Rows("Launguage", "name", name).Count > 0, $"{name} is missing");
    }

    void CheckWindowText(string name, int places)
    {
        if (Rows("UILanguage", "name", name) is not [var row, ..])
        {
            Expect("UILanguage", false, $"{name} is missing");
            return;
        }
        var found = Place().Matches(row.GetValue("English")).Select(match => match.Value).Distinct().Order();
        var expected = Enumerable.Range(0, places).Select(place => $"{{{place}}}");
        Expect(row, "English", found.SequenceEqual(expected), $"needs {places} places for values, written {{0}}, {{1}}");
    }

    /// <summary>The names in <c>texts.txt</c>, each with the number of values that the window puts into the text.</summary>
    static IEnumerable<(string Name, int Places)> WindowTexts()
    {
        using var stream = typeof(TextRules).Assembly.GetManifestResourceStream("texts.txt")!;
        using var reader = new StreamReader(stream);
        while (reader.ReadLine() is { } line)
        {
            var parts = line.Split('\t');
            yield return (parts[0], parts.Length > 1 ? int.Parse(parts[1]) : 0);
        }
    }

    [GeneratedRegex(@"\{\d\}")]
    private static partial Regex Place();
}

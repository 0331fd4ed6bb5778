using System.Text.RegularExpressions;
using Quarnel.Pack.Tables;
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Texts that the windows ask for, with the places where they put a value, and the single settings.</summary>
static partial class TextRules
{
    /// <summary>Texts with places for values, and how many.</summary>
    static readonly Dictionary<string, int> places = new()
    {
        ["ShareLabel1"] = 1, ["RefreshText"] = 1, ["workText"] = 1, ["productSpeedUpText3"] = 1, ["starTsTex"] = 1, ["stepUpProduction"] = 1,
        ["dispatchTimeText"] = 1, ["RankLabel"] = 1, ["Animal_Paradise_Hint_Text1"] = 1, ["ConsumeDiamonds"] = 2,
    };

    static readonly string[] managerTexts = ["slogan", "title", "name", "des", "skill", "school", "exp"];

    static readonly int[] costs =
    [
        102, 201, 301, 302, 303, 304, 305, 306, 501, 1000, 1001, 1002, 1005, 1009, 1010, 1013, 1014, 1015, 1016, 1018, 1019, 1020, 1023, 2000, 2001,
        2103, 2104, 2105, 4002, 4005, 4006, 4008, 5001, 5002, 5003, 5004, 5006, 7001, 8001, 8002, 9001, 9002, 10001, 10002,
    ];

    static readonly int[] aboveZero = [1016, 2001, 5001, 5002];

    public static void Check(ExcelData tables, Findings findings)
    {
        foreach (var (table, column) in new[] { ("UILanguage", "name"), ("Launguage", "name"), ("StringTips", "code"), ("StringTips", "English") })
            foreach (var twice in tables.Rows(table).GroupBy(row => row.GetValue(column)).Where(same => same.Count() > 1))
                findings.Add(twice.Last(), column, $"'{twice.Key}' stands there twice");
        foreach (var row in tables.Rows("UILanguage"))
        {
            var wanted = places.GetValueOrDefault(row.GetValue("name"));
            var found = Place().Matches(row.GetValue("English")).Select(match => match.Value).Distinct().Order();
            findings.Expect(found.SequenceEqual(Enumerable.Range(0, wanted).Select(i => $"{{{i}}}")), row, "English", $"needs {wanted} places for values: {{0}} …");
        }
        foreach (var name in WindowTexts().Where(name => tables.Find("UILanguage")!.FindAll("name", name).Count == 0)) findings.Add("UILanguage", $"{name} is missing");
        foreach (var name in from manager in new[] { "js", "gg", "lx" } from text in managerTexts select $"manager_{manager}_{text}")
            if (tables.Find("Launguage")!.FindAll("name", name).Count == 0) findings.Add("Launguage", $"{name} is missing");
        foreach (var word in typeof(Refusal).GetFields().Select(field => (string)field.GetRawConstantValue()!))
            if (tables.Find("StringTips")!.FindAll("code", word).Count == 0) findings.Add("StringTips", $"the refusal {word} has no text");
        foreach (var kind in tables.Rows("SceneArea").Select(area => area.GetValue("staff_type")).Distinct().Where(kind => kind != "none"))
            if (tables.Find("Launguage")!.FindAll("name", kind).Count == 0) findings.Add("Launguage", $"the kind of staff {kind} has no name");

        foreach (var id in costs)
            if (tables.Row("Cost", id) is not { } cost) findings.Add("Cost", $"row {id} is missing");
            else findings.Expect(!aboveZero.Contains(id) || cost.Number("numValue") > 0, cost, "numValue", "must be above 0");
        foreach (var id in new[] { 3, 4, 5, 7, 8 })
            if (tables.Row("Config", id) == null) findings.Add("Config", $"row {id} is missing");
        if (tables.Row("Config", 3) is { } wakeUp)
        {
            findings.Expect(wakeUp.Int("deploy") is var time && time / 100 < 24 && time % 100 is >= 2 and < 60, wakeUp, "deploy", "must be a clock time from minute 02 on");
            findings.Expect(tables.Row("Config", 4)?.GetValue("deploy") == wakeUp.GetValue("deploy"), wakeUp, "deploy", "must be the same in row 4");
        }
    }

    /// <summary>The names that windows ask for. A missing one would show as nothing.</summary>
    static IEnumerable<string> WindowTexts()
    {
        using var stream = typeof(TextRules).Assembly.GetManifestResourceStream("texts.txt")!;
        using var reader = new StreamReader(stream);
        while (reader.ReadLine() is { } line) yield return line;
    }

    [GeneratedRegex(@"\{\d\}")]
    private static partial Regex Place();
}

using Quarnel.Rules;
using Quarnel.Rules.Making;

namespace Quarnel.Pack.Check;

/// <summary>
/// Finds what is wrong with the configuration tables. A missing row or a mistyped cell makes no noise in the game: it shows as a
/// free price, an empty text or a guest who stands still. So every rule that the game relies on is checked here.
/// </summary>
public static class DataCheck
{
    /// <summary>
    /// Writes the problems, one a line, then the art that tables name and nobody has made yet. Answers the number of problems.
    /// </summary>
    public static int Run(string contentFolder, TextWriter output)
    {
        var written = ExcelData.ReadFolder(Path.Combine(contentFolder, "tables"));
        var findings = Check(GameTables.Load(contentFolder), written, ArtIn(contentFolder).Contains);
        foreach (var problem in findings.Problems) output.WriteLine(problem);
        if (findings.MissingArt.Count > 0) output.WriteLine("\nArt that tables name and nobody has made yet:");
        foreach (var (place, names) in findings.MissingArt) output.WriteLine($"  {place}: {string.Join(", ", names)}");
        return findings.Problems.Count;
    }

    /// <param name="written">The tables as people wrote them, to tell their rows from those that were made.</param>
    internal static Findings Check(ExcelData tables, ExcelData written, Func<string, bool> hasArt)
    {
        var findings = new Findings(written);
        RuleGroup[] groups =
        [
            new ColumnRules(tables, findings, hasArt), new LookupRules(tables, findings),
            new MapRules(tables, findings), new AreaRules(tables, findings), new AreaNameRules(tables, findings),
            new PowerRules(tables, findings), new FacilityRules(tables, findings), new StaffRules(tables, findings),
            new GoodsRules(tables, findings), new OrderRules(tables, findings), new CardRules(tables, findings),
            new TaskRules(tables, findings), new PassRules(tables, findings), new ShopRules(tables, findings),
            new ActivityRules(tables, findings), new TextRules(tables, findings), new SettingRules(tables, findings),
        ];
        foreach (var group in groups) group.Check();
        return findings;
    }

    /// <summary>Art is known by its file's name, whatever folder and form it has.</summary>
    static HashSet<string> ArtIn(string contentFolder) => Directory
        .EnumerateFiles(contentFolder, "*", SearchOption.AllDirectories)
        .Where(file => !file.EndsWith(".tsv", StringComparison.Ordinal))
        .Select(file => Path.GetFileNameWithoutExtension(file))
        .ToHashSet(StringComparer.OrdinalIgnoreCase);
}

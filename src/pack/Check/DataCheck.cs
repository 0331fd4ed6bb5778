using Quarnel.Pack.Tables;
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>
/// Finds what is wrong with the configuration tables. A missing row or a mistyped cell makes no noise in the game: it shows as a
/// free price, an empty text or a guest who stands still. So every rule that the game relies on is checked here.
/// </summary>
public static class DataCheck
{
    /// <summary>Writes the problems, one a line, then the art that tables name and that is still to be made; returns the number of problems.</summary>
    public static int Run(string contentFolder, TextWriter output)
    {
        var written = ExcelData.ReadFolder(Path.Combine(contentFolder, "tables"));
        var findings = Check(GameTables.Load(contentFolder), written, ArtIn(contentFolder));
        foreach (var problem in findings.Problems) output.WriteLine(problem);
        if (findings.MissingArt.Count > 0)
        {
            output.WriteLine($"\nArt that tables name and nobody has made yet ({findings.MissingArt.Values.SelectMany(names => names).Distinct().Count()}):");
            foreach (var (place, names) in findings.MissingArt) output.WriteLine($"  {place}: {string.Join(", ", names)}");
        }
        return findings.Problems.Count;
    }

    internal static Findings Check(ExcelData tables, ExcelData written, Func<string, bool> hasArt)
    {
        var findings = new Findings(written);
        new ColumnRules(tables, findings, hasArt).Check();
        LookupRules.Check(tables, findings);
        MapRules.Check(tables, findings);
        AreaRules.Check(tables, findings);
        FacilityRules.Check(tables, findings);
        StaffRules.Check(tables, findings);
        GoodsRules.Check(tables, findings);
        CardRules.Check(tables, findings);
        TaskRules.Check(tables, findings);
        ShopRules.Check(tables, findings);
        TextRules.Check(tables, findings);
        return findings;
    }

    /// <summary>Art is known by its file's name, whatever folder and form it has.</summary>
    static Func<string, bool> ArtIn(string contentFolder) => Directory.EnumerateFiles(contentFolder, "*", SearchOption.AllDirectories)
        .Where(file => !file.EndsWith(".tsv", StringComparison.Ordinal))
        .Select(file => Path.GetFileNameWithoutExtension(file)!)
        .ToHashSet(StringComparer.OrdinalIgnoreCase).Contains;
}

using System.Xml.Linq;
using Quarnel.Pack.Importers;
using Quarnel.Rules;
using Quarnel.Rules.Generation;

namespace Quarnel.Pack.Check;

/// <summary>
/// Validates the configuration tables. A missing row or a mistyped cell raises no error in the game: it appears as a free item,
/// an empty text or a guest who stands still. Every rule that the game relies on is therefore checked here.
/// </summary>
static class DataCheck
{
    public static Findings Run(string contentFolder)
    {
        var written = ExcelData.ReadFolder(Path.Combine(contentFolder, "tables"));
        return Check(GameTables.Load(contentFolder), written, ArtIn(contentFolder).Contains);
    }

    /// <param name="written">The hand-written tables, used to distinguish their rows from generated ones.</param>
    internal static Findings Check(ExcelData tables, ExcelData written, Func<string, bool> hasArt)
    {
        var findings = new Findings(written);
        RuleGroup[] groups =
        [
            new ColumnRules(tables, findings, hasArt), new LookupRules(tables, findings),
            new MapRules(tables, findings), new AreaRules(tables, findings), new AreaNameRules(tables, findings),
            new PowerRules(tables, findings), new FacilityRules(tables, findings), new StaffRules(tables, findings),
            new GoodsRules(tables, findings), new OrderRules(tables, findings), new CardRules(tables, findings),
            new TutorialRules(tables, findings),
            new TaskRules(tables, findings), new PassRules(tables, findings), new ShopRules(tables, findings),
            new ActivityRules(tables, findings), new TextRules(tables, findings), new SettingRules(tables, findings),
            new SpawnRules(tables, findings), new ActionRules(tables, findings),
        ];
        foreach (var group in groups) group.Check();
        return findings;
    }

    /// <summary>Art is identified by file name, regardless of folder and extension, or by its snapshot name.</summary>
    static HashSet<string> ArtIn(string contentFolder) => Directory
        .EnumerateFiles(contentFolder, "*", SearchOption.AllDirectories)
        .Where(file => !file.EndsWith(".tsv", StringComparison.Ordinal))
        .Select(file => Path.GetFileNameWithoutExtension(file))
        .Concat(SnapshotImporter.Names(new ContentFolder(contentFolder)))
        .Concat(SoundsIn(contentFolder))
        .ToHashSet(StringComparer.OrdinalIgnoreCase);

    static IEnumerable<string> SoundsIn(string contentFolder) => Directory
        .EnumerateFiles(Path.Combine(contentFolder, "sounds"), "*.xml")
        .SelectMany(file => XDocument.Load(file).Descendants("sound").Attributes("name"), (_, name) => name.Value);
}

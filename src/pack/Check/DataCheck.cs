using Quarnel.Engine;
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
        var art = ArtIn(contentFolder);
        return Check(GameTables.Load(contentFolder), written, hasArt: (kind, name) => art[name].Contains(kind));
    }

    /// <param name="written">The hand-written tables, used to distinguish their rows from generated ones.</param>
    internal static Findings Check(ExcelData tables, ExcelData written, Func<string, string, bool> hasArt)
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

    /// <summary>The kinds of asset that each name stands for, as <c>columns.txt</c> calls them.</summary>
    static ILookup<string, string> ArtIn(string contentFolder) => AllContent.Plan(new ContentFolder(contentFolder))
        .SelectMany(recipe => recipe.Assets)
        .ToLookup(asset => asset.Name, asset => asset.Kind == AssetKinds.ModelSpriteKind ? "sprite" : asset.Kind,
            StringComparer.OrdinalIgnoreCase);
}

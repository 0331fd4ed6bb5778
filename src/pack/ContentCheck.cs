using Quarnel.Engine;
using Quarnel.Pack.Check;
using Quarnel.Pack.Layouts;
using Quarnel.Rules;
using Quarnel.Rules.Generation;

namespace Quarnel.Pack;

/// <summary>Validates the whole content folder and reports each error with its location.</summary>
public static class ContentCheck
{
    /// <summary>Prints the errors and returns the process exit code.</summary>
    public static int Run()
    {
        var content = AllContent.RequireFolder();
        string[] errors = [.. Templates(content), .. Layouts(content)];
        foreach (var mistake in errors) Console.WriteLine(mistake);
        var count = errors.Length + DataCheck.Run(content, Console.Out);
        Console.WriteLine(count == 0 ? "\nNo errors found" : $"\n{count} errors");
        return count == 0 ? 0 : 1;
    }

    /// <summary>
    /// Reports files that cannot be imported, and every element, field, asset and text that a template references but that does
    /// not exist.
    /// </summary>
    public static IReadOnlyList<string> Templates(string contentFolder)
    {
        var content = new ContentFolder(contentFolder);
        var built = AllContent.Plan(content).AsParallel().AsOrdered().Select(recipe => Build(recipe, content)).ToList();
        var texts = GameTables.Load(contentFolder).Find(LocalizationManager.UITexts);
        var assets = new BuiltAssets(built.Select(each => each.Package), texts);
        var errors = built.AsParallel().AsOrdered().SelectMany(each => each.Package.Assets
            .Select(entry => entry.Asset).OfType<Template>().SelectMany(template => template.Check(assets)));
        return
        [
            .. built.Select(each => each.Mistake).OfType<string>().Concat(errors.Select(mistake => mistake.Message)).Distinct(),
        ];
    }

    /// <summary>Reports violations of the map layout rules.</summary>
    public static IReadOnlyList<string> Layouts(string contentFolder)
    {
        var (content, tables) = (new ContentFolder(contentFolder), GameTables.Load(contentFolder));
        return [.. content.Files("layouts", ".xml").Where(LayoutBuilder.IsMap).SelectMany(Check)];

        IReadOnlyList<string> Check(string file)
        {
            try
            {
                using var map = FurnishedMap.Build(file, content, tables);
                return LayoutRules.Check(map, tables);
            }
            catch (Exception error) when (error is TemplateException or FormatException)
            {
                return [error.Message];
            }
        }
    }

    static (Package Package, string? Mistake) Build(Recipe recipe, ContentFolder content)
    {
        try
        {
            return (recipe.Build(new Sources(content)), null);
        }
        catch (Exception error)
        {
            return (new Package(recipe.Path), AllContent.Describe(recipe, error));
        }
    }

    /// <summary>Resolves asset names against the packages just built, and text keys against the UI texts.</summary>
    sealed class BuiltAssets(IEnumerable<Package> packages, TableData? texts) : IAssetFinder, ITextFinder
    {
        readonly ILookup<string, Package> byName = packages
            .SelectMany(package => package.Assets.Select(entry => (entry.Name, package))).Distinct()
            .ToLookup(entry => entry.Name, entry => entry.package, StringComparer.OrdinalIgnoreCase);

        public object? Find(Type type, string name) =>
            byName[name].Select(package => package.Find(type, name)).FirstOrDefault(asset => asset != null);

        public string? Find(string key) => texts == null || texts.FindAll("name", key) is [_, ..] ? key : null;
    }
}

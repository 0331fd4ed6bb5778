using Quarnel.Engine;
using Quarnel.Pack.Check;
using Quarnel.Pack.Layouts;
using Quarnel.Rules;
using Quarnel.Rules.Making;

namespace Quarnel.Pack;

/// <summary>Looks for mistakes in the whole content folder and tells each with its place.</summary>
public static class ContentCheck
{
    /// <summary>Writes what is wrong and answers the program's exit code.</summary>
    public static int Run()
    {
        var content = AllContent.NeedFolder();
        string[] mistakes = [.. Templates(content), .. Layouts(content)];
        foreach (var mistake in mistakes) Console.WriteLine(mistake);
        var count = mistakes.Length + DataCheck.Run(content, Console.Out);
        Console.WriteLine(count == 0 ? "\nThe content is in order" : $"\n{count} mistakes");
        return count == 0 ? 0 : 1;
    }

    /// <summary>
    /// What cannot be read, and every element, field, asset and text that a template names and that is not there.
    /// </summary>
    public static IReadOnlyList<string> Templates(string contentFolder)
    {
        var content = new ContentFolder(contentFolder);
        var made = AllContent.Plan(content).AsParallel().AsOrdered().Select(recipe => Make(recipe, content)).ToList();
        var texts = GameTables.Load(contentFolder).Find(LocalizationManager.UITexts);
        var assets = new MadeAssets(made.Select(each => each.Package), texts);
        var mistakes = made.AsParallel().AsOrdered().SelectMany(each => each.Package.Assets
            .Select(entry => entry.Asset).OfType<Template>().SelectMany(template => template.Check(assets)));
        return
        [
            .. made.Select(each => each.Mistake).OfType<string>().Concat(mistakes.Select(mistake => mistake.Message)).Distinct(),
        ];
    }

    /// <summary>What does not hold on the maps.</summary>
    public static IReadOnlyList<string> Layouts(string contentFolder)
    {
        var (content, tables) = (new ContentFolder(contentFolder), GameTables.Load(contentFolder));
        return [.. content.Files("layouts", ".xml").Where(LayoutMaker.IsMap).SelectMany(Check)];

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

    static (Package Package, string? Mistake) Make(Recipe recipe, ContentFolder content)
    {
        try
        {
            return (recipe.Make(new Sources(content)), null);
        }
        catch (Exception error)
        {
            return (new Package(recipe.Path), AllContent.Describe(recipe, error));
        }
    }

    /// <summary>Finds what was just made, and the texts of windows.</summary>
    sealed class MadeAssets(IEnumerable<Package> packages, TableData? texts) : IAssetFinder, ITextFinder
    {
        readonly ILookup<string, Package> byName = packages
            .SelectMany(package => package.Assets.Select(entry => (entry.Name, package))).Distinct()
            .ToLookup(entry => entry.Name, entry => entry.package, StringComparer.OrdinalIgnoreCase);

        public object? Find(Type type, string name) =>
            byName[name].Select(package => package.Find(type, name)).FirstOrDefault(asset => asset != null);

        public string? Find(string key) => texts == null || texts.FindAll("name", key) is [_, ..] ? key : null;
    }
}

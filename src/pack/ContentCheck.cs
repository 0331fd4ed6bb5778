using Quarnel.Engine;
using Quarnel.Pack.Tables;
using Quarnel.Rules;

namespace Quarnel.Pack;

/// <summary>Looks for mistakes in the whole content folder and tells each with its place.</summary>
public static class ContentCheck
{
    /// <summary>Writes what is wrong and answers the program's exit code.</summary>
    public static int Run()
    {
        var mistakes = Templates(AllContent.FindFolder() ?? throw new DirectoryNotFoundException("There is no content folder"));
        foreach (var mistake in mistakes) Console.Error.WriteLine(mistake);
        Console.WriteLine(mistakes.Count == 0 ? "The content is in order" : $"{mistakes.Count} mistakes");
        return mistakes.Count == 0 ? 0 : 1;
    }

    /// <summary>What cannot be read, and every element, field and asset that a template names and that does not exist.</summary>
    public static List<string> Templates(string contentFolder)
    {
        var content = new ContentFolder(contentFolder);
        var recipes = AllContent.Plan(content);
        var names = new Names(recipes, GameTables.Load(contentFolder).Find(LocalizationManager.UITexts));
        return [.. recipes.AsParallel().AsOrdered().SelectMany(recipe => Mistakes(recipe, content, names)).Distinct()];
    }

    static IEnumerable<string> Mistakes(Recipe recipe, ContentFolder content, Names names)
    {
        try
        {
            return
            [
                .. recipe.Make(new Sources(content)).Assets.Select(entry => entry.Asset).OfType<Template>()
                    .SelectMany(template => template.Check(names)).Select(mistake => mistake.Message),
            ];
        }
        catch (Exception error)
        {
            return [AllContent.Describe(recipe, error)];
        }
    }

    /// <summary>Says of every asset and text that is there that it is found; nothing is loaded.</summary>
    sealed class Names : IAssetFinder, ITextFinder
    {
        readonly AssetIndex index = new();
        readonly TableData? texts;

        public Names(List<Recipe> recipes, TableData? texts)
        {
            this.texts = texts;
            foreach (var recipe in recipes)
                foreach (var (kind, name) in recipe.Holds)
                    index.Add(kind, name, recipe.Path);
        }

        public object? Find(Type type, string name) => index.Find(type, name);

        public string? Find(string key) => texts == null || texts.FindAll("name", key) is [_, ..] ? key : null;
    }
}

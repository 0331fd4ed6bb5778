using Quarnel.Engine;

namespace Quarnel.Pack.Importers;

/// <summary>
/// The styles, parts and baker definitions in the XML files of one content folder. Any file may use those of any other. Each tag
/// has a dependency key that covers the files defining something for it, so that adding, changing or removing a definition
/// rebuilds only the packages that use its tag.
/// </summary>
sealed class SharedDefinitions
{
    readonly string folder;
    readonly TemplateReader reader = new();
    readonly List<(string File, TemplateNode Node)> others = [];
    readonly List<Recipe> errors = [];

    public SharedDefinitions(ContentFolder content, string folder, params IBaker[] bakers)
    {
        this.folder = folder;
        foreach (var baker in bakers) reader.Add(baker);
        var keys = new List<(string Key, string File)>();
        foreach (var file in content.Files(folder, ".xml"))
            Try(file, () =>
            {
                foreach (var node in new Sources(content).Xml(file).Children) Try(file, () => Add(file, node));
            });
        content.DefineKeys(keys);

        void Add(string file, TemplateNode node)
        {
            if (reader.AddShared(node)) keys.AddRange(TagsAffectedBy(node, bakers).Select(tag => (KeyOf(tag), file)));
            else others.Add((file, node));
        }
    }

    /// <summary>The top-level elements that are not definitions.</summary>
    public IReadOnlyList<(string File, TemplateNode Node)> Others => others;

    /// <summary>Recipes that report malformed files and duplicate definitions.</summary>
    public IReadOnlyList<Recipe> Errors => errors;

    /// <summary>A reader that records the definitions it looks up as dependencies.</summary>
    /// <param name="findTemplate">Resolves <c>from</c> attributes.</param>
    public TemplateReader ReaderFor(Sources sources, Func<string, TemplateNode?>? findTemplate = null)
    {
        var tags = new HashSet<string>();
        return reader.With(findTemplate ?? (_ => null), onTag: tag =>
        {
            if (tags.Add(tag)) sources.Add(KeyOf(tag));
        });
    }

    void Try(string file, Action read)
    {
        try
        {
            read();
        }
        catch (TemplateException error)
        {
            errors.Add(Recipe.Broken(file, error));
        }
    }

    static IEnumerable<string> TagsAffectedBy(TemplateNode definition, IBaker[] bakers) => definition.Tag switch
    {
        "style" => TemplateReader.TagsOf(definition),
        "part" => [definition["name"]!],
        _ => bakers.Select(baker => baker.Tag),
    };

    string KeyOf(string tag) => $"<{tag}> in {folder}";
}

using Quarnel.Engine;
using Quarnel.Pack.Layouts;

namespace Quarnel.Pack.Importers;

/// <summary>
/// Reads templates with the shared styles applied, and resolves the templates they derive from. A template depends only on the
/// style files that define something for one of its tags, so a change to a window style does not rebuild the models.
/// </summary>
sealed class TemplateLibrary
{
    public static readonly IReadOnlyList<string> Folders = ["windows", "people", "effects", "models", "scenes", "layouts"];

    readonly ContentFolder content;
    readonly Dictionary<string, string> files = new(StringComparer.OrdinalIgnoreCase);
    readonly HashSet<string> duplicates = [];
    readonly List<Recipe> errors = [];
    readonly SharedDefinitions styles;

    public TemplateLibrary(ContentFolder content)
    {
        this.content = content;
        foreach (var file in Folders.SelectMany(folder => content.Files(folder, ".xml")))
        {
            var name = ContentFolder.NameOf(file);
            if (files.TryAdd(name, file)) continue;
            duplicates.Add(file);
            errors.Add(Recipe.Duplicate(name, file, files[name]));
        }
        var shapes = new ShapeBaker();
        styles = new(content, "styles", bakers: [shapes, new OutfitBaker(shapes), new ClipBaker(), new CastBaker()]);
        foreach (var (file, node) in styles.Others)
            errors.Add(Recipe.Broken(file, node.Error($"<{node.Tag}> is not a style, part or color")));
    }

    /// <summary>Recipes that report duplicate template names and invalid style files.</summary>
    public IEnumerable<Recipe> Errors => errors.Concat(styles.Errors);

    /// <summary>The template files in a folder and its subfolders.</summary>
    public IEnumerable<string> Files(string folder) => content.Files(folder, ".xml").Except(duplicates);

    /// <summary>
    /// Returns a template or, for a file that describes no object (animation clips, for example), its baked asset.
    /// </summary>
    public object Read(string file, Sources sources)
    {
        var root = ReadNodes(file, sources);
        return root.Baked != null && !ElementKinds.Has(root.Tag)
            ? root.Baked
            : new Template(ContentFolder.NameOf(file), LayoutMarks.Strip(root));
    }

    /// <summary>The expanded element tree of a file, including the layout marks if it is a map.</summary>
    public TemplateNode ReadNodes(string file, Sources sources) => Expand(sources.Xml(file), sources);

    public TemplateNode Expand(TemplateNode node, Sources sources) => styles
        .ReaderFor(sources, name => files.TryGetValue(name, out var other) ? sources.Xml(other) : null)
        .Expand(node);
}

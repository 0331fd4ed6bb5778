using Quarnel.Engine;
using Quarnel.Pack.Layouts;
using Quarnel.Rules;
using Quarnel.Rules.Making;

namespace Quarnel.Pack.Importers;

/// <summary>
/// Windows, people and effects as a package each, the scenes of the maps with their layouts, and the models: those that all maps
/// share in the package "itemperfabs0", those of one map in a package of its own.
/// </summary>
public sealed class TemplateImporter : IImporter
{
    static readonly string[] singles = ["windows", "people", "effects"];

    public IEnumerable<Recipe> Plan(ContentFolder content)
    {
        var library = new TemplateLibrary(content);
        foreach (var file in singles.SelectMany(library.Files))
            yield return Recipe.ForFile("prefabs", file, "template", (sources, name) => library.Read(file, sources));
        foreach (var file in library.Files("scenes"))
        {
            var name = ContentFolder.NameOf(file);
            var folder = name.StartsWith("Level") ? name : "scenes";
            yield return Recipe.ForFile(folder, file, "template", (sources, _) => library.Read(file, sources));
        }
        foreach (var models in library.Files("models").GroupBy(FolderOf))
            yield return Models(library, models.Key, [.. models]);
        foreach (var file in library.Files("layouts").Where(LayoutMaker.IsMap))
            yield return Recipe.ForFile("json", file, "text", (sources, name) => new TextAsset(name,
                LayoutMaker.Make(name, library.ReadNodes(file, sources), TablesOf(content, sources)).Write()));
        foreach (var (name, file, first) in library.Twice) yield return Recipe.Twice(name, file, first);
    }

    static ExcelData TablesOf(ContentFolder content, Sources sources)
    {
        sources.Add(content.Files("tables", ".tsv"));
        return GameTables.Load(content.Root);
    }

    static Recipe Models(TemplateLibrary library, string folder, string[] files)
    {
        var path = folder == "models" ? "prefabs/itemperfabs0" : $"{folder}/itemperfabs{folder["level".Length..]}";
        var names = files.Select(ContentFolder.NameOf).Append(path[(path.IndexOf('/') + 1)..]);
        return new(path, files, [.. names.Select(name => ("template", name))], sources =>
        {
            var package = new Package(path);
            foreach (var file in files) package.Add(ContentFolder.NameOf(file), library.Read(file, sources));
            return package;
        });
    }

    /// <summary>"level1" for models/level1/beds/bed.xml, "models" for those that stand outside of a map's folder.</summary>
    static string FolderOf(string file) => file.Split('/') is [_, var map, _, ..] && map.StartsWith("level") ? map : "models";
}

/// <summary>Reads templates with the shared styles, and finds those that others start from.</summary>
sealed class TemplateLibrary
{
    static readonly string[] folders = ["windows", "people", "effects", "models", "scenes", "layouts"];

    readonly ContentFolder content;
    readonly Dictionary<string, string> files = new(StringComparer.OrdinalIgnoreCase);
    readonly List<(string Name, string File, string First)> twice = [];
    readonly string[] styles;
    readonly Lazy<TemplateReader> reader;

    public TemplateLibrary(ContentFolder content)
    {
        this.content = content;
        foreach (var file in folders.SelectMany(folder => content.Files(folder, ".xml")))
            if (!files.TryAdd(ContentFolder.NameOf(file), file))
                twice.Add((ContentFolder.NameOf(file), file, files[ContentFolder.NameOf(file)]));
        styles = [.. content.Files("styles", ".xml")];
        reader = new(ReadStyles);
    }

    /// <summary>Files whose name an earlier one has. Templates are found by their bare names, so there is no room for both.</summary>
    public IReadOnlyList<(string Name, string File, string First)> Twice => twice;

    /// <summary>The templates below a folder.</summary>
    public IEnumerable<string> Files(string folder) => content.Files(folder, ".xml").Except(twice.Select(each => each.File));

    /// <summary>A template, or what a file is baked into that holds no object, such as motions.</summary>
    public object Read(string file, Sources sources)
    {
        var root = ReadNodes(file, sources);
        return root.Baked != null && !ElementKinds.Has(root.Tag)
            ? root.Baked
            : new Template(ContentFolder.NameOf(file), LayoutMarks.TakeOut(root));
    }

    /// <summary>The finished elements of a file, with the marks of its layout if it is a map.</summary>
    public TemplateNode ReadNodes(string file, Sources sources)
    {
        sources.Add(styles);
        var own = reader.Value.With(name =>
            files.TryGetValue(name, out var other) ? TemplateReader.Parse(sources.Text(other), Place(other)) : null);
        return own.Read(sources.Text(file), Place(file));
    }

    TemplateReader ReadStyles()
    {
        var shared = new TemplateReader();
        var shapes = new ShapeBaker();
        foreach (var baker in (IBaker[])[shapes, new OutfitBaker(shapes), new ClipBaker(), new CastBaker()]) shared.Add(baker);
        foreach (var file in styles) shared.AddSharedFile(new Sources(content).Text(file), Place(file));
        return shared;
    }

    static string Place(string file) => "content/" + file;
}

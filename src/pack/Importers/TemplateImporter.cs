using Quarnel.Engine;
using Quarnel.Pack.Layouts;
using Quarnel.Rules;
using Quarnel.Rules.Generation;

namespace Quarnel.Pack.Importers;

/// <summary>
/// Imports templates. Each window, person, effect, scene and map layout becomes its own package. Models shared by all maps go
/// into "itemperfabs0", and the models of one map into that map's package.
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
        foreach (var file in library.Files("layouts").Where(LayoutBuilder.IsMap))
            yield return Recipe.ForFile("json", file, "text", (sources, name) => new TextAsset(name,
                LayoutBuilder.Build(name, library.ReadNodes(file, sources), TablesOf(content, sources)).Write()));
        foreach (var (name, file, first) in library.Duplicates) yield return Recipe.Duplicate(name, file, first);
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

    /// <summary>"level1" for models/level1/beds/bed.xml; "models" for files outside a map's folder.</summary>
    static string FolderOf(string file) => file.Split('/') is [_, var map, _, ..] && map.StartsWith("level") ? map : "models";
}

/// <summary>Reads templates with the shared styles applied, and resolves the templates they derive from.</summary>
sealed class TemplateLibrary
{
    static readonly string[] folders = ["windows", "people", "effects", "models", "scenes", "layouts"];

    readonly ContentFolder content;
    readonly Dictionary<string, string> files = new(StringComparer.OrdinalIgnoreCase);
    readonly List<(string Name, string File, string First)> duplicates = [];
    readonly string[] styles;
    readonly Lazy<TemplateReader> reader;

    public TemplateLibrary(ContentFolder content)
    {
        this.content = content;
        foreach (var file in folders.SelectMany(folder => content.Files(folder, ".xml")))
            if (!files.TryAdd(ContentFolder.NameOf(file), file))
                duplicates.Add((ContentFolder.NameOf(file), file, files[ContentFolder.NameOf(file)]));
        styles = [.. content.Files("styles", ".xml")];
        reader = new(ReadStyles);
    }

    /// <summary>
    /// Files whose name is already used by an earlier file. Templates are looked up by bare name, so names must be unique.
    /// </summary>
    public IReadOnlyList<(string Name, string File, string First)> Duplicates => duplicates;

    /// <summary>The template files in a folder and its subfolders.</summary>
    public IEnumerable<string> Files(string folder) => content.Files(folder, ".xml").Except(duplicates.Select(each => each.File));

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
    public TemplateNode ReadNodes(string file, Sources sources)
    {
        sources.Add(styles);
        var own = reader.Value.With(name =>
            files.TryGetValue(name, out var other) ? TemplateReader.Parse(sources.Text(other), SourcePath(other)) : null);
        return own.Read(sources.Text(file), SourcePath(file));
    }

    TemplateReader ReadStyles()
    {
        var shared = new TemplateReader();
        var shapes = new ShapeBaker();
        foreach (var baker in (IBaker[])[shapes, new OutfitBaker(shapes), new ClipBaker(), new CastBaker()]) shared.Add(baker);
        foreach (var file in styles) shared.AddSharedFile(new Sources(content).Text(file), SourcePath(file));
        return shared;
    }

    static string SourcePath(string file) => "content/" + file;
}

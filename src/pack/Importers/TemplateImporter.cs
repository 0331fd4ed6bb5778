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
        foreach (var error in library.Errors) yield return error;
    }

    static ExcelData TablesOf(ContentFolder content, Sources sources)
    {
        sources.Add(content.Files("tables", ".tsv").Append(ContentFolder.RulesCode));
        return GameTables.Load(content.Root);
    }

    static Recipe Models(TemplateLibrary library, string folder, string[] files)
    {
        var path = folder == "models" ? "prefabs/itemperfabs0" : $"{folder}/itemperfabs{folder["level".Length..]}";
        var recipe = Recipe.ForFiles(path, files, "template", (sources, file) => library.Read(file, sources));

        // The package's own name stands for a template that holds all its models.
        return recipe with { Assets = [.. recipe.Assets, ("template", Path.GetFileName(path))] };
    }

    /// <summary>"level1" for models/level1/beds/bed.xml; "models" for files outside a map's folder.</summary>
    static string FolderOf(string file) => file.Split('/') is [_, var map, _, ..] && map.StartsWith("level") ? map : "models";
}

using Quarnel.Engine;

namespace Quarnel.Pack.Importers;

/// <summary>Imports the skins of panels and buttons, one package per file. A file may use the parts of any other.</summary>
public sealed class SkinImporter : IImporter
{
    public IEnumerable<Recipe> Plan(ContentFolder content)
    {
        var parts = new SharedDefinitions(content, "skins");
        return parts.Errors.Concat(parts.Others.GroupBy(skin => skin.File, skin => skin.Node).Select(file => Plan(file, parts)));
    }

    static Recipe Plan(IGrouping<string, TemplateNode> file, SharedDefinitions parts)
    {
        var path = Path.ChangeExtension(file.Key, null).ToLowerInvariant();
        var names = file.Select(node => node["name"]).OfType<string>();
        return new(path, [file.Key], [.. names.Select(name => ("skin", name))], sources =>
        {
            var package = new Package(path);
            var reader = parts.ReaderFor(sources);
            foreach (var skin in file.Select(node => SkinReader.Read(reader.Expand(node.Copy())))) package.Add(skin.Name, skin);
            return package;
        });
    }
}

using Quarnel.Engine;

namespace Quarnel.Pack.Importers;

/// <summary>Imports the skins of panels and buttons, one package per file.</summary>
public sealed class SkinImporter : IImporter
{
    public IEnumerable<Recipe> Plan(ContentFolder content) => content.Files("skins", ".xml").Select(file => Plan(content, file));

    static Recipe Plan(ContentFolder content, string file)
    {
        var path = "skins/" + ContentFolder.NameOf(file).ToLowerInvariant();
        try
        {
            var skins = SkinReader.Read(new Sources(content).Text(file), "content/" + file);
            return new(path, [file], [.. skins.Select(skin => ("skin", skin.Name))],
                _ => skins.Aggregate(new Package(path), Add));
        }
        catch (TemplateException error)
        {
            return Recipe.Broken(path, file, error);
        }
    }

    static Package Add(Package package, Skin skin) => package.Add(skin.Name, skin);
}

/*
 * Plans one package per material element and fills it when the package is built. Names are checked
 * during planning, whereas colours and numbers are parsed during the build, from the node that the
 * recipe holds.
 */
using Quarnel.Engine;

namespace Quarnel.Pack.Importers;

/// <summary>
/// Imports materials, any number per file: <c>&lt;material name="ui-gray" shader="UI/Gray"/&gt;</c>. "color" and "emission" are
/// material properties; every other attribute is a number or colour passed to the shader.
/// </summary>
public sealed class MaterialImporter : IImporter
{
    public IEnumerable<Recipe> Plan(ContentFolder content) =>
        content.Files("materials", ".xml").SelectMany(file => Plan(content, file));

    static IEnumerable<Recipe> Plan(ContentFolder content, string file)
    {
        try
        {
            var materials = new Sources(content).Xml(file).Children;
            // The spread runs the query inside the try block. One nameless material therefore
            // replaces all recipes of its file with a single broken one.
            return [.. materials.Select(node => Plan(file, node))];
        }
        catch (TemplateException error)
        {
            return [Recipe.Broken(file, error)];
        }
    }

    static Recipe Plan(string file, TemplateNode node)
    {
        var name = node["name"] ?? throw node.Error("a material needs a name");
        // Only the path is in lower case: "UI-Gray" lands in "materials/ui-gray" but keeps its
        // name as an asset.
        var path = "materials/" + name.ToLowerInvariant();
        return new(path, [file], [("material", name)], _ => new Package(path).Add(name, Read(name, node)));
    }

    static Material Read(string name, TemplateNode node)
    {
        var material = new Material(name, node["shader"] ?? Material.Standard)
        {
            Color = node.Read("color", Color.White),
            Emission = node.Read("emission", Color.Black),
        };
        foreach (var (property, text) in node.Attributes)
        {
            if (property is "name" or "shader" or "color" or "emission") continue;
            // The text decides the type: "#ff0000" is set as a colour, "0.5" as a number.
            if (text.StartsWith('#')) material.Set(property, node.Read(property, Color.White));
            else material.Set(property, node.Read(property, 0f));
        }
        return material;
    }
}

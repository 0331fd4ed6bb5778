using Quarnel.Engine;

namespace Quarnel.Pack.Importers;

/// <summary>
/// Materials, any number in a file: <c>&lt;material name="ui-gray" shader="UI/Gray"/&gt;</c>. "color" and "emission" are its
/// own, every other attribute is a number or a colour for the shader.
/// </summary>
public sealed class MaterialImporter : IImporter
{
    public IEnumerable<Recipe> Plan(ContentFolder content) => content.Files("materials", ".xml").SelectMany(file => Plan(content, file));

    static IEnumerable<Recipe> Plan(ContentFolder content, string file)
    {
        try
        {
            var materials = TemplateReader.Parse(new Sources(content).Text(file), "content/" + file).Children;
            return [.. materials.Select(node => Plan(file, node))];
        }
        catch (TemplateException error)
        {
            return [Recipe.Broken("materials/" + ContentFolder.NameOf(file), file, error)];
        }
    }

    static Recipe Plan(string file, TemplateNode node)
    {
        var name = node["name"] ?? throw node.Error("a material needs a name");
        var path = "materials/" + name.ToLowerInvariant();
        return new(path, [file], [("material", name)], _ => new Package(path).Add(name, Read(name, node)));
    }

    static Material Read(string name, TemplateNode node)
    {
        var material = new Material(name, node["shader"] ?? Material.Standard);
        foreach (var (property, text) in node.Attributes)
        {
            switch (property)
            {
                case "name" or "shader": break;
                case "color": material.Color = Value<Color>(property, text); break;
                case "emission": material.Emission = Value<Color>(property, text); break;
                case var _ when text.StartsWith('#'): material.Set(property, Value<Color>(property, text)); break;
                default: material.Set(property, Value<float>(property, text)); break;
            }
        }
        return material;

        T Value<T>(string property, string text)
        {
            try
            {
                return (T)TemplateValues.Read(typeof(T), text)!;
            }
            catch (FormatException)
            {
                throw node.Error($"{property}=\"{text}\" is no {typeof(T).Name}");
            }
        }
    }
}

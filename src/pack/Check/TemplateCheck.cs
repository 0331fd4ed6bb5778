using Quarnel.Engine;
using Quarnel.Pack.Importers;

namespace Quarnel.Pack.Check;

/// <summary>Checks the packed templates: their elements, attributes, assets, texts and field bindings.</summary>
sealed class TemplateCheck(ContentFolder content, PackedAssets assets)
{
    public IEnumerable<string> Errors()
    {
        var bases = BaseTemplateNames();
        var paths = AllContent.Plan(content)
            .Where(recipe => recipe.Assets.Any(asset => asset.Kind is "template" or AssetKinds.ModelSpriteKind))
            .Select(recipe => recipe.Path);
        return paths.AsParallel().AsOrdered()
            .SelectMany(path => assets.Load(path)?.Assets.Select(entry => TemplateOf(entry.Asset)).OfType<Template>() ?? [])
            .Distinct()
            .SelectMany(template => template.Check(assets).Concat(bases.Contains(template.Name) ? [] : template.CheckBindings()))
            .Select(error => error.Message);
    }

    static Template? TemplateOf(object asset) => asset is ModelSprite sprite ? sprite.Scene : asset as Template;

    /// <summary>
    /// The templates that others include with <c>from</c>. Their bindings may be incomplete on their own and are checked where
    /// they are included.
    /// </summary>
    HashSet<string> BaseTemplateNames()
    {
        var files = TemplateLibrary.Folders.Append("styles").SelectMany(folder => content.Files(folder, ".xml"));
        return files.AsParallel().SelectMany(BasesIn).ToHashSet(StringComparer.OrdinalIgnoreCase);
    }

    IEnumerable<string> BasesIn(string file)
    {
        try
        {
            return BasesOf(new Sources(content).Xml(file));
        }
        catch (TemplateException)
        {
            // The packer has already reported the malformed file.
            return [];
        }
    }

    static IEnumerable<string> BasesOf(TemplateNode node) =>
        node.Children.SelectMany(BasesOf).Concat(node.Tag != "style" && node["from"] is { } name ? [name] : []);
}

using Quarnel.Engine;
using Quarnel.Pack.Importers;

namespace Quarnel.Pack.Check;

/// <summary>Checks the packed templates: their elements, attributes, assets, texts and field bindings.</summary>
sealed class TemplateCheck(ContentFolder content, PackedAssets assets)
{
    public IEnumerable<string> Errors()
    {
        var bases = BaseTemplateNames();
        var recipes = AllContent.Plan(content)
            .Where(recipe => recipe.Assets.Any(asset => asset.Kind is "template" or AssetKinds.ModelSpriteKind));
        var errors =
            from recipe in recipes.AsParallel().AsOrdered()
            from template in TemplatesIn(recipe.Path)
            from error in template.Check(assets).Concat(bases.Contains(template.Name) ? [] : template.CheckBindings())
            select (error, File: SourceOf(template, recipe));
        return errors.DistinctBy(found => found.error.Message).Select(found => Describe(found.error, found.File));
    }

    /// <summary>An error in a shared part may be caused by a parameter, so the file that uses the part is named too.</summary>
    static string Describe(TemplateException error, string file) =>
        error.Location.File == file ? error.Message : $"{file}, through {error.Message}";

    static string SourceOf(Template template, Recipe recipe) => ContentFolder.SourcePath(
        recipe.Files.FirstOrDefault(file => ContentFolder.NameOf(file) == template.Name) ?? recipe.Files[0]);

    IEnumerable<Template> TemplatesIn(string path) =>
        assets.Load(path)?.Assets.Select(entry => TemplateOf(entry.Asset)).OfType<Template>().Distinct() ?? [];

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

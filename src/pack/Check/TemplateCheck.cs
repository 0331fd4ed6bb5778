using System.Collections.Concurrent;
using Quarnel.Engine;
using Quarnel.Pack.Importers;
using Quarnel.Rules;
using Quarnel.Rules.Generation;

namespace Quarnel.Pack.Check;

/// <summary>Checks the packed templates: their elements, attributes, assets, texts and field bindings.</summary>
sealed class TemplateCheck(ContentFolder content, IPackageSource source) : IAssetFinder, ITextFinder
{
    readonly ConcurrentDictionary<string, Lazy<Package?>> packages = [];

    public IEnumerable<string> Errors()
    {
        var bases = BaseTemplateNames();
        var paths = AllContent.Plan(content)
            .Where(recipe => recipe.Assets.Any(asset => asset.Kind is "template" or AssetKinds.ModelSpriteKind))
            .Select(recipe => recipe.Path);
        return paths.AsParallel().AsOrdered()
            .SelectMany(path => Load(path)?.Assets.Select(entry => TemplateOf(entry.Asset)).OfType<Template>().Distinct() ?? [])
            .SelectMany(template => template.Check(this).Concat(bases.Contains(template.Name) ? [] : template.CheckBindings()))
            .Select(error => error.Message);
    }

    object? IAssetFinder.Find(Type type, string name) =>
        source.Index.Find(type, name) is { } path ? Load(path)?.Find(type, name) : null;

    /// <summary>Without tables there is nothing to compare with, so every key is accepted.</summary>
    string? ITextFinder.Find(string key) =>
        ((IAssetFinder)this).Find(typeof(ExcelData), ExcelData.AssetName) is not ExcelData tables
        || tables.Rows(UITextTable.Name, "name", key).Count > 0 ? key : null;

    static Template? TemplateOf(object asset) => asset is ModelSprite sprite ? sprite.Scene : asset as Template;

    Package? Load(string path) => packages.GetOrAdd(path, _ => new(() => source.Load(path))).Value;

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

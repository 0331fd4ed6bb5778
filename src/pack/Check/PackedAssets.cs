using System.Collections.Concurrent;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Rules.Generation;

namespace Quarnel.Pack.Check;

/// <summary>Finds assets and UI texts in the packer's output, without a running game. Thread-safe.</summary>
sealed class PackedAssets(string outputFolder) : IAssetFinder, ITextFinder
{
    readonly PackageFolder source = new(Path.Combine(outputFolder, ResourceFiles.Platform));
    readonly ConcurrentDictionary<string, Lazy<Package?>> packages = [];

    public Package? Load(string path) => packages.GetOrAdd(path, _ => new(() => source.Load(path))).Value;

    public object? Find(Type type, string name) =>
        source.Index.Find(type, name) is { } path ? Load(path)?.Find(type, name) : null;

    /// <summary>Without tables there is nothing to compare with, so every key is accepted.</summary>
    public string? Find(string key) =>
        Find(typeof(ExcelData), ExcelData.AssetName) is not ExcelData tables
        || tables.Rows(UITextTable.Name, "name", key).Count > 0
            ? key
            : null;
}

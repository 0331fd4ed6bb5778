namespace Quarnel.Engine;

/// <summary>Maps an asset's kind and name to the package that contains it. Names are case-insensitive.</summary>
public sealed class AssetIndex
{
    /// <summary>Name of the index file, which is stored next to the packages.</summary>
    public const string FileName = "assetindex";

    readonly Dictionary<string, List<(string Kind, string Path)>> entries = new(StringComparer.OrdinalIgnoreCase);

    public IEnumerable<string> Paths => entries.Values.SelectMany(found => found.Select(entry => entry.Path)).Distinct();

    public void Add(string kind, string name, string path)
    {
        if (!entries.TryGetValue(name, out var found)) entries[name] = found = [];
        found.Add((kind, path));
    }

    /// <summary>
    /// Returns the path of the package that contains the asset, or null. An asset baked from a template is found under the
    /// template's name.
    /// </summary>
    public string? Find(Type type, string name)
    {
        if (!entries.TryGetValue(name, out var found)) return null;
        foreach (var (kind, path) in found)
            if (AssetKinds.TypeOf(kind) is { } known && type.IsAssignableFrom(known))
                return path;
        return found.Find(entry => entry.Kind == "template").Path;
    }

    public static AssetIndex Read(IEnumerable<string> lines)
    {
        var index = new AssetIndex();
        foreach (var line in lines)
            if (line.Split('\t') is [var kind, var name, var path])
                index.Add(kind, name, path);
        return index;
    }

    public IEnumerable<string> ToLines() =>
        entries.SelectMany(pair => pair.Value.Select(entry => $"{entry.Kind}\t{pair.Key}\t{entry.Path}"))
            .Order(StringComparer.Ordinal);
}

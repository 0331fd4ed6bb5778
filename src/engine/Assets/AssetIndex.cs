namespace Quarnel.Engine;

/// <summary>Says which package holds an asset, by its kind and name. Names ignore case.</summary>
public sealed class AssetIndex
{
    /// <summary>The name of the file that holds it, beside the packages.</summary>
    public const string FileName = "assetindex";

    readonly Dictionary<string, List<(string Kind, string Path)>> places = new(StringComparer.OrdinalIgnoreCase);

    public void Add(string kind, string name, string path)
    {
        if (!places.TryGetValue(name, out var found)) places[name] = found = [];
        found.Add((kind, path));
    }

    /// <summary>The path of the package with that asset, or null. What templates are baked into is found by their name.</summary>
    public string? Find(Type type, string name)
    {
        if (!places.TryGetValue(name, out var found)) return null;
        foreach (var (kind, path) in found)
            if (AssetKinds.TypeOf(kind) is { } known && type.IsAssignableFrom(known))
                return path;
        return found.Find(place => place.Kind == "template").Path;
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
        places.SelectMany(pair => pair.Value.Select(place => $"{place.Kind}\t{pair.Key}\t{place.Path}"))
            .Order(StringComparer.Ordinal);
}

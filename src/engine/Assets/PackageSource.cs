namespace Quarnel.Engine;

/// <summary>Where packages come from. Any thread may ask.</summary>
public interface IPackageSource
{
    AssetIndex Index { get; }

    /// <summary>Rises when something has changed since it was loaded.</summary>
    int Version { get; }

    /// <summary>The package of that path (in lower case, from the root of the assets), or null when there is none.</summary>
    Package? Load(string path);
}

/// <summary>Packages that stand finished in a folder.</summary>
public sealed class PackageFolder(string folder) : IPackageSource
{
    readonly Lazy<AssetIndex> index = new(() =>
    {
        var file = Path.Combine(folder, AssetIndex.FileName);
        return File.Exists(file) ? AssetIndex.Read(File.ReadLines(file)) : new AssetIndex();
    });

    public AssetIndex Index => index.Value;

    public int Version => 0;

    public Package? Load(string path)
    {
        var file = Path.Combine(folder, path);
        if (!File.Exists(file)) return null;
        using var stream = new MemoryStream(File.ReadAllBytes(file));
        return Package.Read(path, stream);
    }
}

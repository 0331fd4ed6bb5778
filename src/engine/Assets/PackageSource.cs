namespace Quarnel.Engine;

/// <summary>Loads packages. Implementations are thread-safe.</summary>
public interface IPackageSource
{
    AssetIndex Index { get; }

    /// <summary>Incremented whenever the content changes.</summary>
    int Version { get; }

    /// <summary>Loads the package at a lower-case path relative to the asset root. Returns null if there is none.</summary>
    Package? Load(string path);
}

/// <summary>Loads prebuilt packages from a folder.</summary>
/// <param name="repair">Called with the path of a damaged file, which is then read again.</param>
public sealed class PackageFolder(string folder, Action<string>? repair = null) : IPackageSource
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
        try
        {
            return Package.Read(path, File.ReadAllBytes(file));
        }
        catch (InvalidDataException) when (repair != null)
        {
            repair(file);
            return File.Exists(file) ? Package.Read(path, File.ReadAllBytes(file)) : null;
        }
    }
}

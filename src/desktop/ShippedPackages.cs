using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Desktop;

/// <summary>
/// The packages of a published program, which cannot rebuild them. The game ends if it needs a damaged one, except for a sound.
/// </summary>
/// <param name="folder">The folder of the built packages.</param>
public sealed class ShippedPackages(string folder)
{
    const string SoundFolder = "audios";

    volatile StartupException? damage;

    /// <summary>Ends the start if a package is missing or cut off, as after an interrupted copy.</summary>
    public void RequireAll()
    {
        var list = Path.Combine(folder, ResourceFiles.List);
        if (!File.Exists(list)) throw StartupException.DamagedFile(ResourceFiles.List);
        foreach (var file in File.ReadLines(list).Select(AssetInfo.Parse).OfType<AssetInfo>())
            if (!IsWhole(file))
                throw StartupException.DamagedFile(file.Path);
    }

    /// <summary>Records a file that turned out to be damaged when it was loaded, on any thread.</summary>
    public void ReportDamage(string file)
    {
        var package = Path.GetRelativePath(folder, file);
        if (!package.StartsWith(SoundFolder)) damage ??= StartupException.DamagedFile(package);
    }

    /// <summary>Ends the game if it needed a damaged package.</summary>
    public void RequireIntact()
    {
        if (damage != null) throw damage;
    }

    /// <summary>Checks the content only of the index. The packages are too large for that, and contain a checksum.</summary>
    bool IsWhole(AssetInfo file)
    {
        var path = Path.Combine(folder, file.Path);
        return file.HasSizeOf(path)
            && (file.Path != AssetIndex.FileName || file == AssetInfo.Of(file.Path, File.ReadAllBytes(path)));
    }
}

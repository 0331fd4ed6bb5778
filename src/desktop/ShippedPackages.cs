using Quarnel.Rules;

namespace Quarnel.Desktop;

/// <summary>The packages of a published program, which cannot rebuild them.</summary>
public static class ShippedPackages
{
    /// <summary>Ends the start if a package is missing or cut off, as after an interrupted copy.</summary>
    public static void RequireAll(string folder)
    {
        var list = Path.Combine(folder, ResourceFiles.List);
        if (!File.Exists(list)) throw StartupException.DamagedFile(ResourceFiles.List);
        foreach (var file in File.ReadLines(list).Select(AssetInfo.Parse).OfType<AssetInfo>())
            if (!file.HasSizeOf(Path.Combine(folder, file.Path)))
                throw StartupException.DamagedFile(file.Path);
    }
}

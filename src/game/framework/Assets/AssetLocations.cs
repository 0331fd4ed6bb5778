using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The locations of the program's assets.</summary>
/// <param name="Packages">The folder of the built packages.</param>
/// <param name="ContentFolder">The source folder of the packages; empty if it is not available.</param>
/// <param name="Content">Builds packages on demand from the content folder, for live editing.</param>
/// <param name="Repair">Called with the path of a damaged package file, which is then read again.</param>
public sealed record AssetLocations(
    string Packages, string ContentFolder = "", IPackageSource? Content = null, Action<string>? Repair = null)
{
    /// <summary>The packages next to the executable or in one of its parent folders.</summary>
    public static AssetLocations Shipped { get; } = new(Path.Combine(
        ProgramFolder.With($"packages/{ResourceFiles.Version}") ?? AppContext.BaseDirectory, "packages", ResourceFiles.Platform));
}

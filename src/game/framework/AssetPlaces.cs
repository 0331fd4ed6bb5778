using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The folders of a program's assets.</summary>
/// <param name="Packages">Holds the finished packages.</param>
/// <param name="ContentFolder">What the packages are made of; empty where it is not at hand.</param>
/// <param name="Content">Makes packages out of the content folder while people change it.</param>
public sealed record AssetPlaces(string Packages, string ContentFolder = "", IPackageSource? Content = null)
{
    /// <summary>The packages beside the program, or in one of the folders above it.</summary>
    public static AssetPlaces OfProgram { get; } = new(
        Path.Combine(ProgramFolder.With($"packages/{ResourceFiles.Version}") ?? AppContext.BaseDirectory, "packages", ResourceFiles.Platform));
}

using Quarnel.Engine;

namespace Quarnel.Pack;

/// <summary>Describes how to build one package from the content folder.</summary>
/// <param name="Path">The package's path relative to the asset root: "prefabs/tips".</param>
/// <param name="Files">Its primary source files.</param>
/// <param name="Assets">The kind and name of each asset in it; with one file per asset, in the order of the files.</param>
public sealed record Recipe(string Path, IReadOnlyList<string> Files, IReadOnlyList<(string Kind, string Name)> Assets,
    Func<Sources, Package> Build)
{
    /// <summary>Whether a package built from files with these stamps is still current.</summary>
    public bool IsUpToDate(IReadOnlyDictionary<string, string> stamps, ContentFolder content) =>
        Files.All(stamps.ContainsKey) && stamps.All(file => content.StampOf(file.Key) == file.Value);

    /// <summary>A placeholder for an error found while planning; building it throws the error.</summary>
    public static Recipe Broken(string file, Exception error) => new($"{file}: {error.Message}", [file], [], _ => throw error);

    /// <summary>A placeholder for a file that defines a name already in use; building it reports the conflict.</summary>
    public static Recipe Duplicate(string name, string file, string first) =>
        Broken(file, new InvalidDataException($"the name {name} is already defined in {ContentFolder.SourcePath(first)}"));

    /// <summary>A package with one asset per file. The files are built in parallel.</summary>
    /// <param name="build">Builds the asset of the given file.</param>
    public static Recipe ForFiles(string path, string[] files, string kind, Func<Sources, string, object> build) =>
        new(path, files, [.. files.Select(file => (kind, ContentFolder.NameOf(file)))], sources =>
        {
            var package = new Package(path);
            var assets = files.AsParallel().AsOrdered().Select(file => build(sources, file));
            foreach (var (file, asset) in files.Zip(assets)) package.Add(ContentFolder.NameOf(file), asset);
            return package;
        });

    /// <summary>A package with one asset built from one file.</summary>
    public static Recipe ForFile(string folder, string file, string kind, Func<Sources, string, object> build)
    {
        var name = ContentFolder.NameOf(file);
        var path = $"{folder}/{name}".ToLowerInvariant();
        return new(path, [file], [(kind, name)], sources => new Package(path).Add(name, build(sources, name)));
    }
}

/// <summary>Plans the packages for one kind of content.</summary>
public interface IImporter
{
    IEnumerable<Recipe> Plan(ContentFolder content);
}

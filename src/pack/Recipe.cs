using Quarnel.Engine;

namespace Quarnel.Pack;

/// <summary>How one package is made out of the content folder.</summary>
/// <param name="Path">Where it goes, from the root of the assets: "prefabs/tips".</param>
/// <param name="Files">The content files that it consists of.</param>
/// <param name="Holds">The kind and name of each asset in it.</param>
public sealed record Recipe(string Path, IReadOnlyList<string> Files, IReadOnlyList<(string Kind, string Name)> Holds,
    Func<Sources, Package> Make)
{
    /// <summary>Whether a package that was made from files with these stamps is what this recipe would make now.</summary>
    public bool IsMadeFrom(IReadOnlyDictionary<string, string> stamps, ContentFolder content) =>
        Files.All(stamps.ContainsKey) && stamps.All(file => content.StampOf(file.Key) == file.Value);

    /// <summary>Stands for a file that cannot be read, and tells so when it is made.</summary>
    public static Recipe Broken(string path, string file, Exception error) => new(path, [file], [], _ => throw error);

    /// <summary>Stands for a file that wants a name which an earlier one has.</summary>
    public static Recipe Twice(string name, string file, string first) =>
        Broken($"{name} of {file}", file, new InvalidDataException($"the name {name} is taken by content/{first}"));

    /// <summary>A package with one asset out of one file.</summary>
    public static Recipe ForFile(string folder, string file, string kind, Func<Sources, string, object> make)
    {
        var name = ContentFolder.NameOf(file);
        var path = $"{folder}/{name}".ToLowerInvariant();
        return new(path, [file], [(kind, name)], sources => new Package(path).Add(name, make(sources, name)));
    }
}

/// <summary>Knows one kind of content.</summary>
public interface IImporter
{
    IEnumerable<Recipe> Plan(ContentFolder content);
}

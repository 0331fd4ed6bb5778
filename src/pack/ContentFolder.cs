namespace Quarnel.Pack;

/// <summary>
/// A snapshot of the content folder: its files by relative path ("windows/shop.xml"), each with a change stamp.
/// </summary>
public sealed class ContentFolder
{
    readonly SortedDictionary<string, string> stamps = new(StringComparer.Ordinal);

    public ContentFolder(string root)
    {
        Root = Path.GetFullPath(root);
        foreach (var file in new DirectoryInfo(Root).EnumerateFiles("*", SearchOption.AllDirectories))
        {
            var path = Path.GetRelativePath(Root, file.FullName).Replace('\\', '/');
            stamps[path] = $"{file.LastWriteTimeUtc.Ticks:x}.{file.Length:x}";
        }
    }

    public string Root { get; }

    /// <summary>The files with this extension in a folder and its subfolders, sorted by path.</summary>
    public IEnumerable<string> Files(string folder, string extension) =>
        stamps.Keys.Where(path =>
            path.StartsWith(folder + "/", StringComparison.Ordinal) && path.EndsWith(extension, StringComparison.Ordinal));

    /// <summary>A value that changes whenever the file does; null if the file does not exist.</summary>
    public string? StampOf(string path) => stamps.GetValueOrDefault(path);

    public static string NameOf(string path) => Path.GetFileNameWithoutExtension(path);
}

/// <summary>
/// Reads content files and records them as dependencies, so that a package is rebuilt when one of them changes.
/// </summary>
public sealed class Sources(ContentFolder content)
{
    readonly HashSet<string> read = [];

    public string Text(string path) => File.ReadAllText(Use(path));

    public byte[] Bytes(string path) => File.ReadAllBytes(Use(path));

    /// <summary>Records dependencies that were read by other means.</summary>
    public void Add(IEnumerable<string> paths) => read.UnionWith(paths);

    /// <summary>All files that a package depends on, with their stamps.</summary>
    public IReadOnlyDictionary<string, string> Stamps(Recipe recipe) =>
        read.Union(recipe.Files).ToDictionary(path => path, path => content.StampOf(path) ?? "");

    string Use(string path)
    {
        read.Add(path);
        return Path.Combine(content.Root, path);
    }
}

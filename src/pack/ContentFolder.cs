namespace Quarnel.Pack;

/// <summary>The content folder as it stands now: its files by path ("windows/shop.xml"), and when each was changed.</summary>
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

    /// <summary>The files of a folder and its folders that have this ending, by path.</summary>
    public IEnumerable<string> Files(string folder, string ending) =>
        stamps.Keys.Where(path =>
            path.StartsWith(folder + "/", StringComparison.Ordinal) && path.EndsWith(ending, StringComparison.Ordinal));

    /// <summary>Changes whenever the file does; null when there is none.</summary>
    public string? StampOf(string path) => stamps.GetValueOrDefault(path);

    public static string NameOf(string path) => Path.GetFileNameWithoutExtension(path);
}

/// <summary>Reads content files and remembers which, so that what was made of them is made again when one changes.</summary>
public sealed class Sources(ContentFolder content)
{
    readonly HashSet<string> read = [];

    public string Text(string path) => File.ReadAllText(Use(path));

    public byte[] Bytes(string path) => File.ReadAllBytes(Use(path));

    /// <summary>Counts files as read that were read elsewhere.</summary>
    public void Add(IEnumerable<string> paths) => read.UnionWith(paths);

    /// <summary>Every file that went into a package, with its stamp.</summary>
    public IReadOnlyDictionary<string, string> Stamps(Recipe recipe) =>
        read.Union(recipe.Files).ToDictionary(path => path, path => content.StampOf(path) ?? "");

    string Use(string path)
    {
        read.Add(path);
        return Path.Combine(content.Root, path);
    }
}

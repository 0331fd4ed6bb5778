using System.Collections.Concurrent;
using Quarnel.Rules;

namespace Quarnel.Pack;

/// <summary>
/// A snapshot of the content folder: its files by relative path ("windows/shop.xml"), each with a change stamp. A package may
/// also depend on a key, which stands for something other than one file and has a stamp of its own.
/// </summary>
public sealed class ContentFolder
{
    /// <summary>The key for the code that generates table rows and writes map layouts.</summary>
    public const string RulesCode = "rules assembly";

    readonly SortedDictionary<string, string> files = new(StringComparer.Ordinal);
    readonly ConcurrentDictionary<string, string> keys = new() { [RulesCode] = AllContent.StampOf(typeof(ExcelData).Assembly) };

    public ContentFolder(string root)
    {
        Root = Path.GetFullPath(root);
        foreach (var file in new DirectoryInfo(Root).EnumerateFiles("*", SearchOption.AllDirectories))
        {
            var path = Path.GetRelativePath(Root, file.FullName).Replace('\\', '/');
            files[path] = $"{file.LastWriteTimeUtc.Ticks:x}.{file.Length:x}";
        }
    }

    public string Root { get; }

    /// <summary>A value that changes whenever any file or the rules code does.</summary>
    public string Stamp => field ??= string.Join('\n', files.Select(file => $"{file.Key}\t{file.Value}").Append(keys[RulesCode]));

    /// <summary>The files with this extension in a folder and its subfolders, sorted by path.</summary>
    public IEnumerable<string> Files(string folder, string extension)
    {
        var prefix = folder + "/";
        return files.Keys.Where(path =>
            path.StartsWith(prefix, StringComparison.Ordinal) && path.EndsWith(extension, StringComparison.Ordinal));
    }

    /// <summary>A value that changes whenever the file or key does; empty if it does not exist.</summary>
    public string StampOf(string dependency) => files.GetValueOrDefault(dependency) ?? keys.GetValueOrDefault(dependency, "");

    /// <summary>Defines keys that each stand for a set of files. A key changes when the set or one of its files does.</summary>
    public void DefineKeys(IEnumerable<(string Key, string File)> members)
    {
        foreach (var key in members.Distinct().GroupBy(member => member.Key, member => member.File))
            keys[key.Key] = string.Join('+', key.Select(StampOf));
    }

    public static string NameOf(string path) => Path.GetFileNameWithoutExtension(path);

    /// <summary>The path that error messages show.</summary>
    public static string SourcePath(string path) => "content/" + path;
}

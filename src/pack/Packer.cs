using System.Collections.Concurrent;
using System.Text;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Pack;

/// <summary>
/// Builds packages from the content folder, in the layout that the resource server serves. Only packages whose sources changed
/// are rebuilt; those that fail are omitted and listed in the report.
/// </summary>
public sealed class Packer(string contentFolder, string outputFolder)
{
    readonly string packages = Path.Combine(outputFolder, ResourceFiles.Platform);
    readonly string recordFile = Path.Combine(outputFolder, "packed");

    /// <summary>Holds the content's stamp at the last run, if that run had no errors.</summary>
    readonly string stampFile = Path.Combine(outputFolder, "stamp");

    public PackReport Run()
    {
        Directory.CreateDirectory(packages);
        using var packLock = WaitForLock();
        var content = new ContentFolder(contentFolder);
        var before = IsIndexIntact()
            ? PackRecord.Read(recordFile, AllContent.CodeStamp)
            : new PackRecord(AllContent.CodeStamp);

        // Planning reads styles and tables, so a start with unchanged content skips it.
        var isUnchanged = File.Exists(stampFile) && File.ReadAllText(stampFile) == content.Stamp;
        if (isUnchanged && before.Count > 0 && before.Files.All(HasSize))
            return new PackReport(0, []);

        File.Delete(stampFile);
        var report = PackStale(content, before);
        if (report.Errors.Count == 0) File.WriteAllText(stampFile, content.Stamp);
        return report;
    }

    PackReport PackStale(ContentFolder content, PackRecord before)
    {
        var recipes = AllContent.Plan(content);
        var stale = recipes.Where(recipe => !IsFresh(recipe, before.Find(recipe.Path), content)).ToList();
        if (stale.Count == 0 && before.Count == recipes.Count) return new PackReport(0, []);
        if (stale.Count > 50) Log.Info($"Packing {stale.Count} content packages; this takes a few seconds ...");

        var (built, errors) = (new ConcurrentDictionary<string, PackRecord.Entry>(), new ConcurrentBag<string>());
        Parallel.ForEach(stale, recipe =>
        {
            try
            {
                built[recipe.Path] = Build(recipe, content);
            }
            catch (Exception error)
            {
                errors.Add(AllContent.Describe(recipe, error));
            }
        });
        var after = new PackRecord(AllContent.CodeStamp);
        foreach (var recipe in recipes.Except(stale)) after.Add(before.Find(recipe.Path)!);
        foreach (var entry in built.Values) after.Add(entry);
        RemoveOthers(after);
        WriteLists(recipes, after);
        Write(recordFile, Lines(after.ToLines()));
        return new PackReport(built.Count, [.. errors.Distinct().Order(StringComparer.Ordinal)]);
    }

    bool IsFresh(Recipe recipe, PackRecord.Entry? last, ContentFolder content) =>
        last != null && HasSize(last.File) && recipe.IsUpToDate(last.Sources, content);

    bool HasSize(AssetInfo file) => file.HasSizeOf(Path.Combine(packages, file.Path));

    /// <summary>The index is the last entry of the package list.</summary>
    bool IsIndexIntact()
    {
        var list = Path.Combine(packages, ResourceFiles.List);
        var index = Path.Combine(packages, AssetIndex.FileName);
        if (!File.Exists(list) || !File.Exists(index)) return false;
        var listed = AssetInfo.Parse(File.ReadLines(list).LastOrDefault(""));
        return listed == AssetInfo.Of(AssetIndex.FileName, File.ReadAllBytes(index));
    }

    PackRecord.Entry Build(Recipe recipe, ContentFolder content)
    {
        var sources = new Sources(content);
        using var stream = new MemoryStream();
        recipe.Build(sources).Write(stream);
        var bytes = stream.ToArray();
        Write(Path.Combine(packages, recipe.Path), bytes);
        return new(AssetInfo.Of(recipe.Path, bytes), sources.Stamps(recipe));
    }

    void RemoveOthers(PackRecord record)
    {
        foreach (var file in Directory.GetFiles(packages, "*", SearchOption.AllDirectories))
            if (record.Find(Path.GetRelativePath(packages, file).Replace('\\', '/')) == null)
                File.Delete(file);
    }

    void WriteLists(List<Recipe> recipes, PackRecord record)
    {
        var index = new AssetIndex();
        foreach (var recipe in recipes.Where(recipe => record.Find(recipe.Path) != null))
            foreach (var (kind, name) in recipe.Assets)
                index.Add(kind, name, recipe.Path);
        var indexBytes = Lines(index.ToLines());
        Write(Path.Combine(packages, AssetIndex.FileName), indexBytes);
        var files = record.Files.Append(AssetInfo.Of(AssetIndex.FileName, indexBytes));
        Write(Path.Combine(packages, ResourceFiles.List), Lines(files));
        Write(Path.Combine(outputFolder, ResourceFiles.Version), Lines([AllContent.ProgramVersion]));
    }

    static byte[] Lines<T>(IEnumerable<T> lines) => Encoding.UTF8.GetBytes(string.Join('\n', lines) + "\n");

    /// <summary>Replaces the file atomically, so that a concurrent reader sees either the old or the new version.</summary>
    static void Write(string file, byte[] bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file + ".new", bytes);
        File.Move(file + ".new", file, overwrite: true);
    }

    /// <summary>Serializes packing between processes that start at the same time.</summary>
    FileStream WaitForLock()
    {
        while (true)
        {
            try
            {
                return File.Open(Path.Combine(outputFolder, "lock"), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
            }
            catch (IOException error) when (IsLocked(error))
            {
                Thread.Sleep(50);
            }
        }

        // The error codes for "used by another process" on Linux, Windows and macOS.
        static bool IsLocked(IOException error) => (error.HResult & 0xFFFF) is 11 or 32 or 35;
    }
}

/// <summary>The result of a packer run.</summary>
/// <param name="BuiltCount">The number of packages built.</param>
/// <param name="Errors">The failures, with file and line.</param>
public sealed record PackReport(int BuiltCount, IReadOnlyList<string> Errors);

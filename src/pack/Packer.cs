using System.Collections.Concurrent;
using System.Text;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Pack;

/// <summary>
/// Turns the content folder into packages, laid out as the resource server serves them. Only what has changed since the last
/// time is made again; what cannot be made is left out and named in the report.
/// </summary>
public sealed class Packer(string contentFolder, string outputFolder)
{
    readonly string packages = Path.Combine(outputFolder, ResourceFiles.Platform);

    public PackReport Run()
    {
        Directory.CreateDirectory(packages);
        using var alone = WaitForLock();
        var content = new ContentFolder(contentFolder);
        var recipes = AllContent.Plan(content);
        var recordFile = Path.Combine(outputFolder, "packed");
        var before = PackRecord.Read(recordFile, AllContent.CodeStamp);
        var stale = recipes.Where(recipe => !IsFresh(recipe, before.Find(recipe.Path), content)).ToList();
        if (stale.Count == 0 && before.Count == recipes.Count) return new PackReport(0, []);
        if (stale.Count > 50) Log.Info($"Packing {stale.Count} parts of the content, which takes some seconds ...");

        var (made, errors) = (new ConcurrentDictionary<string, PackRecord.Entry>(), new ConcurrentBag<string>());
        Parallel.ForEach(stale, recipe =>
        {
            try
            {
                made[recipe.Path] = Make(recipe, content);
            }
            catch (Exception error)
            {
                errors.Add(AllContent.Describe(recipe, error));
            }
        });
        var after = new PackRecord(AllContent.CodeStamp);
        foreach (var recipe in recipes.Except(stale)) after.Add(before.Find(recipe.Path)!);
        foreach (var entry in made.Values) after.Add(entry);
        RemoveOthers(after);
        WriteLists(recipes, after);
        Write(recordFile, Lines(after.ToLines()));
        return new PackReport(made.Count, [.. errors.Distinct().Order(StringComparer.Ordinal)]);
    }

    bool IsFresh(Recipe recipe, PackRecord.Entry? last, ContentFolder content) =>
        last != null && File.Exists(Path.Combine(packages, recipe.Path)) && recipe.IsMadeFrom(last.Sources, content);

    PackRecord.Entry Make(Recipe recipe, ContentFolder content)
    {
        var sources = new Sources(content);
        using var stream = new MemoryStream();
        recipe.Make(sources).Write(stream);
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
            foreach (var (kind, name) in recipe.Holds)
                index.Add(kind, name, recipe.Path);
        var indexBytes = Lines(index.ToLines());
        Write(Path.Combine(packages, AssetIndex.FileName), indexBytes);
        var files = record.Files.Append(AssetInfo.Of(AssetIndex.FileName, indexBytes));
        Write(Path.Combine(packages, ResourceFiles.List), Lines(files));
        Write(Path.Combine(outputFolder, ResourceFiles.Version), Lines([AllContent.ProgramVersion]));
    }

    static byte[] Lines<T>(IEnumerable<T> lines) => Encoding.UTF8.GetBytes(string.Join('\n', lines) + "\n");

    /// <summary>Whoever reads the file meanwhile gets the old one or the new one.</summary>
    static void Write(string file, byte[] bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file + ".new", bytes);
        File.Move(file + ".new", file, overwrite: true);
    }

    /// <summary>Programs that start at the same moment pack one after the other.</summary>
    FileStream WaitForLock()
    {
        while (true)
        {
            try
            {
                return File.Open(Path.Combine(outputFolder, "lock"), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
            }
            catch (IOException error) when (IsTaken(error))
            {
                Thread.Sleep(50);
            }
        }

        // The number of "used by another process" on Linux, Windows and macOS.
        static bool IsTaken(IOException error) => (error.HResult & 0xFFFF) is 11 or 32 or 35;
    }
}

/// <summary>What a run of the packer did.</summary>
/// <param name="Made">The number of packages that were made.</param>
/// <param name="Errors">What could not be made, with file and line.</param>
public sealed record PackReport(int Made, IReadOnlyList<string> Errors);

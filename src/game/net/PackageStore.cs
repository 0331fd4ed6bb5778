using System.Security.Cryptography;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>A folder of downloaded packages. A package gets into it whole and as its list says, or not at all.</summary>
sealed class PackageStore(string folder)
{
    const string Arriving = ".new";

    /// <summary>How long nothing may come before a file counts as lost.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    readonly string root = Path.GetFullPath(folder) + Path.DirectorySeparatorChar;
    Dictionary<string, AssetInfo> held = [];

    string List => root + ResourceFiles.List;

    /// <summary>Reads the list of what the folder holds.</summary>
    public void ReadList() => held = !File.Exists(List) ? [] : File.ReadLines(List)
        .Select(AssetInfo.Parse).OfType<AssetInfo>().DistinctBy(file => file.Path).ToDictionary(file => file.Path);

    public void WriteList(IEnumerable<AssetInfo> files)
    {
        File.WriteAllLines(List + Arriving, files.Select(file => file.ToString()));
        File.Move(List + Arriving, List, overwrite: true);
    }

    /// <summary>Whether a file of that path would stay inside the folder and leave its list alone.</summary>
    public bool Takes(string path)
    {
        if (path == "" || path.Contains('\0')) return false;
        var place = PlaceOf(path);
        return place.StartsWith(root, StringComparison.Ordinal) && place != List;
    }

    /// <summary>Whether a package is there. What the list does not know is still known by its content.</summary>
    public bool Has(AssetInfo file)
    {
        var place = PlaceOf(file.Path);
        return held.GetValueOrDefault(file.Path) == file && IsAsLong(place, file) || IsCopy(place, file);
    }

    /// <summary>Takes a package from a stream and keeps it aside until <see cref="Replace"/>.</summary>
    /// <param name="progress">Hears how many bytes have come.</param>
    /// <exception cref="InvalidDataException">It is not the file that it should be.</exception>
    public async Task TakeAsync(AssetInfo file, Func<Task<Stream>> open, Action<int> progress)
    {
        var place = PlaceOf(file.Path) + Arriving;
        if (IsCopy(place, file)) return;
        Directory.CreateDirectory(Path.GetDirectoryName(place)!);
        await using (var from = await open().ConfigureAwait(false))
        await using (var to = File.Create(place))
        {
            using var patience = new CancellationTokenSource();
            var buffer = new byte[1 << 16];
            for (var left = file.Size; left > 0;)
            {
                patience.CancelAfter(Patience);
                var next = buffer.AsMemory(0, (int)Math.Min(left, buffer.Length));
                var count = await from.ReadAsync(next, patience.Token).ConfigureAwait(false);
                if (count == 0) break;
                await to.WriteAsync(next[..count]).ConfigureAwait(false);
                left -= count;
                progress(count);
            }
        }
        if (IsCopy(place, file)) return;
        File.Delete(place);
        throw new InvalidDataException($"{file.Path} did not arrive as its list says");
    }

    public void Replace(AssetInfo file) => File.Move(PlaceOf(file.Path) + Arriving, PlaceOf(file.Path), overwrite: true);

    string PlaceOf(string path) => Path.GetFullPath(Path.Combine(root, path));

    static bool IsAsLong(string place, AssetInfo file) =>
        new FileInfo(place) is { Exists: true } there && there.Length == file.Size;

    static bool IsCopy(string place, AssetInfo file)
    {
        if (!IsAsLong(place, file)) return false;
        using var stream = File.OpenRead(place);
        return Convert.ToHexStringLower(MD5.HashData(stream)) == file.Md5;
    }
}

using System.Security.Cryptography;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>A folder of downloaded packages. A package is added only when it is complete and matches its list entry.</summary>
sealed class PackageStore(string folder)
{
    const string TempSuffix = ".new";

    /// <summary>A download fails if no data arrives for this long.</summary>
    static readonly TimeSpan StallTimeout = TimeSpan.FromSeconds(30);

    readonly string root = Path.GetFullPath(folder) + Path.DirectorySeparatorChar;
    Dictionary<string, AssetInfo> installed = [];

    string ListPath => root + ResourceFiles.List;

    public void ReadList() => installed = !File.Exists(ListPath) ? [] : File.ReadLines(ListPath)
        .Select(AssetInfo.Parse).OfType<AssetInfo>().DistinctBy(file => file.Path).ToDictionary(file => file.Path);

    public void WriteList(IEnumerable<AssetInfo> files)
    {
        File.WriteAllLines(ListPath + TempSuffix, files.Select(file => file.ToString()));
        File.Move(ListPath + TempSuffix, ListPath, overwrite: true);
    }

    /// <summary>Checks that a path stays inside the folder and does not overwrite the list.</summary>
    public bool IsSafePath(string path)
    {
        if (path == "" || path.Contains('\0')) return false;
        var fullPath = FullPath(path);
        return fullPath.StartsWith(root, StringComparison.Ordinal) && fullPath != ListPath;
    }

    /// <summary>Checks whether a package is up to date. A file that is not in the list is compared by its hash.</summary>
    public bool Has(AssetInfo file)
    {
        var fullPath = FullPath(file.Path);
        return installed.GetValueOrDefault(file.Path) == file && file.HasSizeOf(fullPath) || MatchesHash(fullPath, file);
    }

    /// <summary>Downloads a package to a temporary file, which <see cref="Replace"/> moves into place.</summary>
    /// <param name="progress">Called with the byte count of each chunk.</param>
    /// <exception cref="InvalidDataException">The size or hash does not match.</exception>
    public async Task DownloadAsync(AssetInfo file, Func<Task<Stream>> open, Action<int> progress)
    {
        var fullPath = FullPath(file.Path) + TempSuffix;
        if (MatchesHash(fullPath, file)) return;
        Directory.CreateDirectory(Path.GetDirectoryName(fullPath)!);
        await using (var from = await open().ConfigureAwait(false))
        await using (var to = File.Create(fullPath))
        {
            using var timeout = new CancellationTokenSource();
            var buffer = new byte[1 << 16];
            for (var left = file.Size; left > 0;)
            {
                timeout.CancelAfter(StallTimeout);
                var next = buffer.AsMemory(0, (int)Math.Min(left, buffer.Length));
                var count = await from.ReadAsync(next, timeout.Token).ConfigureAwait(false);
                if (count == 0) break;
                await to.WriteAsync(next[..count]).ConfigureAwait(false);
                left -= count;
                progress(count);
            }
        }
        if (MatchesHash(fullPath, file)) return;
        File.Delete(fullPath);
        throw new InvalidDataException($"{file.Path} does not match its size or hash in the package list");
    }

    public void Replace(AssetInfo file) => File.Move(FullPath(file.Path) + TempSuffix, FullPath(file.Path), overwrite: true);

    string FullPath(string path) => Path.GetFullPath(Path.Combine(root, path));

    static bool MatchesHash(string fullPath, AssetInfo file)
    {
        if (!file.HasSizeOf(fullPath)) return false;
        using var stream = File.OpenRead(fullPath);
        return Convert.ToHexStringLower(MD5.HashData(stream)) == file.Md5;
    }
}

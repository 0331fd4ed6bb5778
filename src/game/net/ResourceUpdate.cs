using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// Updates the download folder from a source with a package list: the resource server or the shipped packages. All new
/// packages are downloaded and verified before any old one is replaced.
/// </summary>
/// <param name="open">Opens a file by its path in the source.</param>
public sealed class ResourceUpdate(Func<string, Task<Stream>> open, string folder)
{
    const string Packages = ResourceFiles.Platform + "/";

    static readonly ParallelOptions parallelDownloads = new() { MaxDegreeOfParallelism = 4 };

    readonly PackageStore store = new(folder);
    long bytesDownloaded, bytesMissing;

    /// <summary>From 0 to 1.</summary>
    public float Progress =>
        Volatile.Read(ref bytesMissing) is > 0 and var all ? (float)Volatile.Read(ref bytesDownloaded) / all : 0;

    /// <summary>Downloads missing and changed packages. An interrupted update resumes on the next run.</summary>
    /// <returns>The paths of the updated packages.</returns>
    /// <exception cref="IOException">A file cannot be downloaded.</exception>
    /// <exception cref="InvalidDataException">A file does not match the list.</exception>
    public async Task<IReadOnlyList<string>> RunAsync()
    {
        store.ReadList();
        var offered = await ReadListAsync().ConfigureAwait(false);
        var missing = offered.Where(file => !store.Has(file)).ToList();
        Volatile.Write(ref bytesMissing, missing.Sum(file => file.Size));
        await Parallel.ForEachAsync(missing, parallelDownloads, GetAsync).ConfigureAwait(false);
        foreach (var file in missing) store.Replace(file);
        if (missing.Count > 0) store.WriteList(offered);
        return [.. missing.Select(file => file.Path)];
    }

    async ValueTask GetAsync(AssetInfo file, CancellationToken cancel) =>
        await store.DownloadAsync(file, () => open(Packages + file.Path), Count).ConfigureAwait(false);

    void Count(int bytes) => Interlocked.Add(ref bytesDownloaded, bytes);

    async Task<List<AssetInfo>> ReadListAsync()
    {
        using var lines = new StreamReader(await open(Packages + ResourceFiles.List).ConfigureAwait(false));
        var offered = new Dictionary<string, AssetInfo>();
        while (await lines.ReadLineAsync().ConfigureAwait(false) is { } line)
        {
            if (AssetInfo.Parse(line) is not { } file) continue;
            if (store.IsSafePath(file.Path)) offered[file.Path] = file;
            else LogUtil_qbt.LogError($"Ignoring the package {file.Path}: its path is outside the download folder");
        }
        return [.. offered.Values];
    }
}

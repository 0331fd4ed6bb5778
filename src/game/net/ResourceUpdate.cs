using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// Brings the downloaded packages up to date with another place that offers a list of them: the resource server, or what came
/// with the program. All new packages are there and checked before the first old one goes.
/// </summary>
/// <param name="open">Opens a file of the other place by its path there.</param>
public sealed class ResourceUpdate(Func<string, Task<Stream>> open, string folder)
{
    const string Packages = ResourceFiles.Platform + "/";

    static readonly ParallelOptions someAtOnce = new() { MaxDegreeOfParallelism = 4 };

    readonly PackageStore store = new(folder);
    long bytesHere, bytesMissing;

    /// <summary>The part of the missing packages that is there, from 0 to 1.</summary>
    public float Progress => Volatile.Read(ref bytesMissing) is > 0 and var all ? (float)Volatile.Read(ref bytesHere) / all : 0;

    /// <summary>Gets what is missing or has changed; stopped half-way, it goes on from there the next time.</summary>
    /// <returns>The paths of the packages that are new.</returns>
    /// <exception cref="IOException">A file cannot be had.</exception>
    /// <exception cref="InvalidDataException">A file is not what the list says.</exception>
    public async Task<IReadOnlyList<string>> RunAsync()
    {
        store.ReadList();
        var offered = await ReadOfferAsync().ConfigureAwait(false);
        var missing = offered.Where(file => !store.Has(file)).ToList();
        Volatile.Write(ref bytesMissing, missing.Sum(file => file.Size));
        await Parallel.ForEachAsync(missing, someAtOnce, GetAsync).ConfigureAwait(false);
        foreach (var file in missing) store.Replace(file);
        if (missing.Count > 0) store.WriteList(offered);
        return [.. missing.Select(file => file.Path)];
    }

    async ValueTask GetAsync(AssetInfo file, CancellationToken cancel) =>
        await store.TakeAsync(file, () => open(Packages + file.Path), Count).ConfigureAwait(false);

    void Count(int bytes) => Interlocked.Add(ref bytesHere, bytes);

    async Task<List<AssetInfo>> ReadOfferAsync()
    {
        using var lines = new StreamReader(await open(Packages + ResourceFiles.List).ConfigureAwait(false));
        var offered = new Dictionary<string, AssetInfo>();
        while (await lines.ReadLineAsync().ConfigureAwait(false) is { } line)
        {
            if (AssetInfo.Parse(line) is not { } file) continue;
            if (store.Takes(file.Path)) offered[file.Path] = file;
            else LogUtil_qbt.LogError($"The list of packages names {file.Path}, which lies outside of their folder");
        }
        return [.. offered.Values];
    }
}

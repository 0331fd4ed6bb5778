using Quarnel.Engine;

namespace Quarnel.Asset;

/// <summary>A thread-safe cache of loaded packages. Concurrent requests for one package read it only once.</summary>
sealed class PackageCache(IPackageSource source)
{
    readonly Lock gate = new();
    readonly Dictionary<string, Entry> entries = [];
    readonly HashSet<string> reported = [];
    int version = source.Version;

    sealed class Entry(Func<Package?> read)
    {
        readonly Lazy<Package?> package = new(read);

        public Package? Package => package.Value;

        public bool IsRead => package.IsValueCreated;

        public double LastUse;
    }

    /// <summary>The current time, recorded as an entry's last use.</summary>
    public double Time { get; set; }

    /// <summary>The paths of all packages, loaded or not.</summary>
    public IEnumerable<string> Paths => source.Index.Paths;

    /// <summary>Returns a package, reading it if necessary. Logs an error and returns null if it does not exist.</summary>
    public Package? Open(string path)
    {
        Entry entry;
        lock (gate)
        {
            if (version != source.Version)
            {
                version = source.Version;
                entries.Clear();
            }
            if (!entries.TryGetValue(path, out entry!)) entries[path] = entry = new Entry(() => Load(path));
            entry.LastUse = Time;
        }
        if (entry.Package is { } package) return package;
        lock (gate) entries.Remove(path);
        Report(path, "Asset not found: " + path);
        return null;
    }

    /// <summary>The path of the package that contains the asset, or null.</summary>
    public string? PathOf(Type type, string name) => source.Index.Find(type, name);

    public bool Has(string path)
    {
        lock (gate) return version == source.Version && entries.TryGetValue(path, out var entry) && entry.IsRead;
    }

    public void Drop(string path)
    {
        Entry? entry;
        lock (gate) entries.Remove(path, out entry);
        if (entry is { IsRead: true }) entry.Package?.Release();
    }

    public void DropUnusedSince(double time)
    {
        string[] unused;
        lock (gate)
            unused = [.. entries.Where(entry => entry.Value.LastUse < time && entry.Value.IsRead).Select(entry => entry.Key)];
        foreach (var path in unused) Drop(path);
    }

    /// <summary>A corrupt file can cause any exception; it is treated as missing.</summary>
    Package? Load(string path)
    {
        try
        {
            return source.Load(path);
        }
        catch (Exception error)
        {
            Report(path, $"The package {path} cannot be read: {error.Message}");
            return null;
        }
    }

    /// <summary>Logs at most one error per path.</summary>
    void Report(string path, string problem)
    {
        bool isNew;
        lock (gate) isNew = reported.Add(path);
        if (isNew) LogUtil_qbt.LogError(problem);
    }
}

using Quarnel.Engine;

namespace Quarnel.Asset;

/// <summary>
/// Keeps packages that have been read. Any thread may use it; a package that two ask for at the same moment is read once.
/// </summary>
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

    /// <summary>The time that counts as now.</summary>
    public double Time { get; set; }

    /// <summary>The package of that path, read now if need be; null, and one line in the log, when there is none.</summary>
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
        Report(path, "There is no asset " + path);
        return null;
    }

    /// <summary>The path of the package that holds an asset of that type and name, or null.</summary>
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
        lock (gate) unused = [.. entries.Where(entry => entry.Value.LastUse < time && entry.Value.IsRead).Select(entry => entry.Key)];
        foreach (var path in unused) Drop(path);
    }

    /// <summary>A file that was damaged on its way can fail anywhere; it counts as none.</summary>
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

    /// <summary>Says once what is wrong with a path.</summary>
    void Report(string path, string problem)
    {
        bool isNew;
        lock (gate) isNew = reported.Add(path);
        if (isNew) LogUtil_qbt.LogError(problem);
    }
}

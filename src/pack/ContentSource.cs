using Quarnel.Engine;

namespace Quarnel.Pack;

/// <summary>Packages made straight from the content folder, for people who change it while the game runs.</summary>
public sealed class ContentSource : IPackageSource, IDisposable
{
    readonly string folder;
    readonly FileSystemWatcher watcher;
    readonly Dictionary<string, (Package Package, IReadOnlyDictionary<string, string> Stamps)> made = [];
    readonly Lock gate = new();
    Plan plan;
    int version;

    public ContentSource(string folder)
    {
        this.folder = folder;
        plan = new Plan(folder, version);
        watcher = new FileSystemWatcher(folder) { IncludeSubdirectories = true, EnableRaisingEvents = true };
        watcher.Changed += Note;
        watcher.Created += Note;
        watcher.Deleted += Note;
        watcher.Renamed += Note;
    }

    public AssetIndex Index => Now().Index;

    public int Version => version;

    public Package? Load(string path)
    {
        var now = Now();
        if (!now.Recipes.TryGetValue(path, out var recipe)) return null;
        lock (gate)
            if (made.TryGetValue(path, out var last) && recipe.IsMadeFrom(last.Stamps, now.Content))
                return WithNewTemplates(last.Package);
        try
        {
            var sources = new Sources(now.Content);
            var package = recipe.Make(sources);
            lock (gate) made[path] = (package, sources.Stamps(recipe));
            return package;
        }
        catch (Exception error)
        {
            Log.Error(AllContent.Describe(recipe, error));
            return null;
        }
    }

    public void Dispose() => watcher.Dispose();

    void Note(object sender, FileSystemEventArgs change) => Interlocked.Increment(ref version);

    Plan Now()
    {
        lock (gate) return plan.Version == version ? plan : plan = new Plan(folder, version);
    }

    /// <summary>Templates keep hold of the assets that they have found, and these may have changed.</summary>
    static Package WithNewTemplates(Package package)
    {
        var again = new Package(package.Path);
        foreach (var (name, asset) in package.Assets)
            again.Add(name, asset is Template template ? new Template(name, template.Root) : asset);
        return again;
    }

    sealed class Plan
    {
        public Plan(string folder, int version)
        {
            Version = version;
            Content = new ContentFolder(folder);
            foreach (var recipe in AllContent.Plan(Content))
            {
                Recipes[recipe.Path] = recipe;
                foreach (var (kind, name) in recipe.Holds) Index.Add(kind, name, recipe.Path);
            }
        }

        public int Version { get; }

        public ContentFolder Content { get; }

        public Dictionary<string, Recipe> Recipes { get; } = [];

        public AssetIndex Index { get; } = new();
    }
}

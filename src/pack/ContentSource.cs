/*
 * Serves packages by path, building each on request from recipes planned over the content folder.
 * File events merely raise a version number; the next use of Index or Load finds the plan outdated
 * and plans the folder again. Load hands out an earlier build while its stamps match the current
 * content, and otherwise builds anew. The gate guards the plan and the finished builds.
 */
using Quarnel.Engine;

namespace Quarnel.Pack;

/// <summary>Builds packages directly from the content folder, for editing content while the game runs.</summary>
public sealed class ContentSource : IPackageSource, IDisposable
{
    readonly string folder;
    readonly FileSystemWatcher watcher;
    readonly Dictionary<string, (Package Package, IReadOnlyDictionary<string, string> Stamps)> built = [];
    readonly Lock gate = new();
    Plan plan;
    int version;

    public ContentSource(string folder)
    {
        this.folder = folder;
        plan = new Plan(folder, version);
        watcher = new FileSystemWatcher(folder) { IncludeSubdirectories = true, EnableRaisingEvents = true };
        watcher.Changed += OnChanged;
        watcher.Created += OnChanged;
        watcher.Deleted += OnChanged;
        watcher.Renamed += OnChanged;
    }

    public AssetIndex Index => CurrentPlan().Index;

    public int Version => version;

    public Package? Load(string path)
    {
        var current = CurrentPlan();
        if (!current.Recipes.TryGetValue(path, out var recipe)) return null;
        // A new plan does not by itself discard builds: editing one file leaves packages with
        // unchanged stamps in use.
        lock (gate)
            if (built.TryGetValue(path, out var last) && recipe.IsUpToDate(last.Stamps, current.Content))
                return WithNewTemplates(last.Package);
        try
        {
            var sources = new Sources(current.Content);
            var package = recipe.Build(sources);
            // Stamps are taken after the build, because building can add dependencies to the
            // sources.
            lock (gate) built[path] = (package, sources.Stamps(recipe));
            return package;
        }
        catch (Exception error)
        {
            // A failed build stores nothing, so the next request for this path tries again.
            Log.Error(AllContent.Describe(recipe, error));
            return null;
        }
    }

    public void Dispose() => watcher.Dispose();

    void OnChanged(object sender, FileSystemEventArgs change) => Interlocked.Increment(ref version);

    Plan CurrentPlan()
    {
        // The version is read before the folder is scanned, so a change during planning leaves the
        // plan outdated and the next call plans again.
        lock (gate) return plan.Version == version ? plan : plan = new Plan(folder, version);
    }

    /// <summary>Templates cache the assets they resolve, and those assets may have changed.</summary>
    static Package WithNewTemplates(Package package)
    {
        var copy = new Package(package.Path);
        foreach (var (name, asset) in package.Assets)
            copy.Add(name, asset is Template template ? new Template(name, template.Root) : asset);
        return copy;
    }

    sealed class Plan
    {
        public Plan(string folder, int version)
        {
            Version = version;
            Content = new ContentFolder(folder);
            foreach (var recipe in AllContent.Plan(Content))
            {
                // If two recipes share a path, the later one replaces the earlier.
                Recipes[recipe.Path] = recipe;
                foreach (var (kind, name) in recipe.Assets) Index.Add(kind, name, recipe.Path);
            }
        }

        public int Version { get; }

        public ContentFolder Content { get; }

        public Dictionary<string, Recipe> Recipes { get; } = [];

        public AssetIndex Index { get; } = new();
    }
}

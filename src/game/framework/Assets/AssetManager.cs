using System.Collections;
using Quarnel.Engine;

namespace Quarnel.Asset;

/// <summary>
/// Loads and caches assets by the paths that <see cref="GameConfigs"/> builds. A path identifies a package and the asset of the
/// same name in it; other assets in a package are found by their bare names.
/// </summary>
public sealed class AssetManager : SceneSingleton<AssetManager>, IAssetFinder, IUpdate
{
    /// <summary>Packages that are loaded with their map or scene.</summary>
    static readonly string[] unsharedPrefixes = ["level", "scenes/", "json/", "audios/music_"];

    readonly List<PendingLoad> loading = [];
    PackageCache cache = new(new PackageFolder(""));
    string root = "";

    /// <summary>A package that is being loaded, and the callbacks waiting for it.</summary>
    sealed record PendingLoad(string Path, Task Work, List<Action> Callbacks);

    /// <summary>Whether packages are being loaded in the background, except by <see cref="PreloadShared"/>.</summary>
    public bool IsLoading => loading.Count > 0;

    /// <summary>Selects the asset source and clears the cache.</summary>
    /// <param name="duration">Seconds between cache sweeps; negative disables them.</param>
    /// <param name="cacheStayTime">Seconds that an asset stays cached after its last use.</param>
    public void InitMode(AssetLoadMode mode, float duration, float cacheStayTime)
    {
        GameConfigs.LoadMode = mode;
        root = GameConfigs.AssetRoot;
        // A damaged download is deleted, and downloaded again at the next start.
        var repair = mode == AssetLoadMode.Bundle ? File.Delete : GameConfigs.Locations.Repair;
        cache = new(mode != AssetLoadMode.Editor ? new PackageFolder(root, repair)
            : GameConfigs.Locations.Content ?? throw new InvalidOperationException("No content folder is available"));
        StopRoutines();
        if (duration > 0) StartRoutine(SweepPeriodically());

        IEnumerator SweepPeriodically()
        {
            while (true)
            {
                yield return Wait.RealSeconds(duration);
                cache.DropUnusedSince(cache.Time - cacheStayTime);
            }
        }
    }

    /// <summary>Returns null if the asset does not exist.</summary>
    public object? LoadAsset(string path, Type type) => LoadBundle(path) is { } package ? package.Find(type, package.Name) : null;

    public T? LoadAsset<T>(string path) where T : class => (T?)LoadAsset(path, typeof(T));

    /// <summary>
    /// Loads an asset and its dependencies in the background. The callback runs immediately if the asset is cached, otherwise in
    /// a later frame. It receives null if the asset does not exist.
    /// </summary>
    public void LoadAssetAsync<T>(string path, Action<T?> done) where T : class =>
        LoadBundleAsync(path, package => done(package?.Find<T>(package.Name)));

    /// <summary>Returns null if the package does not exist.</summary>
    public Package? LoadBundle(string path) => cache.Open(Key(path));

    public void LoadBundleAsync(string path, Action<Package?> done)
    {
        var key = Key(path);
        if (loading.Find(each => each.Path == key) is { } running) running.Callbacks.Add(Finish);
        else if (cache.Has(key)) Finish();
        else loading.Add(new PendingLoad(key, StartLoad(() => Prepare(cache.Open(key))), [Finish]));

        void Finish() => done(cache.Open(key));
    }

    /// <summary>
    /// Loads the packages that do not belong to one map on another thread, so that no window has to wait for its assets.
    /// </summary>
    public Task PreloadShared()
    {
        // From the content folder, this would build every package.
        if (GameConfigs.LoadMode == AssetLoadMode.Editor) return Task.CompletedTask;
        return Task.Run(() =>
        {
            foreach (var path in cache.Paths.Where(path => !unsharedPrefixes.Any(path.StartsWith))) Prepare(cache.Open(path));
        });
    }

    /// <summary>Removes a package from the cache. Objects created from it are not affected.</summary>
    public void UnloadBundle(string path) => cache.Drop(Key(path));

    /// <summary>Instantiates a template at the scene root. Returns null if the template does not exist.</summary>
    public SceneObject? CreateObj(string path) => LoadAsset<Template>(path)?.Create();

    /// <summary>Finds an asset by type and bare name in any package. Thread-safe.</summary>
    public object? Find(Type type, string name) =>
        cache.PathOf(type, name) is { } path ? cache.Open(path)?.Find(type, name) : null;

    public T? Find<T>(string name) where T : class => (T?)Find(typeof(T), name);

    /// <summary>Checks whether an asset exists without loading it.</summary>
    public bool Has<T>(string name) where T : class => cache.PathOf(typeof(T), name) != null;

    /// <summary>Finds an asset by type and bare name, loading its package in the background.</summary>
    public void FindAsync<T>(string name, Action<T?> done) where T : class
    {
        if (cache.PathOf(typeof(T), name) is { } path) LoadBundleAsync(path, package => done(package?.Find<T>(name)));
        else done(null);
    }

    /// <summary>Runs the callbacks of completed loads.</summary>
    public void Update()
    {
        cache.Time = World.Time.RealNow;
        for (var i = 0; i < loading.Count; i++)
        {
            var (path, work, callbacks) = loading[i];
            if (!work.IsCompleted) continue;
            loading.RemoveAt(i--);
            if (work.Exception is { } failure) LogUtil_qbt.LogError($"Failed to load {path}: {failure.InnerException}");
            foreach (var callback in callbacks) RunCallback(callback, path);
        }
    }

    protected override void Awake()
    {
        World.SetService<IAssetFinder>(this);
        InitMode(GameConfigs.LoadMode, -120, 100);
    }

    /// <summary>
    /// Runs a load in the background. With a simulated clock it runs synchronously, so that runs are deterministic.
    /// </summary>
    Task StartLoad(Action load)
    {
        if (World.Host.IsRealTime) return Task.Run(load);
        var work = new Task(load);
        work.RunSynchronously();
        return work;
    }

    static void RunCallback(Action callback, string path)
    {
        try
        {
            callback();
        }
        catch (Exception error)
        {
            LogUtil_qbt.LogError($"Load callback for {path} failed: {error}");
        }
    }

    void Prepare(Package? package)
    {
        foreach (var (_, asset) in package?.Assets ?? [])
            if (asset is Template template)
                template.Prepare(this);
    }

    /// <summary>The path relative to the root, in lower case and without an extension.</summary>
    string Key(string path)
    {
        var key = path.StartsWith(root, StringComparison.OrdinalIgnoreCase) ? path[root.Length..] : path;
        if (GameConfigs.LoadMode == AssetLoadMode.Editor) key = Path.ChangeExtension(key, null);
        return key.TrimStart('/').ToLowerInvariant();
    }
}

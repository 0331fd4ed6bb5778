using System.Collections;
using Quarnel.Engine;

namespace Quarnel.Asset;

/// <summary>
/// Loads assets by the paths of <see cref="GameConfigs"/> and keeps them for a while. A path names a package and the asset in
/// it that is called the same; what else a package holds is found by its bare name.
/// </summary>
public sealed class AssetManager : SceneSingleton<AssetManager>, IAssetFinder, IUpdate
{
    readonly List<Loading> loading = [];
    PackageCache cache = new(new PackageFolder(""));
    string root = "";

    /// <summary>A package on its way and everybody who waits for it.</summary>
    sealed record Loading(string Path, Task Work, List<Action> Steps);

    /// <summary>Sets where assets come from, and forgets those of before.</summary>
    /// <param name="duration">Seconds from one clearing of the cache to the next; none when negative.</param>
    /// <param name="cacheStayTime">Seconds that an asset stays in the cache after its last use.</param>
    public void InitMode(AssetLoadMode mode, float duration, float cacheStayTime)
    {
        GameConfigs.LoadMode = mode;
        root = GameConfigs.AssetRoot;
        cache = new(mode != AssetLoadMode.Editor ? new PackageFolder(root)
            : GameConfigs.Places.Content ?? throw new InvalidOperationException("This program has no content folder to read"));
        StopRoutines();
        if (duration > 0) StartRoutine(ClearNowAndThen());

        IEnumerator ClearNowAndThen()
        {
            while (true)
            {
                yield return Wait.RealSeconds(duration);
                cache.DropUnusedSince(cache.Time - cacheStayTime);
            }
        }
    }

    /// <summary>The asset of that path and type, or null when there is none.</summary>
    public object? LoadAsset(string path, Type type) => LoadBundle(path) is { } package ? package.Find(type, package.Name) : null;

    public T? LoadAsset<T>(string path) where T : class => (T?)LoadAsset(path, typeof(T));

    /// <summary>
    /// Loads an asset in the background, with all that it needs, and hands it to the next step: inside this call when it is
    /// there already, else in a later frame. It is null when there is none.
    /// </summary>
    public void LoadAssetAsync<T>(string path, Action<T?> done) where T : class =>
        LoadBundleAsync(path, package => done(package?.Find<T>(package.Name)));

    /// <summary>The whole package of a path, or null when there is none.</summary>
    public Package? LoadBundle(string path) => cache.Open(Key(path));

    public void LoadBundleAsync(string path, Action<Package?> done)
    {
        var key = Key(path);
        if (loading.Find(each => each.Path == key) is { } running) running.Steps.Add(Finish);
        else if (cache.Has(key)) Finish();
        else loading.Add(new Loading(key, Begin(() => Prepare(cache.Open(key))), [Finish]));

        void Finish() => done(cache.Open(key));
    }

    /// <summary>Forgets a package. What was made of it goes on as it is.</summary>
    public void UnloadBundle(string path) => cache.Drop(Key(path));

    /// <summary>A new object at the root of the scene, made from the template of that path; null when there is none.</summary>
    public SceneObject? CreateObj(string path) => LoadAsset<Template>(path)?.Create();

    /// <summary>Finds an asset by its type and bare name, whatever package holds it. Any thread may ask.</summary>
    public object? Find(Type type, string name) =>
        cache.PathOf(type, name) is { } path ? cache.Open(path)?.Find(type, name) : null;

    public T? Find<T>(string name) where T : class => (T?)Find(typeof(T), name);

    /// <summary>Whether there is such an asset; it is not loaded for that.</summary>
    public bool Has<T>(string name) where T : class => cache.PathOf(typeof(T), name) != null;

    /// <summary>The same in the background.</summary>
    public void FindAsync<T>(string name, Action<T?> done) where T : class
    {
        if (cache.PathOf(typeof(T), name) is { } path) LoadBundleAsync(path, package => done(package?.Find<T>(name)));
        else done(null);
    }

    /// <summary>Hands out what has arrived.</summary>
    public void Update()
    {
        cache.Time = World.Time.RealNow;
        for (var i = 0; i < loading.Count; i++)
        {
            var (path, work, steps) = loading[i];
            if (!work.IsCompleted) continue;
            loading.RemoveAt(i--);
            if (work.Exception is { } failure) LogUtil_qbt.LogError($"While loading {path}: {failure.InnerException}");
            foreach (var step in steps) Take(step, path);
        }
    }

    protected override void Awake()
    {
        World.SetService<IAssetFinder>(this);
        InitMode(GameConfigs.LoadMode, -120, 100);
    }

    /// <summary>Does work beside the game. A game without a real clock does it at once, so that its runs repeat exactly.</summary>
    Task Begin(Action load)
    {
        if (World.Host.IsRealTime) return Task.Run(load);
        var work = new Task(load);
        work.RunSynchronously();
        return work;
    }

    static void Take(Action step, string path)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            LogUtil_qbt.LogError($"After loading {path}: {error}");
        }
    }

    void Prepare(Package? package)
    {
        foreach (var (_, asset) in package?.Assets ?? [])
            if (asset is Template template)
                template.Prepare(this);
    }

    /// <summary>The path below the root, in lower case and without an ending.</summary>
    string Key(string path)
    {
        var key = path.StartsWith(root, StringComparison.OrdinalIgnoreCase) ? path[root.Length..] : path;
        if (GameConfigs.LoadMode == AssetLoadMode.Editor) key = Path.ChangeExtension(key, null);
        return key.TrimStart('/').ToLowerInvariant();
    }
}

namespace Quarnel.Engine;

/// <summary>
/// The scene in play, the objects kept across scenes, and the change from one scene to the next. What a scene holds is
/// built by <see cref="Builder"/>, which the program sets (a template of that name, as a rule).
/// </summary>
public sealed class Scenes
{
    readonly World world;
    SceneLoad? loading;

    internal Scenes(World world) => this.world = world;

    /// <summary>Where new root objects go.</summary>
    public Scene Active { get; private set; } = new("Start");

    /// <summary>Holds what outlives scene changes.</summary>
    public Scene Kept { get; } = new("Kept");

    /// <summary>Gets what a scene needs, with a report of its progress from 0 to 1, and answers how to fill the scene.</summary>
    public Func<string, SceneLoad, Action>? Builder { get; set; }

    /// <summary>Called when the objects of a new scene stand and have awoken.</summary>
    public event Action<Scene>? Loaded;

    /// <summary>Makes a root object outlive scene changes.</summary>
    public void Keep(SceneObject thing)
    {
        if (thing.Transform.Parent != null) thing.Transform.SetParent(null);
        thing.Scene?.Remove(thing);
        Kept.Add(thing);
    }

    public SceneObject? Find(string path, bool includeInactive = false) =>
        Active.Find(path, includeInactive) ?? Kept.Find(path, includeInactive);

    /// <summary>Changes the scene after this frame's work.</summary>
    public SceneLoad Load(string name) => loading = new SceneLoad(name);

    /// <summary>Changes the scene over several frames; it waits before the change while <see cref="SceneLoad.AllowActivation"/> is off.</summary>
    public SceneLoad LoadAsync(string name, bool allowActivation = true) =>
        loading = new SceneLoad(name) { AllowActivation = allowActivation, InSteps = true };

    internal void RunLoading()
    {
        if (loading is not { } load) return;
        try
        {
            Advance(load);
        }
        catch (Exception error)
        {
            if (loading == load) loading = null;
            Log.Error($"The scene {load.Name} cannot be built: {error}");
        }
    }

    void Advance(SceneLoad load)
    {
        load.Fill ??= Builder?.Invoke(load.Name, load) ?? (() => { });
        if (load.Pending > 0) return;
        load.Progress = Math.Max(load.Progress, 0.9f);
        if (!load.AllowActivation) return;
        loading = null;
        foreach (var root in Active.Roots.ToArray()) root.DestroyNow();
        Active = new Scene(load.Name);
        load.Fill();
        load.Progress = 1;
        load.IsDone = true;
        Loaded?.Invoke(Active);
    }
}

/// <summary>A scene on its way.</summary>
public sealed class SceneLoad(string name)
{
    public string Name { get; } = name;

    /// <summary>From 0 to 1; it stands at 0.9 while everything is there and the change is not yet allowed.</summary>
    public float Progress { get; set; }

    public bool AllowActivation { get; set; } = true;

    public bool IsDone { get; internal set; }

    /// <summary>Whether the builder may take several frames.</summary>
    public bool InSteps { get; internal init; }

    /// <summary>Parts that the builder still waits for.</summary>
    public int Pending { get; set; }

    internal Action? Fill { get; set; }
}

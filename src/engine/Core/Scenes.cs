namespace Quarnel.Engine;

/// <summary>
/// Owns the active scene and the objects kept across scenes, and loads the next scene. The content of a scene comes from
/// <see cref="Builder"/>, which usually instantiates the template of the same name.
/// </summary>
public sealed class Scenes
{
    SceneLoad? loading;

    internal Scenes() { }

    /// <summary>The scene that receives new root objects.</summary>
    public Scene Active { get; private set; } = new("Start");

    /// <summary>Holds the objects that survive scene changes.</summary>
    public Scene Kept { get; } = new("Kept");

    /// <summary>Whether <see cref="Load"/> is about to replace the active scene.</summary>
    public bool IsChanging => loading is { IsAsync: false };

    /// <summary>
    /// Starts loading a scene's assets, reports progress from 0 to 1, and returns the action that fills the scene.
    /// </summary>
    public Func<string, SceneLoad, Action>? Builder { get; set; }

    /// <summary>Raised after the objects of a new scene have been created and have awoken.</summary>
    public event Action<Scene>? Loaded;

    /// <summary>Makes an object a root that survives scene changes.</summary>
    public void Keep(SceneObject target)
    {
        if (target.Transform.Parent != null) target.Transform.SetParent(null);
        target.Scene?.Remove(target);
        Kept.Add(target);
    }

    public SceneObject? Find(string path, bool includeInactive = false) =>
        Active.Find(path, includeInactive) ?? Kept.Find(path, includeInactive);

    /// <summary>Changes the scene at the start of the next frame.</summary>
    public SceneLoad Load(string name) => loading = new SceneLoad(name);

    /// <summary>
    /// Loads a scene over several frames. The switch is delayed while <see cref="SceneLoad.AllowActivation"/> is false.
    /// </summary>
    public SceneLoad LoadAsync(string name, bool allowActivation = true) =>
        loading = new SceneLoad(name) { AllowActivation = allowActivation, IsAsync = true };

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

/// <summary>A scene load in progress.</summary>
public sealed class SceneLoad(string name)
{
    public string Name { get; } = name;

    /// <summary>From 0 to 1; stays at 0.9 while loading is complete but activation is not yet allowed.</summary>
    public float Progress { get; set; }

    public bool AllowActivation { get; set; } = true;

    public bool IsDone { get; internal set; }

    /// <summary>Whether the builder may take several frames.</summary>
    public bool IsAsync { get; internal init; }

    /// <summary>Number of assets that the builder is still waiting for.</summary>
    public int Pending { get; set; }

    internal Action? Fill { get; set; }
}

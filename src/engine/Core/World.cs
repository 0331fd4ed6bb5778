namespace Quarnel.Engine;

/// <summary>
/// One running game: its scenes, clock and services. The thread that runs a world reaches it as <see cref="Current"/>, so
/// several games can run side by side, each on a thread of its own. Everything in a world happens on that thread.
/// </summary>
public sealed class World : IDisposable
{
    [ThreadStatic] static World? current;

    readonly Dictionary<Type, object> services = [];
    readonly List<IFrameService>[] frameServices = [.. Enum.GetValues<Phase>().Select(_ => new List<IFrameService>())];
    readonly LiveList<Component> starting = new();
    readonly LiveList<IUpdate> updates = new();
    readonly LiveList<ILateUpdate> lateUpdates = new();
    readonly LiveList<IFixedUpdate> fixedUpdates = new();
    readonly List<SceneObject> destroyed = [];
    int buildDepth;

    /// <param name="host">The services of the surrounding program.</param>
    /// <param name="seed">Makes a run repeatable. By default, each run differs.</param>
    public World(IHost host, int? seed = null)
    {
        current = this;
        Host = host;
        Random = seed is { } number ? new Random(number) : new Random();
        Scenes = new Scenes();
        Routines = new Routines(this);
    }

    /// <summary>The world that runs on this thread.</summary>
    public static World Current => current ?? throw new InvalidOperationException("No game is running on this thread");

    public IHost Host { get; }

    public GameTime Time { get; } = new();

    public Random Random { get; }

    public Scenes Scenes { get; }

    public Routines Routines { get; }

    internal int ObjectCount { get; set; }

    /// <summary>True while a template is being built. Its components wake together afterwards, once all fields are set.</summary>
    internal bool IsBuilding => buildDepth > 0;

    /// <summary>
    /// The world's single instance of a service, created on first use. An <see cref="IFrameService"/> is run every frame.
    /// </summary>
    public T Service<T>() where T : class, new()
    {
        if (services.TryGetValue(typeof(T), out var found)) return (T)found;
        var created = new T();
        SetService(created);
        return created;
    }

    public T? ServiceOrNull<T>() where T : class => services.GetValueOrDefault(typeof(T)) as T;

    public void SetService<T>(T service) where T : class
    {
        if (services.TryGetValue(typeof(T), out var old) && old is IFrameService oldService)
            frameServices[(int)oldService.Phase].Remove(oldService);
        services[typeof(T)] = service;
        if (service is IFrameService work) frameServices[(int)work.Phase].Add(work);
    }

    public void DropService<T>() where T : class
    {
        if (services.Remove(typeof(T), out var old) && old is IFrameService work) frameServices[(int)work.Phase].Remove(work);
    }

    /// <summary>Runs one frame. All game logic runs from here, in this order.</summary>
    /// <param name="seconds">Real seconds since the last frame.</param>
    public void Frame(float seconds)
    {
        current = this;
        var fixedSteps = Time.Advance(seconds);
        Scenes.RunLoading();
        Run(Phase.Input);
        starting.Run(static component => component.RunStart(), once: true);
        updates.Run(static component => component.Update());
        Routines.Run();
        Run(Phase.Tweens);
        for (var i = 0; i < fixedSteps; i++)
        {
            fixedUpdates.Run(static component => component.FixedUpdate());
            Run(Phase.Physics);
        }
        Run(Phase.Motion);
        starting.Run(static component => component.RunStart(), once: true);
        lateUpdates.Run(static component => component.LateUpdate());
        RemoveDestroyed();
        Run(Phase.Sound);
    }

    /// <summary>Runs frames until that many real seconds have passed.</summary>
    public void RunFor(float seconds, float frame = 1 / 30f)
    {
        for (var end = Time.RealNow + seconds - 1e-4; Time.RealNow < end;) Frame(frame);
    }

    public void Dispose()
    {
        current = this;
        foreach (var scene in new[] { Scenes.Active, Scenes.Kept })
            foreach (var root in scene.Roots.ToArray())
                root.DestroyNow();
        foreach (var service in services.Values.OfType<IDisposable>().ToArray()) service.Dispose();
        current = null;
    }

    /// <summary>Builds an object whose components wake together at the end.</summary>
    public SceneObject Build(Func<SceneObject> build) => BuildAll(() => [build()])[0];

    /// <summary>Builds several objects; their components wake once all of them exist.</summary>
    public IReadOnlyList<SceneObject> BuildAll(Func<IReadOnlyList<SceneObject>> build)
    {
        buildDepth++;
        IReadOnlyList<SceneObject> created;
        try
        {
            created = build();
        }
        finally
        {
            buildDepth--;
        }
        if (buildDepth == 0)
            foreach (var target in created)
                target.WakeBelow();
        return created;
    }

    internal void MakeCurrent() => current = this;

    internal void Register(Component component)
    {
        if (!component.HasStarted) starting.Add(component);
        if (component is IUpdate update) updates.Add(update);
        if (component is ILateUpdate late) lateUpdates.Add(late);
        if (component is IFixedUpdate step) fixedUpdates.Add(step);
    }

    internal void Unregister(Component component)
    {
        if (!component.HasStarted) starting.Remove(component);
        if (component is IUpdate update) updates.Remove(update);
        if (component is ILateUpdate late) lateUpdates.Remove(late);
        if (component is IFixedUpdate step) fixedUpdates.Remove(step);
    }

    internal void DestroyLater(SceneObject target) => destroyed.Add(target);

    internal void Detach(SceneObject target)
    {
        if (target.Transform.Parent is { } parent) parent.RemoveChild(target.Transform);
        else target.Scene?.Remove(target);
    }

    void RemoveDestroyed()
    {
        foreach (var target in destroyed) Detach(target);
        destroyed.Clear();
    }

    void Run(Phase phase)
    {
        var work = frameServices[(int)phase];
        for (var i = 0; i < work.Count; i++)
        {
            var service = work[i];
            try
            {
                service.RunFrame(this);
            }
            catch (Exception error)
            {
                Log.Error($"{service.GetType().Name}: {error}");
            }
        }
    }
}

/// <summary>The point in a frame at which a service runs.</summary>
public enum Phase
{
    Input,
    Tweens,

    /// <summary>Runs once per fixed step.</summary>
    Physics,

    /// <summary>Navigation, animations and particles; runs after the game logic.</summary>
    Motion,
    Sound,
}

/// <summary>A service that runs every frame.</summary>
public interface IFrameService
{
    Phase Phase { get; }

    void RunFrame(World world);
}

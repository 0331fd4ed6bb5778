namespace Quarnel.Engine;

/// <summary>
/// One running game: its scenes, clock and services. The thread that runs a world reaches it as <see cref="Current"/>, so
/// several games can run side by side, each on a thread of its own. Everything in a world happens on that thread.
/// </summary>
public sealed class World : IDisposable
{
    [ThreadStatic] static World? current;

    readonly Dictionary<Type, object> services = [];
    readonly List<IFrameWork>[] frameWork = [.. Enum.GetValues<Phase>().Select(_ => new List<IFrameWork>())];
    readonly LiveList<Component> starting = new();
    readonly LiveList<IUpdate> updates = new();
    readonly LiveList<ILateUpdate> lateUpdates = new();
    readonly LiveList<IFixedUpdate> fixedUpdates = new();
    readonly List<SceneObject> leaving = [];
    int building;

    /// <param name="host">What the program around the game offers.</param>
    /// <param name="seed">Makes every random choice of a run repeat exactly.</param>
    public World(IHost host, int? seed = null)
    {
        current = this;
        Host = host;
        Random = seed is { } number ? new Random(number) : new Random();
        Scenes = new Scenes(this);
        Routines = new Routines(this);
    }

    /// <summary>The world that runs on this thread.</summary>
    public static World Current => current ?? throw new InvalidOperationException("No game runs on this thread");

    public static bool Exists => current != null;

    public IHost Host { get; }

    public GameTime Time { get; } = new();

    public Random Random { get; }

    public Scenes Scenes { get; }

    public Routines Routines { get; }

    internal int ObjectCount { get; set; }

    /// <summary>While a template is built its components sleep; they wake together once all their fields are set.</summary>
    internal bool IsBuilding => building > 0;

    /// <summary>The one object of that kind in this world, made on first use. One that is <see cref="IFrameWork"/> joins the frame.</summary>
    public T Service<T>() where T : class, new()
    {
        if (services.TryGetValue(typeof(T), out var found)) return (T)found;
        var made = new T();
        SetService(made);
        return made;
    }

    public T? ServiceOrNull<T>() where T : class => services.GetValueOrDefault(typeof(T)) as T;

    public void SetService<T>(T service) where T : class
    {
        if (services.TryGetValue(typeof(T), out var old) && old is IFrameWork oldWork) frameWork[(int)oldWork.Phase].Remove(oldWork);
        services[typeof(T)] = service;
        if (service is IFrameWork work) frameWork[(int)work.Phase].Add(work);
    }

    public void DropService<T>() where T : class
    {
        if (services.Remove(typeof(T), out var old) && old is IFrameWork work) frameWork[(int)work.Phase].Remove(work);
    }

    /// <summary>Runs one frame: everything that happens in the game happens in here, in this order.</summary>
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

    /// <summary>Runs frames until that many seconds have passed, whatever the time scale is.</summary>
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

    /// <summary>Builds several objects; their components wake when all of them stand.</summary>
    public IReadOnlyList<SceneObject> BuildAll(Func<IReadOnlyList<SceneObject>> build)
    {
        building++;
        IReadOnlyList<SceneObject> made;
        try
        {
            made = build();
        }
        finally
        {
            building--;
        }
        if (building == 0)
            foreach (var thing in made)
                thing.WakeBelow();
        return made;
    }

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

    internal void DestroyLater(SceneObject thing) => leaving.Add(thing);

    internal void Finish(SceneObject thing)
    {
        if (thing.Transform.Parent is { } parent) parent.Drop(thing.Transform);
        else thing.Scene?.Remove(thing);
    }

    void RemoveDestroyed()
    {
        foreach (var thing in leaving) Finish(thing);
        leaving.Clear();
    }

    void Run(Phase phase)
    {
        var work = frameWork[(int)phase];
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

/// <summary>When in a frame a service does its work.</summary>
public enum Phase
{
    Input,
    Tweens,

    /// <summary>Once in every fixed step.</summary>
    Physics,

    /// <summary>Walking people, animations, particles: what moves by itself after the game has decided.</summary>
    Motion,
    Sound,
}

/// <summary>A service with work in every frame.</summary>
public interface IFrameWork
{
    Phase Phase { get; }

    void RunFrame(World world);
}

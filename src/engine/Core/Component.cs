using System.Collections;

namespace Quarnel.Engine;

/// <summary>
/// A piece of behaviour on a scene object. The engine calls <see cref="Awake"/> once when it first is on an active object,
/// <see cref="Start"/> before its first frame, and <see cref="OnDestroy"/> when it goes. Per-frame work is asked for by
/// implementing <see cref="IUpdate"/>, <see cref="ILateUpdate"/> or <see cref="IFixedUpdate"/>; what is not asked for costs nothing.
/// </summary>
public abstract class Component : EngineObject
{
    bool enabled = true;

    public SceneObject Object { get; internal set; } = null!;

    public Transform Transform => Object.Transform;

    public World World => Object.World;

    public string Name => Object.Name;

    /// <summary>Whether this component works while its object is active.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            Object?.RefreshComponent(this);
        }
    }

    /// <summary>Awake, enabled and on an object that is active with all its parents.</summary>
    public bool IsWorking { get; private set; }

    internal bool HasStarted { get; private set; }

    bool hasAwoken;

    protected virtual void Awake() { }
    protected virtual void Start() { }
    protected virtual void OnEnable() { }
    protected virtual void OnDisable() { }
    protected virtual void OnDestroy() { }

    public T? Get<T>() where T : class => Object.Get<T>();

    public override void Destroy() => Object.RemoveComponent(this);

    public override string ToString() => $"{GetType().Name} of {Object}";

    /// <summary>Runs a timed routine that ends with this component.</summary>
    public Routine StartRoutine(IEnumerator steps) => World.Routines.Start(steps, this);

    /// <summary>Calls a step after some seconds of game time, unless this component is destroyed before.</summary>
    public Routine After(float seconds, Action step) => World.Routines.After(seconds, step, this);

    /// <summary>Ends every routine that this component has started.</summary>
    public void StopRoutines() => World.Routines.StopAll(this);

    internal void SetWorking(bool working)
    {
        if (working && !hasAwoken)
        {
            hasAwoken = true;
            // Half awake it would fail again in every frame.
            if (!Try(static self => self.Awake())) enabled = false;
            if (IsDestroyed) return;
            // It may have switched itself or its object off.
            working = enabled && Object.IsActive;
        }
        if (IsWorking == working) return;
        IsWorking = working;
        if (working)
        {
            World.Register(this);
            Try(static self => self.OnEnable());
        }
        else
        {
            World.Unregister(this);
            Try(static self => self.OnDisable());
        }
    }

    internal void RunStart()
    {
        if (HasStarted) return;
        HasStarted = true;
        Start();
    }

    internal void End()
    {
        if (IsDestroyed) return;
        if (IsWorking) SetWorking(false);
        IsDestroyed = true;
        World.Routines.StopAll(this);
        if (hasAwoken) Try(static self => self.OnDestroy());
    }

    /// <summary>An error in one component must not keep the others from their work.</summary>
    bool Try(Action<Component> step)
    {
        try
        {
            step(this);
            return true;
        }
        catch (Exception error)
        {
            Log.Error($"{this}: {error}");
            return false;
        }
    }
}

/// <summary>Asks for a call in every frame.</summary>
public interface IUpdate
{
    void Update();
}

/// <summary>Asks for a call in every frame after all <see cref="IUpdate"/> work, routines, tweens and motion.</summary>
public interface ILateUpdate
{
    void LateUpdate();
}

/// <summary>Asks for a call in every fixed step of <see cref="GameTime.FixedStep"/> seconds.</summary>
public interface IFixedUpdate
{
    void FixedUpdate();
}

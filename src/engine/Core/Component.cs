using System.Collections;

namespace Quarnel.Engine;

/// <summary>
/// A piece of behaviour on a scene object. The engine calls <see cref="Awake"/> once, the first time its object is active,
/// <see cref="Start"/> before its first frame, and <see cref="OnDestroy"/> when it is destroyed. For per-frame calls, implement
/// <see cref="IUpdate"/>, <see cref="ILateUpdate"/> or <see cref="IFixedUpdate"/>; other components cost nothing per frame.
/// </summary>
public abstract class Component : EngineObject
{
    bool enabled = true;

    public SceneObject Object { get; internal set; } = null!;

    public Transform Transform => Object.Transform;

    public World World => Object.World;

    public string Name => Object.Name;

    /// <summary>Whether this component runs while its object is active.</summary>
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

    /// <summary>True while the component is enabled and its object and all ancestors are active.</summary>
    public bool IsActiveAndEnabled { get; private set; }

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

    /// <summary>Starts a routine that stops when this component is destroyed.</summary>
    public Routine StartRoutine(IEnumerator steps) => World.Routines.Start(steps, this);

    /// <summary>Calls an action after a delay in game seconds, unless this component is destroyed first.</summary>
    public Routine After(float seconds, Action step) => World.Routines.After(seconds, step, this);

    /// <summary>Stops every routine that this component has started.</summary>
    public void StopRoutines() => World.Routines.StopAll(this);

    internal void SetActiveAndEnabled(bool active)
    {
        if (active && !hasAwoken)
        {
            hasAwoken = true;
            // Disable the component if Awake throws, so that it does not throw every frame.
            if (!Try(static self => self.Awake())) enabled = false;
            if (IsDestroyed) return;
            // Awake may have disabled the component or deactivated its object.
            active = enabled && Object.IsActive;
        }
        if (IsActiveAndEnabled == active) return;
        IsActiveAndEnabled = active;
        if (active)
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
        if (IsActiveAndEnabled) SetActiveAndEnabled(false);
        IsDestroyed = true;
        World.Routines.StopAll(this);
        if (hasAwoken) Try(static self => self.OnDestroy());
    }

    /// <summary>Logs an exception instead of throwing it, so that one component cannot stop the others.</summary>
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

/// <summary>A component that is called every frame.</summary>
public interface IUpdate
{
    void Update();
}

/// <summary>A component that is called every frame, after all <see cref="IUpdate"/> calls, routines, tweens and motion.</summary>
public interface ILateUpdate
{
    void LateUpdate();
}

/// <summary>A component that is called once per fixed step of <see cref="GameTime.FixedStep"/> seconds.</summary>
public interface IFixedUpdate
{
    void FixedUpdate();
}

namespace Quarnel.Engine;

/// <summary>A named node of a scene, with a transform and a list of components.</summary>
public sealed class SceneObject : EngineObject
{
    readonly List<Component> components = [];
    bool activeSelf = true;

    public SceneObject(string name = "Object", Transform? parent = null, Transform? transform = null)
    {
        World = World.Current;
        Number = ++World.ObjectCount;
        Name = name;
        Transform = transform ?? new Transform();
        Transform.Attach(this);
        if (parent != null) Transform.SetParent(parent, keepWorld: false);
        else World.Scenes.Active.Add(this);
    }

    public World World { get; }

    /// <summary>Creation index within the world: unique, and the same in a repeated run.</summary>
    public int Number { get; }

    public string Name { get; set; }

    public string Tag { get; set; } = "";

    /// <summary>One of 32 layers, for cameras, ray casts and collisions.</summary>
    public int Layer { get; set; }

    public Transform Transform { get; }

    /// <summary>The scene that this object belongs to through its root.</summary>
    public Scene? Scene { get; internal set; }

    public IReadOnlyList<Component> Components => components;

    /// <summary>This object's own active flag; an inactive ancestor may still hide it.</summary>
    public bool ActiveSelf => activeSelf;

    /// <summary>True while this object and all its ancestors are active.</summary>
    public bool IsActive { get; private set; } = true;

    public void SetActive(bool active)
    {
        if (activeSelf == active || IsDestroyed) return;
        activeSelf = active;
        RefreshActive(Transform.Parent?.Object.IsActive ?? true);
        Transform.Parent?.OnChildrenChanged();
    }

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Component component)
    {
        component.Object = this;
        components.Add(component);
        if (IsActive && !World.IsBuilding) component.SetActiveAndEnabled(component.Enabled);
        return component;
    }

    /// <summary>The first component of that type on this object, or null.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found)
                return found;
        return Transform as T;
    }

    public Component? Get(Type type)
    {
        foreach (var component in components)
            if (type.IsInstanceOfType(component))
                return component;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The first component of that type on this object or a descendant, depth first.</summary>
    public T? GetBelow<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsActive) return null;
        if (Get<T>() is { } own) return own;
        foreach (var child in Transform.Children)
            if (child.Object.GetBelow<T>(includeInactive) is { } found)
                return found;
        return null;
    }

    /// <summary>All components of that type on this object and its descendants, depth first.</summary>
    public List<T> GetAllBelow<T>(bool includeInactive = false, List<T>? into = null) where T : class
    {
        into ??= [];
        if (!includeInactive && !IsActive) return into;
        foreach (var component in components)
            if (component is T found)
                into.Add(found);
        foreach (var child in Transform.Children) child.Object.GetAllBelow(includeInactive, into);
        return into;
    }

    /// <summary>The first component of that type on this object or an ancestor.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var at = Transform; at != null; at = at.Parent)
            if (at.Object.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>Copies this object and its descendants in their current state. The copy's name ends in "(Clone)".</summary>
    public SceneObject Copy(Transform? parent = null) => ObjectCopy.Of(this, parent);

    public override void Destroy()
    {
        if (IsDestroyed) return;
        MarkDestroyed();
        Transform.Parent?.OnChildrenChanged();
        World.DestroyLater(this);
    }

    /// <summary>Removes the object from the scene immediately instead of at the end of the frame.</summary>
    public void DestroyNow()
    {
        if (!IsDestroyed) MarkDestroyed();
        World.Detach(this);
    }

    public override string ToString() => Transform.Path;

    internal void RefreshComponent(Component component)
    {
        if (!component.IsDestroyed && !World.IsBuilding) component.SetActiveAndEnabled(IsActive && component.Enabled);
    }

    internal void RemoveComponent(Component component)
    {
        if (components.Remove(component)) component.End();
    }

    internal void RefreshActive(bool parentActive)
    {
        var active = parentActive && activeSelf;
        if (IsActive == active) return;
        IsActive = active;
        for (var i = 0; i < components.Count; i++) RefreshComponent(components[i]);
        for (var i = 0; i < Transform.Children.Count; i++) Transform.Children[i].Object.RefreshActive(active);
    }

    /// <summary>Wakes the components that a template has built, parents before children.</summary>
    internal void WakeBelow()
    {
        if (!IsActive) return;
        for (var i = 0; i < components.Count; i++) RefreshComponent(components[i]);
        for (var i = 0; i < Transform.Children.Count; i++) Transform.Children[i].Object.WakeBelow();
    }

    void MarkDestroyed()
    {
        // OnDestroy may destroy other components or children, so the lists can shrink during these loops.
        for (var i = components.Count - 1; i >= 0; i--)
            if (i < components.Count)
                components[i].End();
        for (var i = Transform.ChildCount - 1; i >= 0; i--)
            if (i < Transform.ChildCount && !Transform.Child(i).Object.IsDestroyed)
                Transform.Child(i).Object.MarkDestroyed();
        IsDestroyed = true;
    }
}

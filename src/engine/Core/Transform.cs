using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Position, rotation and scale of a scene object relative to its parent, and its place in the hierarchy. Axes are left-handed
/// with y up. Angles are in degrees and apply in the order z, x, y.
/// </summary>
public class Transform
{
    readonly List<Transform> children = [];
    Vector3 localPosition;
    Quaternion localRotation = Quaternion.Identity;
    Vector3 localScale = Vector3.One;
    Matrix4x4 localToWorld = Matrix4x4.Identity;
    bool isDirty = true;

    public SceneObject Object { get; private set; } = null!;

    public Transform? Parent { get; private set; }

    public IReadOnlyList<Transform> Children => children;

    public int ChildCount => children.Count;

    /// <summary>Incremented whenever <see cref="LocalToWorld"/> changes, so that callers can cache derived values.</summary>
    public int Version { get; private set; }

    public string Name => Object.Name;

    public virtual Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            if (localPosition == value) return;
            localPosition = value;
            MarkMoved();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            if (localRotation == value) return;
            localRotation = value;
            MarkMoved();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale == value) return;
            localScale = value;
            MarkMoved();
        }
    }

    /// <summary>The local rotation as Euler angles in degrees.</summary>
    public Vector3 LocalAngles
    {
        get => Angles.FromRotation(localRotation);
        set => LocalRotation = Angles.ToRotation(value);
    }

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = Basis == null ? value : Basis.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get => Basis == null ? localRotation : Basis.Rotation * localRotation;
        set => LocalRotation = Basis == null ? value : Quaternion.Inverse(Basis.Rotation) * value;
    }

    /// <summary>The scale in world space; exact unless an ancestor is both rotated and scaled non-uniformly.</summary>
    public Vector3 WorldScale => Basis == null ? localScale : Basis.WorldScale * localScale;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Matrix4x4 LocalToWorld
    {
        get
        {
            if (!isDirty) return localToWorld;
            var local = Matrix4x4.CreateScale(localScale) * Matrix4x4.CreateFromQuaternion(localRotation);
            local.Translation = LocalPosition;
            localToWorld = Basis == null ? local : local * Basis.LocalToWorld;
            isDirty = false;
            return localToWorld;
        }
    }

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, LocalToWorld);

    public Vector3 ToLocal(Vector3 world) =>
        Matrix4x4.Invert(LocalToWorld, out var inverse) ? Vector3.Transform(world, inverse) : world;

    public void LookAt(Vector3 target)
    {
        var direction = target - Position;
        if (direction.LengthSquared() > 1e-8f) Rotation = Angles.Facing(direction);
    }

    /// <summary>Makes this the last child of another parent, or a root of the active scene.</summary>
    public void SetParent(Transform? parent, bool keepWorld = true)
    {
        if (parent == Parent && Object.Scene != null) return;
        for (var above = parent; above != null; above = above.Parent)
            if (above == this)
                throw new InvalidOperationException($"{Path} cannot become a child of its descendant {parent!.Path}");
        var (position, rotation, scale) = keepWorld ? (Position, Rotation, WorldScale) : default;
        var oldSpace = SpaceRoot;
        if (Parent is { } old) old.RemoveChild(this);
        else Object.Scene?.Remove(Object);
        Parent = parent;
        OnParentChanged();
        if (parent != null)
        {
            parent.children.Add(this);
            parent.OnChildrenChanged();
            SetScene(parent.Object.Scene);
        }
        else
        {
            Object.World.Scenes.Active.Add(Object);
        }
        if (keepWorld)
        {
            var outer = parent?.WorldScale ?? Vector3.One;
            localScale = new(Divide(scale.X, outer.X), Divide(scale.Y, outer.Y), Divide(scale.Z, outer.Z));
            Rotation = rotation;
            Position = position;
        }
        MarkMoved();
        Object.RefreshActive(parent?.Object.IsActive ?? true);
        if (SpaceRoot != oldSpace)
            foreach (var drawable in Object.GetAllBelow<Drawable>())
                drawable.Relist();

        static float Divide(float a, float b) => b == 0 ? a : a / b;
    }

    public Transform Child(int index) => children[index];

    /// <summary>Index among the parent's children. Windows draw later siblings on top of earlier ones.</summary>
    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? Object.Scene?.IndexOf(Object) ?? 0;
        set
        {
            if (Parent == null) return;
            Parent.children.Remove(this);
            Parent.children.Insert(Math.Clamp(value, 0, Parent.children.Count), this);
            Parent.OnChildrenChanged();
        }
    }

    public void SetAsFirstSibling() => SiblingIndex = 0;

    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;

    /// <summary>A descendant by its path of names, such as "Bg/Title"; null when there is none.</summary>
    public Transform? Find(string path)
    {
        var at = this;
        foreach (var part in path.AsSpan().Split('/'))
        {
            at = at.ChildNamed(path.AsSpan(part));
            if (at == null) return null;
        }
        return at;
    }

    /// <summary>The first descendant of that name at any depth; direct children are checked first.</summary>
    public Transform? FindDeep(string name)
    {
        if (ChildNamed(name) is { } own) return own;
        foreach (var child in children)
            if (child.FindDeep(name) is { } found)
                return found;
        return null;
    }

    /// <summary>The names from the root down to this object.</summary>
    public string Path => Parent == null ? Name : Parent.Path + "/" + Name;

    public bool IsBelow(Transform other)
    {
        for (var at = this; at != null; at = at.Parent)
            if (at == other) return true;
        return false;
    }

    /// <summary>True for the root of a <see cref="Stage"/>, whose local values are world values.</summary>
    internal bool IgnoresParent { get; private set; }

    /// <summary>The transform that the local values are relative to.</summary>
    Transform? Basis => IgnoresParent ? null : Parent;

    /// <summary>The nearest transform at or above this one that ignores its parent.</summary>
    Transform? SpaceRoot => IgnoresParent ? this : Parent?.SpaceRoot;

    /// <summary>Stops following the parent's transform and moves to a world position.</summary>
    internal void IgnoreParent(Vector3 position)
    {
        IgnoresParent = true;
        localPosition = position;
        MarkMoved();
    }

    internal void Attach(SceneObject owner) => Object = owner;

    internal void RemoveChild(Transform child)
    {
        if (children.Remove(child)) OnChildrenChanged();
    }

    internal virtual void CopyFrom(Transform other) =>
        (LocalPosition, LocalRotation, LocalScale) = (other.LocalPosition, other.localRotation, other.localScale);

    internal void SetScene(Scene? scene)
    {
        if (Object.Scene == scene) return;
        Object.Scene = scene;
        foreach (var child in children) child.SetScene(scene);
    }

    /// <summary>
    /// True if this has moved since <see cref="LocalToWorld"/> was last read. Then it is also true of all descendants.
    /// </summary>
    protected bool HasMoved => isDirty;

    protected internal virtual void MarkMoved()
    {
        Version++;
        if (isDirty && children.Count == 0) return;
        isDirty = true;
        foreach (var child in children)
            if (!child.IgnoresParent)
                child.MarkMoved();
    }

    protected internal virtual void OnParentChanged() { }

    /// <summary>Called when a child is added, removed, activated, deactivated or reordered.</summary>
    protected internal virtual void OnChildrenChanged() { }

    Transform? ChildNamed(ReadOnlySpan<char> name)
    {
        foreach (var child in children)
            if (name.SequenceEqual(child.Object.Name) && !child.Object.IsDestroyed)
                return child;
        return null;
    }
}

/*
 * Copies a hierarchy in two passes inside World.Build. Create first builds the objects, transforms
 * and components, recording each original with its counterpart in a map; only then does Fill
 * transfer the public values by reflection, while Remap replaces references through that map. An
 * instance serves a single copy, whereas the member lists are cached per component type and shared
 * by all copies.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Quarnel.Engine;

/// <summary>
/// Copies a live object with its descendants. A copied component gets the public values of the original, and references into the
/// original hierarchy are remapped to the copy. Delegates and the game's own data objects are not copied.
/// </summary>
sealed class ObjectCopy
{
    static readonly ConcurrentDictionary<Type, MemberInfo[]> members = [];

    readonly Dictionary<object, object> copies = new(ReferenceEqualityComparer.Instance);
    readonly List<(Component From, Component To)> components = [];

    public static SceneObject Of(SceneObject original, Transform? parent) => World.Current.Build(() =>
    {
        var copy = new ObjectCopy();
        var created = copy.Create(original, parent);
        created.Name = original.Name + "(Clone)";
        // Filling waits until the whole tree exists, because a parent's component may refer to a
        // child that is created after it.
        foreach (var (from, to) in copy.components) copy.Fill(from, to);
        return created;
    });

    SceneObject Create(SceneObject original, Transform? parent)
    {
        var transform = (Transform)Activator.CreateInstance(original.Transform.GetType())!;
        var created = new SceneObject(original.Name, parent, transform) { Tag = original.Tag, Layer = original.Layer };
        transform.CopyFrom(original.Transform);
        copies[original] = created;
        copies[original.Transform] = transform;
        foreach (var component in original.Components)
        {
            var counterpart = created.Add((Component)Activator.CreateInstance(component.GetType())!);
            copies[component] = counterpart;
            components.Add((component, counterpart));
        }
        foreach (var child in original.Transform.Children)
            if (!child.Object.IsDestroyed)
                Create(child.Object, transform);
        // Comes after the children, so that SetActive passes the inactive state down to them.
        if (!original.ActiveSelf) created.SetActive(false);
        return created;
    }

    void Fill(Component from, Component to)
    {
        // MembersOf leaves out properties declared by Component, so Enabled has to be carried over
        // here.
        to.Enabled = from.Enabled;
        foreach (var member in members.GetOrAdd(from.GetType(), MembersOf))
        {
            if (member is FieldInfo field) field.SetValue(to, Remap(field.GetValue(from)));
            else if (member is PropertyInfo property) property.SetValue(to, Remap(property.GetValue(from)));
        }
    }

    /// <summary>
    /// A list of a child and an outsider becomes a new list with the child's copy and the same
    /// outsider. Other values that are not in the map are returned as they are, so a reference
    /// stays shared with the original.
    /// </summary>
    object? Remap(object? value)
    {
        if (value == null) return null;
        if (copies.TryGetValue(value, out var counterpart)) return counterpart;
        if (value is not IList list) return value;
        var copy = value is Array ? Array.CreateInstance(value.GetType().GetElementType()!, list.Count)
            : (IList)Activator.CreateInstance(value.GetType())!;
        for (var i = 0; i < list.Count; i++)
        {
            // An array already has its slots, whereas a new list starts empty and has to grow.
            if (copy.IsFixedSize) copy[i] = Remap(list[i]);
            else copy.Add(Remap(list[i]));
        }
        return copy;
    }

    static MemberInfo[] MembersOf(Type type)
    {
        const BindingFlags Where = BindingFlags.Public | BindingFlags.Instance;
        var fields = type.GetFields(Where).Where(field => !field.IsInitOnly && IsCopied(field.FieldType));
        var properties = type.GetProperties(Where).Where(property =>
            property.GetMethod is { IsPublic: true } && property.SetMethod is { IsPublic: true } &&
            property.DeclaringType != typeof(Component) && property.GetIndexParameters().Length == 0 &&
            IsCopied(property.PropertyType));
        return [.. fields, .. properties];
    }

    /// <summary>
    /// Arrays and lists are judged by their element type, so a list of Action is refused like
    /// Action itself. Delegates are ruled out before the assembly test, which would accept those
    /// declared by the engine.
    /// </summary>
    static bool IsCopied(Type type)
    {
        if (type.IsArray) return IsCopied(type.GetElementType()!);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            return IsCopied(type.GetGenericArguments()[0]);
        if (type.IsSubclassOf(typeof(Delegate))) return false;
        return type.IsValueType || type == typeof(string) || type.Assembly == typeof(ObjectCopy).Assembly ||
            type.IsSubclassOf(typeof(EngineObject));
    }
}

using System.Reflection;

namespace Quarnel.Engine;

/// <summary>
/// Maps template element names to the transform and components they create, and component names to their types.
/// </summary>
public static class ElementKinds
{
    static readonly Dictionary<string, Kind> kinds = new()
    {
        ["object"] = new(typeof(Transform), []),
        ["scene"] = new(typeof(Transform), []),
        ["model"] = new(typeof(Transform), [typeof(MeshRenderer)]),
        ["outfit"] = new(typeof(Transform), [typeof(Worn)]),
        ["prefab"] = new(typeof(Transform), [typeof(Prefab)]),
        ["snapshot"] = new(typeof(Transform), [typeof(Stage), typeof(Snapshot)]),
    };
    static readonly Dictionary<string, Type> components = [];
    static readonly Lock gate = new();

    static ElementKinds()
    {
        AddComponents(typeof(ElementKinds).Assembly);
        WindowElements.Add();
    }

    internal sealed record Kind(Type Transform, Type[] Components);

    /// <summary>Registers an element name for an object with these components.</summary>
    public static void Add<TTransform>(string tag, params Type[] withComponents) where TTransform : Transform, new()
    {
        lock (gate) kinds[tag] = new Kind(typeof(TTransform), withComponents);
    }

    /// <summary>Makes the components of an assembly available to templates.</summary>
    public static void AddComponents(Assembly assembly)
    {
        lock (gate)
            foreach (var type in assembly.GetTypes())
                if (type is { IsAbstract: false, IsGenericType: false } && type.IsSubclassOf(typeof(Component)))
                    components[type.Name] = type;
    }

    /// <summary>Whether the name is a registered object element.</summary>
    public static bool Has(string tag) => Find(tag) != null;

    internal static Kind? Find(string tag)
    {
        lock (gate) return kinds.GetValueOrDefault(tag);
    }

    internal static Type? FindComponent(string name)
    {
        lock (gate) return components.GetValueOrDefault(name);
    }
}

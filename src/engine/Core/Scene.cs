/*
 * Keeps the root objects in the order they were added and searches down from them. The SceneObject
 * constructor adds an object without a parent to the active scene.
 */
namespace Quarnel.Engine;

/// <summary>The root objects that are loaded and unloaded together.</summary>
public sealed class Scene(string name)
{
    readonly List<SceneObject> roots = [];

    public string Name { get; } = name;

    public IReadOnlyList<SceneObject> Roots => roots;

    /// <summary>Finds a live object by name or by path from a root.</summary>
    public SceneObject? Find(string path, bool includeInactive = false)
    {
        // "a/b/c" splits into "a" and "b/c"; without a slash, rest is null.
        var (first, rest) = path.Split('/', 2) is [var head, var tail] ? (head, tail) : (path, null);
        foreach (var root in roots)
        {
            if (root.IsDestroyed || !includeInactive && !root.IsActive) continue;
            // If a root has the first name but lacks the rest of the path, the search moves on to
            // the next root instead of looking deeper in this one.
            var found = root.Name == first
                ? rest == null ? root : root.Transform.Find(rest)?.Object
                : rest == null ? root.Transform.FindDeep(first)?.Object : root.Transform.FindDeep(first)?.Find(rest)?.Object;
            if (found != null && (includeInactive || found.IsActive)) return found;
        }
        return null;
    }

    internal void Add(SceneObject root)
    {
        roots.Add(root);
        root.Transform.SetScene(this);
    }

    internal void Remove(SceneObject root) => roots.Remove(root);

    internal int IndexOf(SceneObject root) => roots.IndexOf(root);
}

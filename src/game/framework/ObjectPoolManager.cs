using Quarnel.Engine;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>
/// Keeps objects for use again instead of making and destroying them, by name. What waits here sleeps; a pool whose last
/// object is taken makes another.
/// </summary>
public sealed class ObjectPoolManager : Singleton<ObjectPoolManager>
{
    readonly Dictionary<string, Pool> pools = [];
    readonly SceneObject root = new("ObjectPool");

    sealed record Pool(Template Template, Queue<SceneObject> Waiting);

    public ObjectPoolManager()
    {
        World.Current.Scenes.Keep(root);
        root.SetActive(false);
    }

    /// <summary>Makes a pool named like the template with the suffix behind, unless there is one already.</summary>
    public void Init(Template template, int count, string suffix = "")
    {
        var key = template.Name + suffix;
        if (!pools.TryAdd(key, new Pool(template, []))) return;
        while (count-- > 0) AddOne(key, pools[key]);
    }

    /// <summary>An object of that pool, awake and at the root of the scene; null when there is no such pool.</summary>
    public SceneObject? GetObject(string name)
    {
        if (!pools.TryGetValue(name, out var pool) || !pool.Waiting.TryDequeue(out var thing)) return null;
        if (pool.Waiting.Count == 0) AddOne(name, pool);
        thing.Transform.SetParent(null, keepWorld: false);
        thing.SetActive(true);
        return thing;
    }

    /// <summary>Puts an object back into the pool of its name. Without such a pool it is destroyed.</summary>
    /// <param name="setPos">Keeps its place in the world.</param>
    public void Recycle(SceneObject obj, bool setPos = false)
    {
        if (!pools.TryGetValue(obj.Name, out var pool))
        {
            obj.Destroy();
            return;
        }
        if (!obj.IsAlive() || pool.Waiting.Contains(obj)) return;
        obj.SetActive(false);
        obj.Transform.SetParent(root.Transform, keepWorld: setPos);
        pool.Waiting.Enqueue(obj);
    }

    /// <summary>Destroys all that waits and forgets every pool.</summary>
    public void Clear()
    {
        pools.Clear();
        foreach (var child in root.Transform.Children.ToArray()) child.Object.DestroyNow();
    }

    void AddOne(string name, Pool pool)
    {
        var thing = pool.Template.Make(name, root.Transform);
        thing.SetActive(false);
        pool.Waiting.Enqueue(thing);
    }
}

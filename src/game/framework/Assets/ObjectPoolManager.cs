using Quarnel.Engine;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>Named object pools. Pooled objects are inactive, and a pool grows by one when its last object is taken.</summary>
public sealed class ObjectPoolManager : Singleton<ObjectPoolManager>
{
    readonly Dictionary<string, Pool> pools = [];
    readonly SceneObject root = new("ObjectPool");

    sealed record Pool(Template Template, Queue<SceneObject> Available);

    public ObjectPoolManager()
    {
        World.Current.Scenes.Keep(root);
        root.SetActive(false);
    }

    /// <summary>Creates a pool named after the template plus the suffix, unless it already exists.</summary>
    public void Init(Template template, int count, string suffix = "")
    {
        var key = template.Name + suffix;
        if (!pools.TryAdd(key, new Pool(template, []))) return;
        while (count-- > 0) AddOne(key, pools[key]);
    }

    /// <summary>
    /// Takes an object from a pool and activates it at the scene root. Returns null if the pool does not exist.
    /// </summary>
    public SceneObject? GetObject(string name)
    {
        if (!pools.TryGetValue(name, out var pool) || !pool.Available.TryDequeue(out var instance)) return null;
        if (pool.Available.Count == 0) AddOne(name, pool);
        instance.Transform.SetParent(null, keepWorld: false);
        instance.SetActive(true);
        return instance;
    }

    /// <summary>Returns an object to the pool with its name, or destroys it if there is no such pool.</summary>
    /// <param name="setPos">Keeps the object's world position.</param>
    public void Recycle(SceneObject obj, bool setPos = false)
    {
        if (!pools.TryGetValue(obj.Name, out var pool))
        {
            obj.Destroy();
            return;
        }
        if (!obj.IsAlive() || pool.Available.Contains(obj)) return;
        obj.SetActive(false);
        obj.Transform.SetParent(root.Transform, keepWorld: setPos);
        pool.Available.Enqueue(obj);
    }

    /// <summary>Destroys all pooled objects and removes all pools.</summary>
    public void Clear()
    {
        pools.Clear();
        foreach (var child in root.Transform.Children.ToArray()) child.Object.DestroyNow();
    }

    void AddOne(string name, Pool pool)
    {
        var instance = pool.Template.Instantiate(name, root.Transform);
        instance.SetActive(false);
        pool.Available.Enqueue(instance);
    }
}

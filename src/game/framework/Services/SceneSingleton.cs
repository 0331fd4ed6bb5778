using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Base class of singleton components. The instance lives on a scene object named after the class, is found or created on first
/// use, and survives scene changes.
/// </summary>
public abstract class SceneSingleton<T> : Component where T : SceneSingleton<T>, new()
{
    public static T Instance => World.Current.Service<SingleInstance<T>>().Get(keep: true);
}

/// <summary>Caches the single instance of a component type.</summary>
sealed class SingleInstance<T> where T : Component, new()
{
    T? instance;

    public T Get(bool keep)
    {
        if (instance.IsAlive()) return instance;
        var scenes = World.Current.Scenes;
        var holder = scenes.Find(typeof(T).Name, includeInactive: true) ?? new SceneObject(typeof(T).Name);
        if (keep) scenes.Keep(holder);
        return instance = holder.GetOrAdd<T>();
    }
}

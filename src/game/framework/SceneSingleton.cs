using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Base of the components that a game has one of, on a scene object named like the class. It is found in the scene or made
/// on first use, and outlives scene changes.
/// </summary>
public abstract class SceneSingleton<T> : Component where T : SceneSingleton<T>, new()
{
    public static T Instance => World.Current.Service<OneOf<T>>().Get(keep: true);
}

/// <summary>Remembers the one component of its kind.</summary>
sealed class OneOf<T> where T : Component, new()
{
    T? one;

    public T Get(bool keep)
    {
        if (one.IsAlive()) return one;
        var scenes = World.Current.Scenes;
        var place = scenes.Find(typeof(T).Name, includeInactive: true) ?? new SceneObject(typeof(T).Name);
        if (keep) scenes.Keep(place);
        return one = place.GetOrAdd<T>();
    }
}

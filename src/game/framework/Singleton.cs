using Quarnel.Engine;

namespace Quarnel.Utils;

/// <summary>Base of the classes that a game has one of. It is made on first use, and anew after it was dropped.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    public static T Instance => World.Current.Service<T>();

    /// <summary>Forgets the one there is.</summary>
    public static void Drop() => World.Current.DropService<T>();
}

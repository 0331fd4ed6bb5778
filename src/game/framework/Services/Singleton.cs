using Quarnel.Engine;

namespace Quarnel.Utils;

/// <summary>
/// Base class of per-game singletons. The instance is created on first use, and again after <see cref="Drop"/>.
/// </summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    public static T Instance => World.Current.Service<T>();

    public static void Drop() => World.Current.DropService<T>();
}

namespace Quarnel.Engine;

/// <summary>Finds the working components of an object that want to hear of something, and tells them.</summary>
static class Handlers
{
    public static T? Of<T>(SceneObject thing) where T : class
    {
        for (var i = 0; i < thing.Components.Count; i++)
            if (thing.Components[i] is T handler && thing.Components[i].IsWorking)
                return handler;
        return null;
    }

    public static bool Has<T>(SceneObject thing) where T : class => Of<T>(thing) != null;

    /// <summary>The nearest object that has a handler, from this one up.</summary>
    public static SceneObject? Above<T>(SceneObject? from) where T : class
    {
        for (var at = from?.Transform; at != null; at = at.Parent)
            if (Has<T>(at.Object))
                return at.Object;
        return null;
    }

    /// <summary>Calls every handler on the object. An error ends that handler's call only.</summary>
    public static void Tell<T, TWhat>(SceneObject? to, TWhat what, Action<T, TWhat> call) where T : class
    {
        for (var i = 0; to is { IsDestroyed: false } && i < to.Components.Count; i++)
        {
            if (to.Components[i] is not T handler || !to.Components[i].IsWorking) continue;
            try
            {
                call(handler, what);
            }
            catch (Exception error)
            {
                Log.Error($"{to}: {error}");
            }
        }
    }
}

namespace Quarnel.Engine;

/// <summary>Finds and invokes the active components of an object that implement a handler interface.</summary>
static class Handlers
{
    public static T? Of<T>(SceneObject target) where T : class
    {
        for (var i = 0; i < target.Components.Count; i++)
            if (target.Components[i] is T handler && target.Components[i].IsActiveAndEnabled)
                return handler;
        return null;
    }

    public static bool Has<T>(SceneObject target) where T : class => Of<T>(target) != null;

    /// <summary>The nearest object with a handler, searching from this object up through its ancestors.</summary>
    public static SceneObject? Above<T>(SceneObject? from) where T : class
    {
        for (var at = from?.Transform; at != null; at = at.Parent)
            if (Has<T>(at.Object))
                return at.Object;
        return null;
    }

    /// <summary>Calls every handler on the object. An exception is logged and does not stop the other handlers.</summary>
    public static void Invoke<T, TArgument>(SceneObject? receiver, TArgument argument, Action<T, TArgument> call) where T : class
    {
        for (var i = 0; receiver is { IsDestroyed: false } && i < receiver.Components.Count; i++)
        {
            if (receiver.Components[i] is not T handler || !receiver.Components[i].IsActiveAndEnabled) continue;
            try
            {
                call(handler, argument);
            }
            catch (Exception error)
            {
                Log.Error($"{receiver}: {error}");
            }
        }
    }
}

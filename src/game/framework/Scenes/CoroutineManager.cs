using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Runs routines for callers that have no scene object, or whose routines must outlive it. It is destroyed with its scene, which
/// stops the routines.
/// </summary>
public sealed class CoroutineManager : Component
{
    public static CoroutineManager Instance => World.Current.Service<SingleInstance<CoroutineManager>>().Get(keep: false);
}

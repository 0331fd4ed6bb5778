using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Runs timed routines for those who have no scene object of their own, or whose routines must outlive it. It goes with its
/// scene, and its running routines with it.
/// </summary>
public sealed class CoroutineManager : Component
{
    public static CoroutineManager Instance => World.Current.Service<OneOf<CoroutineManager>>().Get(keep: false);
}

/*
 * Shorthands for getting or adding components and for setting local positions; the three-number
 * SetPosition passes its values on to the vector overload.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

public static class SceneExtensions
{
    public static T GetOrAddComponent<T>(this SceneObject target) where T : Component, new() => target.GetOrAdd<T>();

    public static T GetOrAddComponent<T>(this Transform transform) where T : Component, new() => transform.Object.GetOrAdd<T>();

    public static void SetLocalZ(this Transform transform, float z) =>
        transform.LocalPosition = transform.LocalPosition with { Z = z };

    /// <summary>Sets the local position, not the world position.</summary>
    public static Vector3 SetPosition(this Transform transform, float x, float y, float z) =>
        transform.SetPosition(new Vector3(x, y, z));

    /// <summary>
    /// The result is the value of the assignment, so callers get back the position they passed in.
    /// </summary>
    public static Vector3 SetPosition(this Transform transform, Vector3 position) => transform.LocalPosition = position;
}

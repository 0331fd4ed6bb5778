/*
 * Shorthands on scene objects and transforms; the Transform overload of GetOrAddComponent works on
 * the object that the transform belongs to.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

public static class SceneExtensions
{
    public static T GetOrAddComponent<T>(this SceneObject thing) where T : Component, new() => thing.GetOrAdd<T>();

    public static T GetOrAddComponent<T>(this Transform transform) where T : Component, new() => transform.Object.GetOrAdd<T>();

    /// <summary>
    /// LocalPosition is read and assigned back as a whole vector, so X and Y keep their values.
    /// </summary>
    public static void SetLocalZ(this Transform transform, float z) =>
        transform.LocalPosition = transform.LocalPosition with { Z = z };

    /// <summary>Sets the place within the parent, not in the world.</summary>
    public static Vector3 SetPosition(this Transform transform, float x, float y, float z) =>
        transform.SetPosition(new Vector3(x, y, z));

    public static Vector3 SetPosition(this Transform transform, Vector3 position) => transform.LocalPosition = position;
}

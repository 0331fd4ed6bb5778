/*
 * Moves the parts of an object for clips made of tracks. Show looks up the part of each track by
 * path, and Find remembers it together with the pose it had at that first lookup, which is the
 * base for later offsets. BeginFade records the current pose, and Show then blends from that
 * record to the clip's pose by mix.
 */
using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Applies the tracks of a <see cref="PartClip"/> to an object and its children, relative to their initial pose.
/// </summary>
sealed class PartMover(Transform root) : IClipTarget
{
    /// <summary>
    /// A null entry marks a path that was not found, so the search and its error message happen
    /// once per path.
    /// </summary>
    readonly Dictionary<string, Part?> parts = [];

    sealed class Part(Transform transform)
    {
        public readonly Transform Transform = transform;
        public readonly Vector3 Position = transform.LocalPosition, Scale = transform.LocalScale;
        public readonly Quaternion Rotation = transform.LocalRotation;
        public Vector3 FadePosition, FadeScale;
        public Quaternion FadeRotation;
    }

    public void BeginFade()
    {
        foreach (var part in parts.Values)
            if (part != null)
                (part.FadePosition, part.FadeRotation, part.FadeScale) =
                    (part.Transform.LocalPosition, part.Transform.LocalRotation, part.Transform.LocalScale);
    }

    public void Show(Clip clip, float time, float mix)
    {
        var tracks = ((PartClip)clip).Tracks;
        for (var i = 0; i < tracks.Count; i++)
        {
            var track = tracks[i];
            if (Find(track.Path) is not { } part) continue;
            // With an initial y of 1, a curve value of 0.5, a recorded y of 1 and a mix of 0.5, y
            // becomes 1.25.
            if (track.At is { } at)
                part.Transform.LocalPosition = Vector3.Lerp(part.FadePosition, part.Position + at[time], mix);
            if (track.Turn is { } turn)
                part.Transform.LocalRotation =
                    Quaternion.Slerp(part.FadeRotation, part.Rotation * Angles.ToRotation(turn[time]), mix);
            if (track.Size is { } size)
                part.Transform.LocalScale = Vector3.Lerp(part.FadeScale, part.Scale * size[time], mix);
        }
    }

    Part? Find(string path)
    {
        if (parts.TryGetValue(path, out var part)) return part;
        var found = path == "" ? root : root.Find(path) ?? root.FindDeep(path);
        if (found == null) Log.Error($"{root.Path} has no part \"{path}\" to animate");
        return parts[path] = found == null ? null : new Part(found);
    }
}

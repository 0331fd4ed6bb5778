using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Moves an object and what is below it by the tracks of clips, on top of how the parts stood at first.</summary>
sealed class PartMover(Transform root) : IClipTarget
{
    readonly Dictionary<string, Part?> parts = [];

    sealed class Part(Transform transform)
    {
        public readonly Transform Transform = transform;
        public readonly Vector3 Place = transform.LocalPosition, Size = transform.LocalScale;
        public readonly Quaternion Turn = transform.LocalRotation;
        public Vector3 FadePlace, FadeSize;
        public Quaternion FadeTurn;
    }

    public void BeginFade()
    {
        foreach (var part in parts.Values)
            if (part != null)
                (part.FadePlace, part.FadeTurn, part.FadeSize) =
                    (part.Transform.LocalPosition, part.Transform.LocalRotation, part.Transform.LocalScale);
    }

    public void Show(Clip clip, float time, float mix)
    {
        var tracks = ((PartClip)clip).Tracks;
        for (var i = 0; i < tracks.Count; i++)
        {
            var track = tracks[i];
            if (Find(track.Path) is not { } part) continue;
            if (track.At is { } at)
                part.Transform.LocalPosition = Vector3.Lerp(part.FadePlace, part.Place + at[time], mix);
            if (track.Turn is { } turn)
                part.Transform.LocalRotation = Quaternion.Slerp(part.FadeTurn, part.Turn * Angles.ToRotation(turn[time]), mix);
            if (track.Size is { } size)
                part.Transform.LocalScale = Vector3.Lerp(part.FadeSize, part.Size * size[time], mix);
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

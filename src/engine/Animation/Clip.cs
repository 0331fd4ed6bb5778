using System.Numerics;

namespace Quarnel.Engine;

/// <summary>A named animation. Times within a clip are normalized to the range 0 to 1.</summary>
public abstract class Clip(string name, float seconds, bool loops)
{
    public string Name { get; } = name;

    public float Seconds { get; } = seconds;

    public bool Loops { get; } = loops;

    /// <summary>
    /// The ground speed that the clip was authored for, in model units per second; 0 for a stationary clip. Playback is scaled to
    /// the object's actual speed so that feet and wheels do not slide.
    /// </summary>
    public float Pace { get; init; }

    /// <summary>Whether a clip with a <see cref="Pace"/> pauses while the object stands still, as wheels do.</summary>
    public bool Rolls { get; init; }

    /// <summary>Wraps (looping clip) or clamps a time to the range 0 to 1.</summary>
    public float Wrap(double time) => (float)(Loops ? time - Math.Floor(time) : Math.Clamp(time, 0, 1));
}

/// <summary>A bone's rotation, offset and length scale relative to its rest pose.</summary>
public struct BoneState
{
    public Quaternion Turn;
    public Vector3 Shift;
    public float Height;

    public static readonly BoneState Rest = new() { Turn = Quaternion.Identity, Height = 1 };

    public static BoneState Lerp(in BoneState a, in BoneState b, float part)
    {
        // Frames are close together, so a normalized lerp is as good as a slerp.
        var (turnA, turnB) = (a.Turn.AsVector4(), b.Turn.AsVector4());
        if (Vector4.Dot(turnA, turnB) < 0) turnB = -turnB;
        return new()
        {
            Turn = Vector4.Normalize(Vector4.Lerp(turnA, turnB, part)).AsQuaternion(),
            Shift = Vector3.Lerp(a.Shift, b.Shift, part),
            Height = a.Height + (b.Height - a.Height) * part,
        };
    }
}

/// <summary>A skeletal animation, baked into frames that hold the state of every bone.</summary>
public sealed class PoseClip(string name, float seconds, bool loops, Skeleton skeleton, BoneState[][] frames)
    : Clip(name, seconds, loops)
{
    public Skeleton Skeleton { get; } = skeleton;

    /// <summary>Evenly spaced from time 0 to time 1; in a loop the first and last frames are equal.</summary>
    public IReadOnlyList<BoneState[]> Frames => frames;

    /// <param name="time">From 0 to 1.</param>
    public void Sample(float time, Span<BoneState> bones)
    {
        var at = time * (frames.Length - 1);
        var first = Math.Min((int)at, frames.Length - 2);
        var (a, b, part) = (frames[first], frames[first + 1], at - first);
        for (var i = 0; i < bones.Length; i++) bones[i] = BoneState.Lerp(a[i], b[i], part);
    }
}

/// <summary>An animation of an object's child transforms, such as the arm of a barrier, relative to their rest pose.</summary>
public sealed class PartClip(string name, float seconds, bool loops, PartTrack[] tracks) : Clip(name, seconds, loops)
{
    public IReadOnlyList<PartTrack> Tracks => tracks;
}

/// <param name="Path">Path of the moving child; empty for the animated object itself.</param>
/// <param name="At">Offset in the parent's space.</param>
/// <param name="Turn">Degrees about x, y and z.</param>
/// <param name="Size">Scale factor.</param>
public sealed record PartTrack(string Path, Curve? At, Curve? Turn, Curve? Size);

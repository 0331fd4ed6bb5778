using System.Numerics;

namespace Quarnel.Engine;

/// <summary>A motion with a name. Times within it run from 0 to 1, whatever its length.</summary>
public abstract class Clip(string name, float seconds, bool loops)
{
    public string Name { get; } = name;

    public float Seconds { get; } = seconds;

    public bool Loops { get; } = loops;

    /// <summary>
    /// The way over the ground that this motion makes in one second, in sizes of the thing; 0 for all that stays in its place.
    /// A thing that moves faster or slower plays it so that feet do not slide and wheels do not slip.
    /// </summary>
    public float Pace { get; init; }

    /// <summary>Whether a motion with a <see cref="Pace"/> stops when the thing stops, as wheels do and feet do not.</summary>
    public bool Rolls { get; init; }

    /// <summary>The place in the motion for a time that may have run over its end.</summary>
    public float Fold(double time) => (float)(Loops ? time - Math.Floor(time) : Math.Clamp(time, 0, 1));
}

/// <summary>What a bone does on top of its rest: a turn, a shift, and how high it is drawn out.</summary>
public struct BoneState
{
    public Quaternion Turn;
    public Vector3 Shift;
    public float Height;

    public static readonly BoneState Rest = new() { Turn = Quaternion.Identity, Height = 1 };

    public static BoneState Mix(in BoneState a, in BoneState b, float part)
    {
        // Pictures lie close together, so a straight line between two turns is as good as an arc.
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

/// <summary>A motion of a whole figure, kept as a row of pictures: the state of every bone, a few dozen times a second.</summary>
public sealed class PoseClip(string name, float seconds, bool loops, Skeleton skeleton, BoneState[][] pictures)
    : Clip(name, seconds, loops)
{
    public Skeleton Skeleton { get; } = skeleton;

    /// <summary>The first and the last stand at the two ends; in a loop they are the same.</summary>
    public IReadOnlyList<BoneState[]> Pictures => pictures;

    /// <param name="time">From 0 to 1.</param>
    public void Sample(float time, Span<BoneState> bones)
    {
        var at = time * (pictures.Length - 1);
        var first = Math.Min((int)at, pictures.Length - 2);
        var (a, b, part) = (pictures[first], pictures[first + 1], at - first);
        for (var i = 0; i < bones.Length; i++) bones[i] = BoneState.Mix(a[i], b[i], part);
    }
}

/// <summary>A motion of the parts of an ordinary object, such as the arm of a barrier, on top of how they rest.</summary>
public sealed class PartClip(string name, float seconds, bool loops, PartTrack[] tracks) : Clip(name, seconds, loops)
{
    public IReadOnlyList<PartTrack> Tracks => tracks;
}

/// <param name="Path">The moving object as a path below the animated one; empty for that one itself.</param>
/// <param name="At">Shift in units of its parent.</param>
/// <param name="Turn">Degrees about x, y and z.</param>
/// <param name="Size">Factor of its size.</param>
public sealed record PartTrack(string Path, Curve? At, Curve? Turn, Curve? Size);

using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Bakes the XML of a figure's motion into a <see cref="PoseClip"/>. A part is a bone or, in the plural, a pair of bones:
/// <code>
/// &lt;clip name="wave" seconds="1.6"&gt;
///   &lt;move part="chest" turn="0: 0 0 3; .5: 0 0 -3"/&gt;
///   &lt;move part="rightHand" at="0: .42 1.3 .1; .5: .56 1.24 .1"/&gt;
/// &lt;/clip&gt;
/// </code>
/// <list type="bullet">
/// <item><c>turn</c> (degrees), <c>shift</c> and <c>height</c> (a factor) are keys of a <see cref="Curve"/>; <c>flow</c>
/// interpolates them.</item>
/// <item>The end of an arm or leg may have an IK target, <c>at</c>, in the space of the upright figure.
/// <c>bend</c> is the direction of the elbow or knee, <c>stretch</c> lengthens the limb. Hands follow the chest unless they are
/// <c>fixed="yes"</c>. Feet stay on the ground by default.</item>
/// <item>A pair is written for its right side; the left one mirrors it, <c>late</c> by a fraction of the clip.</item>
/// <item><c>&lt;gait stride=".6" share=".5" lift=".08"/&gt;</c> adds a walk cycle (see <see cref="Gait"/>) and sets the clip's
/// pace.</item>
/// <item>Later elements override earlier ones; a <c>&lt;group&gt;</c> holds the elements of an included part.</item>
/// </list>
/// </summary>
sealed class Choreography
{
    const float FramesPerSecond = 12;
    const int MinFrames = 17;

    readonly Skeleton skeleton;
    readonly Track[] tracks;
    readonly Limb?[] limbsByEnd;
    readonly bool loops;
    readonly float seconds;
    float pace;

    delegate Vector3 Motion(float time);

    sealed record Track
    {
        public Motion? Turn { get; init; }
        public Motion? Shift { get; init; }
        public Motion? Height { get; init; }
        public Motion? At { get; init; }
        public Motion? Bend { get; init; }
        public bool IsFixed { get; init; }
        public float Stretch { get; init; } = 1;

        public Track Mirrored(float late)
        {
            return this with
            {
                Turn = Turned(Turn),
                Shift = Moved(Shift),
                Height = Later(Height),
                At = Moved(At),
                Bend = Moved(Bend),
            };

            Motion? Later(Motion? motion) => motion == null ? null : time => motion((time + late) % 1);
            Motion? Moved(Motion? motion) => Later(motion) is { } later ? time => later(time) * new Vector3(-1, 1, 1) : null;
            Motion? Turned(Motion? motion) => Later(motion) is { } later ? time => later(time) * new Vector3(1, -1, -1) : null;
        }
    }

    Choreography(TemplateNode node, Skeleton skeleton, float seconds, bool loops)
    {
        this.skeleton = skeleton;
        this.seconds = seconds;
        this.loops = loops;
        tracks = [.. skeleton.Bones.Select(_ => new Track())];
        limbsByEnd = new Limb?[tracks.Length];
        foreach (var limb in skeleton.Limbs) limbsByEnd[limb.End] = limb;
        ReadGroup(node);
    }

    public static PoseClip Read(TemplateNode node, Skeleton skeleton, string name, float seconds, bool loops)
    {
        var choreography = new Choreography(node, skeleton, seconds, loops);
        var count = Math.Max(MinFrames, (int)(seconds * FramesPerSecond) + 1);
        var frames = Enumerable.Range(0, count).Select(i => choreography.BakeFrame(i / (count - 1f))).ToArray();
        if (skeleton.Hair >= 0) choreography.Swing(frames);
        return new PoseClip(name, seconds, loops, skeleton, frames) { Pace = choreography.pace };
    }

    /// <summary>Secondary motion for long hair: it lifts while the body falls and lags while the body rises.</summary>
    void Swing(BoneState[][] frames)
    {
        const float DegreesAtSpeedOne = 38, MaxDegrees = 40;
        var last = frames.Length - 1;
        var hips = skeleton.Find("hips");
        for (var i = 0; i <= last; i++)
        {
            var (before, now) = (Height(i - 2), Height(i));
            var speed = (before - now) * last / (2 * seconds);
            var pitch = Math.Clamp(speed * DegreesAtSpeedOne, -MaxDegrees / 3, MaxDegrees);
            frames[i][skeleton.Hair].Turn = Angles.ToRotation(pitch, 0, 0);
        }

        float Height(int i)
        {
            var frame = frames[i >= 0 ? i : loops ? i + last : 0];
            return frame[0].Shift.Y + frame[hips].Shift.Y;
        }
    }

    void ReadGroup(TemplateNode group)
    {
        foreach (var child in group.Children)
        {
            if (child.Tag == "group") ReadGroup(child);
            else if (child.Tag == "gait") Walk(child);
            else Move(child);
        }
    }

    void Move(TemplateNode node)
    {
        var part = node["part"] ?? throw node.Error($"<{node.Tag}> needs a part");
        if (skeleton.Find(part) is >= 0 and var bone)
        {
            tracks[bone] = Read(tracks[bone]);
            return;
        }
        var pair = part == "feet" ? "foot" : part.TrimEnd('s');
        var (right, left) = (skeleton.Find("right" + pair), skeleton.Find("left" + pair));
        if (right < 0) throw node.Error($"a {skeleton.Name} has no bone \"{part}\"");
        tracks[right] = Read(tracks[right]);
        tracks[left] = Read(new Track()).Mirrored(node.Number("late", 0));

        Track Read(Track basis) => basis with
        {
            Turn = Keys("turn") ?? basis.Turn,
            Shift = Keys("shift") ?? basis.Shift,
            Height = Keys("height") ?? basis.Height,
            At = Keys("at") ?? basis.At,
            Bend = Keys("bend") ?? basis.Bend,
            IsFixed = node.Is("fixed") || basis.IsFixed,
            Stretch = node.Number("stretch", basis.Stretch),
        };

        Motion? Keys(string attribute) => node.Keys(attribute, loops) is { } curve ? time => curve[time] : null;
    }

    void Walk(TemplateNode node)
    {
        var gait = Gait.Read(node);
        pace = gait.Stride / (gait.Share * seconds);
        Walk("Foot", 0);
        if (node.Number("legs", 2) > 2) Walk("Paw", 0.25f);

        void Walk(string pair, float late)
        {
            var right = skeleton.Find("right" + pair);
            var rest = skeleton.Bones[right].Rest;
            tracks[right] = new()
            {
                At = time => gait.Position(rest, (time + late) % 1),
                Turn = time => new(gait.Pitch((time + late) % 1), 0, 0),
            };
            tracks[skeleton.OtherSide(right)] = tracks[right].Mirrored(0.5f);
        }
    }

    BoneState[] BakeFrame(float time)
    {
        var states = new BoneState[tracks.Length];
        var joints = new (Vector3 Place, Quaternion Turn)[tracks.Length];
        for (var i = 0; i < tracks.Length; i++)
        {
            states[i] = new()
            {
                Turn = tracks[i].Turn is { } turn ? Angles.ToRotation(turn(time)) : Quaternion.Identity,
                Shift = tracks[i].Shift?.Invoke(time) ?? default,
                Height = tracks[i].Height?.Invoke(time).X ?? 1,
            };
        }
        // Limbs are solved with the ground bone at rest; moving that bone moves the whole figure.
        joints[0] = (Vector3.Zero, Quaternion.Identity);
        for (var i = 1; i < tracks.Length; i++)
        {
            var bone = skeleton.Bones[i];
            var (from, by) = joints[bone.Parent];
            var offset = bone.Rest - skeleton.Bones[bone.Parent].Rest + states[i].Shift;
            joints[i] = (from + Vector3.Transform(offset, by), by * states[i].Turn);
            if (limbsByEnd[i] is { } limb) Reach(limb);
        }
        foreach (var grip in skeleton.Grips) states[grip.Bone].Shift += Held(grip) - skeleton.Bones[grip.Bone].Rest;
        return states;

        Vector3 Held(Grip grip)
        {
            var height = skeleton.Bones[grip.Bone].Rest - skeleton.Bones[grip.Hands[0]].Rest;
            height.X = 0;
            var sum = Vector3.Zero;
            foreach (var hand in grip.Hands) sum += joints[hand].Place + Vector3.Transform(height, joints[hand].Turn);
            return sum / grip.Hands.Length;
        }

        void Reach(Limb limb)
        {
            var (track, rest) = (tracks[limb.End], skeleton.Bones[limb.End].Rest);
            var stands = limb.Stands && tracks[limb.Upper].Turn == null && tracks[limb.Lower].Turn == null;
            if (track.At == null && !stands) return;
            var target = track.At?.Invoke(time) ?? rest;
            var root = skeleton.Bones[limb.Upper].Parent;
            if (!limb.Stands && !track.IsFixed)
                target = joints[root].Place + Vector3.Transform(target - skeleton.Bones[root].Rest, joints[root].Turn);
            LimbSolver.Reach(skeleton, limb, states, joints, target, track.Bend?.Invoke(time) ?? limb.Bend, track.Stretch);
            if (!limb.Stands) return;
            // Feet stay parallel to the ground regardless of the shin's rotation.
            var turn = states[limb.End].Turn;
            states[limb.End].Turn = Quaternion.Inverse(joints[limb.Lower].Turn) * turn;
            joints[limb.End].Turn = turn;
        }
    }
}

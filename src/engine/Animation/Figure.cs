using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// A body of bones: a person, a dog. An <see cref="Animator"/> beside it moves it, what is <see cref="Worn"/> dresses it. Bones
/// are worked out only when somebody looks, and are no scene objects; a <see cref="BoneAnchor"/> is one where it is needed.
/// </summary>
public sealed class Figure : Component, IClipTarget, IPoser
{
    readonly List<Outfit> outfits = [];
    FigureRenderer renderer = null!;
    Skeleton skeleton = Skeleton.Person;
    BoneState[] states = [], fadeStates = [];
    (Vector3 Place, Quaternion Turn)[] joints = [];
    PoseClip? clip;
    float time, mix;
    int posedFrame = -1;
    int? number;

    public Skeleton Skeleton
    {
        get => skeleton;
        set => (skeleton, joints, posedFrame) = (value, [], -1);
    }

    /// <summary>Of the whole figure; the others are beside that, so that a child can be small with a large head.</summary>
    public float Size { get; set; } = 1;

    public Vector3 HeadSize { get; set; } = Vector3.One;

    public Vector3 ChestSize { get; set; } = Vector3.One;

    public Vector3 HipSize { get; set; } = Vector3.One;

    public Vector3 LimbSize { get; set; } = Vector3.One;

    /// <summary>
    /// Decides what is left to chance in looks and motion. Without one of its own a figure takes that of the object that holds
    /// body and head together, so that a person who changes clothes stays the same person.
    /// </summary>
    public int Number
    {
        get => number ?? (Transform.Parent ?? Transform).Object.Number;
        set => number = value;
    }

    protected override void Awake()
    {
        renderer = Object.GetOrAdd<FigureRenderer>();
        renderer.Poser = this;
    }

    /// <summary>Shows an outfit on this figure, over what it wears already.</summary>
    public void PutOn(Outfit outfit)
    {
        outfits.Add(outfit);
        renderer.Meshes = [.. outfits.Select(one => one.Mesh)];
        outfit.Tint(renderer.Tints, Number);
    }

    public void TakeOff(Outfit outfit)
    {
        outfits.Remove(outfit);
        renderer.Meshes = [.. outfits.Select(one => one.Mesh)];
    }

    /// <summary>Where a bone is now, seen from this object.</summary>
    public (Vector3 Place, Quaternion Turn) Joint(int bone)
    {
        _ = renderer.Bones;
        return (joints[bone].Place * Size, joints[bone].Turn);
    }

    void IPoser.Pose(Matrix4x4[] bones)
    {
        if (posedFrame != World.Time.FrameCount) WorkOut(bones);
    }

    void IClipTarget.BeginFade() => states.CopyTo(fadeStates, 0);

    void IClipTarget.Show(Clip shown, float at, float fadedIn) =>
        (clip, time, mix, posedFrame) = ((PoseClip)shown, at, fadedIn, -1);

    void WorkOut(Matrix4x4[] matrices)
    {
        posedFrame = World.Time.FrameCount;
        var bones = skeleton.Bones;
        if (joints.Length != bones.Count)
        {
            joints = new (Vector3, Quaternion)[bones.Count];
            states = [.. bones.Select(_ => BoneState.Rest)];
            fadeStates = [.. states];
        }
        if (clip != null)
        {
            // Nobody in a crowd moves in step.
            clip.Sample(clip.Loops ? clip.Fold(time + Number * 0.618034) : time, states);
            if (mix < 1)
                for (var i = 0; i < states.Length; i++)
                    states[i] = BoneState.Mix(fadeStates[i], states[i], mix);
        }
        else
        {
            Array.Fill(states, BoneState.Rest);
        }
        if (skeleton.Eyes >= 0) states[skeleton.Eyes].Height *= Blink();
        for (var i = 0; i < joints.Length; i++) matrices[i] = Carry(i, bones[i], states[i]);
    }

    Matrix4x4 Carry(int index, Bone bone, in BoneState state)
    {
        // What lifts the ground of a figure is furniture, and that does not shrink with a child.
        var (place, turn) = (bone.Rest + state.Shift / Size, state.Turn);
        if (bone.Parent >= 0)
        {
            var above = skeleton.Bones[bone.Parent];
            var (from, by) = joints[bone.Parent];
            place = from + Vector3.Transform((bone.Rest - above.Rest) * SizeOf(above.Part) + state.Shift, by);
            turn = by * turn;
        }
        joints[index] = (place, turn);
        var size = SizeOf(bone.Part) * Size;
        size.Y *= state.Height;
        var matrix = Matrix4x4.CreateScale(size) * Matrix4x4.CreateFromQuaternion(turn);
        matrix.Translation = place * Size - Vector3.TransformNormal(bone.Rest, matrix);
        return matrix;
    }

    Vector3 SizeOf(BodyPart part) => part switch
    {
        BodyPart.Head => HeadSize,
        BodyPart.Chest => ChestSize,
        BodyPart.Hips => HipSize,
        _ => LimbSize,
    };

    float Blink()
    {
        const double Every = 3.4, Seconds = 0.13;
        return (World.Time.Now + Number * 0.73) % Every < Seconds ? 0.12f : 1;
    }
}

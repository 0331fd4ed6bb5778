using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// A skinned body, such as a person or a dog, moved by an <see cref="Animator"/> and dressed by <see cref="Worn"/> components.
/// Bones are evaluated on demand and are not scene objects; use a <see cref="BoneAnchor"/> to attach something to one.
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
        set
        {
            skeleton = value;
            joints = [];
            posedFrame = -1;
        }
    }

    /// <summary>Overall scale. The per-part scales multiply it, so that a child can be small with a large head.</summary>
    public float Size { get; set; } = 1;

    public Vector3 HeadSize { get; set; } = Vector3.One;

    public Vector3 ChestSize { get; set; } = Vector3.One;

    public Vector3 HipSize { get; set; } = Vector3.One;

    public Vector3 LimbSize { get; set; } = Vector3.One;

    /// <summary>
    /// Seed for colours and animation variants. Defaults to the number of the parent object, so that a person keeps the same
    /// colours when the body is replaced.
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

    /// <summary>Adds an outfit to those that the figure already wears.</summary>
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

    /// <summary>The current pose of a bone in this object's local space.</summary>
    public (Vector3 Place, Quaternion Turn) Joint(int bone)
    {
        _ = renderer.Bones;
        return (joints[bone].Place * Size, joints[bone].Turn);
    }

    void IPoser.Pose(Matrix4x4[] bones)
    {
        if (posedFrame != World.Time.FrameCount) Evaluate(bones);
    }

    void IClipTarget.BeginFade() => states.CopyTo(fadeStates, 0);

    void IClipTarget.Show(Clip shown, float at, float fadedIn) =>
        (clip, time, mix, posedFrame) = ((PoseClip)shown, at, fadedIn, -1);

    void Evaluate(Matrix4x4[] matrices)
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
            // Offset each figure's phase so that a crowd does not move in unison.
            clip.Sample(clip.Loops ? clip.Wrap(time + Number * 0.618034) : time, states);
            if (mix < 1)
                for (var i = 0; i < states.Length; i++)
                    states[i] = BoneState.Lerp(fadeStates[i], states[i], mix);
        }
        else
        {
            Array.Fill(states, BoneState.Rest);
        }
        if (skeleton.Eyes >= 0) states[skeleton.Eyes].Height *= Blink();
        for (var i = 0; i < joints.Length; i++) matrices[i] = PoseBone(i, bones[i], states[i]);
    }

    Matrix4x4 PoseBone(int index, Bone bone, in BoneState state)
    {
        // An offset of the ground bone is the height of furniture, which must not scale with the figure.
        var (position, turn) = (bone.Rest + state.Shift / Size, state.Turn);
        if (bone.Parent >= 0)
        {
            var above = skeleton.Bones[bone.Parent];
            var (from, by) = joints[bone.Parent];
            position = from + Vector3.Transform((bone.Rest - above.Rest) * SizeOf(above.Part) + state.Shift, by);
            turn = by * turn;
        }
        joints[index] = (position, turn);
        var size = SizeOf(bone.Part) * Size;
        size.Y *= state.Height;
        var matrix = Matrix4x4.CreateScale(size) * Matrix4x4.CreateFromQuaternion(turn);
        matrix.Translation = position * Size - Vector3.TransformNormal(bone.Rest, matrix);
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

        // Snapshots are taken at time 0, with open eyes.
        return World.Time.Now > 0 && (World.Time.Now + Number * 0.73) % Every < Seconds ? 0.12f : 1;
    }
}

using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Selects which of a figure's scales applies to a bone.</summary>
public enum BodyPart
{
    Limbs,
    Hips,
    Chest,
    Head,
}

/// <param name="Parent">Index of the parent, which precedes this bone; −1 for the root.</param>
/// <param name="Rest">Position of the joint in the rest pose.</param>
public sealed record Bone(string Name, int Parent, Vector3 Rest, BodyPart Part);

/// <summary>An arm or a leg: two bones and an end effector.</summary>
/// <param name="Bend">Where the elbow or knee points.</param>
/// <param name="Stands">Whether the end stays on the ground by default.</param>
public sealed record Limb(int Upper, int Lower, int End, Vector3 Bend, bool Stands);

/// <summary>A bone that follows one or both hands but stays upright, to carry a tray.</summary>
public sealed record Grip(int Bone, int[] Hands);

/// <summary>The bones of one kind of figure, in model space: it faces +z and its right side is +x.</summary>
public sealed class Skeleton
{
    readonly List<Bone> bones = [];
    readonly List<Limb> limbs = [];
    readonly List<Grip> grips = [];

    Skeleton(string name) => Name = name;

    public string Name { get; }

    public IReadOnlyList<Bone> Bones => bones;

    public IReadOnlyList<Limb> Limbs => limbs;

    public IReadOnlyList<Grip> Grips => grips;

    /// <summary>The bone that blinks, or −1.</summary>
    public int Eyes { get; private set; } = -1;

    /// <summary>The bone of long hair, or −1.</summary>
    public int Hair { get; private set; } = -1;

    /// <summary>The index of a bone, or −1.</summary>
    public int Find(string name) => bones.FindIndex(bone => bone.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>The mirrored bone; a central bone mirrors to itself.</summary>
    public int OtherSide(int bone) => bones[bone].Name switch
    {
        ['r', 'i', 'g', 'h', 't', .. var part] => Find("left" + part),
        ['l', 'e', 'f', 't', .. var part] => Find("right" + part),
        _ => bone,
    };

    public static Skeleton Named(string name) =>
        name == Person.Name ? Person : name == Beast.Name ? Beast : throw new FormatException($"there is no skeleton \"{name}\"");

    /// <summary>
    /// A person, 1.7 units tall. Props attach to <c>rightThing</c>, <c>leftThing</c> or, between both hands, <c>load</c>;
    /// <c>hair</c> swings, and <c>hem</c> moves a skirt out of the way of the legs.
    /// </summary>
    public static readonly Skeleton Person = new Skeleton("person")
        .Add("ground", null, BodyPart.Limbs, 0, 0, 0)
        .Add("hips", "ground", BodyPart.Hips, 0, 0.5f, 0)
        .Add("hem", "hips", BodyPart.Hips, 0, 0.62f, 0)
        .Add("chest", "hips", BodyPart.Chest, 0, 0.6f, 0)
        .Add("head", "chest", BodyPart.Head, 0, 1.03f, 0)
        .Add("eyes", "head", BodyPart.Head, 0, 1.325f, 0.26f)
        .Add("mouth", "head", BodyPart.Head, 0, 1.195f, 0.26f)
        .Add("hair", "head", BodyPart.Head, 0, 1.4f, -0.3f)
        .AddPair("Arm", "chest", 0.205f, 0.94f, 0)
        .AddPair("Forearm", "Arm", 0.3f, 0.755f, -0.01f)
        .AddPair("Hand", "Forearm", 0.3f, 0.58f, 0.05f)
        .AddPair("Thigh", "hips", 0.095f, 0.5f, 0)
        .AddPair("Shin", "Thigh", 0.1f, 0.295f, 0.015f)
        .AddPair("Foot", "Shin", 0.105f, 0.09f, 0)
        .AddPair("Thing", "ground", 0.3f, 0.54f, 0.06f)
        .Add("load", "ground", BodyPart.Limbs, 0, 0.54f, 0.06f)
        .AddLimbs("Arm", "Forearm", "Hand", new Vector3(0.55f, -0.3f, -0.8f), stands: false)
        .AddLimbs("Thigh", "Shin", "Foot", new Vector3(0.12f, 0, 1), stands: true)
        .AddGrip("rightThing", "rightHand")
        .AddGrip("leftThing", "leftHand")
        .AddGrip("load", "rightHand", "leftHand");

    /// <summary>A four-legged animal, half as tall as a person.</summary>
    public static readonly Skeleton Beast = new Skeleton("beast")
        .Add("ground", null, BodyPart.Limbs, 0, 0, 0)
        .Add("hips", "ground", BodyPart.Hips, 0, 0.5f, -0.3f)
        .Add("chest", "hips", BodyPart.Chest, 0, 0.52f, 0.1f)
        .Add("neck", "chest", BodyPart.Chest, 0, 0.6f, 0.32f)
        .Add("head", "neck", BodyPart.Head, 0, 0.78f, 0.46f)
        .Add("eyes", "head", BodyPart.Head, 0, 0.86f, 0.62f)
        .Add("mouth", "head", BodyPart.Head, 0, 0.74f, 0.62f)
        .Add("tail", "hips", BodyPart.Limbs, 0, 0.58f, -0.5f)
        .AddPair("Shoulder", "chest", 0.14f, 0.46f, 0.24f)
        .AddPair("Foreleg", "Shoulder", 0.14f, 0.26f, 0.23f)
        .AddPair("Paw", "Foreleg", 0.14f, 0.05f, 0.24f)
        .AddPair("Thigh", "hips", 0.14f, 0.46f, -0.34f)
        .AddPair("Shin", "Thigh", 0.14f, 0.26f, -0.33f)
        .AddPair("Foot", "Shin", 0.14f, 0.05f, -0.36f)
        .AddLimbs("Shoulder", "Foreleg", "Paw", new Vector3(0, 0, -1), stands: true)
        .AddLimbs("Thigh", "Shin", "Foot", new Vector3(0, 0, 1), stands: true);

    Skeleton Add(string name, string? parent, BodyPart part, float x, float y, float z)
    {
        if (name == "eyes") Eyes = bones.Count;
        if (name == "hair") Hair = bones.Count;
        bones.Add(new Bone(name, parent == null ? -1 : Find(parent), new Vector3(x, y, z), part));
        return this;
    }

    Skeleton AddPair(string name, string parent, float x, float y, float z)
    {
        foreach (var (side, sign) in new[] { ("right", 1), ("left", -1) })
            Add(side + name, Find(parent) >= 0 ? parent : side + parent, BodyPart.Limbs, x * sign, y, z);
        return this;
    }

    Skeleton AddLimbs(string upper, string lower, string end, Vector3 bend, bool stands)
    {
        foreach (var (side, sign) in new[] { ("right", 1), ("left", -1) })
        {
            var outward = bend with { X = bend.X * sign };
            limbs.Add(new Limb(Find(side + upper), Find(side + lower), Find(side + end), outward, stands));
        }
        return this;
    }

    Skeleton AddGrip(string bone, params string[] hands)
    {
        grips.Add(new Grip(Find(bone), [.. hands.Select(Find)]));
        return this;
    }
}

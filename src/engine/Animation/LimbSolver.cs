using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Two-bone inverse kinematics for arms and legs. A limb that is too short for its target stretches.</summary>
static class LimbSolver
{
    const float MaxStretch = 1.8f;

    /// <param name="joints">The poses of the bones solved so far; those of the limb are filled in.</param>
    /// <param name="bend">Where the elbow or knee points.</param>
    /// <param name="minStretch">Above 1 for a limb that must look longer, such as the legs of a seated figure.</param>
    public static void Reach(
        Skeleton skeleton, Limb limb, BoneState[] states, (Vector3 Place, Quaternion Turn)[] joints, Vector3 target, Vector3 bend,
        float minStretch)
    {
        var (upper, lower, end) = (skeleton.Bones[limb.Upper], skeleton.Bones[limb.Lower], skeleton.Bones[limb.End]);
        var (upperRest, lowerRest) = (lower.Rest - upper.Rest, end.Rest - lower.Rest);
        var start = joints[limb.Upper].Place;
        var direction = target - start;
        var reach = MathF.Max(direction.Length(), 0.02f);
        var (first, second) = (upperRest.Length(), lowerRest.Length());
        var stretch = Math.Clamp(reach / (first + second) * 1.001f, minStretch, MaxStretch);
        first *= stretch;
        second *= stretch;
        reach = Math.Clamp(reach, MathF.Abs(first - second) * 1.001f, (first + second) * 0.999f);
        direction = Vector3.Normalize(direction);

        var outward = Vector3.Normalize(bend - direction * Vector3.Dot(bend, direction));
        var along = (first * first - second * second + reach * reach) / (2 * reach);
        var elbow = direction * along + outward * MathF.Sqrt(MathF.Max(first * first - along * along, 0));
        var axis = Vector3.Cross(direction, outward);
        var restAxis = Vector3.Cross(upperRest, limb.Bend);

        var upperTurn = Between(upperRest, restAxis, elbow, axis);
        var lowerTurn = Between(lowerRest, restAxis, direction * reach - elbow, axis);
        states[limb.Upper].Turn = Quaternion.Inverse(joints[skeleton.Bones[limb.Upper].Parent].Turn) * upperTurn;
        states[limb.Lower].Turn = Quaternion.Inverse(upperTurn) * lowerTurn;
        states[limb.Upper].Height = states[limb.Lower].Height = stretch;
        states[limb.Lower].Shift = upperRest * (stretch - 1);
        states[limb.End].Shift = lowerRest * (stretch - 1);
        joints[limb.Upper] = (start, upperTurn);
        joints[limb.Lower] = (start + elbow, lowerTurn);
        joints[limb.End] = (start + direction * reach, lowerTurn * states[limb.End].Turn);
    }

    /// <summary>The rotation that maps one direction and bending axis onto another pair.</summary>
    static Quaternion Between(Vector3 fromDirection, Vector3 fromAxis, Vector3 toDirection, Vector3 toAxis) =>
        Quaternion.Normalize(Frame(toDirection, toAxis) * Quaternion.Inverse(Frame(fromDirection, fromAxis)));

    static Quaternion Frame(Vector3 direction, Vector3 axis)
    {
        var x = Vector3.Normalize(direction);
        var z = Vector3.Normalize(axis - x * Vector3.Dot(axis, x));
        var y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }
}

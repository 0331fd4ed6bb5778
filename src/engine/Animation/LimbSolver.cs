using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Finds the turns of an arm or leg whose end has to be in a certain place. One that is too short stretches, as toys do.
/// </summary>
static class LimbSolver
{
    const float MostStretch = 1.8f;

    /// <param name="joints">Place and turn of every bone so far; the upper and lower bone of the limb are filled in.</param>
    /// <param name="bend">Where the elbow or knee points.</param>
    /// <param name="leastStretch">Above 1 for a limb that has to look longer, as the legs of somebody who sits.</param>
    public static void Reach(
        Skeleton skeleton, Limb limb, BoneState[] states, (Vector3 Place, Quaternion Turn)[] joints, Vector3 target, Vector3 bend,
        float leastStretch)
    {
        var (upper, lower, end) = (skeleton.Bones[limb.Upper], skeleton.Bones[limb.Lower], skeleton.Bones[limb.End]);
        var (upperRest, lowerRest) = (lower.Rest - upper.Rest, end.Rest - lower.Rest);
        var start = joints[limb.Upper].Place;
        var way = target - start;
        var reach = MathF.Max(way.Length(), 0.02f);
        var (first, second) = (upperRest.Length(), lowerRest.Length());
        var stretch = Math.Clamp(reach / (first + second) * 1.001f, leastStretch, MostStretch);
        (first, second) = (first * stretch, second * stretch);
        reach = Math.Clamp(reach, MathF.Abs(first - second) * 1.001f, (first + second) * 0.999f);
        way = Vector3.Normalize(way);

        var out_ = Vector3.Normalize(bend - way * Vector3.Dot(bend, way));
        var along = (first * first - second * second + reach * reach) / (2 * reach);
        var middle = way * along + out_ * MathF.Sqrt(MathF.Max(first * first - along * along, 0));
        var axis = Vector3.Cross(way, out_);
        var restAxis = Vector3.Cross(upperRest, limb.Bend);

        var upperTurn = Between(upperRest, restAxis, middle, axis);
        var lowerTurn = Between(lowerRest, restAxis, way * reach - middle, axis);
        states[limb.Upper].Turn = Quaternion.Inverse(joints[skeleton.Bones[limb.Upper].Parent].Turn) * upperTurn;
        states[limb.Lower].Turn = Quaternion.Inverse(upperTurn) * lowerTurn;
        states[limb.Upper].Height = states[limb.Lower].Height = stretch;
        states[limb.Lower].Shift = upperRest * (stretch - 1);
        states[limb.End].Shift = lowerRest * (stretch - 1);
        joints[limb.Upper] = (start, upperTurn);
        joints[limb.Lower] = (start + middle, lowerTurn);
        joints[limb.End] = (start + way * reach, lowerTurn * states[limb.End].Turn);
    }

    /// <summary>The turn that takes one way to another and the bending axis beside it along.</summary>
    static Quaternion Between(Vector3 fromWay, Vector3 fromAxis, Vector3 toWay, Vector3 toAxis) =>
        Quaternion.Normalize(Frame(toWay, toAxis) * Quaternion.Inverse(Frame(fromWay, fromAxis)));

    static Quaternion Frame(Vector3 way, Vector3 axis)
    {
        var x = Vector3.Normalize(way);
        var z = Vector3.Normalize(axis - x * Vector3.Dot(axis, x));
        var y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }
}

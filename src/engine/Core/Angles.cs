/*
 * Builds quaternions by rolling about Z first, then pitching about X, then yawing about Y.
 * FromRotation undoes that order for a unit quaternion, so it may return different angles that
 * describe the same rotation.
 */
using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Converts between Euler angles in degrees and quaternions, in the engine's left-handed axes.</summary>
public static class Angles
{
    public const float ToRadians = MathF.PI / 180;

    public static Quaternion ToRotation(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * ToRadians, degrees.X * ToRadians, degrees.Z * ToRadians);

    public static Quaternion ToRotation(float x, float y, float z) => ToRotation(new Vector3(x, y, z));

    public static Vector3 FromRotation(Quaternion q)
    {
        // Rounding can push this just past 1, where Asin would return NaN.
        var sine = Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1f, 1f);
        var x = MathF.Asin(sine);
        float y, z;
        if (MathF.Abs(sine) > 0.9999f)
        {
            // Straight up or down, yaw and roll turn about the same axis, so y takes the whole
            // turn.
            y = 2 * MathF.Atan2(q.Y, q.W);
            z = 0;
        }
        else
        {
            y = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            z = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }
        return new Vector3(Positive(x), Positive(y), Positive(z));

        static float Positive(float radians)
        {
            var degrees = radians / ToRadians;
            // -90 becomes 270, while rounding noise such as -0.00005 stays near 0 instead of
            // jumping to almost 360.
            return degrees < -0.0001f ? degrees + 360 : degrees;
        }
    }

    /// <summary>The rotation that looks along a direction, without roll.</summary>
    public static Quaternion Facing(Vector3 direction)
    {
        var flat = MathF.Sqrt(direction.X * direction.X + direction.Z * direction.Z);
        // Positive pitch tilts the view down, hence the minus: (0, 1, 0) gives -90 degrees.
        return Quaternion.CreateFromYawPitchRoll(MathF.Atan2(direction.X, direction.Z), -MathF.Atan2(direction.Y, flat), 0);
    }
}

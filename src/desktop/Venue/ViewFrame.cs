using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// An orthographic or perspective view. The point at (x, y), each from −1 to 1, and at distance d lies at <c>Origin +
/// Right·x·(Spread + Fan·d) + Up·y·(Spread + Fan·d) + Forward·d</c>. Mirrored by <c>view.glsl</c>.
/// </summary>
readonly record struct ViewFrame(
    Vector3 Origin, Vector3 Right, Vector3 Up, Vector3 Forward, Vector2 Spread, Vector2 Fan, Matrix4x4 ToClip, Vector4 Depth)
{
    /// <summary>
    /// Orthographic views measure distance from the plane through the origin of the venue or stage, so panning
    /// does not change it.
    /// </summary>
    const float DepthRange = 600;

    public static ViewFrame Of(Camera camera, Vector2 size)
    {
        var (right, up, forward) = (camera.Transform.Right, camera.Transform.Up, camera.Transform.Forward);
        var (origin, aspect) = (camera.Transform.Position, size.X / size.Y);
        if (camera.IsOrthographic)
        {
            var anchor = camera.Target?.Stage?.Transform.Position ?? Vector3.Zero;
            var center = origin - forward * Vector3.Dot(origin - anchor, forward);
            return Orthographic(right, up, forward, center, new(camera.Size * aspect, camera.Size), DepthRange);
        }

        var fan = MathF.Tan(camera.FieldOfView * Angles.ToRadians / 2);
        var (near, far) = (camera.Near, camera.Far);
        var toClip = ToView(origin, right, up, forward) * new Matrix4x4(
            1 / (fan * aspect), 0, 0, 0,
            0, 1 / fan, 0, 0,
            0, 0, (far + near) / (far - near), 1,
            0, 0, -2 * far * near / (far - near), 0);
        return new(origin, right, up, forward, default, new(fan * aspect, fan), toClip, new(near * far, 0, far, near - far));
    }

    /// <summary>An orthographic view whose depth range is symmetric around <paramref name="center"/>.</summary>
    public static ViewFrame Orthographic(
        Vector3 right, Vector3 up, Vector3 forward, Vector3 center, Vector2 spread, float depthRange)
    {
        var toClip = ToView(center, right, up, forward) * Matrix4x4.CreateScale(1 / spread.X, 1 / spread.Y, 1 / depthRange);
        return new(center, right, up, forward, spread, default, toClip, new(-depthRange, 2 * depthRange, 1, 0));
    }

    /// <summary>A sub-view. Center and size are relative to this view's half size.</summary>
    public ViewFrame Part(Vector2 center, Vector2 size) => this with
    {
        Origin = Origin + Right * (center.X * Spread.X) + Up * (center.Y * Spread.Y),
        Forward = Forward + Right * (center.X * Fan.X) + Up * (center.Y * Fan.Y),
        Spread = Spread * size,
        Fan = Fan * size,
        ToClip = ToClip * new Matrix4x4(
            1 / size.X, 0, 0, 0,
            0, 1 / size.Y, 0, 0,
            0, 0, 1, 0,
            -center.X / size.X, -center.Y / size.Y, 0, 1),
    };

    /// <summary>The rectangle that a box covers, in view coordinates (−1 to 1 is visible).</summary>
    public (Vector2 Min, Vector2 Max) Cover(in Box box)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (var corner = 0; corner < 8; corner++)
        {
            var at = Vector4.Transform(new Vector3(
                (corner & 1) == 0 ? box.Min.X : box.Max.X,
                (corner & 2) == 0 ? box.Min.Y : box.Max.Y,
                (corner & 4) == 0 ? box.Min.Z : box.Max.Z), ToClip);
            if (at.W <= 0.01f) return (-Vector2.One, Vector2.One);
            var place = new Vector2(at.X, at.Y) / at.W;
            min = Vector2.Min(min, place);
            max = Vector2.Max(max, place);
        }
        return (min, max);
    }

    public bool Shows(in Box box)
    {
        var (min, max) = Cover(box);
        return min.X < 1 && min.Y < 1 && max.X > -1 && max.Y > -1;
    }

    public void Bind(ShaderProgram program) => program
        .Set("viewOrigin", Origin).Set("viewRight", Right).Set("viewUp", Up).Set("viewForward", Forward)
        .Set("viewSpread", Spread).Set("viewFan", Fan).Set("viewDepth", Depth);

    static Matrix4x4 ToView(Vector3 origin, Vector3 right, Vector3 up, Vector3 forward) => new(
        right.X, up.X, forward.X, 0,
        right.Y, up.Y, forward.Y, 0,
        right.Z, up.Z, forward.Z, 0,
        -Vector3.Dot(origin, right), -Vector3.Dot(origin, up), -Vector3.Dot(origin, forward), 1);
}

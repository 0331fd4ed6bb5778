using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// What a picture shows of the world, whether flat or with perspective: the point at (x, y), each from −1 to 1, and at a
/// distance d lies at <c>Eye + Right·x·(Spread + Fan·d) + Up·y·(Spread + Fan·d) + Forward·d</c>. Shaders know it through
/// <c>view.glsl</c>.
/// </summary>
readonly record struct ViewFrame(
    Vector3 Eye, Vector3 Right, Vector3 Up, Vector3 Forward, Vector2 Spread, Vector2 Fan, Matrix4x4 ToClip, Vector4 Depth)
{
    /// <summary>
    /// Flat views count distance from the plane through the world's middle, so that it stays when the camera slides.
    /// </summary>
    const float Reach = 600;

    public static ViewFrame Of(Camera camera, Vector2 size)
    {
        var (right, up, forward) = (camera.Transform.Right, camera.Transform.Up, camera.Transform.Forward);
        var (eye, aspect) = (camera.Transform.Position, size.X / size.Y);
        if (camera.IsOrthographic)
        {
            var middle = eye - forward * Vector3.Dot(eye, forward);
            return Flat(right, up, forward, middle, new(camera.Size * aspect, camera.Size), Reach);
        }

        var fan = MathF.Tan(camera.FieldOfView * Angles.ToRadians / 2);
        var (near, far) = (camera.Near, camera.Far);
        var toClip = ToSide(eye, right, up, forward) * new Matrix4x4(
            1 / (fan * aspect), 0, 0, 0,
            0, 1 / fan, 0, 0,
            0, 0, (far + near) / (far - near), 1,
            0, 0, -2 * far * near / (far - near), 0);
        return new(eye, right, up, forward, default, new(fan * aspect, fan), toClip, new(near * far, 0, far, near - far));
    }

    /// <summary>A view without perspective that reaches as far to the back as to the front.</summary>
    public static ViewFrame Flat(Vector3 right, Vector3 up, Vector3 forward, Vector3 middle, Vector2 spread, float reach)
    {
        var toClip = ToSide(middle, right, up, forward) * Matrix4x4.CreateScale(1 / spread.X, 1 / spread.Y, 1 / reach);
        return new(middle, right, up, forward, spread, default, toClip, new(-reach, 2 * reach, 1, 0));
    }

    /// <summary>A part of this picture, given by its middle and its size, both in parts of this one's half size.</summary>
    public ViewFrame Part(Vector2 middle, Vector2 size) => this with
    {
        Eye = Eye + Right * (middle.X * Spread.X) + Up * (middle.Y * Spread.Y),
        Forward = Forward + Right * (middle.X * Fan.X) + Up * (middle.Y * Fan.Y),
        Spread = Spread * size,
        Fan = Fan * size,
        ToClip = ToClip * new Matrix4x4(
            1 / size.X, 0, 0, 0,
            0, 1 / size.Y, 0, 0,
            0, 0, 1, 0,
            -middle.X / size.X, -middle.Y / size.Y, 0, 1),
    };

    /// <summary>Where a box shows in the picture, from −1 to 1 as far as it is inside.</summary>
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
            (min, max) = (Vector2.Min(min, place), Vector2.Max(max, place));
        }
        return (min, max);
    }

    public bool Shows(in Box box)
    {
        var (min, max) = Cover(box);
        return min.X < 1 && min.Y < 1 && max.X > -1 && max.Y > -1;
    }

    public void Tell(ShaderProgram program) => program
        .Set("viewEye", Eye).Set("viewRight", Right).Set("viewUp", Up).Set("viewForward", Forward)
        .Set("viewSpread", Spread).Set("viewFan", Fan).Set("viewDepth", Depth);

    static Matrix4x4 ToSide(Vector3 eye, Vector3 right, Vector3 up, Vector3 forward) => new(
        right.X, up.X, forward.X, 0,
        right.Y, up.Y, forward.Y, 0,
        right.Z, up.Z, forward.Z, 0,
        -Vector3.Dot(eye, right), -Vector3.Dot(eye, up), -Vector3.Dot(eye, forward), 1);
}

using System.Numerics;

namespace Quarnel.Engine;

/// <summary>An orthographic or perspective camera that looks along its object's forward axis.</summary>
public sealed class Camera : Drawable
{
    float depth;

    public bool IsOrthographic { get; set; } = true;

    /// <summary>Half the height of the view in units, when orthographic.</summary>
    public float Size { get; set; } = 10;

    /// <summary>Vertical field of view in degrees, when not orthographic.</summary>
    public float FieldOfView { get; set; } = 40;

    public float Near { get; set; } = 0.3f;

    public float Far { get; set; } = 1000;

    public int LayerMask { get; set; } = ~0;

    /// <summary>The color of empty pixels. Leave it transparent for a texture that a window shows.</summary>
    public Color Background { get; set; } = Color.Clear;

    /// <summary>Cameras with a lower number draw first.</summary>
    public float Depth
    {
        get => depth;
        set
        {
            depth = value;
            List?.Sort();
        }
    }

    /// <summary>If set, the camera renders into this texture instead of the screen.</summary>
    public RenderTexture? Target { get; set; }

    public Vector2 PixelSize => Target?.Size ?? World.Host.ScreenSize;

    public float Aspect => PixelSize.X / PixelSize.Y;

    public Matrix4x4 View => Matrix4x4.CreateLookToLeftHanded(Transform.Position, Transform.Forward, Transform.Up);

    /// <summary>Maps view space to x and y from −1 to 1 and depth from 0 to 1.</summary>
    public Matrix4x4 Projection => IsOrthographic
        ? Matrix4x4.CreateOrthographicLeftHanded(Size * 2 * Aspect, Size * 2, Near, Far)
        : Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(FieldOfView * Angles.ToRadians, Aspect, Near, Far);

    /// <summary>Screen points are in pixels from the lower left corner; z is the distance along the view direction.</summary>
    public Vector3 ToScreen(Vector3 world)
    {
        var clip = Vector4.Transform(world, View * Projection);
        var z = Vector3.Dot(world - Transform.Position, Transform.Forward);
        return new((clip.X / clip.W + 1) / 2 * PixelSize.X, (clip.Y / clip.W + 1) / 2 * PixelSize.Y, z);
    }

    /// <summary>The ray from the camera through a screen point.</summary>
    public Ray ToRay(Vector2 screen)
    {
        var at = screen / PixelSize * 2 - Vector2.One;
        var (origin, forward) = (Transform.Position, Transform.Forward);
        if (IsOrthographic)
            return new(origin + Transform.Right * (at.X * Size * Aspect) + Transform.Up * (at.Y * Size), forward);
        var reach = MathF.Tan(FieldOfView * Angles.ToRadians / 2);
        var direction = forward + Transform.Right * (at.X * reach * Aspect) + Transform.Up * (at.Y * reach);
        return new(origin, Vector3.Normalize(direction));
    }

    private protected override void AddTo(DrawList list) => list.Add(this);

    private protected override void RemoveFrom(DrawList list) => list.Remove(this);
}

/// <summary>A ray with a normalized direction.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>The point where the ray crosses a level plane.</summary>
    public Vector3 AtHeight(float y) => At((y - Origin.Y) / Direction.Y);
}

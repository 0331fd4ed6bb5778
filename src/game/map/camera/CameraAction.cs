using System.Numerics;
using Quarnel.Engine;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>
/// Lets whoever builds a scene look around in it: the wheel zooms, the right mouse button turns the view, and the keys move it
/// over the ground and up and down, also while game time stands still.
/// </summary>
public sealed class CameraAction : Component, IUpdate
{
    /// <summary>Change of the size, or of the degrees of a view with perspective, for a notch of the wheel.</summary>
    const float Notch = 0.5f;

    const float NearestSize = 0.5f;

    static readonly (Vector3 Way, Key[] Forth, Key[] Back)[] keys =
    [
        (Vector3.UnitX, [Key.D, Key.Right], [Key.A, Key.Left]),
        (Vector3.UnitZ, [Key.W, Key.Up], [Key.S, Key.Down]),
        (Vector3.UnitY, [Key.E, Key.PageUp], [Key.Q, Key.PageDown]),
    ];

    readonly Input input = World.Current.Service<Input>();
    Vector2 pressedAt;
    Vector3 pressed;

    /// <summary>The camera that is zoomed; the one on this object unless another is given.</summary>
    public Camera? mCamera { get; set; }

    /// <summary>How far the view can be lowered and raised, in degrees below the horizon.</summary>
    public float minRotateAngle { get; set; } = 10;

    public float maxRotateAngle { get; set; } = 89;

    /// <summary>Units a second.</summary>
    public float panSpeed { get; set; } = 5;

    public void Update()
    {
        Scale();
        Rotate();
        Translate();
    }

    protected override void Start() => mCamera ??= Get<Camera>();

    void Scale()
    {
        if (input.Wheel == 0 || mCamera == null || SceneHelper.Instance.IsPointerOnUI) return;
        if (mCamera.IsOrthographic) mCamera.Size = MathF.Max(mCamera.Size - input.Wheel * Notch, NearestSize);
        else mCamera.FieldOfView = Math.Clamp(mCamera.FieldOfView - input.Wheel * Notch, 1, 170);
    }

    /// <summary>A pixel is a degree.</summary>
    void Rotate()
    {
        if (input.IsPressed(Key.MouseRight)) (pressedAt, pressed) = (input.Pointer, Transform.LocalAngles);
        if (!input.IsHeld(Key.MouseRight)) return;
        var way = input.Pointer - pressedAt;
        var wanted = ChechAngle(pressed.X) - way.Y;
        var lowered = Math.Clamp(wanted, minRotateAngle, maxRotateAngle);
        // What went too far is forgotten, so that the way back begins at once.
        pressed.X = ChechAngle(pressed.X) + lowered - wanted;
        Transform.LocalAngles = new(lowered, pressed.Y + way.X, 0);
    }

    void Translate()
    {
        var way = Vector3.Zero;
        foreach (var (axis, forth, back) in keys)
        {
            if (forth.Any(input.IsHeld)) way += axis;
            if (back.Any(input.IsHeld)) way -= axis;
        }
        if (way == default) return;
        var ahead = Angles.ToRotation(0, Transform.LocalAngles.Y, 0);
        Transform.Position += Vector3.Transform(way, ahead) * (panSpeed * World.Time.RealDelta);
    }

    /// <summary>The same angle between −180 and 180.</summary>
    static float ChechAngle(float value) => value > 180 ? value - 360 : value;
}

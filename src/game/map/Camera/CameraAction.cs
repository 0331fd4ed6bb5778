using System.Numerics;
using Quarnel.Engine;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>
/// A free camera for scene editing: the wheel zooms, the right mouse button rotates, and the keys move it. Works while game time
/// is paused. Levels do not contain it.
/// </summary>
public sealed class CameraAction : Component, IUpdate
{
    /// <summary>Change of the orthographic size, or of the field of view in degrees, per wheel notch.</summary>
    const float Notch = 0.5f;

    const float NearestSize = 0.5f;

    static readonly (Vector3 Axis, Key[] Forward, Key[] Back)[] keys =
    [
        (Vector3.UnitX, [Key.D, Key.Right], [Key.A, Key.Left]),
        (Vector3.UnitZ, [Key.W, Key.Up], [Key.S, Key.Down]),
        (Vector3.UnitY, [Key.E, Key.PageUp], [Key.Q, Key.PageDown]),
    ];

    readonly Input input = World.Current.Service<Input>();
    Vector2 pressedAt;
    Vector3 pressed;

    /// <summary>The camera to zoom; defaults to the one on this object.</summary>
    public Camera? mCamera { get; set; }

    /// <summary>Pitch limits, in degrees below the horizon.</summary>
    public float minRotateAngle { get; set; } = 10;

    public float maxRotateAngle { get; set; } = 89;

    /// <summary>Units per second.</summary>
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

    /// <summary>Rotates by one degree per pixel.</summary>
    void Rotate()
    {
        if (input.IsPressed(Key.MouseRight))
        {
            pressedAt = input.Pointer;
            pressed = Transform.LocalAngles;
        }
        if (!input.IsHeld(Key.MouseRight)) return;
        var offset = input.Pointer - pressedAt;
        var wanted = ChechAngle(pressed.X) - offset.Y;
        var lowered = Math.Clamp(wanted, minRotateAngle, maxRotateAngle);
        // Discard the overshoot, so that reversing the drag takes effect immediately.
        pressed.X = ChechAngle(pressed.X) + lowered - wanted;
        Transform.LocalAngles = new(lowered, pressed.Y + offset.X, 0);
    }

    void Translate()
    {
        var offset = Vector3.Zero;
        foreach (var (axis, forward, back) in keys)
        {
            if (forward.Any(input.IsHeld)) offset += axis;
            if (back.Any(input.IsHeld)) offset -= axis;
        }
        if (offset == default) return;
        var ahead = Angles.ToRotation(0, Transform.LocalAngles.Y, 0);
        Transform.Position += Vector3.Transform(offset, ahead) * (panSpeed * World.Time.RealDelta);
    }

    /// <summary>Normalizes an angle to the range −180 to 180.</summary>
    static float ChechAngle(float value) => value > 180 ? value - 360 : value;
}

using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The editor's camera: the right button pans, the wheel zooms, and the middle button looks straight down.</summary>
public sealed class EditorCamera : Component, IUpdate
{
    const float Distance = 200, MinSize = 3, MaxSize = 90, TiltDegrees = 59;

    /// <summary>The size factor per wheel notch.</summary>
    const float Notch = 0.87f;

    Vector2 lastPointer;
    bool overlook;

    public Camera Camera => Get<Camera>()!;

    /// <summary>The ray under the pointer.</summary>
    public Ray PointerRay => Camera.ToRay(World.Service<Input>().Pointer);

    public void LookAt(Vector3 target) => Transform.Position = target - Transform.Forward * Distance;

    /// <summary>Switches between the game's angle and the view from above, about the ground in the center of the view.</summary>
    public void ChangeCameraRotation()
    {
        var target = GroundAt(Camera.PixelSize / 2);
        overlook = !overlook;
        Transform.LocalRotation *= Angles.ToRotation(overlook ? TiltDegrees : -TiltDegrees, 0, 0);
        LookAt(target);
    }

    public void Update()
    {
        var input = World.Service<Input>();
        if (input.IsHeld(Key.MouseRight) && !input.IsPressed(Key.MouseRight))
            Transform.Position += GroundAt(lastPointer) - GroundAt(input.Pointer);
        if (input.Wheel != 0 && !World.Service<Pointers>().IsOverWindow()) Zoom(input.Wheel, input.Pointer);
        if (input.IsPressed(Key.MouseMiddle)) ChangeCameraRotation();
        lastPointer = input.Pointer;
    }

    void Zoom(float notches, Vector2 around)
    {
        var before = GroundAt(around);
        Camera.Size = Math.Clamp(Camera.Size * MathF.Pow(Notch, notches), MinSize, MaxSize);
        Transform.Position += before - GroundAt(around);
    }

    Vector3 GroundAt(Vector2 point) => Camera.ToRay(point).AtHeight(0);
}

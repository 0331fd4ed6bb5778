using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The editor's camera: the right button pans, the wheel zooms, and the middle button looks straight down.</summary>
public sealed class EditorCamera : Component, IUpdate
{
    const float Distance = 200, ZoomPerNotch = 1.2f, MinSize = 3, TiltDegrees = 59;

    Vector2 lastPointer;
    bool overlook;

    /// <summary>The ray under the pointer.</summary>
    public Ray PointerRay => Camera.ToRay(World.Service<Input>().Pointer);

    Camera Camera => Get<Camera>()!;

    public void LookAt(Vector3 target) => Transform.Position = target - Transform.Forward * Distance;

    public void ChangeCameraRotation()
    {
        var target = Transform.Position + Transform.Forward * Distance;
        overlook = !overlook;
        Transform.LocalRotation *= Angles.ToRotation(overlook ? TiltDegrees : -TiltDegrees, 0, 0);
        LookAt(target);
    }

    public void Update()
    {
        var input = World.Service<Input>();
        if (input.IsHeld(Key.MouseRight) && !input.IsPressed(Key.MouseRight))
            Transform.Position += Camera.ToRay(lastPointer).Origin - PointerRay.Origin;
        if (input.Wheel != 0 && !World.Service<Pointers>().IsOverWindow())
            Camera.Size = Math.Max(MinSize, Camera.Size - input.Wheel * ZoomPerNotch);
        if (input.IsPressed(Key.MouseMiddle)) ChangeCameraRotation();
        lastPointer = input.Pointer;
    }
}

using System.Numerics;
using Quarnel.Engine;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>Keeps a HUD element over a point in the venue, or over a person.</summary>
public sealed class VenueAnchor : Component, ILateUpdate
{
    static readonly Vector3 offScreen = new(2000, 0, 0);

    /// <summary>The least distance between the middle of the tail and the ends of the body.</summary>
    const float TailRoom = 50;

    const float EdgeRoom = 10;

    Transform? target;
    Camera? camera;
    Vector3 offset;

    /// <summary>True if the followed object has been destroyed.</summary>
    public bool IsTargetGone => target is { Object.IsDestroyed: true };

    /// <summary>Whether the followed point is between the left and right edges of the screen.</summary>
    public bool IsOnScreen => Math.Abs(Transform.Position.X) <= ScreenWidth / 2;

    /// <summary>A part of the element that moves sideways to stay on the screen, while its tail keeps its place.</summary>
    public RectTransform? Body { get; set; }

    float ScreenWidth => World.Service<Canvases>().Size.X;

    /// <param name="followed">Null for a fixed point, which is then the offset.</param>
    /// <param name="view">The camera to project with; by default the one in use.</param>
    public void Follow(Transform? followed, Vector3 worldOffset, Camera? view = null)
    {
        target = followed;
        offset = worldOffset;
        camera = view;
        LateUpdate();
    }

    public void LateUpdate()
    {
        Transform.Position = (camera ?? CameraController.Instance.CurCamera()) is { } view
            ? SceneHelper.Instance.WorldToUIPos((target?.Position ?? default) + offset, view)
            : offScreen;
        if (Body != null) KeepOnScreen(Body);
    }

    void KeepOnScreen(RectTransform body)
    {
        var (x, reach) = (Transform.Position.X, body.Width / 2 - TailRoom);
        var room = (ScreenWidth - body.Width) / 2 - EdgeRoom;
        var shift = Math.Clamp(Math.Clamp(x, -room, room) - x, -reach, reach);
        body.AnchoredPosition = body.AnchoredPosition with { X = shift };
    }
}

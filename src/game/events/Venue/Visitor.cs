using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A person or vehicle that has arrived in the venue, and where it stopped.</summary>
public sealed class Visitor(Transform? transform)
{
    readonly Vector3? place = transform?.Position;

    /// <summary>Null once the visitor has left the venue.</summary>
    public Transform? Transform => transform is { Object.IsDestroyed: false } ? transform : null;

    /// <summary>Flies the camera to the visitor, or to the place of arrival if the visitor is gone.</summary>
    public void GoToTheLocationArea()
    {
        var camera = CameraController.Instance;
        if ((Transform?.Position ?? place) is { } target) camera.SetTargetPos(target, camera.m_ScaleMax);
    }
}

using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The view of the whole map.</summary>
public sealed partial class CameraController
{
    /// <summary>What is too small to be seen from there, or in the way.</summary>
    static readonly int details = Layers.Mask("Water", "Region");

    Tween? overviewZoom;

    /// <summary>The whole map is shown.</summary>
    public bool IsFullScene { get; private set; }

    /// <summary>Shows the whole map. The player can move it at once.</summary>
    public void LookFullScene(Action? callback = null)
    {
        ClearTween();
        IsFullScene = true;
        Main.LayerMask &= ~details;
        if (view.Whole is { } whole)
        {
            m_ScaleMax = whole.Size;
            tweens.Add(Transform.MoveLocal(whole.Place, ShortFlight).Unscaled());
        }
        overviewZoom?.Stop();
        overviewZoom = ZoomTo(m_ScaleMax, ShortFlight);
        if (callback != null) overviewZoom.OnComplete(callback);
    }

    /// <summary>Ends the view of the whole map; the camera stays where it is.</summary>
    public void ResetNormalScene()
    {
        if (!IsFullScene) return;
        IsFullScene = false;
        overviewZoom?.Stop();
        m_ScaleMax = largestNear;
        shownGround = ground;
        Main.LayerMask |= details;
    }

    /// <summary>While the whole map is shown the camera may show the more ground, the larger the view is.</summary>
    public void SetFullSceneConner(float size)
    {
        if (!IsFullScene || view.Whole is not { } whole) return;
        var part = (size - m_ScaleMin) / (whole.Size - m_ScaleMin);
        shownGround = new(Vector3.Lerp(ground.Min, whole.Ground.Min, part), Vector3.Lerp(ground.Max, whole.Ground.Max, part));
    }
}

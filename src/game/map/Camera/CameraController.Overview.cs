using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The view of the whole map.</summary>
public sealed partial class CameraController
{
    /// <summary>Layers that are hidden in the overview.</summary>
    static readonly int details = Layers.Mask("Water", "Region");

    Tween? overviewZoom;

    /// <summary>How far the overview is moved to frame the map above a window.</summary>
    Vector3 overviewShift;

    /// <summary>Whether the whole map is shown.</summary>
    public bool IsFullScene { get; private set; }

    /// <summary>Shows the whole map. The player keeps control.</summary>
    /// <param name="showUI">Frame the map above a window that covers the lower part of the screen.</param>
    public void LookFullScene(Action? callback = null, bool showUI = false)
    {
        ClearTween();
        IsFullScene = true;
        Main.LayerMask &= ~details;
        if (view.Whole is { } whole)
        {
            m_ScaleMax = whole.Size;
            overviewShift = showUI ? DownScreen(2 * whole.Size * AsideModel) : default;
            tweens.Add(Transform.MoveLocal(whole.Place - overviewShift, ShortFlight).Unscaled());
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
        m_ScaleMax = maxNormalSize;
        shownGround = ground;
        Main.LayerMask |= details;
    }

    /// <summary>In the overview, widens the camera's limits as the view size grows.</summary>
    public void SetFullSceneConner(float size)
    {
        if (!IsFullScene || view.Whole is not { } whole) return;
        var part = (size - m_ScaleMin) / (whole.Size - m_ScaleMin);
        shownGround = new(Vector3.Lerp(ground.Min, whole.Ground.Min, part), Vector3.Lerp(ground.Max, whole.Ground.Max, part));
    }
}

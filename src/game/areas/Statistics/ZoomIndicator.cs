using Quarnel.Engine;

namespace Quarnel;

/// <summary>Shows the camera's zoom on a gauge while it changes, and for a moment after.</summary>
public sealed class ZoomIndicator : Component, IUpdate
{
    const float StaySeconds = 1;

    public Slider slider = null!;

    /// <summary>The camera size of the last frame.</summary>
    float? curCameraRatio;

    /// <summary>The seconds until the gauge hides.</summary>
    float fRenderCount;

    public void Update()
    {
        var camera = CameraController.Instance;
        var size = camera.Get<Camera>()!.Size;
        fRenderCount = curCameraRatio == null || size == curCameraRatio ? fRenderCount - World.Time.RealDelta : StaySeconds;
        curCameraRatio = size;
        slider.Object.SetActive(fRenderCount > 0);
        slider.Set((size - camera.m_ScaleMin) / (camera.m_ScaleMax - camera.m_ScaleMin));
    }
}

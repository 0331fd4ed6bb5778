using Quarnel.Engine;

namespace Quarnel;

/// <summary>Shows the camera's zoom on a gauge while it changes, and for a moment after.</summary>
public sealed class ZoomIndicator : Component, IUpdate
{
    const float StaySeconds = 1;

    public Slider slider = null!;

    float? curCameraRatio;
    float secondsLeft;

    public void Update()
    {
        var camera = CameraController.Instance;
        var size = camera.Get<Camera>()!.Size;
        secondsLeft = curCameraRatio == null || size == curCameraRatio ? secondsLeft - World.Time.RealDelta : StaySeconds;
        curCameraRatio = size;
        slider.Object.SetActive(secondsLeft > 0);
        slider.Set((size - camera.m_ScaleMin) / (camera.m_ScaleMax - camera.m_ScaleMin));
    }
}

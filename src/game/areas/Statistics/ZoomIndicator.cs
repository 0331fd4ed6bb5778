using Quarnel.Engine;

namespace Quarnel;

/// <summary>Shows the camera's zoom on a gauge while it changes, and for a moment after.</summary>
public sealed class ZoomIndicator : Component, IUpdate
{
    const float StaySeconds = 1;

    public Slider slider = null!;

    float? shownSize;
    float secondsLeft;

    public void Update()
    {
        var camera = CameraController.Instance;
        var size = camera.Get<Camera>()!.Size;
        secondsLeft = shownSize == null || size == shownSize ? secondsLeft - World.Time.RealDelta : StaySeconds;
        shownSize = size;
        slider.Object.SetActive(secondsLeft > 0);
        slider.Set((size - camera.m_ScaleMin) / (camera.m_ScaleMax - camera.m_ScaleMin));
    }
}

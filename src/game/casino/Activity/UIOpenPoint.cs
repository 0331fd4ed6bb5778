using Quarnel.Engine;

namespace Quarnel;

/// <summary>A track point in the HUD, with the bar to the next one.</summary>
public sealed class UIOpenPoint : Component
{
    public Image star = null!, fill = null!;
    public SceneObject bar = null!;

    public void Show(TrackPoint point)
    {
        star.Object.SetActive(point.Target != 0);
        star.ShowSprite(point.StarSprite);
        bar.SetActive(point.NextTarget != null);
        fill.FillAmount = point.Progress;
    }
}

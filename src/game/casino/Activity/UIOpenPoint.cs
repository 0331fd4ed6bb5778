using Quarnel.Engine;

namespace Quarnel;

/// <summary>A track point in the HUD, with the bar to the next one.</summary>
public sealed class UIOpenPoint : Component
{
    public Image pointImg = null!, processImg = null!;
    public SceneObject ProcessBgImg = null!;

    public void RefreshProcessStage(TrackPoint point)
    {
        pointImg.Object.SetActive(point.targetNum != 0);
        pointImg.ShowSprite(point.StarSprite);
        ProcessBgImg.SetActive(point.nextNum != null);
        processImg.FillAmount = point.finalProcessValue;
    }
}

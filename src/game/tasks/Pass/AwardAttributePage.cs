/*
 * Fills a popup with a reward's text and icon and only then activates it; a tap on baffleBtn
 * deactivates it again, so the same object serves the next reward.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The popup of the pass window that explains a reward.</summary>
public sealed class AwardAttributePage : Component
{
    public Button baffleBtn = null!;
    public Image awardIco = null!;
    public Label describeTex = null!;

    public void SetActiveAndDescribeText(string description, string icon)
    {
        Cues.PlayMenu(isOpen: true);
        describeTex.Text = description;
        awardIco.ShowSprite(icon);
        baffleBtn.Clicked = BaffleOnClick;
        Object.SetActive(true);
    }

    void BaffleOnClick() => Object.SetActive(false);
}

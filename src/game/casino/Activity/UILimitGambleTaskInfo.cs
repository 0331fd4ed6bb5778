/*
 * Fills the reward window from a track point: picture and count come from its award, the two texts
 * from its itemData under the prefixes name_ and desc_.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Describes the reward of a track point.</summary>
public sealed class UILimitGambleTaskInfo : Window
{
    public RewardSlot item = null!;
    public Label itemNameTxt = null!, itemInfoTxt = null!;

    public void SetItemInfo(TrackPoint point)
    {
        if (point.Award is { } award) item.Show(award.Picture, award.Count);
        itemNameTxt.Text = point.itemData.Localized("name_");
        itemInfoTxt.Text = point.itemData.Localized("desc_");
    }
}

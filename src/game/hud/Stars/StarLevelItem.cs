/*
 * Fills one entry of the star list from a star's data and the map's claim state. SetStarRender
 * sets text, icons, skin and button in one pass, so it must run again after a claim for the entry
 * to change.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>One star level in <see cref="ProsperityInterface"/>.</summary>
public sealed class StarLevelItem : Component
{
    public StarRow starGb = null!;
    public Image awardIcon = null!;
    public Label awardValText = null!, needText = null!, unlockValText = null!;
    public SceneObject unlockPromptRt = null!, offStocksIcoRT = null!;
    public Button getButton = null!;

    public Skin? waitingSkin, readySkin, claimedSkin;

    /// <summary>The icons of cash, gold and diamonds, in the order of <see cref="StarRewardType"/>.</summary>
    public Sprite[] rewardIcons = [];

    public void SetStarRender(StarLevel star, MapData map, bool unlocksMap, Action onClaim)
    {
        var isClaimed = star.IsClaimed(map);
        Object.Name = $"Star{star.Level}";
        // Claimed is tested first; the waiting skin is left for a star whose level is above the
        // map's StarNum.
        Get<Image>()!.Skin = isClaimed ? claimedSkin : star.CanClaim(map) ? readySkin : waitingSkin;
        starGb.Show(star.Level);
        needText.Text = Format.Text("starsNeed", Format.Number(star.Prosperity));
        // Reward types count from 1 and icons from 0, so Gold (2) takes rewardIcons[1]; a type
        // without an icon gives null instead of an exception.
        awardIcon.Sprite = rewardIcons.ElementAtOrDefault((int)star.Reward.Type - 1);
        awardValText.Text = $"{star.Reward.value}";
        unlockPromptRt.SetActive(unlocksMap);
        unlockValText.Text = $"×{star.Level}";
        SetOffStocksIcoActive(isClaimed);
        getButton.Interactable = star.CanClaim(map);
        getButton.Clicked = onClaim;
    }

    /// <summary>The claimed mark takes the place of the button.</summary>
    void SetOffStocksIcoActive(bool isOffStocks)
    {
        offStocksIcoRT.SetActive(isOffStocks);
        getButton.Object.SetActive(!isOffStocks);
    }
}

/*
 * Draws the cell of one facility: its frame, icon, level and corner mark. FacilitySide.Refresh
 * calls SetDataInit with a new offer each time, and the cell does not keep the selection but is
 * told of it. Celebrate is separate and only plays the punch after a paid upgrade.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The cell of one facility on the area page.</summary>
public sealed class GoodsAttribute : Component
{
    const float PunchSeconds = 0.35f;

    public Button button = null!;
    public Image goodsIco = null!, levelRect = null!;
    public Label levelText = null!;
    public SceneObject selectBoxRect = null!, buyMark = null!, upgradeMark = null!, completeMark = null!;

    Tween? punch;

    public void SetDataInit(UpgradeOffer offer, bool isSelected, Action callBalkAction)
    {
        var facility = offer.goodsUpData;
        button.Clicked = callBalkAction;
        SetSelectBox(facility, isSelected);
        SetLevelText(facility);
        AddLevelUpdate(facility, isAffordable: offer.curStateVal == UpgradeState.Affordable);
    }

    public void Celebrate()
    {
        // Finishes a running punch first, so that two never work on the icon's scale at once.
        punch?.Complete();
        punch = goodsIco.Transform.PunchScale(new Vector3(0.3f), PunchSeconds, vibrato: 2);
    }

    void SetSelectBox(GoodsUpAttribute facility, bool isSelected)
    {
        // Selection is tested before ownership, so a selected facility gets the chosen look even
        // if it is not bought. The variant is appended to the icon's name to pick the sprite.
        var (frame, pill, iconVariant) = isSelected ? ("chosenCard", "pillGold", "03")
            : facility.IsBought ? ("plainCard", "pillBlue", "02")
            : ("lockedCard", "pillGray", "01");
        selectBoxRect.SetActive(isSelected);
        Get<Image>()!.Skin = FindSkin(frame);
        levelRect.Skin = FindSkin(pill);
        goodsIco.ShowSprite(facility.goodsIconName + iconVariant);
    }

    /// <summary>
    /// The maximum is tested first, since a bought facility at its last level would otherwise show
    /// a plain level number.
    /// </summary>
    void SetLevelText(GoodsUpAttribute facility) => levelText.Text = facility.IsMaxVal ? Format.Text("facilityMax")
        : facility.IsBought ? Format.Text("facilityLevel", facility.level)
        : Format.Text("buyTex");

    /// <summary>Shows the mark in the corner: a plus, an arrow or a tick.</summary>
    void AddLevelUpdate(GoodsUpAttribute facility, bool isAffordable)
    {
        buyMark.SetActive(!facility.IsBought);
        buyMark.SetGray(!isAffordable);
        upgradeMark.SetActive(facility is { IsBought: true, IsMaxVal: false });
        upgradeMark.SetGray(!isAffordable);
        completeMark.SetActive(facility.IsMaxVal);
    }
}

using System.Numerics;
using Quarnel.Engine;
using static Quarnel.AreaContext;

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

    public void SetDataInit(UpgradeOffer offer, bool isSelected, Action onTap)
    {
        var facility = offer.Current;
        button.Clicked = onTap;
        Get<Image>()!.Skin = FindSkin(isSelected ? "chosenCard" : facility.IsBought ? "plainCard" : "lockedCard");
        selectBoxRect.SetActive(isSelected);
        goodsIco.Sprite = FindSprite(facility.goodsIconName + (isSelected ? "03" : facility.IsBought ? "02" : "01"));
        levelRect.Skin = FindSkin(isSelected ? "pillGold" : facility.IsBought ? "pillBlue" : "pillGray");
        levelText.Text = facility.IsMaxVal ? Format.Text("facilityMax")
            : facility.IsBought ? Format.Text("facilityLevel", facility.level)
            : Format.Text("buyTex");

        var isAffordable = offer.curStateVal == UpgradeState.Affordable;
        buyMark.SetActive(!facility.IsBought);
        buyMark.SetGray(!isAffordable);
        upgradeMark.SetActive(facility is { IsBought: true, IsMaxVal: false });
        upgradeMark.SetGray(!isAffordable);
        completeMark.SetActive(facility.IsMaxVal);
    }

    public void Celebrate()
    {
        punch?.Complete();
        punch = goodsIco.Transform.PunchScale(new Vector3(0.3f), PunchSeconds, vibrato: 2);
    }
}

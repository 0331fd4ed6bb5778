using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.AreaContext;

namespace Quarnel;

/// <summary>The selected facility on the area page: its level, what the next one changes, and the upgrade button.</summary>
public sealed class FacilityDetails : Component
{
    public Image goodsIco = null!, levelFill = null!;
    public Label nameText = null!, summarizeText = null!, levelText = null!;
    public ChangeRow yieldRow = null!, oxygenRow = null!;
    public Button levelUpButton = null!;
    public Image costRt = null!, greenBackUpIco = null!;
    public Label levelUpValText = null!, originalPriceTex = null!;
    public SceneObject upFinish = null!, OxygenDeficiency = null!, originalPriceDataRt = null!;

    /// <summary>Holds one slot for each portrait of the staff who improve this area's earnings or prices.</summary>
    public RectTransform employeeAttributesIcoRt = null!;

    public void SelectGoodsRender(UpgradeOffer offer)
    {
        var facility = offer.Current;
        goodsIco.Sprite = FindSprite(facility.goodsIconName);
        nameText.Text = facility.goodsName;
        summarizeText.Text = facility.goodsDescribe;
        levelText.Text = $"{Format.Text("facilityLevel", facility.level)}/{facility.maxLevel}";
        levelFill.FillAmount = (float)facility.level / facility.maxLevel;

        var state = offer.curStateVal;
        yieldRow.Show(YieldIcon(facility.profitType), offer.curEarnings, offer.NextYield);
        oxygenRow.Show("electricity", offer.curOxygenVal, offer.nextGoodsUpData.consume,
            isCost: true, isShort: state == UpgradeState.NeedsElectricity);
        oxygenRow.Object.SetActive(offer.nextGoodsUpData.consume > 0);
        upFinish.SetActive(state == UpgradeState.Complete);
        levelUpButton.Object.SetActive(state != UpgradeState.Complete);
        LevelUpButtonAction(offer, state);
        SetoriginalPriceData(offer, state);
    }

    static string YieldIcon(FacilityProfit kind) => kind switch
    {
        FacilityProfit.Electricity => "function_power",
        FacilityProfit.Seconds => "clock",
        _ => CashIcon,
    };

    void LevelUpButtonAction(UpgradeOffer offer, UpgradeState state)
    {
        var leadsAway = state == UpgradeState.NeedsElectricity;
        levelUpButton.Interactable = state != UpgradeState.NeedsCash || offer.CanMakeUpDifference;
        PriceButton.SetUpgradeTex(levelUpButton, leadsAway ? "gotoTex" : offer.Current.IsBought ? "upgrade" : "buyTex", leadsAway);
        OxygenDeficiency.SetActive(leadsAway);
        costRt.Object.SetActive(!leadsAway);
        costRt.Skin = FindSkin(levelUpButton.Interactable ? "priceGreen" : "priceGray");
        greenBackUpIco.Sprite = FindSprite(offer.nextGoodsUpData.isDiamondGoods ? "diamond" : CashIcon);
        levelUpValText.Text = AreaColors.Price(offer.nextUpCostVal,
            isShort: state is UpgradeState.NeedsCash or UpgradeState.NeedsDiamonds);
    }

    void SetoriginalPriceData(UpgradeOffer offer, UpgradeState state)
    {
        originalPriceDataRt.SetActive(offer.nextUpCostVal < offer.curupPrice
            && state is not (UpgradeState.Complete or UpgradeState.NeedsElectricity));
        originalPriceTex.Text = Format.Number(offer.curupPrice);
        var helpers = offer.Area.Staff.Select(employee => new StaffMember(employee.roleId))
            .Where(person => person.Has(StaffTrait.Earnings) || person.Has(StaffTrait.UpgradePrice)).ToList();
        employeeAttributesIcoRt.ShowFirst(helpers.Count);
        foreach (var (slot, person) in employeeAttributesIcoRt.Children.Zip(helpers))
            slot.Object.Get<Image>()!.Sprite = FindSprite(person.Portrait);
    }
}

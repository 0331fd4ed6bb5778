/*
 * Fills the panel of the selected facility from an UpgradeOffer, which already holds the state,
 * prices and values of the next level. FacilitySide.Refresh calls SelectGoodsRender whenever a
 * facility is selected, and FacilitySide also attaches the button's click handler. Nothing is
 * remembered between calls, so each step has to set both the shown and the hidden case, or the
 * previous facility would show through. The offer's curStateVal decides how the button, the price
 * and the electricity note look.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The selected facility on the area page: its level, what the next one changes, and the upgrade button.</summary>
public sealed class FacilityDetails : Component
{
    public Image goodsIco = null!, levelFill = null!;
    public Label nameText = null!, summarizeText = null!, levelText = null!;

    /// <summary>One star for each model of the facility, gray until it is reached.</summary>
    public RectTransform looks = null!;

    public ChangeRow yieldRow = null!, oxygenRow = null!;
    public Button levelUpButton = null!;
    public Image costRt = null!, greenBackUpIco = null!;
    public Label levelUpValText = null!, originalPriceTex = null!;
    public SceneObject upFinish = null!, OxygenDeficiency = null!, originalPriceDataRt = null!;

    /// <summary>Holds one slot for each portrait of the staff who improve this area's earnings or prices.</summary>
    public RectTransform employeeAttributesIcoRt = null!;

    public void SelectGoodsRender(UpgradeOffer offer)
    {
        SetSelectGoodsNameAndDescribe(offer.goodsUpData);
        SetLevelText(offer.goodsUpData);
        SetFunctionEffectIco(offer);
        yieldRow.Show(offer.curEarnings, offer.NextEarnings);
        SetOxygenDataRender(offer);
        UpFinishIsActive(offer.goodsUpData.IsMaxVal);
        LevelUpButtonAction(offer);
        NextUpData(offer);
        SetoriginalPriceData(offer);
        SetEmployeeAttributesIco(offer.Area);
    }

    void SetSelectGoodsNameAndDescribe(GoodsUpAttribute facility)
    {
        goodsIco.ShowSprite(facility.goodsIconName);
        nameText.Text = facility.goodsName;
        summarizeText.Text = facility.goodsDescribe;
    }

    void SetLevelText(GoodsUpAttribute facility)
    {
        levelText.Text = $"{Format.Text("facilityLevel", facility.level)}/{facility.maxLevel}";
        // Without the cast this would be an integer division: level 3 of 10 would give 0 instead
        // of 0.3.
        levelFill.FillAmount = (float)facility.level / facility.maxLevel;

        // Parking spaces have another model at every level, which is more than the stars can count.
        var count = facility.MaxLooks;
        // With five stars in the layout, 3 models show three stars, while 1 model or 12 models
        // show none.
        looks.ShowFirst(count > 1 && count <= looks.ChildCount ? count : 0);
        var reached = facility.Looks;
        // The index starts at 0, so with 2 models reached the first two stars are lit and the
        // third is faded.
        foreach (var (index, star) in looks.Children.Index()) star.Object.Get<Image>()!.SetFaded(index >= reached);
    }

    void SetFunctionEffectIco(UpgradeOffer offer)
    {
        // A facility that yields neither electricity nor seconds counts as income, so a new profit
        // type lands there unless it gets a case.
        var (sprite, caption) = offer.goodsUpData.profitType switch
        {
            FacilityProfit.Electricity => ("function_power", "factSupply"),
            FacilityProfit.Seconds => ("clock", "factTime"),
            _ => (CashIcon, "factBaseIncome"),
        };
        yieldRow.SetCaption(sprite, caption);
    }

    void SetOxygenDataRender(UpgradeOffer offer)
    {
        var next = offer.nextGoodsUpData.consume;
        // The row is hidden when the next level consumes nothing.
        oxygenRow.Object.SetActive(next > 0);
        oxygenRow.Show(offer.curOxygenVal, next, isCost: true, isShort: offer.curStateVal == UpgradeState.NeedsElectricity);
    }

    void UpFinishIsActive(bool isActive)
    {
        // The finish mark and the button exclude each other, so a facility at its maximum cannot
        // be tapped for an upgrade.
        upFinish.SetActive(isActive);
        levelUpButton.Object.SetActive(!isActive);
    }

    void LevelUpButtonAction(UpgradeOffer offer)
    {
        // When electricity is lacking, the button leads to the power room instead of buying. Its
        // caption changes, the note appears and the price is hidden; LevelUpOnClick in
        // FacilitySide has the matching case.
        var leadsAway = offer.curStateVal == UpgradeState.NeedsElectricity;
        var caption = leadsAway ? "gotoTex" : offer.goodsUpData.IsBought ? "upgrade" : "buyTex";
        levelUpButton.Interactable = offer.isLevelUp;
        // Off only for an affordable upgrade of a facility that is already bought. A first
        // purchase and every other state count as single clicks.
        levelUpButton.SingleClick = offer.curStateVal != UpgradeState.Affordable || !offer.goodsUpData.IsBought;
        PriceButton.SetUpgradeTex(levelUpButton, caption, leadsAway, offer.isDiamondUp);
        OxygenDeficiency.SetActive(leadsAway);
        costRt.Object.SetActive(!leadsAway);
    }

    /// <summary>Shows the price of the next level.</summary>
    void NextUpData(UpgradeOffer offer)
    {
        // Diamonds are tested first, so such a price stays violet even if the player cannot pay
        // it.
        costRt.Skin = FindSkin(offer.isDiamondUp ? "priceViolet" : offer.isLevelUp ? "priceGreen" : "priceGray");
        greenBackUpIco.ShowSprite(offer.isDiamondUp ? "diamond" : CashIcon);
        levelUpValText.Text = AreaColors.Price(offer.nextUpCostVal,
            isShort: offer.curStateVal is UpgradeState.NeedsCash or UpgradeState.NeedsDiamonds);
    }

    void SetoriginalPriceData(UpgradeOffer offer)
    {
        // The price before the reduction appears only beside a price: a complete facility has
        // none, and NeedsElectricity hides it.
        var showsPrice = offer.curStateVal is not (UpgradeState.Complete or UpgradeState.NeedsElectricity);
        originalPriceDataRt.SetActive(showsPrice && offer.isReducePrece);
        originalPriceTex.Text = Format.Number(offer.curupPrice);
    }

    void SetEmployeeAttributesIco(AreaEmployeeAttribute area)
    {
        // One filter tests both traits, so an employee who has both still gets a single portrait.
        var helpers = area.Staff.Select(employee => new StaffMember(employee.roleId))
            .Where(person => person.Has(StaffTrait.Earnings) || person.Has(StaffTrait.UpgradePrice));
        employeeAttributesIcoRt.ShowIcons(helpers.Select(person => person.Portrait));
    }
}

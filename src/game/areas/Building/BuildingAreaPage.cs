/*
 * Drives the window for an unbuilt area through two states, chosen by buteData.isBuilding at each
 * Refresh. Before the start it lists materials and requirements, and the build button either sends
 * the build request or leads to whatever is short. After the start ConstructionPanel takes over
 * with the countdown. EnterInit must set buteData before OnOpen and Refresh, which read it, and
 * OnOpen must set up the panel before Refresh can use it.
 */
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;
using static Quarnel.AreaContext;

namespace Quarnel;

/// <summary>The page of an area that is not finished: first what building it takes, then the running construction.</summary>
public sealed class BuildingAreaPage : AreaWindow
{
    public Label areaNameTx = null!, describeTx = null!, areaFunctionTx = null!, buildCostTx = null!;
    public Image goodsIco = null!, functionIco = null!, greenBackIco = null!, priceBg = null!;
    public SceneObject unlockFunctionParent = null!, materialsSection = null!, constructionSign = null!;
    public RectTransform materialsData = null!, buildingDemandParent = null!;
    public Button buildButton = null!;
    public ConstructionPanel buildingParter = null!;

    MaterialInformationDetails informationDetails = null!;

    /// <summary>The area that the page describes.</summary>
    public AreaEmployeeAttribute buteData { get; private set; } = null!;

    public string curAreaName => buteData.areaName;

    bool isMaterialsEnough => buteData.BuildMaterials.All(need => need.IsHeld);

    public void EnterInit(AreaEmployeeAttribute area) => buteData = area;

    public override void Refresh()
    {
        var isStarted = buteData.isBuilding;
        // A started build no longer needs its materials shown, so the list is emptied and the
        // section hidden.
        var materials = isStarted ? [] : buteData.BuildMaterials;
        materialsSection.SetActive(materials.Length > 0);
        // Before orders are unlocked a slot gets a null tap handler, which hides its button and
        // plus sign.
        materialsData.ShowRows(materials, (MaterialSlot slot, GoodsAmount need) =>
            slot.Show(need, onTap: Hud.isThreeLvUnlock ? () => MaterialOnClick(need.Goods.Id) : null));
        SetBuildState(isStarted);
        if (isStarted)
        {
            buildingParter.Refresh();
            return;
        }
        ShowRequirements();
        BuildIsOnClick();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        this.LiftCounters();
        TutorialManager.Notify(Msg.TutorialOpenUI);
        areaNameTx.Text = buteData.areaNameText;
        describeTx.Text = buteData.areaDescribe;
        goodsIco.ShowSprite(buteData.areaBuildIco);
        unlockFunctionParent.SetActive(buteData.areaFunctionIco != "");
        functionIco.ShowSprite(buteData.areaFunctionIco);
        areaFunctionTx.Text = buteData.functionDescribe;
        informationDetails = MaterialInformationDetails.Create(this);
        buildingParter.SetUp(this);
        buildButton.Clicked = BuildOnClick;
        // The message arrives for any area, and both when a build starts and when it ends. The
        // name filters out other areas, and BuildSucceed sorts out the two moments.
        On(Msg.UnlockRegionSuccess, args =>
        {
            if (curAreaName.Equals(args[0])) BuildSucceed();
        });
    }

    protected override void OnDismiss()
    {
        // A dismissal first closes the material details if they are shown; only the next one moves
        // on to another area.
        if (informationDetails.IsShown) informationDetails.ShadeHidle();
        else Hud.NextAreaOnClick();
    }

    /// <summary>Switches between the requirements and the running construction.</summary>
    void SetBuildState(bool isStarted)
    {
        buildingDemandParent.Object.SetActive(!isStarted);
        buildButton.Object.SetActive(!isStarted);
        constructionSign.SetActive(isStarted);
        buildingParter.Object.SetActive(isStarted);
    }

    void ShowRequirements()
    {
        var curPrice = buteData.buildPrice;
        var demandOxyVal = buteData.ElectricityUse;
        // Cash equal to the price is enough: with a price of 500, 499 is short and 500 is not.
        // ShortageOf compares in the same way.
        List<Fact> requirements = [new(CashIcon, "factPrice", Format.Number(curPrice), IsShort: curPrice > Map.CashNum)];
        if (!Player.IsAnimalMap)
            requirements.Add(new("electricity", "factPower", $"{demandOxyVal}", BuildRules.LacksElectricity(buteData)));
        requirements.Add(new("clock", "factTime", Format.Duration(buteData.buildTotalTime)));
        FactCard.ShowAll(buildingDemandParent, requirements);
    }

    /// <summary>The build button builds, or names the first shortage and leads to its source.</summary>
    void BuildIsOnClick()
    {
        // Materials come with orders, so there is nowhere to go before orders are unlocked.
        var shortage = BuildRules.ShortageOf(buteData);
        // The button is disabled only when orders are locked and a material is missing. Thus
        // leadsAway stays false for a disabled button, which keeps the build caption and turns
        // gray.
        buildButton.Interactable = Hud.isThreeLvUnlock || isMaterialsEnough;
        var leadsAway = shortage != BuildShortage.None && buildButton.Interactable;
        PriceButton.SetUpgradeTex(buildButton, leadsAway ? "gotoTex" : "buildTex", leadsAway);
        priceBg.Skin = FindSkin(leadsAway ? "priceBlue" : buildButton.Interactable ? "priceGreen" : "priceGray");
        // A disabled button names the missing material even if another shortage comes first. For
        // example, with orders locked and both electricity and a material short, shortage is
        // Electricity but the icon and amount are those of the material. MissingMaterial is sure
        // to find one here, because a disabled button implies a shortage of materials.
        var (icon, text) = (buildButton.Interactable ? shortage : BuildShortage.Materials) switch
        {
            BuildShortage.Electricity => ("electricity", Missing(buteData.ElectricityUse - Hud.GetResidueOxygenValue())),
            BuildShortage.Materials => (MissingMaterial.Goods.IconName, Missing(MissingMaterial.Missing)),
            BuildShortage.Cash => (CashIcon, Missing(buteData.buildPrice - Map.CashNum)),
            _ => (CashIcon, Format.Number(buteData.buildPrice)),
        };
        greenBackIco.ShowSprite(icon);
        buildCostTx.Text = text;

        static string Missing(long amount) => Format.Text("buildMissing", Format.Number(amount));
    }

    /// <summary>
    /// Throws if every material is held, so read it only after a shortage of materials has been
    /// established.
    /// </summary>
    GoodsAmount MissingMaterial => buteData.BuildMaterials.First(need => !need.IsHeld);

    void MaterialOnClick(string materialId) => informationDetails.SetData(materialId);

    void BuildOnClick()
    {
        Cues.Play("buildingSound");
        // The shortage is worked out anew at the tap, so the action follows the current stock and
        // cash, not what the button last displayed.
        switch (BuildRules.ShortageOf(buteData))
        {
            case BuildShortage.None:
                Send(MapRequest(SocketMessage.Net_unlockRegion, SocketMessage.Net_activityUnlockRegion, $"{buteData.id}"));
                break;
            case BuildShortage.Electricity:
                Hud.GoToPowerRoom(isDelayedOpen: false);
                break;
            case BuildShortage.Materials:
                Close();
                Hud.OrderInterfaceInit(MissingMaterial.Goods.Id);
                break;
            case BuildShortage.Cash:
                GoEarnCash();
                break;
        }
    }

    /// <summary>Leads to the money on the tables or, on a map without a production area, to the area that earns most.</summary>
    void GoEarnCash()
    {
        const int DroppedMoney = 1;

        Close();
        // GoTo gets DroppedMoney as its second argument for the selling area and -1 for the
        // strongest area. If there is neither, only a tip appears.
        if (MapTraits.Current.SellingArea is { Length: > 0 } area) Hud.TaskNavigation.GoTo(area, DroppedMoney, GotoKind.Gather);
        else if (AreaRanking.Strongest is { } strongest) Hud.TaskNavigation.GoTo(strongest.areaName, -1, GotoKind.Area);
        else Bus.Fire(Msg.Tips, Format.Text("InsufficientBillsTips"));
    }

    /// <summary>Shows the area when it is finished; in the tutorial, already when its construction starts.</summary>
    void BuildSucceed()
    {
        // Outside the tutorial the start of a build leaves the window open, and Refresh shows the
        // countdown. In the tutorial the window closes at the start, and the still unbuilt area
        // then also fires TutorialCloseUI.
        if (!buteData.IsBuilt && !TutorialManager.IsTutorial) return;
        Close();
        Hud.AreaParticularsGoto(curAreaName);
        if (!buteData.IsBuilt) Bus.Fire(Msg.TutorialCloseUI);
    }
}

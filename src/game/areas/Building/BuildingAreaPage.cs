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
    public RectTransform materialsData = null!, facts = null!;
    public Button buildButton = null!;
    public ConstructionPanel buildingParter = null!;

    MaterialInformationDetails informationDetails = null!;

    public AreaEmployeeAttribute buteData { get; set; } = null!;

    public string curAreaName => buteData.areaName;

    public override void Refresh()
    {
        var isStarted = buteData.isBuilding;
        var materials = isStarted ? [] : buteData.BuildMaterials.ToList();
        materialsSection.SetActive(materials.Count > 0);
        materialsData.ShowRows(materials, (MaterialSlot slot, GoodsAmount need) =>
            slot.Show(need, onTap: Hud.isThreeLvUnlock ? () => informationDetails.SetData(need.Goods.Id) : null));
        facts.Object.SetActive(!isStarted);
        buildButton.Object.SetActive(!isStarted);
        constructionSign.SetActive(isStarted);
        buildingParter.Object.SetActive(isStarted);
        if (isStarted) buildingParter.Refresh();
        else ShowRequirements();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        RaiseCounters();
        FireInTutorial(Msg.TutorialOpenUI);
        areaNameTx.Text = buteData.areaNameText;
        describeTx.Text = buteData.areaDescribe;
        goodsIco.Sprite = FindSprite(buteData.areaBuildIco);
        unlockFunctionParent.SetActive(buteData.areaFunctionIco != "");
        functionIco.Sprite = FindSprite(buteData.areaFunctionIco);
        areaFunctionTx.Text = buteData.functionDescribe;
        informationDetails = MaterialInformationDetails.Create(this);
        buildingParter.SetUp(this);
        buildButton.Clicked = BuildOnClick;
        On(Msg.UnlockRegionSuccess, args =>
        {
            if (curAreaName.Equals(args[0])) OnBuildProgress();
        });
    }

    protected override void OnDismiss() => Hud.NextAreaOnClick();

    void ShowRequirements()
    {
        var price = Format.Number(buteData.buildPrice);
        List<Fact> requirements = [new(CashIcon, "factPrice", price, buteData.buildPrice > Map.CashNum)];
        if (!Player.IsAnimalMap)
            requirements.Add(new("electricity", "factPower", $"{buteData.ElectricityUse}", BuildRules.LacksElectricity(buteData)));
        requirements.Add(new("clock", "factTime", Format.Duration(buteData.buildTotalTime)));
        FactCard.ShowAll(facts, requirements);

        // Materials come with orders, so there is nowhere to go before orders are unlocked.
        var shortage = BuildRules.ShortageOf(buteData);
        buildButton.Interactable = Hud.isThreeLvUnlock || buteData.BuildMaterials.All(need => need.IsHeld);
        var leadsAway = shortage != BuildShortage.None && buildButton.Interactable;
        PriceButton.SetUpgradeTex(buildButton, leadsAway ? "gotoTex" : "buildTex", leadsAway);
        priceBg.Skin = FindSkin(leadsAway ? "priceBlue" : buildButton.Interactable ? "priceGreen" : "priceGray");
        var (icon, text) = (buildButton.Interactable ? shortage : BuildShortage.Materials) switch
        {
            BuildShortage.Electricity => ("electricity", Missing(buteData.ElectricityUse - Hud.GetResidueOxygenValue())),
            BuildShortage.Materials => (MissingMaterial.Goods.IconName, Missing(MissingMaterial.Missing)),
            BuildShortage.Cash => (CashIcon, Missing(buteData.buildPrice - Map.CashNum)),
            _ => (CashIcon, price),
        };
        greenBackIco.Sprite = FindSprite(icon);
        buildCostTx.Text = text;

        static string Missing(long amount) => Format.Text("buildMissing", Format.Number(amount));
    }

    GoodsAmount MissingMaterial => buteData.BuildMaterials.First(need => !need.IsHeld);

    void BuildOnClick()
    {
        Cues.Play("buildingSound");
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

    void GoEarnCash()
    {
        const int DroppedMoney = 1;

        Close();
        if (MapTraits.Current.SellingArea is { Length: > 0 } area) Hud.TaskNavigation.GoTo(area, DroppedMoney, GotoKind.Gather);
        else Bus.Fire(Msg.Tips, Format.Text("InsufficientBillsTips"));
    }

    void OnBuildProgress()
    {
        if (!buteData.IsBuilt && !TutorialManager.IsTutorial) return;
        Close();
        Hud.AreaParticularsGoto(curAreaName);
        if (!buteData.IsBuilt) Bus.Fire(Msg.TutorialCloseUI);
    }
}

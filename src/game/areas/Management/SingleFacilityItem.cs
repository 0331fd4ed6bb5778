/*
 * Draws one build row from a PageData and turns taps into building or travelling. SetDataInit
 * stores the kind before anything else, because Area and Shortage both read it, and then fills the
 * row in steps. The shortage is worked out once per fill and handed on, so the electricity text
 * and the build button agree. Nothing here watches for changes: a new price, stock or power state
 * shows only after another SetDataInit.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A row of the build list: one kind of area, with what the next one costs.</summary>
public sealed class SingleFacilityItem : Component
{
    public Button singleFacilityButton = null!, buildButton = null!;
    public Image ico = null!, greenbackIco = null!, materialIco = null!;
    public Label titleText = null!, goodsSumText = null!, areaDescribeText = null!;
    public Label greenbackText = null!, needOxygenText = null!, materialText = null!;
    public SceneObject costRt = null!, oxygenRt = null!, materialRt = null!;
    public SceneObject achieveImage = null!, outlineBorderIco = null!, redIco = null!;

    PageData curPageData = null!;

    /// <summary>The area that the build button offers.</summary>
    AreaEmployeeAttribute Area => curPageData.Next;

    /// <summary>
    /// A kind with isBuild set reports no shortage, so its row shows no power warning. None
    /// therefore does not by itself mean that something can be built.
    /// </summary>
    BuildShortage Shortage => curPageData.isBuild ? BuildShortage.None : BuildRules.ShortageOf(Area);

    public void SetDataInit(PageData kind)
    {
        curPageData = kind;
        Object.Name = kind.areaName;
        singleFacilityButton.Clicked = GotoNamedPlace;
        buildButton.Clicked = OnClickUpdate;
        var shortage = Shortage;
        GoodsRender();
        SetNeedOxygenVal(isShort: shortage == BuildShortage.Electricity);
        GetMaterials();
        BuildButtonUpdate(shortage);
    }

    public void SetOutlineBorderIcoActive(bool isActive) => outlineBorderIco.SetActive(isActive);

    void GoodsRender()
    {
        var price = Format.Number(Area.buildPrice);
        ico.ShowSprite(Area.areaIcon);
        titleText.Text = Area.areaNameText;
        goodsSumText.Text = $"{curPageData.buildSum}/{curPageData.buildMaxSum}";
        costRt.SetActive(!curPageData.isBuild);
        greenbackIco.ShowSprite(CashIcon);
        // Cash equal to the price is enough: at a price of 500, the text is marked short with 499
        // in cash but not with 500.
        greenbackText.Text = Area.buildPrice > Map.CashNum ? AreaColors.Short(price) : price;
    }

    /// <summary>A shortage of electricity takes the place of the description.</summary>
    void SetNeedOxygenVal(bool isShort)
    {
        var needOxygenVal = Area.ElectricityUse;
        oxygenRt.SetActive(needOxygenVal > 0);
        needOxygenText.Text = isShort ? AreaColors.Short($"{needOxygenVal}") : $"{needOxygenVal}";
        areaDescribeText.Text = isShort ? AreaColors.Short(Format.Text("buildNeedsPower")) : Area.areaDescribe;
    }

    /// <summary>Shows the first material that is missing, if any.</summary>
    void GetMaterials()
    {
        var missing = Area.BuildMaterials.Where(need => !need.IsHeld).ToList();
        materialRt.SetActive(missing.Count > 0);
        // With nothing missing the row is already hidden, and the icon and text keep their old
        // content. With two materials missing, only the first in the area's list appears until it
        // is held.
        if (missing is not [var first, ..]) return;
        materialIco.Sprite = first.Goods.Icon;
        materialText.Text = Format.Stock(first.Goods.Held, first.Count);
    }

    void BuildButtonUpdate(BuildShortage shortage)
    {
        var isBuild = curPageData.isBuild;
        // The isBuild test is needed because a finished kind also has the shortage None; without
        // it the red mark could appear on a finished row.
        var isReady = !isBuild && shortage == BuildShortage.None;
        Get<Image>()!.Skin = FindSkin(isBuild ? "doneCard" : isReady ? "readyCard" : "plainCard");
        achieveImage.SetActive(isBuild);
        redIco.SetActive(isReady && Player.isPassportBuildArea);
        buildButton.Object.SetActive(!isBuild);
        // Only a shortage of electricity disables the button. Any other shortage leaves it open to
        // taps, though the card keeps its plain skin.
        buildButton.Interactable = shortage != BuildShortage.Electricity;
    }

    void OnClickUpdate()
    {
        Hud.CreateBuildingOrBuildPage(Area.areaName);
        Hud.ToDesignatedArea(Area.areaName);
    }

    /// <summary>The window covers the venue, so it closes to show the place.</summary>
    void GotoNamedPlace()
    {
        Object.GetAbove<Window>()!.Close();
        Hud.AreaParticularsGoto(Area.areaName);
    }
}

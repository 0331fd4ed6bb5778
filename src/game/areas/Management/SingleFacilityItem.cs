using Quarnel.Engine;
using static Quarnel.AreaContext;

namespace Quarnel;

/// <summary>A row of the build list: one kind of area, with what the next one costs.</summary>
public sealed class SingleFacilityItem : Component
{
    public Button singleFacilityButton = null!, buildButton = null!;
    public Image ico = null!, greenbackIco = null!;
    public Label titleText = null!, goodsSumText = null!, areaDescribeText = null!, greenbackText = null!, needOxygenText = null!;
    public SceneObject costRt = null!, oxygenRt = null!, achieveImage = null!, outlineBorderIco = null!, redIco = null!;

    public void SetDataInit(PageData kind, bool isOutlined)
    {
        var area = kind.Next;
        var shortage = kind.isBuild ? BuildShortage.None : BuildRules.ShortageOf(area);
        var isReady = !kind.isBuild && shortage == BuildShortage.None;
        var lacksElectricity = shortage == BuildShortage.Electricity;
        Object.Name = kind.areaName;
        Get<Image>()!.Skin = FindSkin(kind.isBuild ? "doneCard" : isReady ? "readyCard" : "plainCard");
        outlineBorderIco.SetActive(isOutlined);
        ico.Sprite = FindSprite(area.areaIcon);
        titleText.Text = area.areaNameText;
        goodsSumText.Text = $"{kind.buildSum}/{kind.buildMaxSum}";
        areaDescribeText.Text = lacksElectricity ? AreaColors.Short(Format.Text("buildNeedsPower")) : area.areaDescribe;

        var price = Format.Number(area.buildPrice);
        costRt.SetActive(!kind.isBuild);
        greenbackIco.Sprite = FindSprite(CashIcon);
        greenbackText.Text = area.buildPrice > Map.CashNum ? AreaColors.Short(price) : price;
        oxygenRt.SetActive(area.ElectricityUse > 0);
        needOxygenText.Text = lacksElectricity ? AreaColors.Short($"{area.ElectricityUse}") : $"{area.ElectricityUse}";

        achieveImage.SetActive(kind.isBuild);
        redIco.SetActive(isReady && Player.isPassportBuildArea);
        buildButton.Object.SetActive(!kind.isBuild);
        buildButton.Interactable = !lacksElectricity;
        buildButton.Clicked = () =>
        {
            Hud.ToDesignatedArea(area.areaName);
            Hud.CreateBuildingOrBuildPage(area.areaName);
        };
        singleFacilityButton.Clicked = () => GotoNamedPlace(area);
    }

    /// <summary>The window covers the venue, so it closes to show the place.</summary>
    void GotoNamedPlace(AreaEmployeeAttribute area)
    {
        Object.GetAbove<Window>()!.Close();
        Hud.AreaParticularsGoto(area.areaName);
    }
}

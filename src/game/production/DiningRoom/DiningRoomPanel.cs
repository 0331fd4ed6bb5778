using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Pages through the levels of the dining room and buys the next one.</summary>
public sealed class DiningRoomPanel : ProductionPanel
{
    /// <summary>In place of a facility, this upgrades the whole area.</summary>
    const string WholeArea = "0";

    public Image picture = null!, progress = null!;
    public RectTransform lamps = null!;
    public Label titleText = null!, levelText = null!, priceText = null!, moneyTips = null!;
    public Button left = null!, right = null!, upgradeButton = null!;
    public SceneObject complete = null!;
    public LevelValueRow experience = null!, wallpaper = null!, chairs = null!;
    public LevelValueRow cooktops = null!, income = null!, recharge = null!;

    List<DiningRoomInfo> levels = [];
    int selected;

    static int Level => Player.GetProductionAreaMaxLevel();

    int MaxLevel => levels.Count - 1;

    public override void Open()
    {
        selected = Math.Min(Level + 1, MaxLevel);
        base.Open();
    }

    public override void Refresh()
    {
        if (!IsShown) return;
        picture.Sprite = Hud.GetCurSprite(levels[selected].picture);
        levelText.Text = Format.Text("diningLevel", selected);
        left.Object.SetActive(selected > 1);
        right.Object.SetActive(selected < MaxLevel);
        progress.FillAmount = (float)Math.Min(Level + 1, MaxLevel) / MaxLevel;
        lamps.ShowRows(levels[1..], (LevelLamp lamp, DiningRoomInfo info) =>
            lamp.Show(levels[info.lv - 1], info, Level, isSelected: info.lv == selected, onTap: () => Select(info.lv)));
        ShowValues(levels[Math.Min(Level, MaxLevel)], levels[selected]);
        ShowPurchase();
    }

    protected override void SetUp()
    {
        levels = DiningRoomInfo.OfCurrentMap();
        if (Player.m_mapId == Define.SeasideMapID) titleText.Text = Format.Text("diningStoreTitle");
        left.Clicked = () => Select(selected - 1);
        right.Clicked = () => Select(selected + 1);
        upgradeButton.Clicked = Upgrade;
    }

    void Select(int level)
    {
        selected = level;
        Refresh();
    }

    void ShowValues(DiningRoomInfo current, DiningRoomInfo shown)
    {
        var area = Player.GetRegion(Owner.curAreaName)!;
        var target = shown.lv > current.lv ? shown : current;
        experience.ShowValue($"+{shown.exp}");
        wallpaper.icon.Sprite = Hud.GetCurSprite(shown.wallpaper);
        wallpaper.ShowValue(Format.Text(shown.wallpaper));
        chairs.icon.Sprite = Hud.GetCurSprite(shown.prop_1);
        chairs.ShowGain(current.chair_num, target.chair_num);
        cooktops.icon.Sprite = Hud.GetCurSprite(shown.prop_2);
        cooktops.ShowGain(current.cooktop_num, target.cooktop_num);
        income.ShowGain(current.TotalIncome(area), target.TotalIncome(area));
        recharge.ShowValue(Format.Number(GlobalDataManater.Economy.RechargePrice(shown.lv)));
    }

    void ShowPurchase()
    {
        var isNext = selected == Level + 1;
        var isAffordable = Hud.curGreenBackSum >= levels[selected].price;
        complete.SetActive(selected <= Level);
        upgradeButton.Object.SetActive(isNext);
        upgradeButton.Interactable = isAffordable;
        upgradeButton.Object.SetGray(!isAffordable);
        priceText.Text = Format.Number(levels[selected].price);
        moneyTips.Text = isNext ? Format.Text("productText36") : Format.Text("productText25");
        moneyTips.Object.SetActive(isNext ? !isAffordable : selected > Level);
    }

    void Upgrade()
    {
        if (!Owner.Send([SocketMessage.Net_upgrade, $"{Owner.curAreaId}", WholeArea])) return;
        AdvanceTutorial();
        Dismiss();
    }
}

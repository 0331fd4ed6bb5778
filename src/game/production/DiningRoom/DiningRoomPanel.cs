/*
 * Shows one level of the current map's dining room at a time and requests the purchase of the
 * next. SetUp loads the levels, Open picks the first page, and the arrows and lamps move through
 * Select, which redraws by way of Refresh. The page comes from diningRoomSelectLv and the reached
 * level from the player state, which Upgrade does not change itself: it only sends the request.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Pages through the levels of the dining room and buys the next one.</summary>
public sealed class DiningRoomPanel : ProductionPanel
{
    /// <summary>In place of a facility, this upgrades the whole area.</summary>
    const string WholeArea = "0";

    public Image picture = null!, progress = null!;
    public RectTransform levelState = null!;
    public Label titleText = null!, levelText = null!, priceText = null!, moneyTips = null!;
    public Button left = null!, right = null!, upgradeBtn_Tra = null!;
    public SceneObject complete = null!;
    public LevelValueRow experience = null!, wallpaper = null!, chairs = null!;
    public LevelValueRow cooktops = null!, income = null!, recharge = null!;

    List<DiningRoomInfo> diningRoom = [];
    int diningRoomSelectLv;

    static int levelValue => Player.GetProductionAreaMaxLevel();

    int maxLevelValue => diningRoom.Count - 1;

    public override void Open()
    {
        // Starts at the level on sale, or at the highest once all are reached: with levels 0 to 5,
        // reaching 2 selects 3 and reaching 5 stays at 5. It is set before base.Open so that
        // opening works with the new selection.
        diningRoomSelectLv = Math.Min(levelValue + 1, maxLevelValue);
        base.Open();
    }

    public override void Refresh()
    {
        if (!IsShown) return;
        picture.ShowSprite(diningRoom[diningRoomSelectLv].picture);
        levelText.Text = Format.Text("diningLevel", diningRoomSelectLv);
        left.Object.SetActive(diningRoomSelectLv > 1);
        right.Object.SetActive(diningRoomSelectLv < maxLevelValue);
        // Counts the level on sale as filled: with 2 of 5 levels reached the bar stands at 3/5 =
        // 0.6. Without the cast the integer division would give 0 until the last level.
        progress.FillAmount = (float)Math.Min(levelValue + 1, maxLevelValue) / maxLevelValue;
        // Level 0 gets no lamp, so each lamp has a level below it to compare with. This relies on
        // lv being the position in the list.
        levelState.ShowRows(diningRoom[1..], (LevelLamp lamp, DiningRoomInfo info) =>
            lamp.Show(diningRoom[info.lv - 1], info, levelValue, info.lv == diningRoomSelectLv, onTap: () => Select(info.lv)));
        ShowValues(diningRoom[Math.Min(levelValue, maxLevelValue)], diningRoom[diningRoomSelectLv]);
        ShowPurchase();
    }

    protected override void SetUp()
    {
        diningRoom = DiningRoomInfo.OfCurrentMap();
        if (Player.m_mapId == Define.SeasideMapID) titleText.Text = Format.Text("diningStoreTitle");
        left.Clicked = () => Select(diningRoomSelectLv - 1);
        right.Clicked = () => Select(diningRoomSelectLv + 1);
        upgradeBtn_Tra.Clicked = Upgrade;
    }

    void Select(int level)
    {
        diningRoomSelectLv = level;
        Refresh();
    }

    void ShowValues(DiningRoomInfo current, DiningRoomInfo shown)
    {
        var area = Player.GetRegion(Owner.curAreaName)!;
        // Gains are measured upwards from the reached level. On a page at or below it, that level
        // is compared with itself, so chairs, cooktops and income show no gain, while the other
        // rows still follow the page.
        var target = shown.lv > current.lv ? shown : current;
        experience.ShowValue($"+{shown.exp}");
        wallpaper.icon.ShowSprite(shown.wallpaper);
        wallpaper.ShowValue(Format.Text(shown.wallpaper));
        chairs.icon.ShowSprite(shown.prop_1);
        chairs.ShowGain(current.chair_num, target.chair_num);
        cooktops.icon.ShowSprite(shown.prop_2);
        cooktops.ShowGain(current.cooktop_num, target.cooktop_num);
        income.ShowGain(current.TotalIncome(area), target.TotalIncome(area));
        recharge.ShowValue(Format.Number(GlobalDataManater.Economy.RechargePrice(shown.lv)));
    }

    void ShowPurchase()
    {
        var isNext = diningRoomSelectLv == levelValue + 1;
        var isAffordable = Hud.CurGreenBackSum >= diningRoom[diningRoomSelectLv].price;
        complete.SetActive(diningRoomSelectLv <= levelValue);
        upgradeBtn_Tra.Object.SetActive(isNext);
        upgradeBtn_Tra.Interactable = isAffordable;
        upgradeBtn_Tra.Object.SetGray(!isAffordable);
        priceText.Text = Format.Number(diningRoom[diningRoomSelectLv].price);
        moneyTips.Text = isNext ? Format.Text("productText36") : Format.Text("productText25");
        // With level 2 reached, page 3 shows the hint only while cash is short, later pages show
        // the other hint, and pages 1 and 2 show none.
        moneyTips.Object.SetActive(isNext ? !isAffordable : diningRoomSelectLv > levelValue);
    }

    void Upgrade()
    {
        // A refused request leaves the panel open and the tutorial where it was.
        if (!Owner.Send([SocketMessage.Net_upgrade, $"{Owner.curAreaId}", WholeArea])) return;
        AdvanceTutorial();
        Dismiss();
    }
}

/*
 * Shows one area's name, state of building, upgrade progress, profit, power and staff. EnterInit
 * must come first, since Refresh and the go button read everything from the area it stores.
 * Refresh runs again on each UpdateProfitRate message, and the go button closes the page before it
 * moves to the area.
 */
using Quarnel.Engine;
using static Quarnel.AreaContext;

namespace Quarnel;

/// <summary>The summary of one area, opened by a tap on it in the view of the whole map.</summary>
public sealed class AreaParticularsPage : Window
{
    public Label areaNameTex = null!, describeTex = null!, buildStateText = null!;
    public Image areaIco = null!, goodsIco = null!, upgradeProgressIco = null!;
    public RectTransform facts = null!, staffFacts = null!;
    public SceneObject incomeRankingRt = null!;
    public Button goBtn = null!;

    /// <summary>The area that the page describes.</summary>
    public AreaEmployeeAttribute buteData { get; private set; } = null!;

    public void EnterInit(AreaEmployeeAttribute area) => buteData = area;

    public override void Refresh()
    {
        var isBuilt = buteData.IsBuilt;
        // An area that is not built counts as 0, which empties the bar and also picks its skin.
        var progress = isBuilt ? buteData.goodsUpAllProgress : 0;
        areaNameTex.Text = buteData.areaNameText;
        describeTex.Text = buteData.areaDescribe;
        areaIco.ShowSprite(buteData.areaIcon);
        goodsIco.ShowSprite(buteData.areaBuildIco);
        upgradeProgressIco.FillAmount = progress;
        upgradeProgressIco.Skin = ProgressSkin(progress);
        // The cast cuts off the fraction: a progress of 0.456 reads 45, and 100 appears only once
        // progress reaches 1.
        buildStateText.Text = isBuilt ? Format.Text("areaProgress", (int)(progress * 100))
            : Format.Text(buteData.isBuilding ? "buildRunning" : "unbuiltTex");
        incomeRankingRt.SetActive(AreaRanking.IsTopOfMap(buteData));
        FactCard.ShowAll(facts,
            new Fact(CashIcon, "factProfit", PerDay(buteData.NetIncome), IsShort: buteData.NetIncome < 0),
            new Fact("electricity", "factPower", Format.Number(buteData.isBuilding ? buteData.ElectricityUse : 0)));
        // An area without places for staff hides these cards. The group holds just this area, so
        // its sums are the area's own figures.
        staffFacts.Object.SetActive(buteData.needDayShiftMaxSum > 0);
        FactCard.ShowAll(staffFacts, new StaffGroup([buteData]).Facts);
    }

    protected override void OnOpen()
    {
        RefreshOn(Msg.UpdateProfitRate);
        goBtn.Clicked = GoToAreaOnClick;
    }

    void GoToAreaOnClick()
    {
        Close();
        // The statistics may not be open, hence the null check. If they are, they must close too,
        // or they would stay open over the move.
        Hud.statisticalDataPage?.ClosePage();
        Hud.AreaParticularsGoto(buteData.areaName);
    }
}

using Quarnel.Engine;
using static Quarnel.AreaContext;

namespace Quarnel;

/// <summary>The summary of one area, opened by a tap on it in the view of the whole map.</summary>
public sealed class AreaParticularsPage : Window
{
    public Label areaNameTex = null!, describeTex = null!, buildStateText = null!;
    public Image goodsIco = null!, upgradeProgressIco = null!;
    public RectTransform facts = null!, staffFacts = null!;
    public SceneObject incomeRankingRt = null!;
    public Button goBtn = null!;

    public AreaEmployeeAttribute Area { get; set; } = null!;

    public override void Refresh()
    {
        var isBuilt = Area.IsBuilt;
        var progress = isBuilt ? Area.goodsUpAllProgress : 0;
        areaNameTex.Text = Area.areaNameText;
        describeTex.Text = Area.areaDescribe;
        goodsIco.Sprite = FindSprite(Area.areaBuildIco);
        upgradeProgressIco.FillAmount = progress;
        buildStateText.Text = isBuilt ? Format.Text("areaProgress", (int)(progress * 100)) : Format.Text("unbuiltTex");
        incomeRankingRt.SetActive(AreaRanking.IsTopOfMap(Area));
        FactCard.ShowAll(facts,
            new Fact(CashIcon, "factProfit", PerDay(Area.NetIncome), IsShort: Area.NetIncome < 0),
            new Fact("electricity", "factPower", Format.Number(Area.isBuilding ? Area.ElectricityUse : 0)));
        staffFacts.Object.SetActive(Area.needDayShiftMaxSum > 0);
        FactCard.ShowAll(staffFacts, new StaffGroup([Area]).Facts);
    }

    protected override void OnOpen()
    {
        RefreshOn(Msg.UpdateProfitRate);
        goBtn.Clicked = GoToAreaOnClick;
    }

    void GoToAreaOnClick()
    {
        Close();
        Windows.Find<StatisticalDataPage>()?.ClosePage();
        Hud.AreaParticularsGoto(Area.areaName);
    }
}

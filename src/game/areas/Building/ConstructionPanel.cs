using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.AreaContext;

namespace Quarnel;

/// <summary>The countdown of a running construction on the build page, and its two speed-ups.</summary>
public sealed class ConstructionPanel : Component, IUpdate
{
    public Image progressIco = null!, adIco = null!;
    public Label buildingCountTime = null!, diamondAbatmentTx = null!, adDeductTimeTx = null!, adFreeCountTx = null!;
    public Button diamondButton = null!, adButton = null!;

    BuildingAreaPage page = null!;
    int shownSeconds;

    int SecondsLeft => (int)Math.Ceiling(page.Area.buildtimeRemaining);

    int DiamondPrice => GlobalDataManater.Economy.FinishBuildPrice(SecondsLeft);

    static bool SkipsAd => Player.HaveManagerOf(ManagerType.adType) && Player.RemainFreeAdCount > 0;

    public void SetUp(BuildingAreaPage page)
    {
        this.page = page;
        diamondButton.Clicked = DiamondOnClick;
        adButton.Clicked = AdOnClick;
        AdManager.OnAdDone(page, AdEventId.Quick_build, AdAccomplish);
    }

    public void Refresh()
    {
        shownSeconds = SecondsLeft;
        buildingCountTime.Text = Format.Clock(shownSeconds);
        progressIco.FillAmount = 1 - Math.Min(1, (float)shownSeconds / Math.Max(1, page.Area.buildTotalTime));
        diamondAbatmentTx.Text = Format.Number(DiamondPrice);
        adDeductTimeTx.Text = "-" + Format.Duration(Tables.Row("Cost", CostRow.BuildAdSeconds).Number("numValue"));
        adIco.Sprite = FindSprite(SkipsAd ? new ManagerOffer(GeneralManager.Advertising).Icon : "film");
        adFreeCountTx.Text = SkipsAd ? Format.Text("buildFreeSkips", Player.RemainFreeAdCount) : Format.Text("videoText");
    }

    public void Update()
    {
        if (page.IsOpen && shownSeconds != SecondsLeft) Refresh();
    }

    void DiamondOnClick()
    {
        Cues.Play("buildSpeedUp");
        if (Player.m_diamondNum >= DiamondPrice)
        {
            SendSpeedUp(byAd: false);
            return;
        }
        page.Close();
        Hud.GotoShopToDiamondsItem();
    }

    void AdOnClick()
    {
        Cues.Play("buildSpeedUp");
        if (SkipsAd) AdAccomplish();
        else AdManager.Instance.AdButtonClick(AdEventId.Quick_build);
    }

    void AdAccomplish()
    {
        if (SendSpeedUp(byAd: true)) SocketManager.instance.Resend.RecordLastRequest();
    }

    bool SendSpeedUp(bool byAd) =>
        page.Send(MapRequest(SocketMessage.Net_QuickBuild, SocketMessage.Net_activityQuickBuild,
            byAd ? "1" : "0", $"{page.Area.id}"));
}

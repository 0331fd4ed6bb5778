/*
 * Shows how long a construction still takes and sends the request that shortens it, paid by
 * diamonds or by an ad. SetUp must run first, since the remaining time, the price and the requests
 * are all read through the page. Update calls Refresh when the rounded second changes, and both ad
 * paths end in AdAccomplish.
 */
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
    int curTimeVal;

    /// <summary>
    /// Rounded up, so that 0.2 seconds still count as 1 and zero appears only when no time is left.
    /// </summary>
    int timeRemainingVal => (int)Math.Ceiling(page.buteData.buildtimeRemaining);

    /// <summary>The price in diamonds of finishing now.</summary>
    int diamondAbatmentTimeVal => GlobalDataManater.Economy.FinishBuildPrice(timeRemainingVal);

    /// <summary>
    /// Holding exactly the price is enough to pay.
    /// </summary>
    bool isGotoShop => Player.m_diamondNum < diamondAbatmentTimeVal;

    /// <summary>The seconds that one ad takes off.</summary>
    static double adExcludingTime => Tables.Cost(CostRow.BuildAdSeconds);

    static bool isFreeAd => Player.SkipsAds && Player.RemainFreeAdCount > 0;

    public void SetUp(BuildingAreaPage page)
    {
        this.page = page;
        diamondButton.Clicked = DiamondOnClick;
        adButton.Clicked = AdOnClick;
        AdManager.OnAdDone(page, AdEventId.Quick_build, AdAccomplish);
    }

    public void Refresh()
    {
        curTimeVal = timeRemainingVal;
        buildingCountTime.Text = Format.Clock(curTimeVal);
        // With 50 of 200 seconds left the bar is at 0.75. The limits keep it at 0 or above if more
        // than the total remains, and avoid a division by zero.
        progressIco.FillAmount = 1 - Math.Min(1, (float)curTimeVal / Math.Max(1, page.buteData.buildTotalTime));
        diamondAbatmentTx.Text = AreaColors.Price(diamondAbatmentTimeVal, isShort: isGotoShop);
        adDeductTimeTx.Text = "-" + Format.Duration(adExcludingTime);
        adIco.Sprite = FindSprite(isFreeAd ? new ManagerOffer(GeneralManager.Advertising).Icon : "film");
        adFreeCountTx.Text = isFreeAd ? Format.Text("buildFreeSkips", Player.RemainFreeAdCount) : Format.Text("videoText");
    }

    public void Update()
    {
        // Compares whole seconds, so the labels are not rebuilt on each frame.
        if (page.IsOpen && curTimeVal != timeRemainingVal) Refresh();
    }

    void DiamondOnClick()
    {
        Cues.Play("buildSpeedUp");
        if (!isGotoShop)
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
        // A free skip goes straight to the request; otherwise AdAccomplish waits for the ad's
        // completion, registered in SetUp.
        if (isFreeAd) AdAccomplish();
        else AdManager.Instance.AdButtonClick(AdEventId.Quick_build);
    }

    void AdAccomplish()
    {
        // Recorded only if the send reports success; otherwise the last request would be a
        // different one.
        if (SendSpeedUp(byAd: true)) SocketManager.instance.Resend.RecordLastRequest();
    }

    bool SendSpeedUp(bool byAd) =>
        page.Send(MapRequest(SocketMessage.Net_QuickBuild, SocketMessage.Net_activityQuickBuild,
            byAd ? "1" : "0", $"{page.buteData.id}"));
}

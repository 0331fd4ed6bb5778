using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// Shows what the map earned while the player was away. That cash is already booked; an ad doubles it and diamonds triple it.
/// The choice is sent, and the diamonds are taken, when the player collects.
/// </summary>
public sealed class OfflineEarnings : Window
{
    const int Plain = 1, Double = 2, Triple = 3;
    const string ZooCurrency = "zoo_hearts", ZooPicture = "area_grassland_fauna_wide";
    const string CashPattern = "#,0.0";

    public Label offlineTimeText = null!, earningsValText = null!, expenditureValText = null!, balancevalText = null!;
    public Image picture = null!;
    public Image[] currencyIcons = [];
    public Button doubleButton = null!, tripleButton = null!, enterButton = null!;
    public Label diamondSumText = null!;
    public SceneObject adIco = null!, freeIco = null!, confetti = null!;

    /// <summary>The multiplier buttons, and the panel that replaces them once one is chosen.</summary>
    public SceneObject multipleRt = null!, getMultipleData = null!;
    public Label sumText = null!, bonusText = null!;

    /// <summary>The departed staff, with one hint for when no one left and one for when some did.</summary>
    public SceneObject bottomDataBg = null!, hintText = null!, hintText1 = null!;
    public RectTransform staffList = null!;

    OfflineData offLineData = new();
    int curRewardRatio = Plain;
    bool isWaitingForAd;

    /// <summary>The extra cash of the chosen multiplier.</summary>
    public long AddGreenBackVal => offLineData.offlineCashNum * (curRewardRatio - 1);

    /// <summary>Whether the player has chosen a multiplier.</summary>
    bool isMultiplicity => curRewardRatio != Plain;

    /// <summary>The price of the triple reward.</summary>
    static int diamondSumVal => Tables.Row("SceneNumber", Player.m_mapId).Int("offline_zuan_num");

    public void SetOffLineData(OfflineData record) => offLineData = record;

    public override void Refresh()
    {
        DataUpdate();
        SeparatedEmployeeUpdate();
        IsChangeUiGray();
        adIco.SetActive(!Player.SkipsAds);
        freeIco.SetActive(Player.SkipsAds);
        multipleRt.SetActive(!isMultiplicity);
        getMultipleData.SetActive(isMultiplicity);
        sumText.Text = $"×{curRewardRatio}";
        bonusText.Text = "+" + Format.Number(AddGreenBackVal, CashPattern);
    }

    protected override void OnOpen()
    {
        diamondSumText.Text = Format.Number(diamondSumVal);
        doubleButton.Clicked = ChooseDouble;
        tripleButton.Clicked = () => EarningsOnClick(Triple);
        enterButton.Clicked = CloseOnClick;
        AdManager.OnAdDone(this, AdEventId.Reward_offline, AdSucceed);
        On(Msg.RequestRefused, args =>
        {
            if (args is [SocketMessage.Net_offlineIncome or SocketMessage.Net_activityAskOfflineReward]) EarningsOnClick(Plain);
        });
        On(Msg.Quit, _ =>
        {
            // The ad for it has been watched. Triple earnings have not been paid for yet.
            if (curRewardRatio == Double) CloseOnClick();
        });
        RefreshOn(Msg.UpdateMapValue);
        On<OfflineEarningsReport>(_ => ShowGrownReport());
    }

    /// <summary>Only collecting closes the window, because the server keeps a record until it is claimed.</summary>
    protected override void OnDismiss() { }

    /// <summary>The computer can sleep while the window is open. The server adds that time to the report.</summary>
    void ShowGrownReport()
    {
        offLineData = Map.OfflineDatas.Find(record => record.offlineId == offLineData.offlineId) ?? offLineData;
        Refresh();
    }

    static void ReportClaim(bool withDiamonds) => Requests.Post(
        withDiamonds ? AdReports.PaidWithDiamonds(AdEventId.Reward_offline) : AdReports.Watched(AdEventId.Reward_offline));

    /// <summary>Grays out the multipliers that the player cannot choose.</summary>
    void IsChangeUiGray()
    {
        var canMultiply = offLineData.offlineCashNum > 0;
        SetUsable(doubleButton, canMultiply);
        SetUsable(tripleButton, canMultiply && Player.m_diamondNum >= diamondSumVal);

        static void SetUsable(Button button, bool isUsable)
        {
            button.Interactable = isUsable;
            button.Object.SetGray(!isUsable);
        }
    }

    void DataUpdate()
    {
        offlineTimeText.Text = Format.Clock(offLineData.OfflineSeconds);
        earningsValText.Text = Format.Number((double)offLineData.offlineCashNum + offLineData.offlinePay, CashPattern);
        expenditureValText.Text = Format.Number(offLineData.offlinePay, CashPattern);
        balancevalText.Text = Format.Number(offLineData.offlineCashNum, CashPattern);
        confetti.SetActive(offLineData.offlineCashNum > 0);
        if (!Player.IsAnimalMap) return;
        picture.ShowSprite(ZooPicture);
        foreach (var icon in currencyIcons) icon.ShowSprite(ZooCurrency);
    }

    void SeparatedEmployeeUpdate()
    {
        var departures = offLineData.autoLeaveEmployDic;
        bottomDataBg.SetActive(!Player.HaveManagerOf(ManagerType.offlineType));
        hintText.SetActive(departures.Count == 0);
        hintText1.SetActive(departures.Count > 0);
        staffList.Object.SetActive(departures.Count > 0);
        DepartedStaffItem.ShowAll(staffList, departures);
    }

    void ChooseDouble()
    {
        if (Player.SkipsAds)
        {
            EarningsOnClick(Double);
            return;
        }
        isWaitingForAd = true;
        AdManager.Instance.AdButtonClick(AdEventId.Reward_offline);
    }

    void AdSucceed()
    {
        if (!isWaitingForAd) return;
        EarningsOnClick(Double);
        ReportClaim(withDiamonds: false);
    }

    void EarningsOnClick(int ratio)
    {
        curRewardRatio = ratio;
        isWaitingForAd = false;
        if (ratio != Plain) Cues.Play("getStar");
        Refresh();
    }

    void CloseOnClick()
    {
        string[] request = Map.IsActivityScene && isMultiplicity
            ? [SocketMessage.Net_activityAskOfflineReward, $"{Map.ActivityID}", $"{curRewardRatio}"]
            : [SocketMessage.Net_offlineIncome, $"{curRewardRatio}", offLineData.offlineId];
        if (!Send(request, SucceedGetTheBenefits)) return;
        if (curRewardRatio == Triple) ReportClaim(withDiamonds: true);
        else if (curRewardRatio == Double && Player.SkipsAds) ReportClaim(withDiamonds: false);
    }

    void SucceedGetTheBenefits()
    {
        Map.OfflineDatas.RemoveAll(record => record.offlineId == offLineData.offlineId);
        if (offLineData.offlineCashNum > 0) Hud.CurrencyFlights.FlyToCounter(FlightCurrency.Cash);
        Close();
        Bus.Fire(Msg.ClamOfflineReward);
    }
}

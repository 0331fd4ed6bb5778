/*
 * Shows the reserve, cash and exchange rate of the current map, and sends the requests that take
 * gold out or buy more. The page does not change the amounts itself: it waits for
 * Msg.UpdateMapValue, which redraws it and makes it compare the reserve with the last amount it
 * saw. Extraction runs through an ad unless the player skips ads, and the exchange runs through a
 * confirmation.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.ShopContext;

namespace Quarnel;

/// <summary>The current map's vault. The player takes reserved gold out for an ad, and turns cash into reserved gold.</summary>
public sealed class GoldReservesPage : Window
{
    /// <summary>On an activity's map both actions use one request, with these modes.</summary>
    const string ActivityExtract = "1", ActivityExchange = "2";

    public SceneObject goldReservesTf = null!, helpItemTf = null!, starTf = null!;
    public Image goldIcoTf = null!, greenBackIco = null!;
    public Label haveReservesGoldTx = null!, greenBackTx = null!, shiftGoldTx = null!, rateText = null!;
    public LoadGameLanguage extractingAmount = null!, safeIntroduce = null!;
    public ShopButton extractButton = null!, exchangeButton = null!;
    public Button helpButton = null!, helpCloseButton = null!;

    /// <summary>
    /// The reserve at the last update. Map holds only the present amount, so the direction of a
    /// change can't be told without it.
    /// </summary>
    int haveReserverGoldVal;

    static int subscriptionRatio => Prices.CashPerGold(Player.m_mapId.ToInt());

    /// <summary>The gold that all of the map's cash buys.</summary>
    static long goldVal => Map.CashNum / subscriptionRatio;

    /// <summary>
    /// Built on each use because it depends on the current map. Its first element is the message
    /// code that Extract compares.
    /// </summary>
    static string[] ExtractRequest => Request(SocketMessage.Net_gainChestGold, ActivityExtract);

    public override void Refresh()
    {
        var hasStars = Map.StarNum >= ShopRules.MinStarsToExchange;

        goldIcoTf.ShowSprite(Map.ChestGoldNum > 0 ? "shop_vault" : "shop_vault_empty");
        haveReservesGoldTx.Text = Format.Number(Map.ChestGoldNum);
        extractButton.Show(Player.SkipsAds ? null : "film", Format.Text("vaultExtract"), isUsable: Map.ChestGoldNum > 0);

        greenBackIco.ShowSprite(CashIcon);
        greenBackTx.Text = Format.Number(Map.CashNum);
        shiftGoldTx.Text = Format.Number(goldVal);
        rateText.Text = Format.Text("vaultRate", Format.Number(subscriptionRatio));
        // Whole-number division makes goldVal 0 while the cash is below the price of one gold, so
        // enough stars alone do not enable the button.
        exchangeButton.Show(null, Format.Text("vaultExchange"), isUsable: hasStars && goldVal > 0);
        starTf.SetActive(!hasStars);
    }

    protected override void OnOpen()
    {
        this.CoverHud();
        // On a new page the field is 0, so without this the first update would treat the whole
        // reserve as newly gained and play the effect for it.
        haveReserverGoldVal = Map.ChestGoldNum;
        extractingAmount.Replace(Format.Number(Prices.MaxGoldPerExtraction));
        safeIntroduce.Replace(Format.Number(Prices.MaxGoldPerExtraction));
        extractButton.Clicked = Extract;
        exchangeButton.Clicked = AskToExchange;
        helpButton.Clicked = () => ShowHelp(true);
        helpCloseButton.Clicked = () => ShowHelp(false);
        AdManager.OnAdDone(this, AdEventId.Reward_gold, AdOrExtractCallBack);
        On(Msg.UpdateMapValue, _ => HaveReservesGoldValUpdate());
        RefreshOn(Msg.UpdateMapValue);
    }

    [HudAction("SelectMapButton2")]
    static void OpenFromHud() => Windows.Open<GoldReservesPage>(template: "goldReservesPage");

    static string[] Request(string code, string activityMode) =>
        Map.IsActivityScene ? [SocketMessage.Net_activityChestGold, activityMode, $"{Map.ActivityID}"] : [code, ""];

    /// <summary>
    /// Both ways of extracting end here: the finished ad, and the direct call from Extract when ads
    /// are skipped.
    /// </summary>
    static void AdOrExtractCallBack()
    {
        SocketManager.instance.Resend.Send(ExtractRequest);
        Requests.Post(AdReports.Watched(AdEventId.Reward_gold));
    }

    static void Extract()
    {
        // While the resend type still equals this request's code, another tap does nothing.
        if (!Player.SkipsAds) AdManager.Instance.AdButtonClick(AdEventId.Reward_gold);
        else if (SocketManager.instance.Resend.sendType != ExtractRequest[0]) AdOrExtractCallBack();
    }

    /// <summary>
    /// The price covers whole gold only. With 1,050 cash at 100 per gold, goldVal is 10 and the
    /// price 1,000; the other 50 are not part of it. Dividing the price by the same rate gives the
    /// 10 gold named in the question.
    /// </summary>
    void AskToExchange() => CostConfirmationPage.AskForCash(this,
        price: () => goldVal * subscriptionRatio,
        purpose: price => Format.Text("vaultExchangeQuestion", Format.Number(price / subscriptionRatio)),
        onConfirm: () => Send(Request(SocketMessage.Net_exchangeGold, ActivityExchange)),
        title: "vaultExchangeTitle");

    /// <summary>Gold that leaves the reserve flies to the HUD; gold that joins it flies into the vault.</summary>
    void HaveReservesGoldValUpdate()
    {
        // An update that leaves the reserve alone gives 0 and plays nothing. The stored amount is
        // moved on each time, so the next update does not count the same gold again.
        var change = Map.ChestGoldNum - haveReserverGoldVal;
        haveReserverGoldVal = Map.ChestGoldNum;
        if (change < 0) Hud.GoldEffectInit(isReserveGold: false);
        else if (change > 0) Hud.HaveReservesGoldEffectInit(goldIcoTf.Rect.Center.AsVector3());
    }

    /// <summary>
    /// Help takes the place of the vault's content, so one of the two objects is active and the
    /// other is not.
    /// </summary>
    void ShowHelp(bool isShown)
    {
        Cues.PlayMenu(isShown);
        helpItemTf.SetActive(isShown);
        goldReservesTf.SetActive(!isShown);
    }
}

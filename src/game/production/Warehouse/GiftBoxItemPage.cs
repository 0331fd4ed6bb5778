/*
 * Lets the player choose, unlock and start a gift box, then shows its progress and offers to
 * finish it at once. Init has to come before Refresh, since it loads the list that Selected
 * indexes. Update redraws about every 0.3 seconds from Map.sceneProduceDatas, and that data
 * decides between the choice and the progress view. Taps send requests through the window, while
 * finished ads send theirs through Resend. The drawing and the requests share curIndex, which
 * follows the running production.
 */
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>The warehouse page that unlocks and packs gift boxes. The player state collects a finished box itself.</summary>
public sealed class GiftBoxItemPage : Component, IUpdate
{
    const float RefreshSeconds = 0.3f, WobbleDegrees = 5, WobbleSeconds = 1.2f;

    /// <summary>Fields of the requests.</summary>
    const string UnlockByAd = "1", UnlockByDiamonds = "2", FinishByDiamonds = "1", FinishByAd = "2";
    const string GiftBoxMode = "5", NoArea = "0";

    public RectTransform giftBoxAreaRt = null!;
    public SceneObject productionAreaRt = null!, productionIngRt = null!, unlockAdMark = null!, finishAdMark = null!;
    public Button adUnlockOrProductionBtn = null!, diamondUnlockBtn = null!;
    public Button diamondProductionBtn = null!, adProductionBtn = null!;
    public Label productionTimeTex = null!, inventoryTex = null!, valueText = null!, productionSyTimeTex = null!;
    public Label stateText = null!, unlockDiamonSumTex = null!, diamondText = null!;
    public Image progressBarIco = null!, giftBoxProductionIco = null!, inventorySmallIco = null!;

    WarehouseInterface window = null!;
    GiftBoxRecipe[] giftList = [];
    int curIndex;
    double nextRefresh;

    /// <summary>
    /// Null while nothing is being packed; otherwise the first entry stands for the box in
    /// progress.
    /// </summary>
    static ProduceData? Production => Map.sceneProduceDatas.FirstOrDefault();
    static bool isAdFree => Player.SkipsAds || TutorialManager.IsTutorial;
    static int FinishPrice =>
        GlobalDataManater.Economy.FinishProductionPrice(Player.m_mapId.ToInt(), Production?.SurplusTime ?? 0);

    GiftBoxRecipe Selected => giftList[curIndex];

    /// <summary>"45s", "2min5s", and from an hour on whole minutes: "185min".</summary>
    public static string TimeText(double seconds)
    {
        // Rounding up first carries into the minutes: 59.2 becomes 60 and reads "1min" rather than
        // "60s". A remainder of 0.2 still reads "1s".
        var time = TimeSpan.FromSeconds(Math.Ceiling(seconds));
        var minutes = time.TotalMinutes >= 1 ? $"{(int)time.TotalMinutes}{Format.Text("minTex")}" : "";
        // Under a minute the seconds stay even when they are 0, so the text is never empty: 0
        // gives "0s", 120 gives "2min".
        var omitsSeconds = time.TotalHours >= 1 || minutes != "" && time.Seconds == 0;
        return omitsSeconds ? minutes : $"{minutes}{time.Seconds}{Format.Text("secondTex")}";
    }

    public void Init(WarehouseInterface owner)
    {
        window = owner;
        giftList = GiftBoxRecipe.All();
        adUnlockOrProductionBtn.Clicked = AdUnlockOrProductionOnClick;
        diamondUnlockBtn.Clicked = DiamondUnlockOnClick;
        diamondProductionBtn.Clicked = () => CompleteImmediatelyOnClick(FinishByDiamonds);
        adProductionBtn.Clicked = () => CompleteImmediatelyOnClick(FinishByAd);
        AdManager.OnAdDone(this, AdEventId.ProductionUnlock, AdUnlockFinishReturn);
        AdManager.OnAdDone(this, AdEventId.FinishGiftBox, AdFinishReturn);
        giftBoxProductionIco.Transform.PunchAngles(new(0, 0, WobbleDegrees), WobbleSeconds, vibrato: 4).Loops(Tween.Forever);
    }

    public void Update()
    {
        // Until Init has filled the list, Selected would index an empty array.
        if (giftList.Length > 0 && World.Time.RealNow >= nextRefresh) Refresh();
    }

    public void Refresh()
    {
        // A refresh from a tap also restarts the interval.
        nextRefresh = World.Time.RealNow + RefreshSeconds;
        var production = Production;
        // A running production overrides the player's choice. FindIndex gives -1 for a recipe that
        // is not in the list, and Max turns that into the first box.
        if (production != null) curIndex = Math.Max(0, Array.FindIndex(giftList, box => box.Recipe.Id == production.RecipeId));
        giftBoxAreaRt.ShowRows(giftList.Index(), (GiftBoxCard card, (int Index, GiftBoxRecipe Item) box) =>
            card.Show(box.Item, box.Index == curIndex, () => GiftBoxOnClick(box.Index)));
        inventorySmallIco.Sprite = giftBoxProductionIco.Sprite = Selected.Recipe.Product.Icon;
        productionTimeTex.Text = TimeText(Selected.needTime);
        inventoryTex.Text = $"{Selected.Recipe.productionVal}";
        valueText.Text = Format.Number(Selected.Recipe.tradingValue);

        IsProductioningRender(production != null);
        // While a box is being packed, Unavailable hides both the start and the unlock button,
        // whatever the lock of the selected box.
        UnlockStateRefresh(production == null ? Selected.unLockType : GiftBoxLock.Unavailable);
        // Runs last because it replaces the plain yield in inventoryTex with packed/total.
        if (production != null) TimeTextUpdate(production.SurplusTime);
    }

    static void NotifyGuide() => TutorialManager.Notify(Msg.WeakTutorialNext);

    void GiftBoxOnClick(int index)
    {
        curIndex = index;
        Refresh();
    }

    void UnlockStateRefresh(GiftBoxLock state)
    {
        adUnlockOrProductionBtn.Object.SetActive(state is GiftBoxLock.Unlocked or GiftBoxLock.Ad);
        stateText.Text = Format.Text(state == GiftBoxLock.Ad ? "unlockTex" : "productionTex");
        unlockAdMark.SetActive(state == GiftBoxLock.Ad && !isAdFree);
        diamondUnlockBtn.Object.SetActive(state == GiftBoxLock.Diamonds);
        unlockDiamonSumTex.Text = Format.Number(Selected.UnlockPrice);
    }

    void TimeTextUpdate(float secondsLeft)
    {
        // With 30 of 120 seconds left, progress is 1 - 30 / 120 = 0.75. Of a total of 10, the text
        // below then shows 7/10, since the cast drops the fraction. Max guards against a duration
        // of 0.
        var progress = Math.Clamp(1 - secondsLeft / Math.Max(1, Selected.needTime), 0, 1);
        var total = Selected.Recipe.productionVal;
        progressBarIco.FillAmount = progress;
        productionSyTimeTex.Text = TimeText(secondsLeft);
        inventoryTex.Text = $"{(int)(progress * total)}/{total}";
        diamondText.Text = Format.Number(FinishPrice);
        finishAdMark.SetActive(!isAdFree);
        // At zero nothing is left to shorten, so both buttons lock until the finished box is
        // collected.
        diamondProductionBtn.Interactable = adProductionBtn.Interactable = secondsLeft > 0;
    }

    string[] UnlockRequest(string payment) => [SocketMessage.Net_C_GetProductionFormula, Selected.Recipe.Id, payment];

    string[] FinishRequest(string payment) => Player.Counted(SocketMessage.Net_AtOnceFinish, NoArea, Selected.Recipe.Id, payment);

    void Spend(int diamonds, string[] request)
    {
        // Too few diamonds lead to the shop, and the request is not sent.
        if (Player.m_diamondNum < diamonds) CostConfirmationPage.GotoShop(window);
        else window.Send(request);
    }

    void AdUnlockOrProductionOnClick()
    {
        // The button is shown for Unlocked and Ad alone, so a box that is not unlocked here is one
        // to unlock by ad.
        if (Selected.unLockType == GiftBoxLock.Unlocked) StartProduction();
        else if (isAdFree) window.Send(UnlockRequest(UnlockByAd));
        else AdManager.Instance.AdButtonClick(AdEventId.ProductionUnlock);
    }

    void StartProduction()
    {
        // The sound and the tutorial step follow only when Send reports success.
        if (!window.Send(Player.Counted(SocketMessage.Net_StartMakingRecipes, Selected.Recipe.Id, GiftBoxMode))) return;
        Cues.Play("buildSpeedUp");
        NotifyGuide();
    }

    void DiamondUnlockOnClick() => Spend(Selected.UnlockPrice, UnlockRequest(UnlockByDiamonds));

    void AdUnlockFinishReturn() => SocketManager.instance.Resend.Send(UnlockRequest(UnlockByAd));

    void CompleteImmediatelyOnClick(string payment)
    {
        // Diamonds go through the price check. An ad is shown first unless the player is free of
        // ads, in which case the same ad payment is requested directly.
        if (payment == FinishByDiamonds) Spend(FinishPrice, FinishRequest(payment));
        else if (!isAdFree) AdManager.Instance.AdButtonClick(AdEventId.FinishGiftBox);
        else if (window.Send(FinishRequest(payment))) NotifyGuide();
    }

    /// <summary>The box may have finished by itself during the ad.</summary>
    void AdFinishReturn()
    {
        if (Production != null) SocketManager.instance.Resend.Send(FinishRequest(FinishByAd));
    }

    [HudRoute(Msg.Production, SocketMessage.Net_GetProduction)]
    void ProductionFinishAndGetReturn(ServiceUpManage hud)
    {
        Cues.Play("getMaterialsSound");
        hud.RewardGoodsEffectInit(
            giftBoxProductionIco.Transform.Position, hud.uiMainInterface.warehouseRt.Position, Selected.Recipe.Product.Icon);
        // The reward flies even when the page is inactive; only the unfolding needs it active.
        if (Object.IsActive) window.UnfoldPage();
    }

    /// <summary>Switches between the choice of a box and the view of the box that is being packed.</summary>
    void IsProductioningRender(bool isProducing)
    {
        giftBoxAreaRt.Object.SetActive(!isProducing);
        productionAreaRt.SetActive(isProducing);
        productionIngRt.SetActive(isProducing);
    }
}

using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>Explains an <see cref="EventOffer"/> and collects its price: nothing, a watched ad or diamonds.</summary>
public sealed class PromptDialogBox : Window
{
    const float SlideSeconds = 0.3f, HintDelaySeconds = 0.4f;

    /// <summary>How the player paid, as the server and <see cref="Msg.AdDoneCallback"/> number it.</summary>
    const int ByAd = 0, ByDiamonds = 1;

    public RectTransform icobg = null!;
    public Image picture = null!, benefitIcon = null!;
    public Label titleText = null!, summaryText = null!, benefitCaption = null!, benefitValue = null!, footnoteText = null!;
    public Button leftButton = null!, rightButton = null!, consumeButton = null!;
    public Label rightText = null!, adPriceText = null!;
    public SceneObject adImg = null!;

    /// <summary>Hides a window below the prompt. Without it, the venue stays in view.</summary>
    public SceneObject shade = null!;

    /// <summary>Where the sponsor's prompt offers the advertising manager.</summary>
    public RectTransform managerOffer = null!;

    /// <summary>Points out that the drinks machine holds cash.</summary>
    public SceneObject canteenBgRt = null!;
    public Label toReceivelTex = null!;
    public Button gotoButton = null!;

    /// <summary>
    /// Set from the payment until the offer is granted. The prompt cannot be closed meanwhile, even without a connection: the
    /// payment is then sent again, and the server may have taken the diamonds already.
    /// </summary>
    bool isPaying, isAccepted;

    public EventOffer Offer { get; private set; } = null!;

    public static bool CanOpenAsPage => Hud.IsNullPage() && Windows.Find<PromptDialogBox>() == null;

    /// <summary>Whether an ad for the offer is running, or the server has yet to confirm the diamonds.</summary>
    public bool IsBeingPaid => isPaying || AdManager.Instance.IsAdRunning;

    bool IsBusy => isPaying || isAccepted;

    bool IsFirstAppearance => Offer.Kind == EventKind.Sponsor && Saved.isEventFirstAppearance;

    float ScreenWidth => World.Service<Canvases>().Size.X;

    /// <summary>Opens the prompt as a page over the venue. It lies below the counters, so the diamonds stay readable.</summary>
    public static PromptDialogBox? OpenAsPage(EventOffer offer) =>
        Hud.Pages.Open<PromptDialogBox>(ServiceType.eventPromptPage, prompt =>
        {
            prompt.Offer = offer;
            prompt.shade.SetActive(false);
            prompt.Transform.SetParent(Hud.uiMainInterface.Transform, keepWorld: false);
        });

    /// <summary>Opens the prompt over another window.</summary>
    public static void OpenOver(Transform? parent, EventOffer offer) =>
        Windows.Open<PromptDialogBox>(prompt => prompt.Offer = offer, parent: parent);

    public override void Refresh()
    {
        var benefit = Offer.Benefit;
        benefitIcon.ShowSprite(benefit.Icon);
        benefitCaption.Text = benefit.Caption;
        benefitValue.Text = benefit.Value ?? "…";
        footnoteText.Text = Offer.Footnote;
        footnoteText.Object.SetActive(Offer.Footnote != "");
        RefreshButtons();
    }

    protected override void OnOpen()
    {
        this.LiftCounters();
        picture.ShowSprite($"event_scene_{Offer.Kind}");
        titleText.Text = Format.Text($"event{Offer.Kind}Title");
        summaryText.Text = Format.Text($"event{Offer.Kind}Summary");
        rightButton.Clicked = AcceptOrWatchAd;
        consumeButton.Clicked = PayWithDiamonds;
        gotoButton.Clicked = GoToDrinksMachine;
        On(Msg.AdDoneCallback, OnPaid);
        On(Msg.RequestRefused, OnPaymentRefused);
        On<DrinksMachines>(machines => OpenCanteenBgRt(machines.Waiting));
        On<GiftChanged>(_ => Refresh());
        RefreshOn(Msg.UpdateMapValue);
        Offer.OnPromptOpened(this);
        SlideIn();
        After(HintDelaySeconds, ShowFirstAppearanceHint);
        AdvanceTutorial();
        Closing += AdvanceTutorial;
    }

    protected override void OnDismiss()
    {
        if (IsBusy) return;
        Offer.Decline();
        Close();
    }

    /// <summary>Leaves on the side opposite to the one it came from.</summary>
    protected override void AnimateOut()
    {
        Get<CanvasGroup>()!.FadeTo(0, SlideSeconds).Ease(Eases.InCubic).Unscaled();
        icobg.MoveLocalX(-ScreenWidth, SlideSeconds).Ease(Eases.InQuad).Unscaled().OnComplete(Object.Destroy);
    }

    protected override void OnClosed()
    {
        if (IsFirstAppearance) SetFirstAppearanceSave();
    }

    static void SetFirstAppearanceSave()
    {
        Saved.isEventFirstAppearance = false;
        UiDataManager.Instance.SaveDataToPlayerPrefs();
    }

    void SlideIn()
    {
        icobg.AnchoredPosition += Vector2.UnitX * ScreenWidth;
        icobg.MoveLocalX(0, SlideSeconds).Ease(Eases.OutCubic).Unscaled();
    }

    void RefreshButtons()
    {
        var canAccept = Offer.CanAccept && !IsBusy;
        leftButton.Interactable = !IsBusy;
        rightButton.Interactable = canAccept;
        rightText.Text = Format.Text(Offer.isFreeToReceive ? "receive" : Offer.AdLabel);
        adImg.SetActive(!Offer.isFreeToReceive);
        consumeButton.Object.SetActive(!Offer.isFreeToReceive);
        consumeButton.Interactable = canAccept && Player.m_diamondNum >= Offer.DiamondPrice;
        adPriceText.Text = $"<size=24>×</size>{Offer.DiamondPrice}";
        foreach (var button in new[] { rightButton, consumeButton }) button.Object.SetGray(!button.Interactable);
    }

    void AcceptOrWatchAd()
    {
        if (Offer.isFreeToReceive) WatchingTheGainEarnings(ByAd);
        else AdManager.Instance.AdButtonClick(Offer.Ad);
    }

    void PayWithDiamonds()
    {
        if (IsBusy) return;
        isPaying = true;
        SocketManager.instance.Resend.Send(SocketMessage.Net_RandomEvent, $"{ByDiamonds}", $"{(int)Offer.Kind}");
        Refresh();
    }

    void OnPaymentRefused(object[] args)
    {
        if (args is not [SocketMessage.Net_RandomEvent]) return;
        isPaying = false;
        Refresh();
    }

    /// <summary>A diamond payment carries the sponsor's ad id for every kind, so check the second argument first.</summary>
    void OnPaid(object[] args)
    {
        if (args is [_, ByDiamonds]) WatchingTheGainEarnings(ByDiamonds);
        else if (args is [AdEventId watched, ByAd] && watched == Offer.Ad) WatchingTheGainEarnings(ByAd);
    }

    void WatchingTheGainEarnings(int sendType)
    {
        if (isAccepted) return;
        isAccepted = true;
        if (sendType == ByAd) Requests.Post(SocketMessage.Net_RandomEvent, $"{ByAd}", $"{(int)Offer.Kind}");
        Offer.Accept(this);
        if (IsOpen) Refresh();
    }

    void OpenCanteenBgRt(int count)
    {
        canteenBgRt.SetActive(count > 0);
        toReceivelTex.Text = $"{count}";
    }

    void GoToDrinksMachine()
    {
        Dismiss();
        if (IsOpen || CameraController.Instance.IsProductionAreaCamera()) return;
        Hud.NextAreaOnClick();
        Hud.ProductionPageInit();
    }

    void ShowFirstAppearanceHint()
    {
        var isFirst = IsFirstAppearance || Offer is { Kind: EventKind.Bus, IsFirstFree: true };
        var finger = TutorialManager.Instance;
        if (isFirst && IsOpen && !finger.IsShowingFinger) finger.ShowFinger(rightButton.Rect, rightButton.Rect, autoHide: false);
    }

    void AdvanceTutorial()
    {
        if (TutorialManager.IsTutorial && Offer.Kind <= EventKind.Bus) Bus.Fire(Msg.TutorialNext);
    }
}

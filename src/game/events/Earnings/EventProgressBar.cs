using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// The pooled bar over a person who is being served. When it is full it asks for the payment, and shows the amount that the
/// server confirms.
/// </summary>
public sealed class EventProgressBar : Component, ILateUpdate
{
    /// <summary>The height above the person's feet, in world units.</summary>
    const float offsetUp = 2.5f;

    const float ReplyTimeoutSeconds = 1.5f, CoinSeconds = 0.3f;
    const float FailureSeconds = 0.55f, ChipDelaySeconds = 0.3f, ChipSeconds = 1.3f, SuccessSeconds = 0.7f;
    const int NoRequest = -1;

    /// <summary>The parent of everything visible.</summary>
    public SceneObject dataBgRt = null!;
    public SceneObject progressBgImg = null!;
    public Image progressBarImg = null!;
    public PaymentDisplay display = null!;

    ServiceBars bars = null!;
    GuestService service = null!;
    SceneObject? greenBackEffect;

    /// <summary>The running stage: filling, waiting for the reply, or showing the result.</summary>
    Tween? stage;

    /// <summary>The index of the request that awaits its reply, or −1.</summary>
    public int Index { get; private set; } = NoRequest;

    public string AreaId => service.AreaId;

    public void LateUpdate()
    {
        if (service.curPersonTf.Object.IsDestroyed) AllRecycle();
        else CountProgressBarPosition();
    }

    internal void EventProgressBarInit(ServiceBars owner, GuestService shown)
    {
        SetUp(owner, shown);
        progressBgImg.SetActive(true);
        progressBarImg.FillAmount = 0;
        stage = progressBarImg.FillTo(1, shown.progressTime).Ease(Eases.Linear).OnComplete(Complete);
    }

    /// <summary>Shows an amount without filling first.</summary>
    internal void DirectlyEffectEnter(ServiceBars owner, Transform person, double amount)
    {
        SetUp(owner, new GuestService(person, 0, RegionEarnType.None, ""));
        progressBgImg.SetActive(false);
        InitEffecta(amount);
    }

    /// <summary>Shows a confirmed payment: coins at the person, then the amount.</summary>
    internal void InitEffecta(double amount)
    {
        Index = NoRequest;
        if (service.curPersonTf.Object.IsDestroyed) return;
        if (dataBgRt.ActiveSelf) greenBackEffect = OneShotEffects.Play("EFF_jueseshouyi", service.curPersonTf);
        ContinueAfter(CoinSeconds, () => EarningsSumTfPreInit(amount));
    }

    void SetUp(ServiceBars owner, GuestService shown)
    {
        bars = owner;
        service = shown;
        CountProgressBarPosition();
    }

    void CountProgressBarPosition()
    {
        var canvases = World.Service<Canvases>();
        var camera = CameraController.Instance.CurCamera();
        var head = service.curPersonTf.Position + Vector3.UnitY * offsetUp;
        var point = camera == null ? canvases.Size : canvases.FromVenue(head, camera);
        var isOnScreen = new CanvasArea(-canvases.Size / 2, canvases.Size / 2).Contains(point);
        var isOverview = Hud.serviceType == ServiceType.fullViewManagementPage;
        dataBgRt.SetActive(isOnScreen && service.curPersonTf.Object.IsActive && !isOverview);
        Transform.Position = new Vector3(point, 0);
    }

    void Complete()
    {
        progressBgImg.SetActive(false);
        ContinueAfter(ReplyTimeoutSeconds, TimeOut);
        switch (service.curSendType)
        {
            case RegionEarnType.None:
                AllRecycle();
                break;
            case RegionEarnType.Immediate when service.curCondition == GuestService.Failed:
                display.ShowBalloon(isSuccess: false);
                ContinueAfter(FailureSeconds, AllRecycle);
                break;
            case RegionEarnType.Immediate:
                Index = bars.RequestPayment(this, service);
                break;
            case RegionEarnType.Accumulate:
                LogUtil_qbt.LogInfo($"Earnings accumulated in area {AreaId} at facility {service.curFacilityId}");
                AllRecycle();
                break;
            case RegionEarnType.SecuritySettleDone:
                LogUtil_qbt.LogInfo($"{service.tableId.Count} tables settled in area {AreaId}");
                break;
        }
    }

    void TimeOut()
    {
        LogUtil_qbt.LogInfo($"No payment was confirmed for area {AreaId}");
        AllRecycle();
    }

    /// <summary>Shows the amount and the outcome.</summary>
    void EarningsSumTfPreInit(double amount)
    {
        PlayIfVisible("cashRegister1");
        display.ShowAmount(amount);
        if (service.curCondition > GuestService.Succeeded) display.ShowBalloon(isSuccess: false);
        if (service.curCondition == GuestService.Succeeded && service.IsChipRoom) ForSuccessfulRender();
        else ContinueAfter(PaymentDisplay.AmountSeconds, AllRecycle);
    }

    /// <summary>Hands out the chips after a success in the chip room.</summary>
    void ForSuccessfulRender() => stage = Tweens.Sequence(this)
        .Wait(ChipDelaySeconds)
        .Call(() => Hud.EffChoumaluoruInit(service.curPersonTf))
        .Wait(ChipSeconds)
        .Call(() =>
        {
            display.ShowBalloon(isSuccess: true);
            if (service.curGuestType != CustomType.companionGambler) PlayIfVisible("getChips");
        })
        .Wait(SuccessSeconds)
        .OnComplete(AllRecycle);

    /// <summary>A full hotel pays several times per second, so only the payments in view make a sound.</summary>
    void PlayIfVisible(string cue)
    {
        if (dataBgRt.ActiveSelf) Cues.Play(cue);
    }

    void ContinueAfter(float seconds, Action next)
    {
        stage?.Stop();
        stage = Tweens.Sequence(this).Wait(seconds).OnComplete(next);
    }

    void AllRecycle()
    {
        stage?.Stop();
        bars.DelListEventProgressBar(this);
        Index = NoRequest;
        display.Hide();
        RecycleEffect();
        EffectPool.Recycle(Object);
    }

    void RecycleEffect()
    {
        greenBackEffect?.Destroy();
        greenBackEffect = null;
    }
}

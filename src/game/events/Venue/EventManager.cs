using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Whether a sponsor comes or goes.</summary>
public enum LuxuryType { entrance, leave }

/// <summary>
/// Connects the venue events to the rest of the game. Each kind of event is a class of its own, and the
/// <see cref="EventColumn"/> holds their icons. Timers stand still while the column is hidden.
/// </summary>
public sealed class EventManager : HudWidget, IUpdate
{
    /// <summary>Price differences from this type on are for hires, and name a candidate.</summary>
    const int FirstHireType = 3;

    EventColumn column = null!;
    SponsorEvent sponsor = null!;
    VipEvent vip = null!;
    BusEvent bus = null!;
    CleanEvent clean = null!;
    NightEvent night = null!;

    /// <summary>1 while an icon offers to skip the night, otherwise 0.</summary>
    public int MoonCameOutState => night.HasIcon ? 1 : 0;

    /// <inheritdoc cref="EventColumn.isCountTime"/>
    public bool isCountTime => column.isCountTime;

    public PromptDialogBox? promptDialogBoxScr => Windows.Find<PromptDialogBox>();

    static bool IsManualAdMode => AdManager.Instance.ShowAdMode == AdMode.Manual;

    public override void SetUp()
    {
        column = new EventColumn(Transform);
        sponsor = new SponsorEvent(column);
        vip = new VipEvent(column);
        bus = new BusEvent(column);
        clean = new CleanEvent(column);
        night = new NightEvent(column);
    }

    public override void Refresh()
    {
        Hud.SetAdButtonIsGrey(bus.CanBeCalled);
        sponsor.EndIfOver();
        clean.EndIfOver();
        night.EndIfOver();
    }

    public void Update() => bus.Update(World.Time.Delta);

    /// <summary>Acts as if the oldest icon of that kind had been tapped.</summary>
    public void FindToGetEvent(EventKind kind) => column.Find(kind)?.TriggerOnClick();

    /// <summary>Opens the offer of a waiting sponsor or VIP, or else that of the bus, even if its button rests.</summary>
    public void OpenAnyVisit()
    {
        if ((column.Find(EventKind.Sponsor) ?? column.Find(EventKind.Vip)) is { IsLeaving: false } icon) icon.TriggerOnClick();
        else bus.Open();
    }

    /// <summary>The oldest icon of that kind, or null. The game does not use it.</summary>
    public Transform? GetEventTf(EventKind kind) => column.Find(kind)?.Transform;

    /// <summary>Removes the special benefits icon after its benefit has been claimed.</summary>
    public void SpecialBenefitsGetReturn() => column.DelKeyModelEvent(EventKind.SpecialBenefits);

    /// <summary>Shows a sponsor's icon when he has entered, or withdraws it and sends him off when he leaves unasked.</summary>
    public void BusinessmanAppearPrompted(LuxuryType movement, Transform? businessman)
    {
        if (movement == LuxuryType.leave)
        {
            sponsor.SetPending(false);
            sponsor.Expire();
        }
        else if (column.IsFull)
        {
            TurnAway(sponsor);
        }
        else
        {
            sponsor.Arrive(new Visitor(businessman));
            if (IsManualAdMode) CreatSpecialBenefitsEvent();
            else column.CreatTriggerEvent(sponsor);
        }
    }

    /// <summary>
    /// Offers to skip the night if it is between midnight and the time at which the guests get up. The game does not use it.
    /// </summary>
    public void SetMoonComeOutState()
    {
        var getUpTime = Tables.MinuteOfDay(ConfigRow.WakeUpTime);
        if (Player.MinuteOfDay < getUpTime) night.SetPending(true);
    }

    /// <summary>Whether the player can still be offered missing cash today.</summary>
    public bool IsMakeUpDifferenceHaveCount() => Player.MakeUpDifferenceNum < PriceDifference.makeUpDifferenceMaxSum;

    /// <summary>Offers the cash that is missing for a purchase, unless a prompt is open.</summary>
    /// <param name="parent">A rectangle that fills the screen; by default the window layer.</param>
    /// <param name="makeUpDifferenceType">"2" for an upgrade, "3" for a hire, "4" for replacing an employee.</param>
    public void PriceSpreadPageInit(
        Transform? parent, string makeUpDifferenceType, string areaId, string itemId,
        string roleIndex = "0", string roleId = "0", string displacementIndex = "0", string displacementRoleId = "0")
    {
        string[] candidate =
            makeUpDifferenceType.ToInt() < FirstHireType ? [] : [roleIndex, roleId, displacementIndex, displacementRoleId];
        PromptDialogBox.OpenOver(parent, new PriceDifference([makeUpDifferenceType, areaId, itemId, .. candidate]));
    }

    [HudAction("adButton")]
    static void VehicleInit(ServiceUpManage hud) => hud.eventManager.bus.Open();

    [MapTap("VipCar")]
    static void OnVipCarTapped(ServiceUpManage hud) => hud.eventManager.FindToGetEvent(EventKind.Vip);

    [MapTap("qingsao")]
    static void OnCleaningMarkTapped(ServiceUpManage hud) => hud.eventManager.FindToGetEvent(EventKind.Clean);

    [HudRoute(Msg.SponsorRequestOpenWindow)]
    void OnSponsorTapped()
    {
        if (!CameraController.Instance.IsProductionAreaCamera())
            FindToGetEvent(IsManualAdMode ? EventKind.SpecialBenefits : EventKind.Sponsor);
    }

    [HudRoute(Msg.AIActionEvent, AIActionEventType.SponsorArrive)]
    void OnSponsorArrived(object[] args) => BusinessmanAppearPrompted(LuxuryType.entrance, VisitorIn(args));

    [HudRoute(Msg.AIActionEvent, AIActionEventType.VIPCarArrive)]
    void VipGuest(object[] args)
    {
        if (column.IsFull)
        {
            TurnAway(vip);
            return;
        }
        vip.Car = new Visitor(VisitorIn(args));
        column.CreatTriggerEvent(vip);
    }

    [HudRoute(Msg.UpdateMapValue, SocketMessage.Net_sponsor, SocketMessage.Net_activitySponsor)]
    void SendSucceed() => sponsor.SendSucceed();

    [HudRoute(Msg.RequestRefused, SocketMessage.Net_sponsor, SocketMessage.Net_activitySponsor)]
    void OnSponsorRefused() => TurnAway(sponsor);

    [HudRoute(Msg.ShowCleanEvent)]
    void ShowCleanEvent(bool isShown) => clean.SetPending(isShown);

    [HudRoute(Msg.ShowSkipNightEvent)]
    void ShowSkipNightEvent(bool isShown) => night.SetPending(isShown);

    /// <summary>
    /// A visitor without an icon would wait forever and block the next one. The signal to leave reaches all of that kind, so it
    /// is left to an icon if there is one. It comes a frame later, when the visitor has begun to wait.
    /// </summary>
    void TurnAway(PromptedEvent visit)
    {
        if (!visit.HasIcon) Hud.After(0, visit.Expire);
    }

    void CreatSpecialBenefitsEvent() => column.CreatTriggerEvent(new SpecialBenefitsEvent(sponsor), onTop: true);

    static Transform? VisitorIn(object[] args) => args.ElementAtOrDefault(1) as Transform;
}

using Quarnel.Rules;

namespace Quarnel;

/// <summary>The timed buffs. The numbers are their rows of "LimitEffect".</summary>
public enum BuffefID { DoubleIncome = 1 }

/// <summary>A VIP waits in a car. While the VIP is a guest, the venue earns double.</summary>
public sealed class VipEvent(EventColumn column) : PromptedEvent(column)
{
    public override EventKind Kind => EventKind.Vip;

    public override AdEventId Ad => AdEventId.Reward_vip;

    public override EventIcon Icon { get; } = new("VipArmature", "sjsjVip", "eventsVipAppear");

    public override EventBenefit Benefit =>
        new("hud_earnings", Format.Text("eventVipBenefit", Format.Duration(BuffSeconds)), "×2");

    public Visitor Car { get; set; } = new(null);

    static int BuffSeconds => Tables.Row("LimitEffect", (int)BuffefID.DoubleIncome).Int("last_secs");

    public override void OnPromptOpened(PromptDialogBox prompt) => Car.GoToTheLocationArea();

    public override void Expire() => Bus.Fire(Msg.AIActionEvent, AIActionEventType.VIPCarLeave);

    protected override void Begin()
    {
        Bus.Fire(Msg.AIActionEvent, AIActionEventType.CallVIP);
        SocketManager.instance.Resend.Send(Map.IsActivityScene
            ? [SocketMessage.Net_activityVip, $"{Map.ActivityID}", $"{BuffefID.DoubleIncome:D}"]
            : [SocketMessage.Net_vip, $"{BuffefID.DoubleIncome:D}"]);
    }

    [HudRoute(Msg.UpdateBuffer)]
    static void FlyToBuffMarker(ServiceUpManage hud)
    {
        if (Map.ADDoubleBuffData is not { Id: not "0", Seconds: >= 1 }) return;
        // The marker has no place in its row until it is shown.
        hud.uiMainInterface.offers.Refresh();
        hud.GreenBackEffectInit(hud.uiMainInterface.bufRtTf.Child(0).Position);
    }
}

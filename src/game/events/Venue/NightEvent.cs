using Quarnel.Rules;

namespace Quarnel;

/// <summary>Midnight has passed and the guests are asleep. Accepting moves the clock to the morning.</summary>
public sealed class NightEvent(EventColumn column) : PromptedEvent(column)
{
    public override EventKind Kind => EventKind.Night;

    public override AdEventId Ad => AdEventId.Reward_skipNight;

    public override EventIcon Icon { get; } = new("MoonArmature", "eventNightIcon", "eventsClearanceAppear");

    public override EventBenefit Benefit => new("hud_sun", Format.Text("eventNightBenefit"), Morning);

    static string Morning => AreaHours.Time(Tables.MorningMinute());

    protected override void Begin() => Bus.Fire(Msg.SkipNight);
}

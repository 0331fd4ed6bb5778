using Quarnel.Rules;

namespace Quarnel;

/// <summary>In manual ad mode, the sponsor opens the special benefits window in place of a prompt.</summary>
public sealed class SpecialBenefitsEvent(SponsorEvent sponsor) : IVenueEvent
{
    public EventKind Kind => EventKind.SpecialBenefits;

    public EventIcon Icon { get; } = new("AdSpecialBenefits", "sjsjSponsor", "eventsZzsAppear");

    public Window? Open()
    {
        sponsor.Sponsor.GoToTheLocationArea();
        return Hud.AdvertiserInterfaceInit();
    }

    public void Expire() => Bus.Fire(Msg.AIActionEvent, AIActionEventType.SponsorLeave);
}

namespace Quarnel;

/// <summary>The server and the saved flags know these numbers.</summary>
public enum EventKind
{
    Sponsor = 0,
    Vip = 1,
    Bus = 2,
    Clean = 3,
    Night = 4,
    SpecialBenefits = 5,
    PriceDifference = 7,
}

/// <summary>The appearance of an event's icon.</summary>
/// <param name="Figure">The template of its animated figure.</param>
/// <param name="Caption">A UI text.</param>
/// <param name="Cue">The sound of its arrival.</param>
public sealed record EventIcon(string Figure, string Caption, string Cue);

/// <summary>Something that happens in the venue and calls for a tap on its icon.</summary>
public interface IVenueEvent
{
    EventKind Kind { get; }

    EventIcon Icon { get; }

    /// <summary>Reacts to a tap on the icon. Returns the window that it opened, if any.</summary>
    Window? Open();

    /// <summary>The icon has left without being accepted.</summary>
    void Expire();
}

namespace Quarnel.Rules;

/// <summary>
/// Follows the system clock, but never goes back: if the system clock is set back while the program runs, time continues from
/// where it was. Client and server both use it, so they stay in step.
/// </summary>
public sealed class ForwardClock
{
    DateTime latest;
    TimeSpan lead;

    /// <param name="system">The system clock's current time, in UTC.</param>
    public DateTime Follow(DateTime system)
    {
        if (system + lead < latest) lead = latest - system;
        return latest = system + lead;
    }
}

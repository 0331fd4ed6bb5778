namespace Quarnel;

// Messages about earnings in the venue.
public static partial class Msg
{
    /// <summary>
    /// [Transform person, float seconds, RegionEarnType kind, string areaId, int condition] Shows a progress bar over a person.
    /// Some kinds take further arguments; see <see cref="ServiceBars"/>.
    /// </summary>
    public const string CreateEventProgressBar = "CreateEventProgressBar";

    /// <summary>An offline earnings window has closed.</summary>
    public const string ClamOfflineReward = "Msg_ClamOfflineReward";
}

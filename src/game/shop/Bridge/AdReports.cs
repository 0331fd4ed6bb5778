using Quarnel.Rules;

namespace Quarnel;

/// <summary>The requests that report how the player has paid for a reward that an ad can buy.</summary>
static class AdReports
{
    /// <summary>The ad was watched, or skipped by the advertising manager.</summary>
    public static string[] Watched(AdEventId ad) => [SocketMessage.Net_RandomEvent, "0", $"{(int)ad}"];

    public static string[] PaidWithDiamonds(AdEventId ad) => [SocketMessage.Net_RandomEvent, "1", $"{(int)ad}"];
}

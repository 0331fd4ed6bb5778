using Quarnel.Rules;

namespace Quarnel;

/// <summary>Names what players spend diamonds on, for the platform's counts.</summary>
static class DiamondSpending
{
    /// <summary>The events of the venue by their kind.</summary>
    static readonly Dictionary<string, string> events = new()
    {
        ["0"] = "gemSponsorGet",
        ["1"] = "gemVIPGuestGet",
        ["2"] = "gemTouristTaxi",
        ["5"] = "gemOfflineIncome3x",
        ["6"] = "gemRoomClean",
        ["9"] = "gemDawnGet",
    };

    /// <summary>What a request spends them on; null when it costs none, or nobody counts it.</summary>
    public static string? In(string[] request) => request switch
    {
        [SocketMessage.Net_QuickBuild, "0", ..] => "gemBuildComplete",
        [SocketMessage.Net_buyCardBox, "0", "3"] => "gemLegendaryChest",
        [SocketMessage.Net_upgrade, _, var facility] when CostsDiamonds(facility.ToInt()) => "gemFacilityItem",
        [SocketMessage.Net_RandomEvent, "1", var kind] => events.GetValueOrDefault(kind),
        _ => null,
    };

    static bool CostsDiamonds(int facility)
    {
        var facilities = GlobalDataManater.Economy.Facilities;
        return facilities.Line(facilities.ItemOf(facility)) is [{ CostsDiamonds: true }, ..];
    }
}

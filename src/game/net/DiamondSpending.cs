using Quarnel.Rules;

namespace Quarnel;

/// <summary>Maps requests that spend diamonds to analytics event names.</summary>
static class DiamondSpending
{
    /// <summary>By kind of venue event.</summary>
    static readonly Dictionary<string, string> events = new()
    {
        ["0"] = "gemSponsorGet",
        ["1"] = "gemVIPGuestGet",
        ["2"] = "gemTouristTaxi",
        ["5"] = "gemOfflineIncome3x",
        ["6"] = "gemRoomClean",
        ["9"] = "gemDawnGet",
    };

    /// <summary>Returns null if the request costs no diamonds or is not tracked.</summary>
    public static string? EventNameFor(string[] request) => request switch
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

using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// Holds the one request that is resent after a reconnect because the player has already paid for it, usually by watching an ad.
/// The sender records the request here; the reply clears it.
/// </summary>
public sealed class ResendSendSave : IMsgReceiver
{
    /// <summary>Price-difference kinds from this value up concern staff and carry the position and role fields.</summary>
    const int FirstStaffKind = 3;

    public ResendSendSave() => Bus.Subscribe(this, Msg.Reconnect, Msg.ServerReturn, Msg.RequestRefused);

    /// <summary>The request code; empty if nothing is pending.</summary>
    public string sendType { get; set; } = "";

    public string sendParameter { get; set; } = "";

    public string sendAreaId { get; set; } = "";

    /// <summary>The remaining fields belong to price-difference requests.</summary>
    public string makeUpDifferenceType { get; set; } = "";

    public string sendItemId { get; set; } = "";

    public string roleIndex { get; set; } = "0";

    public string roleId { get; set; } = "0";

    public string displacementIndex { get; set; } = "0";

    public string displacementRoleId { get; set; } = "0";

    public bool OnMsgHandler(string msgName, object[] args)
    {
        if (sendType == "") return false;
        if (msgName == Msg.Reconnect) SocketManager.instance.SendMsg(Build());
        else if (args is [string code] && code == sendType) sendType = "";
        return false;
    }

    string[] Build()
    {
        var player = GlobalDataManater.Instance;
        var map = player.GetCurMapData();
        if (map.IsActivityScene) return BuildForActivity(map.ActivityID.ToString());
        return sendType switch
        {
            SocketMessage.Net_MakeUpDifference =>
                [sendType, sendParameter, makeUpDifferenceType, sendAreaId, sendItemId, .. Staff],
            SocketMessage.Net_employ => [sendType, sendParameter, sendAreaId, "0", "0", "0", "0"],
            SocketMessage.Net_AtOnceFinish => [sendType, player.addId++.ToString(), "0", sendParameter, sendAreaId],
            SocketMessage.Net_QuickBuild or SocketMessage.Net_buyCardBox or SocketMessage.Net_OnlinePrize
                or SocketMessage.Net_C_GetProductionFormula or SocketMessage.Net_GetAdDownloadAwards =>
                [sendType, sendParameter, sendAreaId],
            _ => [sendType, sendParameter],
        };
    }

    string[] BuildForActivity(string activity) => sendType switch
    {
        SocketMessage.Net_activityQuickBuild => [sendType, activity, sendParameter, sendAreaId],
        SocketMessage.Net_activityVip => [sendType, activity, sendParameter],
        _ => [sendType, activity, sendParameter, activity],
    };

    string[] Staff => makeUpDifferenceType.ToInt() < FirstStaffKind
        ? []
        : [roleIndex, roleId, displacementIndex, displacementRoleId];
}

using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// Holds the one request that is resent after a reconnect because the player has already paid for it, usually by watching an ad.
/// It is repeated exactly as first sent, until the server replies to it or refuses it, or the player leaves the map.
/// </summary>
public sealed class ResendSendSave : IMsgReceiver
{
    /// <summary>The server grants a market refresh or an extra staff place only after this report of a watched ad.</summary>
    public static readonly string[] StaffAdReport = [SocketMessage.Net_RandomEvent, "0", "8"];

    string[] request = [];
    string? requestId;

    public ResendSendSave() => Bus.Subscribe(this, Msg.Reconnect, Msg.ServerReturn, Msg.RequestRefused, Msg.ChangeScene);

    /// <summary>The request code; empty if nothing is pending.</summary>
    public string sendType { get; set; } = "";

    public string sendParameter { get; set; } = "";
    public string sendAreaId { get; set; } = "";

    // These carry a price difference from its question to its confirmation. The game does not use them.
    public string makeUpDifferenceType { get; set; } = "";
    public string sendItemId { get; set; } = "";
    public string roleIndex { get; set; } = "0";
    public string roleId { get; set; } = "0";
    public string displacementIndex { get; set; } = "0";
    public string displacementRoleId { get; set; } = "0";

    /// <summary>Sends a request and records it.</summary>
    public void Send(params string[] fields)
    {
        SocketManager.instance.SendMsg(fields);
        RecordLastRequest();
    }

    /// <summary>Records the request that was just sent or dropped, replacing any pending one.</summary>
    public void RecordLastRequest()
    {
        var sent = SocketManager.instance.LastRequest;
        SetResendSendSaveData(sent[0], sent.ElementAtOrDefault(1) ?? "", sent.ElementAtOrDefault(2) ?? "");
    }

    /// <summary>Records the request that was just passed to <see cref="SocketManager.SendMsg"/>.</summary>
    public void SetResendSendSaveData(string type, string parameter, string areaId)
    {
        var sent = SocketManager.instance.LastRequest;
        if (sent.FirstOrDefault() != type) throw new InvalidOperationException($"Record request {type} right after sending it");
        request = [.. sent];
        requestId = SocketManager.instance.LastRequestId;
        sendType = type;
        sendParameter = parameter;
        sendAreaId = areaId;
    }

    /// <summary>
    /// Records the price-difference request that was just sent, and keeps its fields for the confirmation. The game does not use
    /// it.
    /// </summary>
    public void SetResendSendSaveMakeUpDifference(
        string type, string parameter, string makeUpDifferenceType, string areaId, string itemId,
        string roleIndex, string roleId, string displacementIndex, string displacementRoleId)
    {
        SetResendSendSaveData(type, parameter, areaId);
        this.makeUpDifferenceType = makeUpDifferenceType;
        sendItemId = itemId;
        this.roleIndex = roleIndex;
        this.roleId = roleId;
        this.displacementIndex = displacementIndex;
        this.displacementRoleId = displacementRoleId;
    }

    /// <summary>Forgets the pending request if it has this code.</summary>
    public void Abandon(string code)
    {
        if (sendType == code) sendType = "";
    }

    public bool OnMsgHandler(string msgName, object[] args)
    {
        if (sendType == "") return false;
        if (msgName == Msg.Reconnect) Replay();
        else if (msgName == Msg.ChangeScene || args is [string code] && code == sendType) sendType = "";
        return false;
    }

    void Replay()
    {
        var socket = SocketManager.instance;
        if (sendType is SocketMessage.Net_JobMarket or SocketMessage.Net_employ) socket.SendMsg(StaffAdReport);
        var repeat = sendType == SocketMessage.Net_AtOnceFinish ? Player.Counted(sendType, request.AsSpan(2)) : request;
        socket.SendMsg(repeat, requestId);
    }
}

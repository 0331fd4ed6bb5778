using System.Collections.Concurrent;
using System.Security.Cryptography;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// The client's connection to the game server. Sends requests, applies server messages in order, and reconnects after a loss.
/// </summary>
public sealed partial class SocketManager : Component, IUpdate, ILateUpdate, IRequestSender
{
    const float HeartbeatIntervalSeconds = 10;

    /// <summary>The connection counts as lost after this long without any frame, or without an awaited reply.</summary>
    const float SilenceTimeoutSeconds = 30, ReplyTimeoutSeconds = 15;

    readonly ConcurrentQueue<(ServerConnection? Source, string Text)> incoming = new();
    readonly List<(string[] Request, string? Id)> outgoing = [];
    ServerConnection? connection;
    double lastFrameAt, lastHeartbeatAt, requestSentAt;

    /// <summary>The code of the request that the loading indicator is waiting for.</summary>
    string? awaited;

    public static SocketManager instance => World.Current.Service<SingleInstance<SocketManager>>().Get(keep: true);

    /// <summary>The request to resend after a reconnect.</summary>
    public ResendSendSave Resend { get; } = new();

    /// <summary>The fields most recently passed to <see cref="SendMsg"/>, even if that request was dropped.</summary>
    public string[] LastRequest { get; private set; } = [];

    /// <summary>
    /// The id of <see cref="LastRequest"/>, by which the server recognises it when it is resent. Null if it may not be resent.
    /// </summary>
    internal string? LastRequestId { get; private set; }

    public bool Connected => connection is { IsOpen: true };

    /// <summary>While set, received frames stay queued. Tests use it to simulate a slow server.</summary>
    public bool IsReceivingPaused { get; set; }

    /// <summary>Whether requests reach the server. While this is false, they are dropped.</summary>
    public bool IsLoggedIn => Connected && !isLoggedOut;

    /// <summary>Open connections and their byte counts. Lets a test detect data that is still in flight.</summary>
    public (int Connections, long BytesSent, long BytesReceived) Traffic =>
        connection is { IsOpen: true } open ? (1, open.BytesSent, open.BytesReceived) : default;

    /// <summary>Raised for every outgoing request. For tests and tools.</summary>
    public event Action<string[]>? Sending;

    /// <summary>
    /// Sends a request: the code followed by its fields. Most requests show the loading indicator until the reply arrives.
    /// Without a connection, the request is dropped and recovery starts.
    /// </summary>
    public void SendMsg(string[] datas) =>
        SendMsg(datas, SocketMessage.IsResendable(datas) ? RandomNumberGenerator.GetHexString(16, lowercase: true) : null);

    /// <summary>Sends a request under the id of an earlier one, so that the server does not run both.</summary>
    /// <inheritdoc cref="SendMsg(string[])"/>
    internal void SendMsg(string[] datas, string? id)
    {
        LastRequest = datas;
        LastRequestId = id;
        if (IsLoggedIn)
        {
            Send(datas, id);
            if (DiamondSpending.EventNameFor(datas) is { } unit) AdManager.Instance.TrackGemBuyEvent(unit);
        }
        else if (!isLoggedOut)
        {
            Disconnect();
        }
    }

    void Send(string[] datas, string? id = null)
    {
        if (!SocketMessage.IsSilent(datas))
        {
            awaited = datas[0];
            requestSentAt = Now;
            LoadingHubWindow.Show();
        }
        outgoing.Add((datas, id));
    }

    /// <summary>Queues a message after those received from the server. Thread-safe.</summary>
    public void AddMessage(string text) => incoming.Enqueue((null, text));

    /// <summary>Handles a server message or a connection status message.</summary>
    public void HandleMsg(string text)
    {
        switch (Framing.SplitFrame(text))
        {
            case []: break;
            case [SignedIn]: Connect(); break;
            case ["0", "1"]: Login(); break;
            case ["0", ..] or [ServerConnection.Ended]: Disconnect(); break;
            case var frame: HandleFrame(frame); break;
        }
    }

    public void Update()
    {
        // With a simulated clock, wait for the connection attempt so that runs are deterministic.
        if (!World.Host.IsRealTime) connection?.Opening.Wait();
        for (var count = IsReceivingPaused ? 0 : incoming.Count; count > 0 && incoming.TryDequeue(out var next); count--)
            if (next.Source == null || next.Source == connection)
                HandleMsg(next.Text);
        if (Connected) CheckTimeouts();
    }

    /// <summary>Requests are sent at the end of the frame, so a reply never arrives before the next frame.</summary>
    public void LateUpdate()
    {
        foreach (var (request, id) in outgoing)
        {
            Sending?.Invoke(request);
            if (id != null) connection?.Write(Framing.Request([SocketMessage.Net_requestId, id]));
            connection?.Write(Framing.Request(request));
        }
        outgoing.Clear();
    }

    protected override void Awake()
    {
        World.SetService<IRequestSender>(this);
        ServerMessages.Instance.Listen<LoginReply>(this, (_, _) => OnLoggedIn());
        ServerMessages.Instance.Listen<SaveNotice>(this, (notice, _) => SaveDialogs.Show(notice));
    }

    protected override void OnDestroy() => connection?.Close();

    double Now => World.Time.RealNow;

    void HandleFrame(string[] fields)
    {
        lastFrameAt = Now;
        isRefused |= fields is [SocketMessage.Net_refused, Refusal.LoginFailed, ..];
        var answered = Message.AnsweredBy(fields);
        if (fields[0] is SocketMessage.Net_refused or SocketMessage.Net_loginReply || answered == awaited) StopWaiting();
        ServerMessages.Apply(fields);
        if (fields[0] == SocketMessage.Net_loginReply && isLoggedOut) Disconnect();
        Bus.Fire(Msg.ServerReturn, answered ?? "null");
    }

    void StopWaiting()
    {
        if (awaited == null) return;
        awaited = null;
        LoadingHubWindow.Hide();
    }

    void CheckTimeouts()
    {
        if (Now - lastFrameAt > SilenceTimeoutSeconds || awaited != null && Now - requestSentAt > ReplyTimeoutSeconds)
        {
            Disconnect();
        }
        else if (Now - lastHeartbeatAt > HeartbeatIntervalSeconds)
        {
            lastHeartbeatAt = Now;
            Send([SocketMessage.Net_heart]);
        }
    }
}

using System.Collections.Concurrent;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// The game's connection to its server. It sends requests, hands what the server says to the game in the order in which it
/// came, and comes back by itself or at the player's wish when the connection is lost.
/// </summary>
public sealed partial class SocketManager : Component, IUpdate, ILateUpdate, IRequestSender
{
    /// <summary>Seconds between two signs of life.</summary>
    const float HeartbeatEvery = 10;

    /// <summary>Seconds without any frame, and without an awaited answer, after which the connection counts as lost.</summary>
    const float MostSilence = 30, MostPatience = 15;

    readonly ConcurrentQueue<(ServerLine? Line, string Text)> arrived = new();
    readonly List<string[]> leaving = [];
    ServerLine? line;
    double heardAt, beatAt, askedAt;

    /// <summary>The request whose answer the loading indicator waits for.</summary>
    string? awaited;

    public static SocketManager instance => World.Current.Service<OneOf<SocketManager>>().Get(keep: true);

    /// <summary>What is sent again after a loss.</summary>
    public ResendSendSave Resend { get; } = new();

    public bool Connected => line is { IsOpen: true };

    /// <summary>Open connections, and the bytes sent and taken in on them, for who wants to know what is on its way.</summary>
    public (int Connections, long BytesSent, long BytesReceived) Traffic =>
        line is { IsOpen: true } open ? (1, open.BytesSent, open.BytesHeard) : default;

    /// <summary>Hears every request that goes out, for programs that watch a game.</summary>
    public event Action<string[]>? Sending;

    /// <summary>
    /// Sends a request: its code and then its fields. Most requests show the loading indicator until they are answered. While
    /// there is no connection the request is dropped, and the way back is begun.
    /// </summary>
    public void SendMsg(string[] datas)
    {
        if (Connected && !isAway)
        {
            Send(datas);
            if (DiamondSpending.In(datas) is { } unit) AdManager.Instance.TrackGemBuyEvent(unit);
        }
        else if (!isAway)
        {
            Disconnect();
        }
    }

    void Send(string[] datas)
    {
        if (!SocketMessage.IsSilent(datas))
        {
            (awaited, askedAt) = (datas[0], Now);
            LoadingHubWindow.Show();
        }
        leaving.Add(datas);
    }

    /// <summary>Puts a line behind those that the server has sent. Any thread may do it.</summary>
    public void AddMessage(string text) => arrived.Enqueue((null, text));

    /// <summary>Deals with a line: what the server says, or what the connection says of itself.</summary>
    public void HandleMsg(string text)
    {
        switch (Framing.SplitFrame(text))
        {
            case []: break;
            case [SignedIn]: Connect(); break;
            case ["0", "1"]: Login(); break;
            case ["0", ..] or [ServerLine.Ended]: Disconnect(); break;
            case var frame: HandleFrame(frame); break;
        }
    }

    public void Update()
    {
        // A game without a real clock waits for what happens beside it, so that its runs repeat exactly.
        if (!World.Host.IsRealTime) line?.Opening.Wait();
        for (var count = arrived.Count; count > 0 && arrived.TryDequeue(out var next); count--)
            if (next.Line == null || next.Line == line)
                HandleMsg(next.Text);
        if (Connected) Watch();
    }

    /// <summary>What was asked for in a frame goes out at its end, so that no answer comes before the next one.</summary>
    public void LateUpdate()
    {
        foreach (var request in leaving)
        {
            Sending?.Invoke(request);
            line?.Write(Framing.Request(request));
        }
        leaving.Clear();
    }

    protected override void Awake()
    {
        World.SetService<IRequestSender>(this);
        ServerMessages.Instance.Listen<LoginReply>(this, (_, _) => Arrive());
    }

    protected override void OnDestroy() => line?.Close();

    double Now => World.Time.RealNow;

    void HandleFrame(string[] fields)
    {
        heardAt = Now;
        isRefused |= fields is [SocketMessage.Net_refused, Refusal.LoginFailed, ..];
        var answered = Message.AnsweredBy(fields);
        if (fields[0] is SocketMessage.Net_refused or SocketMessage.Net_loginReply || answered == awaited) StopWaiting();
        ServerMessages.Apply(fields);
        if (fields[0] == SocketMessage.Net_loginReply && isAway) Disconnect();
        Bus.Fire("Msg_ServerReturn", answered ?? "null");
    }

    void StopWaiting()
    {
        if (awaited == null) return;
        awaited = null;
        LoadingHubWindow.Hide();
    }

    void Watch()
    {
        if (Now - heardAt > MostSilence || awaited != null && Now - askedAt > MostPatience)
        {
            Disconnect();
        }
        else if (Now - beatAt > HeartbeatEvery)
        {
            beatAt = Now;
            Send([SocketMessage.Net_heart]);
        }
    }
}

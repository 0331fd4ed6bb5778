using Quarnel.Rules;
using ServerPlayer = Quarnel.Server.Player;

namespace Quarnel.Play;

/// <summary>The server and the connection to it.</summary>
public sealed partial class GameFixture
{
    /// <summary>A port on which nothing listens.</summary>
    const string DeadAddress = "127.0.0.1:1";

    const float RewardTimeoutSeconds = 10;

    public SocketManager Socket => SocketManager.instance;

    /// <summary>Sends a request without a window and runs the game until its reply has been applied.</summary>
    public void Send(string code, params string[] fields)
    {
        Socket.SendMsg([code, .. fields]);
        Run(2 * FrameSeconds);
    }

    /// <summary>Sends a tester command, such as "AddCash||5000".</summary>
    public void Command(string command) => Send(SocketMessage.Net_testerCommand, command);

    /// <summary>
    /// Until the result is disposed, the server handles requests but the game receives nothing. Disposing it delivers the
    /// replies and lets the game react.
    /// </summary>
    public IDisposable HoldReplies()
    {
        Socket.IsReceivingPaused = true;
        return new Release(this);
    }

    /// <summary>
    /// Breaks the connection once. Replies that the game has not applied yet are lost; it may reconnect at once.
    /// </summary>
    public void DropConnection()
    {
        session.WaitUntilIdle();
        Socket.Disconnect();
        Socket.IsReceivingPaused = false;
        Frame();
    }

    /// <summary>Breaks the connection and keeps the server unreachable until <see cref="RestoreConnection"/>.</summary>
    public void CutConnection()
    {
        Socket.SetIp(DeadAddress);
        DropConnection();
        WaitUntil(IsOpen<MessageBox>, description: "the game to report the lost connection");
    }

    /// <summary>Makes the server reachable again, taps "Try again", and returns once the game is back.</summary>
    public void RestoreConnection()
    {
        Socket.SetIp(session.Server.GameAddress);
        Tap(Get<MessageBox>().yesButton, wait: 0);
        WaitForMessage(Msg.Reconnect);
        React(ReactionSeconds);
    }

    /// <summary>Fails unless the client has the server's cash, diamonds, gold and goods.</summary>
    /// <param name="includePending">
    /// Counts rewards that still wait to fly into the HUD. By default the game runs until there are none, and fails if one stays.
    /// </param>
    public void AssertBalancesMatchServer(bool includePending = false)
    {
        if (!includePending)
            WaitUntil(() => Map.TempCash == 0 && Player.TempDiamond == 0, RewardTimeoutSeconds, "rewards to reach the HUD");
        DeliverReplies();
        var goods = Player.MaterialDic.Select(entry => KeyValuePair.Create(int.Parse(entry.Key), (long)entry.Value.Held));
        var client = Describe(Map.CashNum + Map.TempCash, Player.m_diamondNum + Player.TempDiamond, Player.m_goldNum, goods);
        var server = OnServer(player => Describe(player.Venue.Cash, player.Diamonds, player.Gold, player.Materials));
        if (client != server) FailIf($"the balances differ\n  client: {client}\n  server: {server}");

        static string Describe(long cash, long diamonds, long gold, IEnumerable<KeyValuePair<int, long>> goods) =>
            $"cash {cash}, diamonds {diamonds}, gold {gold}, goods " +
            string.Join(' ', goods.Where(entry => entry.Value != 0).OrderBy(entry => entry.Key));
    }

    /// <summary>Reads the server's record of the player, after it has handled all requests.</summary>
    internal T OnServer<T>(Func<ServerPlayer, T> read)
    {
        session.WaitUntilIdle();
        return session.Server.WithPlayer(session.Account, read);
    }

    /// <summary>Changes the server's record. The client is not notified, which is a way to provoke a refusal.</summary>
    internal void OnServer(Action<ServerPlayer> change) => OnServer(player =>
    {
        change(player);
        return player.IsChanged = true;
    });

    /// <summary>Releases held replies and makes the server reachable, without reconnecting or running a frame.</summary>
    internal void EndDisturbances()
    {
        Socket.IsReceivingPaused = false;
        Socket.SetIp(session.Server.GameAddress);
    }

    /// <summary>Opens the player database as another program would.</summary>
    internal Server.Database OpenSaves() => new(session.SavesPath);

    /// <summary>Saves the game and copies the database, so that the desktop program can start from it.</summary>
    internal void CopySaveTo(string folder)
    {
        TrySave();
        Directory.CreateDirectory(folder);
        foreach (var file in Directory.GetFiles(Path.GetDirectoryName(session.SavesPath)!, "players.db*"))
            File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
    }

    internal bool TrySave() => session.Server.TrySave();

    internal string ExportPlayer()
    {
        session.WaitUntilIdle();
        return session.Server.WritePlayer(session.Account);
    }

    /// <summary>Runs frames of no length until one of them sends no request.</summary>
    void DeliverReplies()
    {
        const int MaxRoundTrips = 20;
        for (int round = 0, sent = -1; round < MaxRoundTrips && sent != Recorder.Requests.Count; round++)
        {
            sent = Recorder.Requests.Count;
            Frame(0);
        }
    }

    sealed class Release(GameFixture game) : IDisposable
    {
        public void Dispose()
        {
            game.Socket.IsReceivingPaused = false;
            if (!game.hasFailed) game.React(ReactionSeconds);
        }
    }
}

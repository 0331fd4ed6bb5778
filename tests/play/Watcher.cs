using Quarnel.Engine;

namespace Quarnel.Play;

/// <summary>Keeps what a game said while it was played: its messages and its log.</summary>
sealed class Watcher : IDisposable
{
    readonly Action<LogLevel, string> before = Log.Sink;
    readonly List<string> messages = [];
    int taken;

    public Watcher(TextWriter? logFile)
    {
        Log.Sink = (level, text) =>
        {
            // The server writes from threads of its own.
            lock (Problems)
            {
                if (level == LogLevel.Error || text.Contains("Exception", StringComparison.Ordinal)) Problems.Add(text);
                logFile?.WriteLine(text);
            }
        };
    }

    /// <summary>Log lines that tell of an error, a missing asset or an exception.</summary>
    public List<string> Problems { get; } = [];

    /// <summary>What the game has asked its server for, oldest first.</summary>
    public List<string[]> Sent { get; } = [];

    public void Hear(MsgDispatcher bus, SocketManager socket)
    {
        bus.Fired += (name, _) => messages.Add(name);
        socket.Sending += Sent.Add;
    }

    /// <summary>Marks the begin of a step; messages from there on are later ones.</summary>
    public int Begin() => messages.Count;

    /// <summary>
    /// Whether a message has come since a step began. Each message answers one wait, so that two waits in a row need two.
    /// </summary>
    public bool Take(string message, int since)
    {
        var at = messages.IndexOf(message, Math.Max(since, taken));
        if (at < 0) return false;
        taken = at + 1;
        return true;
    }

    public void Dispose() => Log.Sink = before;
}

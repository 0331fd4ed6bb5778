namespace Quarnel.Play;

/// <summary>Records the bus messages and requests of a game, oldest first and across restarts.</summary>
sealed class Recorder
{
    public List<(string Name, object[] Args)> Messages { get; } = [];

    public List<string[]> Requests { get; } = [];

    /// <summary>Starts recording the game that runs on this thread.</summary>
    public void Attach()
    {
        MsgDispatcher.GetInstance().Fired += (name, args) => Messages.Add((name, args));
        SocketManager.instance.Sending += Requests.Add;
    }

    /// <summary>Forgets everything. The arguments of old messages keep the scenes of earlier runs alive.</summary>
    public void Clear()
    {
        Messages.Clear();
        Requests.Clear();
    }

    /// <summary>The index of the first message of that name at or after an index; −1 if there is none.</summary>
    public int IndexOf(string message, int from) => Messages.FindIndex(from, fired => fired.Name == message);
}

using System.Collections.Concurrent;

namespace Quarnel.Engine;

/// <summary>
/// The way into the game from outside its thread: callbacks of the host by name with one text, and any other step that has
/// to run on the game's thread. Both run at the start of the next frame, in the order in which they came.
/// </summary>
public sealed class HostBridge : IFrameWork
{
    readonly ConcurrentQueue<Action> arrived = new();
    readonly Dictionary<string, Action<string>> receivers = [];

    public Phase Phase => Phase.Input;

    /// <summary>Sets who gets the callbacks of that name.</summary>
    public void On(string name, Action<string> receiver) => receivers[name] = receiver;

    public void Off(string name) => receivers.Remove(name);

    /// <summary>May be called on any thread.</summary>
    public void Receive(string name, string text) => Post(() =>
    {
        if (receivers.TryGetValue(name, out var receiver)) receiver(text);
        else Log.Warning($"Nobody listens to the host's {name}");
    });

    /// <summary>Runs a step on the game's thread. May be called on any thread.</summary>
    public void Post(Action step) => arrived.Enqueue(step);

    public void RunFrame(World world)
    {
        for (var count = arrived.Count; count > 0 && arrived.TryDequeue(out var step); count--)
        {
            try
            {
                step();
            }
            catch (Exception error)
            {
                Log.Error($"A step from outside the game failed: {error}");
            }
        }
    }
}

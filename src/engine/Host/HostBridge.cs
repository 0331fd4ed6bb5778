using System.Collections.Concurrent;

namespace Quarnel.Engine;

/// <summary>
/// Passes calls from other threads to the game thread: named host callbacks with one string argument, and arbitrary actions. Both
/// run at the start of the next frame, in order of arrival.
/// </summary>
public sealed class HostBridge : IFrameService
{
    readonly ConcurrentQueue<Action> pending = new();
    readonly Dictionary<string, Action<string>> receivers = [];

    public Phase Phase => Phase.Input;

    /// <summary>Sets the receiver of the callbacks with that name.</summary>
    public void On(string name, Action<string> receiver) => receivers[name] = receiver;

    /// <summary>May be called on any thread.</summary>
    public void Receive(string name, string text) => Post(() =>
    {
        if (receivers.TryGetValue(name, out var receiver)) receiver(text);
        else Log.Warning($"No receiver is registered for the host callback {name}");
    });

    /// <summary>Runs an action on the game thread. May be called on any thread.</summary>
    public void Post(Action action) => pending.Enqueue(action);

    public void RunFrame(World world)
    {
        for (var count = pending.Count; count > 0 && pending.TryDequeue(out var action); count--)
        {
            try
            {
                action();
            }
            catch (Exception error)
            {
                Log.Error($"An action posted to the game thread failed: {error}");
            }
        }
    }
}

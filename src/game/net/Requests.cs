using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Sends the requests that a tap causes, at most one per code at a time, so that a double tap is never charged twice. Use
/// <see cref="Post"/> for requests that may overlap.
/// </summary>
public sealed class Requests : IFrameService, IMsgReceiver
{
    /// <summary>The server does not answer a silent request that it refuses.</summary>
    const float TimeoutSeconds = 15;

    readonly List<Pending> pending = [];

    public Requests() => Bus.Subscribe(this, Msg.ServerReturn, Msg.RequestRefused, Msg.ConnectionLost);

    /// <summary>After all server messages of the frame, because a reply can consist of several.</summary>
    Phase IFrameService.Phase => Phase.Tweens;

    /// <summary>Whether a request with this code is waiting for its reply.</summary>
    public static bool IsPending(string code) =>
        World.Current.Service<Requests>().pending.Exists(request => request.Code == code);

    /// <summary>Whether a request that a tap has caused, or that the player has paid for, is still unanswered.</summary>
    public static bool AreUnanswered => SocketManager.instance is { IsLoggedIn: true } socket
        && (socket.Resend.sendType != "" || World.Current.Service<Requests>().pending.Count > 0);

    /// <summary>
    /// Sends a request, or returns false if one with the same code is pending. Exactly one of the callbacks runs
    /// later, unless the owner has been destroyed by then.
    /// </summary>
    /// <param name="request">The code followed by its fields.</param>
    /// <param name="onAccepted">Runs after the reply has changed the player state.</param>
    /// <param name="onFailed">Runs after a refusal, a lost connection or a timeout.</param>
    public static bool Send(Component owner, string[] request, Action? onAccepted = null, Action? onFailed = null)
    {
        if (IsPending(request[0])) return false;
        var socket = SocketManager.instance;
        var deadline = owner.World.Time.RealNow + TimeoutSeconds;
        owner.World.Service<Requests>().pending.Add(new Pending(owner, request[0], deadline, onAccepted, onFailed)
        {
            IsAccepted = socket.IsLoggedIn ? null : false,
        });
        socket.SendMsg(request);
        return true;
    }

    /// <summary>Sends a request without the guard and without callbacks.</summary>
    /// <inheritdoc cref="Send" path="/param[@name='request']"/>
    public static void Post(params string[] request) => World.Current.ServiceOrNull<IRequestSender>()?.SendMsg(request);

    bool IMsgReceiver.OnMsgHandler(string msgName, object[] args)
    {
        foreach (var request in pending)
            if (msgName == Msg.ConnectionLost || request.Code.Equals(args[0]))
                request.IsAccepted ??= msgName == Msg.ServerReturn;
        return false;
    }

    void IFrameService.RunFrame(World world)
    {
        // Callbacks may send further requests; those are handled from the next frame on.
        for (int i = 0, count = pending.Count; i < count; i++)
        {
            var request = pending[i];
            if (request.IsAccepted == null && world.Time.RealNow < request.Deadline) continue;
            pending.RemoveAt(i--);
            count--;
            if (request.Owner.IsAlive()) (request.IsAccepted == true ? request.OnAccepted : request.OnFailed)?.Invoke();
        }
    }

    sealed record Pending(Component Owner, string Code, double Deadline, Action? OnAccepted, Action? OnFailed)
    {
        /// <summary>Null until the outcome is known.</summary>
        public bool? IsAccepted { get; set; }
    }
}

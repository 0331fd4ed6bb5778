using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>
/// After a reconnect, the client resends the request whose reply it is waiting for. If only the reply was lost, the request must
/// not run twice. The client gives such a request an id; without one, an equal request soon after a login is taken for a repeat.
/// Accepted requests are saved with the player, so a restart keeps both a request and its effect, or neither.
/// </summary>
sealed class Repeats
{
    /// <summary>A client that has not repeated a request this long after its login is not going to.</summary>
    const int MaxSecondsAfterLogin = 15;

    /// <summary>A client that is still connected this long after a request has received the reply.</summary>
    const int ReplyConfirmedSeconds = 60;

    /// <summary>After a longer absence, the login of a client without ids is taken for a new start of the game.</summary>
    const int MaxOfflineSeconds = 600;

    /// <summary>The codes in <see cref="Unconfirmed"/> that date from an earlier connection.</summary>
    HashSet<string> expected = [];

    long loggedInAt;

    /// <summary>The last accepted request of each code, for as long as its reply may have been lost.</summary>
    public SortedDictionary<string, AcceptedRequest> Unconfirmed { get; set; } = [];

    public void OnLogin(long now, long lastSeenAt)
    {
        if (now - lastSeenAt >= MaxOfflineSeconds) Forget(code => Unconfirmed[code].Id == null);
        expected = [.. Unconfirmed.Keys];
        loggedInAt = now;
    }

    /// <summary>
    /// Call for everything that the client sends. Only traffic expires a request: time alone proves nothing, because the server
    /// may take minutes to notice a dead connection.
    /// </summary>
    public void OnClientTraffic(long now)
    {
        if (Unconfirmed.Count > 0) Forget(IsConfirmed);

        bool IsConfirmed(string code) => expected.Contains(code)
            ? now - loggedInAt > MaxSecondsAfterLogin
            : now - Unconfirmed[code].At > ReplyConfirmedSeconds;
    }

    /// <summary>Runs the request's handler, or replays the stored reply if the request is a repeat.</summary>
    /// <param name="id">The id that the client has given the request, or null.</param>
    public Answer? Serve(Player player, RequestMethod method, string[] request, string? id)
    {
        if (!SocketMessage.IsResendable(request)) return method.Run(player, request);
        var code = request[0];
        var fields = method.WithoutCounter(request);
        var isRepeat = Unconfirmed.TryGetValue(code, out var earlier)
            && (id == null ? expected.Contains(code) && earlier.Matches(fields) : earlier.Id == id);
        var answer = isRepeat ? earlier!.Replay(player) : method.Run(player, request);
        expected.Remove(code);
        Unconfirmed[code] = AcceptedRequest.Of(fields, answer, player.Server.Now, id);
        return answer;
    }

    void Forget(Func<string, bool> isDone)
    {
        foreach (var code in Unconfirmed.Keys.Where(isDone).ToList())
        {
            Unconfirmed.Remove(code);
            expected.Remove(code);
        }
    }
}

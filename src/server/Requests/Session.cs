using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>The protocol state of one connection: a login, followed by that player's requests.</summary>
sealed class Session(ServerState server, RequestTable requests, LoginService logins, Connection connection)
{
    const int MaxIdLength = 32;

    Player? player;

    /// <summary>The id that the client has given its next request.</summary>
    string? requestId;

    public void Handle(string[] fields)
    {
        if (player?.Connection == connection) player.Repeats.OnClientTraffic(server.Now);
        if (fields[0] == SocketMessage.Net_heart) Send(Answer.Acknowledged, fields[0]);
        else if (player == null) Login(fields);
        else if (player.Connection != connection) return;
        else if (fields is [SocketMessage.Net_requestId, { Length: > 0 and <= MaxIdLength } id]) requestId = id;
        else Serve(player, fields);
    }

    public void End()
    {
        if (player?.Connection == connection) logins.LogOut(player);
    }

    void Login(string[] fields)
    {
        if (fields is not [SocketMessage.Net_login or SocketMessage.Net_loginToken, var secret])
        {
            connection.Close();
            return;
        }
        try
        {
            player = fields[0] == SocketMessage.Net_login ? logins.OpenAccount(secret) : logins.OpenToken(secret);
            logins.LogIn(player, connection);
        }
        catch (Exception error)
        {
            if (error is not RefusedException) server.Log($"{fields[0]} {error}");
            connection.Send([new Refused(Refusal.LoginFailed, Message.CodeNumber(fields[0])).ToFields()]);
            connection.End();
        }
    }

    void Serve(Player player, string[] fields)
    {
        player.BookSleep();
        player.FinishDueBuildings();
        player.ClearChanges();
        player.IsChanged = true;
        var method = fields.Length <= Framing.MaxRequestFields ? requests.Find(fields) : null;
        try
        {
            if (method == null) throw Refuse.BadRequest;
            var answer = player.Repeats.Serve(player, method, fields, requestId);
            if (answer != null) Send(answer, fields[0]);
        }
        catch (RefusedException refused)
        {
            server.Log($"{CodeOf(fields)} {player.Id} {refused.Word}");
            var sendsRefusal = method?.Request.SendsRefusal ?? false;
            if (sendsRefusal || !SocketMessage.IsSilent(fields)) SendRefusal(refused.Word, fields);
        }
        catch (Exception error)
        {
            // A bug in a handler must not leave the client waiting or stop the server.
            server.Log($"{CodeOf(fields)} {player.Id} {error}");
            SendRefusal(Refusal.BadRequest, fields);
        }
        finally
        {
            requestId = null;
        }
    }

    void Send(Answer answer, string code)
    {
        // Codes from 7060 to 706f belong to the activity map, whose messages have codes of their own.
        var activity = code.StartsWith("706", StringComparison.Ordinal);
        connection.Send(answer.Messages().Select(part =>
            part.Message.ToFields(part.IsPrimary ? code : Message.NoRequest, activity)));
    }

    void SendRefusal(string word, string[] fields) =>
        connection.Send([new Refused(word, Message.CodeNumber(CodeOf(fields))).ToFields()]);

    /// <summary>The request's code, or <see cref="Message.NoRequest"/> if the code is unknown.</summary>
    string CodeOf(string[] fields) => requests.Knows(fields[0]) ? fields[0] : Message.NoRequest;
}

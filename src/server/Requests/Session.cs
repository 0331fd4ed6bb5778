using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>What one connection has asked for: first the login, then the player's requests.</summary>
sealed class Session(World world, RequestTable requests, Entrance entrance, Connection connection)
{
    Player? player;

    public void Handle(string[] fields)
    {
        if (fields[0] == SocketMessage.Net_heart) Tell(Answer.Acknowledged, fields[0]);
        else if (player == null) Login(fields);
        else if (player.Connection == connection) Serve(player, fields);
    }

    public void End()
    {
        if (player?.Connection == connection) entrance.Leave(player);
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
            player = fields[0] == SocketMessage.Net_login ? entrance.OpenAccount(secret) : entrance.OpenToken(secret);
            entrance.Arrive(player, connection);
        }
        catch (Exception error)
        {
            if (error is not RefusedException) world.Log($"{fields[0]} {error}");
            connection.Send([new Refused(Refusal.LoginFailed, Message.CodeNumber(fields[0])).ToFields()]);
            connection.End();
        }
    }

    void Serve(Player player, string[] fields)
    {
        player.Settle();
        player.ForgetChanges();
        player.IsChanged = true;
        var method = fields.Length <= Framing.RequestFields ? requests.Find(fields) : null;
        try
        {
            if (method == null) throw Refuse.BadRequest;
            var answer = player.Repeats.Serve(method, fields, world.Now);
            if (answer != null) Tell(answer, fields[0]);
        }
        catch (RefusedException refused)
        {
            world.Log($"{CodeOf(fields)} {player.Id} {refused.Word}");
            var isTold = method?.Request.TellsRefusal ?? false;
            if (isTold || !SocketMessage.IsSilent(fields)) TellRefusal(refused.Word, fields);
        }
        catch (Exception error)
        {
            // A fault of ours must not leave the client waiting, nor end the game of everybody else.
            world.Log($"{CodeOf(fields)} {player.Id} {error}");
            TellRefusal(Refusal.BadRequest, fields);
        }
    }

    void Tell(Answer answer, string code)
    {
        // Codes from 7060 to 706f belong to the activity map, whose messages have codes of their own.
        var activity = code.StartsWith("706", StringComparison.Ordinal);
        connection.Send(answer.Messages().Select(part => part.Message.ToFields(part.IsNaming ? code : "0000", activity)));
    }

    void TellRefusal(string word, string[] fields) =>
        connection.Send([new Refused(word, Message.CodeNumber(CodeOf(fields))).ToFields()]);

    /// <summary>The request's code, "0000" for what is none.</summary>
    string CodeOf(string[] fields) => requests.Knows(fields[0]) ? fields[0] : "0000";
}

using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>What one connection has asked for: first the login, then the player's requests.</summary>
sealed class Session(World world, RequestTable requests, Entrance entrance, Connection connection, Action<string> log)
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
        catch (RefusedException refused)
        {
            connection.Send([new Refused(refused.Word, Message.CodeNumber(fields[0])).ToFields()]);
            connection.End();
        }
    }

    void Serve(Player player, string[] fields)
    {
        player.Settle();
        var method = fields.Length <= Framing.RequestFields ? requests.Find(fields) : null;
        try
        {
            if (method == null) throw Refuse.BadRequest;
            var answer = player.Repeats.Answer(method, fields, world.Now);
            if (answer != null) Tell(answer, fields[0]);
        }
        catch (RefusedException refused)
        {
            log($"{fields[0]} {player.Id} {refused.Word}");
            var isTold = method?.Request.TellsRefusal ?? false;
            if (isTold || !SocketMessage.IsSilent(fields)) connection.Send([new Refused(refused.Word, NumberOf(fields[0])).ToFields()]);
        }
        player.IsChanged = true;
    }

    void Tell(Answer answer, string code)
    {
        // Codes from 7060 to 706f belong to the activity map, whose messages have codes of their own.
        var activity = code.StartsWith("706", StringComparison.Ordinal);
        connection.Send(answer.Messages().Select(part => part.Message.ToFields(part.IsNaming ? code : "0000", activity)));
    }

    /// <summary>The refused code as a number; 0 for what is no code at all.</summary>
    string NumberOf(string code) => requests.Codes.Contains(code) ? Message.CodeNumber(code) : "0";
}

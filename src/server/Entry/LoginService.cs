/*
 * Turns an account or a login token into a player and ties that player to a connection. OpenToken
 * redeems the token and continues through OpenAccount, so both ways in pass the same account check
 * before GetPlayer runs.
 */
using System.Text.RegularExpressions;
using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>Logs players in and out.</summary>
sealed partial class LoginService(ServerState server, Tokens tokens)
{
    public static bool IsAccount(string text) => AccountPattern().IsMatch(text);

    public Player OpenAccount(string account) => IsAccount(account) ? server.GetPlayer(account) : throw Refuse.LoginFailed;

    public Player OpenToken(string token) => OpenAccount(tokens.Redeem(token) ?? throw Refuse.LoginFailed);

    /// <summary>
    /// Attaches the connection and sends the full player state. Closes the player's previous connection, if any.
    /// </summary>
    public void LogIn(Player player, Connection connection)
    {
        if (player.Connection is { } older)
        {
            // The old session is ended and saved before the player is attached to the new
            // connection.
            LogOut(player);
            older.Close();
        }
        connection.Send(player.LogIn(connection).Select(message => message.ToFields(activity: player.Venue.IsActivity)));
        // Sent after the full state, as a separate answer that repeats the mini-game's last
        // purchase.
        if (player.MiniGame?.LastPurchase is { } purchase) player.SendAnswer(SocketMessage.Net_RepairPipesHint, purchase);
    }

    public void LogOut(Player player)
    {
        player.LogOut();
        server.Saver.TrySave(player);
    }

    /// <summary>
    /// Unlike $, \z does not accept a line break after the account.
    /// </summary>
    [GeneratedRegex(@"^[A-Za-z0-9_-]{16,64}\z")]
    private static partial Regex AccountPattern();
}

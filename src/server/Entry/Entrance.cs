using System.Text.RegularExpressions;

namespace Quarnel.Server;

/// <summary>Lets players in and out.</summary>
sealed partial class Entrance(World world, Tokens tokens)
{
    public static bool IsAccount(string text) => AccountForm().IsMatch(text);

    public Player OpenAccount(string account) => IsAccount(account) ? world.PlayerOf(account) : throw Refuse.LoginFailed;

    public Player OpenToken(string token) => OpenAccount(tokens.Redeem(token) ?? throw Refuse.LoginFailed);

    /// <summary>Connects a player and tells the client everything. An older connection of the same player is closed.</summary>
    public void Arrive(Player player, Connection connection)
    {
        if (player.Connection is { } older)
        {
            Leave(player);
            older.Close();
        }
        connection.Send(player.Arrive(connection).Select(message => message.ToFields(activity: player.Venue.IsActivity)));
    }

    public void Leave(Player player)
    {
        player.Leave();
        world.Save([player]);
    }

    [GeneratedRegex(@"^[A-Za-z0-9_-]{16,64}\z")]
    private static partial Regex AccountForm();
}

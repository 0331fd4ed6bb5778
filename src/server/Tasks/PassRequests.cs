/*
 * Hands out the reward of a pass level the player has reached, once per level, from the Level row
 * for that level and the current map.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

sealed class PassRequests(ServerState server)
{
    /// <summary>Claims a pass level. Some levels also raise the map's earnings permanently.</summary>
    [Request(Net_GetPassportAward, "level")]
    Answer Claim(Player player, int level)
    {
        var row = server.Tables.Row("Level", "level", level, "scene", player.CurrentMap) ?? throw Refuse.NotFound;
        if (player.PassLevels.Contains(level)) throw Refuse.TaskHaveOver;
        if (level < 1 || level > player.PassLevel) throw Refuse.TaskNotFinish;
        player.PassLevels.Add(level);
        // The first positive column wins: a row with money 500 and diamonds 20 pays only the cash.
        // Materials are granted only when neither of the two is positive.
        player.Venue.Grant(
            row.Int("money") is > 0 and var cash ? new Bundle { Cash = cash }
            : row.Int("diamonds") is > 0 and var diamonds ? new Bundle { Diamonds = diamonds }
            : new Bundle { Materials = row.Pairs("material_list", "material_count_list") });
        return
        [
            Answer.AnyUpdates(player.MaterialsChanged()),
            Answer.Primary(player.Venue.Balances()),
            new PassLevels(player.PassLevelRecords()),
        ];
    }
}

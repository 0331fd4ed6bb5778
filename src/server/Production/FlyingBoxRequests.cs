/*
 * Pays out a flying box once the pause since the last one has passed, and starts the next pause.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>The treasure box that flies through the production window now and then.</summary>
sealed class FlyingBoxRequests(ServerState server)
{
    [Request(Net_C_FlightBoxReward, "1")]
    Answer Open(Player player)
    {
        // The shorter pause applies to each box: with 60 and 300 seconds, the next one is accepted
        // after 60.
        var pause = Math.Min(server.Cost(CostRow.FirstFlyingBoxSeconds), server.Cost(CostRow.NextFlyingBoxSeconds));
        if (server.Now < player.FlyingBoxAt + pause) throw Refuse.NotReady;
        player.FlyingBoxAt = server.Now;
        var box = server.Tables.Rows("Flyingtreasure").LastOrDefault();
        player.Venue.Grant(new Bundle { Diamonds = box.Int("zuan"), Cash = box.Int("gold"), Energy = box.Int("energynumber") });
        return [Answer.Primary(player.Venue.Balances()), player.EnergyHeld()];
    }
}

using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

sealed partial class Player
{
    public long FlyingBoxAt { get; set; }
}

/// <summary>The treasure box that flies through the production window now and then.</summary>
sealed class FlyingBoxRequests(World world)
{
    [Request(Net_C_FlightBoxReward, "1")]
    Answer Open(Player player)
    {
        var pause = Math.Min(world.Cost(8001), world.Cost(8002));
        if (world.Now < player.FlyingBoxAt + pause) throw Refuse.NotReady;
        player.FlyingBoxAt = world.Now;
        var box = world.Tables.Rows("Flyingtreasure").LastOrDefault();
        player.Venue.Grant(new Bundle { Diamonds = box.Int("zuan"), Cash = box.Int("gold"), Energy = box.Int("energynumber") });
        return [Answer.Naming(player.Venue.Balances()), player.EnergyHeld()];
    }
}

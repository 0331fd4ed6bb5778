using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>The wheel of the production window with its energy, and the rocket. The first field tells what is asked.</summary>
sealed class RaffleRequests(World world)
{
    const int State = 1, Drawn = 2, Raise = 4, Recharged = 7;

    const int OfferGrace = 120, BallSeconds = 600, MostOfflineBalls = 10;

    [Request(Net_C_Raffle_Production, "1 area isTutorial")]
    Answer Look(Player player, Area area, bool isTutorial) => [Tell(player, area, State, isTutorial)];

    [Request(Net_C_Raffle_Production, "2 area _")]
    Answer Draw(Player player, Area area)
    {
        var raffle = player.Raffle;
        player.RestoreEnergy();
        var isRaised = false;
        if (raffle.FreeDraws > 0) raffle.FreeDraws--;
        else if (raffle.RaisedDraws > 0) isRaised = true;
        else if (raffle.Energy >= world.Settings.EnergyDraw) raffle.Energy -= world.Settings.EnergyDraw;
        else throw Refuse.NotReady;

        var factor = raffle.Multiplier * (raffle.DoubledDraws > 0 ? 2 : 1);
        if (raffle.DoubledDraws > 0) raffle.DoubledDraws--;
        if (isRaised && --raffle.RaisedDraws == 0) raffle.Multiplier = 1;

        var wheel = new RaffleWheel(player, area);
        var segment = raffle.HasDrawn ? wheel.Draw() : RaffleWheel.FirstPrize;
        raffle.HasDrawn = true;
        var bag = wheel.Grant(segment, factor);
        player.Count(Counter.RaffleDraws);
        return
        [
            new RafflePrize(world.Tables.Rows("RecipeRoulette").ElementAtOrDefault(segment).Int("id"), bag),
            Tell(player, area, Drawn),
            Answer.AnyUpdates(player.MaterialsChanged()),
            player.Venue.Balances(),
        ];
    }

    /// <summary>Energy balls that have gathered while the production window was closed.</summary>
    [Request(Net_C_Raffle_Production, "3 area _")]
    Answer TakeOfflineBalls(Player player, Area area)
    {
        var raffle = player.Raffle;
        var balls = raffle.WindowAt == 0 ? 0 : (int)Math.Min(MostOfflineBalls, (world.Now - raffle.WindowAt) / BallSeconds);
        raffle.WindowAt = world.Now;
        player.AddEnergy(balls);
        return [new OfflineEnergy(balls), player.EnergyHeld()];
    }

    [Request(Net_C_Raffle_Production, "4 area 2")]
    Answer OfferRaise(Player player, Area area)
    {
        player.Raffle.OfferEnd = world.Now + (long)world.Cost(1016);
        return [Tell(player, area, Raise)];
    }

    [Request(Net_C_Raffle_Production, "4 area 0")]
    Answer RaiseAfterAd(Player player, Area area)
    {
        RaiseTo(player.Raffle, 2, (int)world.Cost(1013), price: () => { });
        return [Tell(player, area, Raise)];
    }

    [Request(Net_C_Raffle_Production, "4 area 1")]
    Answer RaiseForDiamonds(Player player, Area area)
    {
        RaiseTo(player.Raffle, 5, (int)world.Cost(1014), price: () => player.Venue.PayDiamonds((long)world.Cost(1015)));
        return [player.Venue.Balances(), Tell(player, area, Raise)];
    }

    [Request(Net_C_Raffle_Production, "5 area _")]
    Answer? StartRocket(Player player, Area area) => Switch(player, isOn: true);

    [Request(Net_C_Raffle_Production, "6 area _")]
    Answer? StopRocket(Player player, Area area) => Switch(player, isOn: false);

    [Request(Net_C_Raffle_Production, "7 area _")]
    Answer RechargeRocket(Player player, Area area)
    {
        player.Venue.PayDiamonds(player.Raffle.RechargePrice);
        player.Raffle.Rocket.Set(fuel: 1, player.Raffle.Rocket.IsOn, world.Now);
        return [player.Venue.Balances(), Tell(player, area, Recharged)];
    }

    [Request(Net_C_Raffle_Production, "8 area _")]
    Answer CatchBall(Player player, Area area)
    {
        if (player.Raffle.LastBallAt < world.Now)
        {
            player.Raffle.LastBallAt = world.Now;
            player.AddEnergy(world.Settings.EnergyBall);
            player.Count(Counter.EnergyBalls);
        }
        player.Raffle.WindowAt = world.Now;
        return [player.EnergyHeld()];
    }

    [Request(Net_C_Raffle_Production, "9 area _")]
    Answer? Leave(Player player, Area area)
    {
        player.Raffle.WindowAt = world.Now;
        return null;
    }

    Answer? Switch(Player player, bool isOn)
    {
        player.Raffle.Rocket.Set(Fuel(player), isOn, world.Now);
        return null;
    }

    void RaiseTo(Raffle raffle, int multiplier, int draws, Action price)
    {
        if (raffle.OfferEnd == 0 || world.Now > raffle.OfferEnd + OfferGrace) throw Refuse.NotReady;
        price();
        (raffle.Multiplier, raffle.RaisedDraws, raffle.OfferEnd) = (multiplier, draws, 0);
    }

    double Fuel(Player player) => player.Raffle.Rocket.FuelAt(world.Now, world.Cost(5001), world.Cost(5002));

    RaffleState Tell(Player player, Area area, int kind, bool isTutorial = false)
    {
        var raffle = player.Raffle;
        var settings = world.Settings;
        player.RestoreEnergy();
        raffle.WindowAt = world.Now;
        var isFree = isTutorial && player.SavePoint < Player.TutorialOver;
        raffle.RechargePrice = isFree ? 0 : (long)Math.Max(0, world.Cost(5004) - Math.Max(0, area.DiningRoomLevel - 1));
        return new RaffleState(
            kind,
            settings.EnergyMax,
            raffle.Energy,
            SecondsToFullRocket: (long)Math.Ceiling((1 - Fuel(player)) * world.Cost(5002)),
            raffle.RechargePrice,
            raffle.Multiplier,
            settings.EnergyDraw,
            raffle.FreeDraws,
            raffle.DoubledDraws,
            SpeedUpSeconds: Left(raffle.SpeedUpEnd),
            DoubleEarningsSeconds: Left(raffle.DoubleEarningsEnd),
            raffle.RaisedDraws,
            SecondsToRestore: raffle.RestoredAt + settings.EnergyRestoreSeconds - world.Now,
            OfferSeconds: Left(raffle.OfferEnd));
    }

    long Left(long end) => Math.Max(0, end - world.Now);
}

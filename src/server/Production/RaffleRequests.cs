/*
 * Serves a single request code whose operations, 1 to 9, read and change the player's Raffle.
 * Nothing here runs on a timer: offline balls, rocket fuel and offers are worked out from stored
 * times and server.Now when a request arrives. Draw takes payment, then lets RaffleWheel choose
 * and grant the prize. Raising the multiplier takes two requests: OfferRaise opens a timed offer,
 * and RaiseAfterAd or RaiseForDiamonds uses it up through RaiseTo. Replies that show the whole
 * state come from Snapshot.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>The raffle wheel, energy and rocket of the production window. The first field selects the operation.</summary>
sealed class RaffleRequests(ServerState server)
{
    /// <summary>
    /// The kind sent in RaffleState. Each value equals the operation number of the requests that it
    /// answers.
    /// </summary>
    const int State = 1, Drawn = 2, Raise = 4, Recharged = 7;

    const int OfferGraceSeconds = 120, BallSeconds = 600, MaxOfflineBalls = 10;

    [Request(Net_C_Raffle_Production, "1 area isTutorial")]
    Answer Show(Player player, Area area, bool isTutorial) => [Snapshot(player, area, State, isTutorial)];

    [Request(Net_C_Raffle_Production, "2 area _")]
    Answer Draw(Player player, Area area)
    {
        var raffle = player.Raffle;
        player.RestoreEnergy();
        var isRaised = false;
        // One source pays for the draw: a free draw first, then a raised one, and energy only when
        // both are used up.
        if (raffle.FreeDraws > 0) raffle.FreeDraws--;
        else if (raffle.RaisedDraws > 0) isRaised = true;
        else if (raffle.Energy >= server.Settings.EnergyDraw) raffle.Energy -= server.Settings.EnergyDraw;
        else throw Refuse.NotReady;

        // Computed before the counters below change, so the last raised or doubled draw still gets
        // its full factor. A multiplier of 3 with a doubled draw left gives 6.
        var factor = raffle.Multiplier * (raffle.DoubledDraws > 0 ? 2 : 1);
        if (raffle.DoubledDraws > 0) raffle.DoubledDraws--;
        if (isRaised && --raffle.RaisedDraws == 0) raffle.Multiplier = 1;

        // The same wheel draws and grants, so won fragments belong to the recipe that was next
        // when it was built. Granting after the counters are reduced keeps newly won draws for
        // later.
        var wheel = new RaffleWheel(player, area);
        var segment = wheel.Draw(isFirst: !raffle.HasDrawn);
        raffle.HasDrawn = true;
        var bag = wheel.Grant(segment, factor);
        player.Count(Counter.RaffleDraws);
        return
        [
            new RafflePrize(server.Tables.Rows("RecipeRoulette").ElementAtOrDefault(segment).Int("id"), bag),
            Snapshot(player, area, Drawn),
            Answer.AnyUpdates(player.MaterialsChanged()),
            player.Venue.Balances(),
        ];
    }

    /// <summary>Collects the energy balls that accumulated while the production window was closed.</summary>
    [Request(Net_C_Raffle_Production, "3 area _")]
    Answer CollectOfflineBalls(Player player, Area area)
    {
        var raffle = player.Raffle;
        // A WindowAt of 0 means that no time was recorded yet, so there are no balls. Whole
        // intervals count: 1,500 seconds away give 2 balls, and 6,000 or more give 10.
        var balls = raffle.WindowAt == 0 ? 0 : (int)Math.Min(MaxOfflineBalls, (server.Now - raffle.WindowAt) / BallSeconds);
        raffle.WindowAt = server.Now;
        player.AddEnergy(balls);
        return [new OfflineEnergy(balls), player.EnergyHeld()];
    }

    [Request(Net_C_Raffle_Production, "4 area 2")]
    Answer OfferRaise(Player player, Area area)
    {
        // Without this step both raise handlers are refused, because RaiseTo needs an OfferEnd
        // other than 0.
        player.Raffle.OfferEnd = server.Now + (long)server.Cost(CostRow.MultiplierOfferSeconds);
        return [Snapshot(player, area, Raise)];
    }

    [Request(Net_C_Raffle_Production, "4 area 0")]
    Answer RaiseAfterAd(Player player, Area area)
    {
        RaiseTo(player.Raffle, CostRow.AdMultiplier, CostRow.AdDraws, price: () => { });
        return [Snapshot(player, area, Raise)];
    }

    [Request(Net_C_Raffle_Production, "4 area 1")]
    Answer RaiseForDiamonds(Player player, Area area)
    {
        // The price is passed as an action so that RaiseTo can check the offer before any diamonds
        // are taken.
        RaiseTo(player.Raffle, CostRow.PaidMultiplier, CostRow.PaidDraws,
            price: () => player.Venue.PayDiamonds((long)server.Cost(CostRow.MultiplierPrice)));
        return [player.Venue.Balances(), Snapshot(player, area, Raise)];
    }

    [Request(Net_C_Raffle_Production, "5 area _")]
    Answer? StartRocket(Player player, Area area) => Switch(player, isOn: true);

    [Request(Net_C_Raffle_Production, "6 area _")]
    Answer? StopRocket(Player player, Area area) => Switch(player, isOn: false);

    [Request(Net_C_Raffle_Production, "7 area isTutorial")]
    Answer RechargeRocket(Player player, Area area, bool isTutorial)
    {
        // A full rocket costs nothing. The fuel must be read before Set overwrites it.
        if (Fuel(player) < 1) player.Venue.PayDiamonds(RechargePrice(player, area, isTutorial));
        player.Raffle.Rocket.Set(fuel: 1, player.Raffle.Rocket.IsOn, server.Now);
        return [player.Venue.Balances(), Snapshot(player, area, Recharged)];
    }

    [Request(Net_C_Raffle_Production, "8 area _")]
    Answer CatchBall(Player player, Area area)
    {
        // Without staff, one ball per second still counts. With 3 staff, a fourth ball in the same
        // second adds nothing, but the reply still reports the energy held.
        if (player.Raffle.TryCatchBall(server.Now, maxPerSecond: Math.Max(1, area.Staff.Count)))
        {
            player.AddEnergy(server.Settings.EnergyBall);
            player.Count(Counter.EnergyBalls);
        }
        // Restarts the offline period even for a ball that was not counted.
        player.Raffle.WindowAt = server.Now;
        return [player.EnergyHeld()];
    }

    [Request(Net_C_Raffle_Production, "9 area _")]
    Answer? Leave(Player player, Area area)
    {
        player.Raffle.WindowAt = server.Now;
        return null;
    }

    Answer? Switch(Player player, bool isOn)
    {
        // Set restarts the clock, so the fuel up to now must be stored with it. With a burn time
        // of 100 seconds, a full rocket stopped after 25 is saved as 0.75.
        player.Raffle.Rocket.Set(Fuel(player), isOn, server.Now);
        return null;
    }

    /// <param name="multiplier">A row of "Cost", like <paramref name="draws"/>.</param>
    void RaiseTo(Raffle raffle, int multiplier, int draws, Action price)
    {
        // The grace period allows for a late request: an offer that ends at 1000 is accepted up to
        // 1120, although Snapshot already shows 0 seconds left.
        if (raffle.OfferEnd == 0 || server.Now > raffle.OfferEnd + OfferGraceSeconds) throw Refuse.NotReady;
        // Comes before the changes, so if payment throws, the offer stays open and the multiplier
        // is untouched.
        price();
        raffle.Multiplier = (int)server.Cost(multiplier);
        raffle.RaisedDraws = (int)server.Cost(draws);
        // Each offer can be used once.
        raffle.OfferEnd = 0;
    }

    /// <summary>
    /// The client's tutorial flag alone does not make a recharge free; the player's save point must
    /// also be before the end of the tutorial.
    /// </summary>
    int RechargePrice(Player player, Area area, bool isTutorial) =>
        isTutorial && player.SavePoint < Player.TutorialOver ? 0 : server.Economy.RechargePrice(area.DiningRoomLevel);

    double Fuel(Player player) =>
        player.Raffle.Rocket.FuelAt(server.Now, server.Cost(CostRow.RocketBurnSeconds), server.Cost(CostRow.RocketRefillSeconds));

    RaffleState Snapshot(Player player, Area area, int kind, bool isTutorial = false)
    {
        var raffle = player.Raffle;
        var settings = server.Settings;
        // Must precede the reads of Energy and RestoredAt below, so that both are current.
        player.RestoreEnergy();
        return new RaffleState(
            kind,
            settings.EnergyMax,
            raffle.Energy,
            SecondsToFullRocket: (long)Math.Ceiling((1 - Fuel(player)) * server.Cost(CostRow.RocketRefillSeconds)),
            RechargePrice(player, area, isTutorial),
            raffle.Multiplier,
            settings.EnergyDraw,
            raffle.FreeDraws,
            raffle.DoubledDraws,
            SpeedUpSeconds: SecondsUntil(raffle.SpeedUpEnd),
            DoubleEarningsSeconds: SecondsUntil(raffle.DoubleEarningsEnd),
            raffle.RaisedDraws,
            SecondsToRestore: raffle.RestoredAt + settings.EnergyRestoreSeconds - server.Now,
            OfferSeconds: SecondsUntil(raffle.OfferEnd));
    }

    long SecondsUntil(long end) => Math.Max(0, end - server.Now);
}

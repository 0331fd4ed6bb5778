/*
 * Checks that the three cars of the cable way take guests one at a time, carry them up and keep
 * their state through an upgrade. The constructor records each boarding and leaving message in
 * moves, and the tests compare that list with the states of the cars. MoveToVehicle queues a
 * guest, and MakeVehicleWorking sends off the car that is ready so that the next can come forward.
 */
namespace Quarnel.Game.Tests;

public sealed class MapCableCarTests : IDisposable
{
    readonly GameFixture game = GameFixture.Start(player => player.Area("ski_resort", 1));
    readonly List<string> moves = [];

    public MapCableCarTests() => MsgDispatcher.GetInstance().Fired += (name, args) =>
    {
        // An entry reads as 0 for boarding or 1 for leaving, then the car and the guest, so "1 2
        // Cy" means that Cy left car 2.
        if (name == Msg.CanEnterOrLeaveVehicle) moves.Add(string.Join(' ', args));
    };

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Looked up again on each use, so that after an upgrade it gives the model now in the venue.
    /// </summary>
    CableCars CableWay => game.Models("ski_resort").Single(model => model.IsCableCars).Get<CableCars>()!;

    [Fact]
    public void Guests_ride_up_one_after_another()
    {
        Assert.Equal([CableCarType.Ready, CableCarType.Wait, CableCarType.Finish], CableWay.cableCarType);
        Assert.Equal(3, game.Venue.CableCarList.Count);
        foreach (var guest in (string[])["Ann", "Bo", "Cy"]) Bus.Fire(Msg.MoveToVehicle, guest);
        // Three guests have asked, but one car is ready, so Ann alone may board.
        game.Run(1);
        Assert.Equal(["0 0 Ann"], moves);

        Bus.Fire(Msg.MakeVehicleWorking);
        game.Run(1);
        Assert.Equal([CableCarType.Moving, CableCarType.WaitGetIn, CableCarType.Wait], CableWay.cableCarType);
        Bus.Fire(Msg.MakeVehicleWorking);
        game.Run(1);
        Assert.Equal(["0 0 Ann", "0 1 Bo", "0 2 Cy"], moves);
        Bus.Fire(Msg.MakeVehicleWorking);
        game.Run(40);
        // The first three entries are the boardings. The guests leave in the same order, and the
        // cars return to their starting states.
        Assert.Equal(["1 0 Ann", "1 1 Bo", "1 2 Cy"], moves[3..]);
        Assert.Equal([CableCarType.Ready, CableCarType.Wait, CableCarType.Finish], CableWay.cableCarType);
    }

    [Fact]
    public void An_upgraded_cable_way_keeps_its_cars_and_guests()
    {
        Bus.Fire(Msg.MoveToVehicle, "Ann");
        game.Run(0.1f);
        Bus.Fire(Msg.MakeVehicleWorking);
        game.Run(5);
        // The times are copied before the upgrade and no frame runs in between, so they must match
        // exactly.
        var before = CableWay.Cars.Select(car => car.Current.NormalizedTime).ToArray();
        DataManager.Instance.GetModelUpgradeID(game.Item("ski_resort", "VQ1_HX_lanchezuhe"), upgrade: true, 4, doAnim: false);
        Assert.Equal(before, CableWay.Cars.Select(car => car.Current.NormalizedTime));
        game.Run(0.1f);
        Assert.Equal(3, game.Venue.CableCarList.Count);
        Assert.All(game.Venue.CableCarList, car => Assert.True(car.IsActive));
        game.Run(16);
        Assert.Equal(["0 0 Ann", "1 0 Ann"], moves);
    }
}

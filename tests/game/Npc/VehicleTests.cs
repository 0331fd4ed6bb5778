/*
 * Follows the vehicles of a hotel from arrival to departure: sponsor and VIP cars, the bus, the
 * delivery trucks and guests' cars. Each test starts a game with a hotel, waits for a step label
 * and then taps, fires an event or just lets time pass. Cars and passengers are separate people
 * with their own steps, so a test can hold on to one while the other goes. Tests of vehicles that
 * drive away end in AssertLeavesByTheRoad.
 */
using System.Numerics;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class VehicleTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_sponsor_waits_to_be_tapped_and_leaves_by_the_road(int map)
    {
        using var game = GameFixture.StartWithHotel(player => player.Map(map));
        var sponsor = game.WaitForStep("sponsor.wait");
        var car = Assert.Single(game.PeopleOn("sponsor.parked"));
        game.TapPerson(sponsor);
        Assert.True(game.IsOpen<PromptDialogBox>());

        game.Tap("LeftButton");
        game.SkipUntil(() => car.Step == "sponsor.away", 120, "the car to set off");
        game.Run(1);
        Assert.True(sponsor.Object.IsDestroyed);
        AssertLeavesByTheRoad(game, car, "sponsor_car");
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(2, true)]
    [InlineData(1, false)]
    public void A_VIP_gets_out_only_when_called(int map, bool isCalled)
    {
        using var game = GameFixture.StartWithHotel(player => player.Map(map));
        var car = game.WaitForStep("vip.wait", seconds: 400);
        game.Skip(10);
        // Ten seconds later the car is still alone on the "vip." chain, so nobody has got out
        // without being called.
        Assert.Equal(car, Assert.Single(game.PeopleOn("vip.")));
        if (isCalled)
        {
            game.TapPerson(car);
            game.Tap("PromptDialogBox/RightButton");
            Assert.Equal("vipClothes", game.WaitForStep("vip.praise", seconds: 60).Looks.Clothes);
        }

        // The car sets off in both cases, whether the VIP was called or not.
        game.SkipUntil(() => car.Step == "vip.away", 120, "the car to set off");
        AssertLeavesByTheRoad(game, car, "vipcar_area");
        Assert.Empty(game.PeopleOn("vip."));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void The_bus_brings_as_many_guests_as_were_called(int map)
    {
        using var game = GameFixture.StartWithHotel(player => player.Map(map).Hour(1));
        Bus.Fire(Msg.AIActionEvent, AIActionEventType.CallBus, 6);
        var bus = game.WaitForStep("bus.away", seconds: 40);

        // The sum is exact, so a guest on either chain who did not come by bus would fail the test
        // too.
        Assert.Equal(6, game.PeopleOn("home.").Count + game.PeopleOn("day.").Count);
        AssertLeavesByTheRoad(game, bus, "taxi_area");
    }

    [Fact]
    public void Each_passenger_of_the_bus_pays_once_beyond_the_usual_payments()
    {
        const int Passengers = 10;
        // The run without a bus gives the usual payments, and the difference is what the
        // passengers add. For 10 passengers, 7 to 13 are accepted, as the two runs need not match
        // exactly.
        Assert.InRange(PaymentsOfTheMorning(Passengers) - PaymentsOfTheMorning(0), Passengers - 3, Passengers + 3);

        static long PaymentsOfTheMorning(int passengers)
        {
            using var game = GameFixture.StartWithHotel(player => player.AllAreas(level: 8).AllStaff().Hour(10));
            if (passengers > 0) Bus.Fire(Msg.AIActionEvent, AIActionEventType.CallBus, passengers);
            game.Skip(180);
            return game.OnServer(player => player.Venue.Counters[17]);
        }
    }

    [Fact]
    public void A_truck_leaves_with_its_order_and_is_back_in_its_bay_on_time()
    {
        using var game = GameFixture.StartWithHotel(player => player.Goods(2001, 99)
            .With(record => record.Venue.Orders = [.. Enumerable.Range(1001, 3).Select(id => new OrderRecord { Id = id })]));
        var truck = game.WaitForStep("truck.idle");
        game.Tap("TrucksButton", 1);
        game.Tap("SendButton", 1);
        game.SkipUntil(() => truck.Step == "truck.away", 20, "the truck to leave");
        game.Run(1);
        Assert.False(truck.Looks.IsShown);

        game.Restart();
        // The truck is looked up again in the restarted game. Finding it on "truck.away" within
        // two seconds shows that the trip survives a restart.
        truck = game.WaitForStep("truck.away", seconds: 2);
        game.SkipUntil(() => truck.Step == "truck.idle", game.Map.orderTransportDataLs[0].finishTime + 10, "the truck to return");
        Assert.True(truck.Looks.IsShown);
        Assert.Contains(PointManager.GetAllMovePointTran("storehouse", (int)NPCPointType.StorehouseCarPoint)!,
            bay => Vector3.Distance(bay.Position, truck.Position) < 0.1f);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(4)]
    [InlineData(5)]
    public void A_car_parks_clear_of_the_trucks_in_the_space_beside_them(int map)
    {
        using var game = GameFixture.StartWithHotel(player => player.FullMap(map, hour: 6));
        var bay = PointManager.GetAllMovePointTran("storehouse", (int)NPCPointType.StorehouseCarPoint)![0];
        var spaces = PointManager.GetAllMovePointTran("parking_area", (int)NPCPointType.NormalCarPoint)!
            .OrderBy(space => Vector3.Distance(space.Position, bay.Position)).ToList();
        // Every space but the one nearest to the first truck bay is marked as taken, which forces
        // the car into the tightest place. This has to happen before the car chooses.
        foreach (var space in spaces.Skip(1)) space.Record.useing = true;
        var trucks = game.PeopleOn("truck.idle");
        Assert.Equal(3, trucks.Count);

        game.WaitForStep("car.park", seconds: 200);
        game.SkipUntil(() =>
        {
            // The prefix matches both "car.park" and "car.parked", so the same car is found until
            // the wait ends. The asserts run before each frame, which checks the whole way in and
            // not just the final place.
            var car = Assert.Single(game.PeopleOn("car.park"));
            Assert.DoesNotContain(trucks, truck => Outline(car).Any(point => IsInside(truck, point)));
            return car.Step == "car.parked";
        }, 60, "the car to park");

        // Ten points, five along each side, mark a car 1.4 wide and 2.8 long, turned and moved
        // with the car.
        static IEnumerable<Vector3> Outline(Person car) =>
            from along in (float[])[-1.4f, -0.7f, 0, 0.7f, 1.4f]
            from aside in (float[])[-0.7f, 0.7f]
            select Vector3.Transform(new(aside, 0, along), car.Object.Transform.LocalToWorld);

        static bool IsInside(Person truck, Vector3 point)
        {
            // The inverse matrix brings the point into the truck's own space, so a plain box test
            // works at any angle.
            Matrix4x4.Invert(truck.Object.Transform.LocalToWorld, out var toTruck);
            var (aside, along) = (Vector3.Transform(point, toTruck).X, Vector3.Transform(point, toTruck).Z);
            return MathF.Abs(aside) < 0.8f && along is > -1.9f and < 2;
        }
    }

    static void AssertLeavesByTheRoad(GameFixture game, Person car, string area)
    {
        var exit = PointManager.GetMovePointTran(area, (int)NPCPointType.LeavePoint)!.Position;
        // A car has left once it has no action row. Its object still gives the last position,
        // which must be within 1.5 of the exit.
        game.SkipUntil(() => car.Row == null, 30, "the car to leave");
        Assert.InRange(Vector3.Distance(exit, car.Position), 0, 1.5f);
    }
}

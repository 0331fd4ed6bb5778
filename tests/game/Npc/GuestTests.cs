/*
 * Lets hotels and maps fill with simulated people and checks where they go, what they wear and
 * what they pay. GameFixture starts a game with a prepared player, and Run, Skip, SkipUntil and
 * Frame move its time on. People are found by the name of their current step, such as
 * "drinks.queue", where the part before the dot names the chain; PeopleOn also accepts that part
 * alone. Since arrivals cannot be timed exactly, tests wait for a step with a limit in seconds and
 * then look at that person's looks, position or payments. Payments, Models and OnServer show the
 * effect on the hotel.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class GuestTests
{
    [Fact]
    public void Hotel_guests_ski_swim_and_drink_each_dressed_for_it()
    {
        using var game = GameFixture.Start(player => player.FullMap(1));
        var skier = game.WaitForStep("skiing.ride");
        game.Run(1);
        // The skier is hidden during the ride, and must be back in sight and dressed for skiing
        // when the run begins.
        Assert.False(skier.Looks.IsShown);
        game.SkipUntil(() => skier.Step == "skiing.run", 60, "the run down");
        Assert.True(skier.Looks.IsShown);
        Assert.Equal("skiSuit", skier.Looks.Clothes);
        Assert.Equal("heldSkis", Assert.Single(skier.Looks.Props).Name);
        Assert.InRange(skier.Position.Y, 4, 5);
        game.SkipUntil(() => game.Payments("ski_resort") > 0, 30, "the skier to pay");
        game.SkipUntil(() => !skier.Step.StartsWith("skiing."), 60, "the skier to change back");
        Assert.NotEqual("skiSuit", skier.Looks.Clothes);

        var swimmer = game.WaitForStep("bathing.turn");
        Assert.Matches("trunks|swim", swimmer.Looks.Clothes);
        Assert.Equal((int)NPCPointType.SwimmingPoint, swimmer.Walker.Point!.pointType);

        game.SkipUntil(() => game.Player.m_curHour >= 19, 400, "the evening");
        game.WaitForStep("drinks.pay", seconds: 90);
    }

    [Fact]
    public void Seaside_guests_dress_for_each_area_swim_clear_of_the_jetty_and_pay_about_once_a_minute()
    {
        const int MinutesPerDay = 12;
        using var game = GameFixture.Start(player => player.FullMap(2));
        // The platform's walkable plate serves as the outline of the jetty.
        var jetty = game.Models("dive_area").Single(model => model.Kind == "DivePlatform").Object.GetBelow<NavPlate>()!.Bounds;
        var clothes = new HashSet<(string Step, string Clothes)>();
        for (var second = 0; second < MinutesPerDay * 60; second++)
        {
            game.Skip(1);
            // The diver's height is replaced by that of the plate, so only the place seen from
            // above counts and somebody deep below the jetty is still found.
            Assert.DoesNotContain(game.People, diver => diver.Step is "diving.out" or "diving.under" or "diving.ashore"
                && jetty.Contains(diver.Position with { Y = jetty.Min.Y }));
            // The set keeps each pair of step and clothes once, however many seconds it is seen.
            clothes.UnionWith(game.People.Where(person => !person.IsVehicle)
                .Select(person => (person.Step, person.Looks.Clothes)));
        }

        // A list with exactly one entry requires both that somebody was seen on the step and that
        // nobody wore anything else there.
        Assert.Equal(["wetsuit"], WornOn("diving.under"));
        Assert.Equal(["surfSuit"], WornOn("surfing.ride"));
        Assert.Equal(["pyjamas"], WornOn("night.sleep"));
        Assert.Empty(WornOn("meal.eat").Concat(WornOn("shopping.choose")).Intersect(["wetsuit", "surfSuit", "pyjamas"]));
        // Payments are averaged over the 12 minutes. From 0.6 to 1.3 a minute means 8 to 15
        // payments: 8 / 12 is 0.67 and 15 / 12 is 1.25.
        Assert.All((string[])["front_desk", "restaurant", "bar", "dive_area", "surf_area", "local_store"],
            area => Assert.InRange(game.Payments(area) / (float)MinutesPerDay, 0.6f, 1.3f));

        string[] WornOn(string step) => [.. clothes.Where(seen => seen.Step == step).Select(seen => seen.Clothes)];
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Nobody_waits_in_the_room_for_a_lodger_who_missed_a_skipped_night(int map)
    {
        // A second night shows whether the first skip has left anything behind that holds up the
        // next party.
        const int Nights = 2;
        using var game = GameFixture.Start(player => player.FullMap(map, hour: 20));
        for (var night = 0; night < Nights; night++)
        {
            game.SkipUntil(() => game.Player.m_curHour == 0, 800, "midnight");
            Bus.Fire(Msg.SkipNight);
            game.Skip(60);
            var waiting = game.PeopleOn("night.gather");
            // A party that went on waiting for the missing lodger would still be on this step when
            // the 90 seconds run out.
            game.SkipUntil(() => !waiting.Any(guest => guest.Step == "night.gather"), 90, "the parties to check out");
        }
    }

    [Fact]
    public void Without_staff_a_guest_asks_for_a_room_and_gets_it_but_nobody_pays()
    {
        // No staff is given to this hotel, which is the condition that everything below depends
        // on.
        using var game = GameFixture.StartWithHotel(player => player.Area("room_1").Area("room_2").Area("bar").Hour(10));
        game.WaitForStep("check_in.sign");
        Assert.Contains(game.PeopleOn("check_in.sign"), guest => guest.Object.Get<Bubbles>()!.Image == "VQ_UI_kaifang");
        game.WaitForStep("check_in.to_room");
        game.Skip(120);

        Assert.Empty(game.PeopleOn("drinks."));
        Assert.Equal(0, game.Payments("front_desk") + game.Payments("bar"));

        var cash = game.OnServer(player => player.Venue.Cash);
        game.Send(SocketMessage.Net_immediateIncome, game.AreaId("bar"), "1", "0", "2");
        // The request for income from the unstaffed bar must not raise the cash, though the cash
        // may fall for other reasons.
        Assert.InRange(game.OnServer(player => player.Venue.Cash), 0, cash);
    }

    [Theory]
    [InlineData("double_room_1", "DoubleBed", NPCPointType.BigBedPoint, "night.sleep", 21)]
    [InlineData("swim_pool", "DeckChairs", NPCPointType.DeckChairPoint, "bathing.sun", 10)]
    public void After_an_upgrade_in_use_the_next_guests_lie_on_the_new_furniture(
        string area, string furniture, NPCPointType type, string step, int hour)
    {
        using var game = GameFixture.StartWithHotel(player => player.Area("double_room_1").Area("swim_pool")
            .Area("power_area", 12)
            .Staff("rest_area", 1).Stars(5).Hour(hour).Rich()
            .Goods(5001, 9999).Goods(5002, 9999).Goods(5003, 9999).Goods(5004, 9999));
        game.SkipUntil(() => Users().Count > 0, 800, "somebody to lie down");
        // Counted before the upgrades and compared afterwards, so that the new furniture replaces
        // the old places and neither adds to them nor loses any.
        var places = PointManager.GetAllMovePointTran(area, (int)type)!.Count;
        var areaId = game.AreaId(area);
        var facilities = game.OnServer(player => player.Venue.FindArea(int.Parse(areaId))!.Items.ConvertAll(item => item.Id));
        // Asks for nine upgrades of each facility in the area while guests are still lying there.
        foreach (var facility in facilities)
            for (var level = 1; level < 10; level++)
                game.Send(SocketMessage.Net_upgrade, areaId, $"{facility}");
        game.Run(3);
        Assert.Contains(game.Models(area), model => model.Name.StartsWith(furniture + "03"));
        Assert.Equal(places, PointManager.GetAllMovePointTran(area, (int)type)!.Count);

        // The first guests took their places before the upgrade. The area has to empty once, so
        // that whoever lies down next has chosen a place on the new model.
        game.SkipUntil(() => Users().Count == 0, 800, "the first guests to get up");
        game.SkipUntil(() => Users().Count > 0, 1500, "the next guest to lie down");
        var next = Users()[0];
        game.Run(1);
        // The marker must belong to a model that stands there now, with the guest within 0.05 of
        // it. Its name is compared whole and ends with the number, without a closing parenthesis.
        Assert.Contains(game.Models(area).SelectMany(model => model.Transform.Children),
            marker => marker.Name == $"AddPoint({(int)type}" && Vector3.Distance(marker.Position, next.Position) < 0.05f);

        // Looks again at each call, and keeps to this area because guests elsewhere may be on the
        // same step.
        List<Person> Users() => [.. game.PeopleOn(step).Where(person => person.Walker.Point?.regionName == area)];
    }

    [Fact]
    public void A_lodger_takes_the_lift_in_both_directions()
    {
        using var game = GameFixture.Start(player => player.FullMap(1));
        // Pairs each ride with the height at which it ends: 0 on the way down and 4.1 on the way
        // up.
        foreach (var (step, height) in ((string, float)[])[("lift.sink", 0), ("lift.rise", 4.1f)])
        {
            var guest = game.WaitForStep(step, seconds: 600);
            game.Run(1);
            Assert.False(guest.Looks.IsShown);
            // The lodger stays hidden for the ride, so being shown again is the sign of arrival,
            // and only then is the height checked.
            game.SkipUntil(() => guest.Looks.IsShown, 2, "the lift to arrive");
            Assert.Equal(height, guest.Position.Y, 0.1f);
        }
    }

    [Fact]
    public void The_lift_door_lets_a_lodger_into_the_cabin_and_is_closed_before_the_ride()
    {
        using var game = GameFixture.Start(player => player.FullMap(1));
        var door = game.All<SlidingDoor>().Single();
        // Starts with a guest more than 3 away from the door, so that the whole approach is
        // followed.
        game.SkipUntil(() => Approaching().Any(), 600, "a guest on the way to the lift");
        var guest = Approaching().First();

        game.WaitUntil(() => DistanceToDoor(guest) < 0.5f, 60, "the guest in the doorway");
        // An Opening of 1 is fully open and 0 is closed. The door must be shut by the time the
        // guest disappears for the ride.
        Assert.Equal(1, door.Opening);
        game.WaitUntil(() => !guest.Looks.IsShown, 5, "the ride to start");
        Assert.Equal(0, door.Opening);

        IEnumerable<Person> Approaching() => game.PeopleOn("lift.up").Where(person => DistanceToDoor(person) > 3);
        float DistanceToDoor(Person person) => Vector3.Distance(person.Position, door.Transform.Position);
    }

    /// <summary>
    /// The slide's top differs with the pool's level, and the child must start within 0.3 of the
    /// height given here.
    /// </summary>
    [Theory]
    [InlineData(1, 1.5f), InlineData(5, 2.2f), InlineData(12, 3)]
    public void A_child_rides_the_water_slide_from_its_top_into_the_basin(int level, float height)
    {
        using var game = GameFixture.StartWithHotel(player => player.Area("swim_pool", level).Hour(10));
        var child = game.WaitForStep("bathing.slide");
        Assert.Equal(height, child.Position.Y, 0.3f);
        while (child.Step == "bathing.slide")
        {
            var before = child.Position;
            game.Frame(1 / 30f);
            // At 30 frames a second, 0.15 a frame allows 4.5 a second. A child that was set down
            // in the basin instead of sliding would exceed it.
            Assert.InRange(Vector3.Distance(before, child.Position), 0, 0.15f);
        }
        Assert.Equal(0, child.Position.Y, 0.1f);
    }

    [Theory]
    [InlineData(1), InlineData(5), InlineData(12)]
    public void Swimmers_keep_apart_and_away_from_the_edge_and_the_island(int level)
    {
        using var game = GameFixture.Start(player => player.FullMap(1, hour: 10).Area("swim_pool", level));
        var pool = game.Models("swim_pool").Single(model => model.Name.StartsWith("PoolWater"));
        // Collects the corners of the pool's meshes in world coordinates and keeps those between
        // 0.1 and 1 high, which stand for the edge and the island. Lower ones, such as the floor,
        // would forbid the whole pool.
        var solidCorners = pool.Object.GetAllBelow<MeshRenderer>()
            .SelectMany(part => part.Mesh!.Vertices.Select(corner => part.Transform.ToWorld(corner.Position)))
            .Where(corner => corner.Y is > 0.1f and < 1).ToList();
        var lastPositions = new Dictionary<Person, Vector3>();
        var distanceSwum = 0f;
        for (var second = 0f; second < 150; second += 0.1f)
        {
            game.Frame(0.1f);
            // Somebody who is just jumping in is left out, since the way in leads across the edge.
            var swimmers = game.People.Where(person => person.Walker.IsInPool && !IsJumpingIn(person.Walker)).ToList();
            foreach (var (index, swimmer) in swimmers.Index())
            {
                // Skipping up to and including the swimmer's own index checks each pair once and
                // nobody against themselves.
                Assert.DoesNotContain(swimmers.Skip(index + 1), other => Distance(swimmer, other.Position) < 0.6f);
                Assert.DoesNotContain(solidCorners, corner => Distance(swimmer, corner) < 0.25f);
                // A swimmer seen for the first time is measured against the present position and
                // so adds 0.
                distanceSwum += Distance(swimmer, lastPositions.GetValueOrDefault(swimmer, swimmer.Position));
                lastPositions[swimmer] = swimmer.Position;
            }
        }
        // The lower bound makes sure that people really swim; an empty or motionless pool would
        // pass the checks above.
        Assert.InRange(distanceSwum, 100, 500);

        static bool IsJumpingIn(Walker walker) => walker is { HasArrived: true, IsStepping: true };
        // Height is set to 0, so that floating higher or lower does not count as distance.
        static float Distance(Person swimmer, Vector3 place) => ((swimmer.Position - place) with { Y = 0 }).Length();
    }

    [Theory]
    [InlineData(1), InlineData(2)]
    public void A_map_opens_with_guests_in_its_areas(int map)
    {
        using var game = GameFixture.Start(player => player.FullMap(map, hour: 12));

        // The test lets no time pass before this check, so the guests must be there when the map
        // opens.
        Assert.All((string[])["meal.", "drinks.", "car.", map == 1 ? "bathing." : "surfing."],
            chain => Assert.NotEmpty(game.PeopleOn(chain)));
    }

    [Fact]
    public void A_hotel_that_is_entered_at_night_is_not_overrun_in_the_morning()
    {
        using var game = GameFixture.Start(player => player.OpenHotel().Area("restaurant").Area("bar").Hour(4));

        game.Run(90);

        // The upper bound catches a crowd let in at once, the lower one a hotel that stays empty.
        Assert.InRange(game.All<NPCAction>().Count(), 10, 50);
    }

    [Fact]
    public void Before_the_hotel_opens_there_are_locals_but_no_guests()
    {
        using var game = GameFixture.Start();
        // The default player has not opened a hotel, so after 300 seconds only neighbours may be
        // about and no count of guests inside may have been sent.
        game.Skip(300);

        Assert.NotEmpty(game.PeopleOn("neighbour."));
        Assert.Empty(game.PeopleOn("day."));
        Assert.Empty(game.Fired(Msg.UpdateInsideCustomNum));
    }

    [Fact]
    public void A_member_who_is_back_early_waits_instead_of_miming_the_leader()
    {
        using var game = GameFixture.Start(player => player.FullMap(2));
        game.WaitForStep("home.gather", seconds: 900);
        for (var second = 0; second < 400; second++)
        {
            game.Skip(1);
            // The words joined by "or" form one pattern, so IsCompanying is required for all four
            // chains. Members who do these things on their own account are allowed.
            Assert.DoesNotContain(game.People, person => person.Object.Get<AIRoleAction>() is { IsCompanying: true }
                && person.Step.Split('.')[0] is "drinks" or "meal" or "diving" or "surfing");
        }
    }

    [Fact]
    public void Guests_of_an_emptied_queue_give_up_and_go_on()
    {
        using var game = GameFixture.Start(player => player.FullMap(1, hour: 18));
        var guest = game.WaitForStep("drinks.queue");
        // Empties the queue without telling the guest, who must notice it and leave through
        // "drinks.give_up" within 70 seconds.
        Area.ClearListByRegion("bar");

        game.SkipUntil(() => guest.Step != "drinks.queue", 70, "the guest to move on");
        Assert.Equal("drinks.give_up", guest.Step);
    }

    [Fact]
    public void A_wish_unfolds_over_a_guest_and_goes_by_itself()
    {
        using var game = GameFixture.StartWithHotel(player => player.Hour(10));
        Bus.Fire(Msg.CurrentDesiredState, DesiredState.Hungry, game.WaitForStep("day.").Object.Transform);
        game.Run(1);
        Assert.Equal("icon_tips_cf", game.Get<CurrentDesiredState>().curStateImg.Sprite!.Name);
        // Five seconds after the message the icon must have closed without a tap.
        game.Run(4);
        Assert.False(game.IsOpen<CurrentDesiredState>());
    }

    [Fact]
    public void An_animal_is_generated_in_its_enclosure()
    {
        const string Enclosure = "grassland_fauna";
        // The enclosure's row is given an animal type and a first step, which GenerateAnimal needs
        // to put somebody there.
        using var game = GameFixture.Start(player => player.Map(101).AllAreas(1), new()
        {
            ChangeTables = tables => tables.Rows("HotelAIFactory").First(row => row.GetValue("regionname") == Enclosure)
                .Add("npc_type", "401").Add("action_id", tables.Step("all_hours.arrive", map: 101).id),
        });
        StaffRoster.GenerateAnimal(Enclosure);

        var animal = game.Get<NPCAction>();
        Assert.Equal(NewNPCType.animal, animal.curNpcType);
        var point = animal.npcData.StartPoint!.Record;
        // The animal must start at an animal point of this very enclosure, not merely somewhere on
        // the map.
        Assert.Equal((Enclosure, (int)NPCPointType.AnimalPoint), (point.regionName, point.pointType));
        Assert.NotNull(animal.Object.GetBelow<FigureRenderer>());
    }
}

/*
 * Checks movement and walkable ground at the level of single frames. Some tests ask Navigation for
 * paths, or watch its Mesh, while something is being upgraded or is still unbuilt; others follow
 * walkers and compare each position with the one before. Time moves only through game.Frame, so a
 * test sees every state in between, and upgrades are tapped with a wait of 0 so that no frame is
 * missed.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Game.Tests;

/// <summary>Follows everybody frame by frame, for faults that a screenshot does not show.</summary>
public sealed class MotionTests
{
    /// <summary>
    /// At 30 frames a second, a MaxStep of 0.5 allows 15 units a second, and a longer step counts
    /// as a jump. Touching is the distance below which two people count as being inside each other.
    /// </summary>
    const float Frame = 1 / 30f, Seconds = 120, MaxStep = 0.5f, Touching = 0.35f;

    /// <summary>People may brush past each other, or hesitate in a crowd, for this long.</summary>
    const float MaxSeconds = 5;

    [Fact]
    public void The_pier_stays_joined_to_the_land_while_it_bounces_after_an_upgrade()
    {
        using var game = GameFixture.Start(player => player.OpenHotel().Map(2).Rich().Area("power_area", level: 12));
        var pier = AreaEmployeeAttribute.Of("ship_area").Facilities[0];
        // One point lies on the land beside the pier and the other 4 further out on the deck, so
        // each path between them has to cross the joint.
        var land = ModelManager.Instance.GetModelBySceneAreaFacilityID(pier.facilitiesId)!.Transform.Position + Vector3.UnitZ;
        var deck = land + new Vector3(0, 0.34f, -4);
        game.OpenArea("ship_area");
        game.SelectFacility(pier.Index);

        for (var upgrade = 0; upgrade < 4; upgrade++)
        {
            game.Tap("UpButton", wait: 0);
            for (var frame = 0; frame < 60; frame++)
            {
                game.Frame();
                // Asked in each of the 60 frames after an upgrade, because the joint could open
                // for a moment while the pier moves. The mask ~0 admits all kinds of ground.
                Assert.True(game.World.Service<Navigation>().FindPath(land, deck, ~0, []));
            }
        }
    }

    [Theory]
    [InlineData(4), InlineData(5)]
    public void No_path_leads_through_an_unbuilt_restaurant(int map)
    {
        const float Edge = 0.75f;
        using var game = GameFixture.Start(player => player.Map(map));
        var room = game.All<BoxCollider>().First(box => box.Object.Name == "restaurant");
        // The box is made 0.75 smaller on each side, so that paths close along the walls do not
        // count as leading through the room.
        var halfSize = room.Size / 2 - new Vector3(Edge, 0, Edge);
        var inside = new Box(room.Transform.Position - halfSize, room.Transform.Position + halfSize);
        Vector3[] places =
            [.. game.All<PointRecord>().Where(point => point.regionName == "born_area").Select(point => point.Transform.Position)];
        // Tries the paths between all the starting points in both directions and names each
        // offending pair once.
        var crossings = (
            from start in places
            from end in places
            from position in PathBetween(start, end)
            where inside.Contains(position)
            select $"{start:F0} to {end:F0}").Distinct().ToArray();
        Assert.True(crossings.Length == 0, string.Join("\n", crossings));

        IEnumerable<Vector3> PathBetween(Vector3 start, Vector3 end)
        {
            var corners = new List<Vector3>();
            game.World.Service<Navigation>().FindPath(start, end, Define.AreaMask.People, corners);
            // Cuts each leg between neighbouring corners into 50 points, from 0 to 0.98 of its
            // length; the next leg begins with the end of this one. Fewer than two corners give no
            // points.
            return
                from leg in corners.Zip(corners.Skip(1))
                from part in Enumerable.Range(0, 50)
                select Vector3.Lerp(leg.First, leg.Second, part / 50f);
        }
    }

    [Fact]
    public void A_lodger_reaches_the_party_that_waits_beyond_a_narrow_place()
    {
        using var game = GameFixture.Start(player => player.FullMap(2, hour: 14));
        // These two stand still and make the place narrow.
        Stand(63.8f, 154.1f);
        Stand(63.43f, 154.75f);
        // Whether somebody gets stuck can depend on a few centimetres, so the walk is repeated
        // from starts 0.05 apart.
        for (var x = 63.55f; x < 64.2f; x += 0.05f)
        {
            var late = Stand(x, 152.6f);
            late.Agent.Speed = 3;
            Assert.True(late.GoTo(InRoom(63.05f, 154.1f)));
            // Allows at most 100 frames of 0.1 seconds, that is 10 seconds or 30 units at speed 3.
            for (var frame = 0; frame < 100 && !late.HasArrived; frame++) game.Frame(0.1f);
            Assert.True(late.HasArrived, $"stuck at {late.Transform.Position + ModelManager.GetMapShiftPos()} after a start at {x}");
            // Left standing, this walker would block the goal for the next one.
            late.Object.Destroy();
        }

        Walker Stand(float x, float z)
        {
            var walker = new SceneObject("lodger").Add<Walker>();
            walker.Put(InRoom(x, z), Quaternion.Identity);
            return walker;
        }

        // Places are written in the map's own coordinates and shifted here; the failure message
        // adds the shift again, so its numbers can be compared with those above.
        static Vector3 InRoom(float x, float z) => new Vector3(x, 12.62f, z) - ModelManager.GetMapShiftPos();
    }

    [Fact]
    public void An_upgrade_rebuilds_the_walkable_ground_only_once()
    {
        using var game = GameFixture.Start(player => player.Rich().Area("power_area", level: 12).Area("room_1", level: 3));
        var navigation = game.World.Service<Navigation>();
        game.OpenArea("room_1");
        game.SelectFacility(0);
        var (ground, rebuilds) = (navigation.Mesh, 0);

        game.Tap("UpButton", wait: 0);
        for (var frame = 0; frame < 120; frame++)
        {
            game.Frame();
            // A rebuild shows as a new Mesh, so comparing with the last one seen counts the
            // changes over 120 frames.
            if (navigation.Mesh == ground) continue;
            ground = navigation.Mesh;
            rebuilds++;
        }
        Assert.Equal(1, rebuilds);
    }

    [Theory]
    [InlineData(1), InlineData(2)]
    public void Nobody_jumps_walks_on_the_spot_or_stays_inside_somebody_else(int map)
    {
        using var game = GameFixture.Start(player => player.FullMap(map, hour: 17));
        Dictionary<Person, (Vector3 Position, float OnTheSpot, float Inside)> tracks = [];
        for (var time = 0f; time < Seconds; time += Frame)
        {
            game.Frame(Frame);
            // Hidden people drop out of the tracks and start afresh when they reappear, so a ride
            // out of sight is not taken for a jump.
            var people = game.People.Where(person => person.Looks.IsShown && !person.IsVehicle).ToList();
            var positions = people.ConvertAll(person => person.Position);
            // ToDictionary runs through everybody before the result is assigned, so the lookups
            // inside still see the tracks of the frame before.
            tracks = people.ToDictionary(person => person, person =>
            {
                var position = person.Position;
                var last = tracks.GetValueOrDefault(person, (Position: position, OnTheSpot: 0, Inside: 0));
                var step = Vector3.Distance(last.Position, position);
                var isOnTheSpot = step < 0.001f && Walker.IsWalkAnimate(person.Looks.Animator!.Current.Name ?? "");
                // The positions include the person's own, at distance 0, so only a count above 1
                // means somebody else.
                var isInside = positions.Count(other => Vector3.Distance(other, position) < Touching) > 1;
                if (step > MaxStep) Assert.Fail($"{person} has jumped");
                if (last.OnTheSpot > MaxSeconds) Assert.Fail($"{person} walks on the spot");
                if (last.Inside > MaxSeconds) Assert.Fail($"{person} is inside somebody else");
                // One good frame sets a time back to 0, so only a fault that lasts for more than 5
                // seconds without a break, about 150 frames, fails the test.
                return (position, isOnTheSpot ? last.OnTheSpot + Frame : 0, isInside ? last.Inside + Frame : 0);
            });
        }
    }
}

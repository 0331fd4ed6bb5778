/*
 * Checks the small decorations, children named with the prefix trim_, that a facility's model
 * gains as its level rises. The tests take facilities from the running venue, group the level rows
 * of each by the model they use, here called a look, and build single levels through the game's
 * own CreatItem. They then test the result against walls, cars, lamps, water and walking paths
 * with the geometry helpers further down. Several tests collect their faults as text and assert
 * once at the end, so that a failure lists all of them.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.Game.Tests.CasinoSetup;

namespace Quarnel.Game.Tests;

public sealed class TrimmingTests
{
    /// <summary>It has no trimmings, because cars pass close to it.</summary>
    const string ParkingBarrier = "VQ1_TC_langani";

    [Theory]
    [InlineData(1), InlineData(2), InlineData(101), InlineData(102)]
    public void Every_level_of_every_facility_changes_its_look_or_adds_a_trimming(int map)
    {
        // Far outside the map, so that the created models do not stand among the facilities of the
        // venue.
        var openGround = new Vector3(2000, 0, 2000);
        using var game = GameFixture.Start(player => player.Map(map).AllAreas(1), DuringActivity);
        // The array is needed because Create adds models to the venue while the loops below are
        // running.
        var facilities = Facilities(game).Where(model => model.Kind != ParkingBarrier).DistinctBy(model => model.Kind).ToArray();
        // Without this check an empty venue would pass with nothing tested.
        Assert.NotEmpty(facilities);
        var faults = new List<string>();
        foreach (var facility in facilities)
            foreach (var look in Looks(facility))
                foreach (var (step, level) in look.Index())
                {
                    var model = Create(game, facility, level, openGround);
                    // The first level of a look brings a new model and no trimming, and each later
                    // one adds a trimming. A look with three levels must therefore show 0, 1 and
                    // 2.
                    var count = TrimmingsOf(model.Transform).Count();
                    if (count != step) faults.Add($"{model.Name} has {count} of {step} trimmings");
                }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    [Theory]
    [InlineData(1), InlineData(2), InlineData(4), InlineData(5), InlineData(102)]
    public void No_trimming_stands_in_a_wall_another_facility_or_another_trimming(int map)
    {
        using var game = GameFixture.Start(player => player.Map(map).AllAreas(12), DuringActivity);
        // A renderer without a mesh has no bounds, and BoundsOf relies on this filter.
        var meshes = game.Venue.AllModel.GetAllBelow<MeshRenderer>().Where(part => part.Mesh != null).ToArray();
        // A trimming is compared only with parts outside its own facility, since it is meant to
        // touch the furniture it decorates. The comparison of bounds comes first because it is
        // cheap and spares most parts the test of each triangle.
        var faults = (
            from facility in Facilities(game)
            from trimming in TrimmingsOf(facility.Transform)
            let core = CoreOf(trimming.Object)
            from part in meshes
            where !IsBelow(part.Transform, facility.Transform) && BoundsOf(part).Intersects(core) && ReachesInto(part, core)
            select $"{trimming.Name} on {facility.Name} in {facility.RegionName}: {part.Name}").ToArray();
        Assert.True(faults.Length == 0, string.Join("\n", faults));
    }

    [Theory]
    [InlineData(1), InlineData(2)]
    public void Cars_drive_clear_of_trimmings(int map)
    {
        // Half the sides of the rectangle kept free around a car, measured along the car's own
        // axes.
        const float HalfWidth = 1.1f, HalfLength = 1.9f;
        using var game = GameFixture.Start(player => player.FullMap(map, hour: 10));
        var trimmings = Facilities(game).Where(model => model.RegionName == "parking_area")
            .SelectMany(model => TrimmingsOf(model.Transform)).ToArray();
        Assert.NotEmpty(trimmings);
        // Guards against a test that passes because no car moved.
        var distanceDriven = 0f;
        var lastPositions = new Dictionary<Person, Vector3>();
        for (var second = 0f; second < 60; second += 0.1f)
        {
            game.Frame(0.1f);
            foreach (var car in game.People.Where(person => person.IsVehicle))
            {
                // A car seen for the first time has no last position; its current one is used,
                // which adds a distance of 0.
                distanceDriven += Vector3.Distance(car.Position, lastPositions.GetValueOrDefault(car, car.Position));
                lastPositions[car] = car.Position;
                // Converting the trimming's position into the car's space lets one rectangle serve
                // for any driving direction. Height is ignored.
                Assert.DoesNotContain(trimmings, trimming => IsHit(car.Walker.Transform.ToLocal(trimming.Position)));
            }
        }
        Assert.True(distanceDriven > 50, $"The cars drove only {distanceDriven}.");

        static bool IsHit(Vector3 place) => MathF.Abs(place.X) < HalfWidth && MathF.Abs(place.Z) < HalfLength;
    }

    [Fact]
    public void Trimmings_keep_their_places_after_a_restart()
    {
        Dictionary<string, string> before;
        // The first game ends before the second starts. In it, areas are at level 1 and the
        // highest level of each facility is built separately, while the second game loads the high
        // levels directly.
        using (var game = GameFixture.Start(player => player.Map(102).AllAreas(1), DuringActivity))
            before = Facilities(game).ToArray().ToDictionary(model => model.Key,
                model => Places(Create(game, model, Looks(model).Last().Last()).Transform));

        using var restarted = GameFixture.Start(player => player.Map(102).AllAreas(12), DuringActivity);
        var after = Facilities(restarted).ToDictionary(model => model.Key, model => Places(model.Transform));
        // If no model had trimmings, all texts would be empty and the comparison below would prove
        // nothing.
        Assert.Contains(after.Values, places => places != "");
        Assert.All(before, facility => Assert.Equal(facility.Value, after[facility.Key]));

        // Local positions with two decimals do not depend on where the model stands or on tiny
        // rounding differences.
        static string Places(Transform model) =>
            string.Join(", ", TrimmingsOf(model).Select(part => $"{part.Name} {part.LocalPosition:F2}"));
    }

    [Fact]
    public void No_trimming_stands_on_a_lamp_or_a_canopy()
    {
        // A trimming on a bed counts as standing on its canopy when it is higher than CanopyHeight
        // above the model's origin.
        const float LampRadius = 0.25f, CanopyHeight = 1.45f;
        using var game = GameFixture.Start(player => player.AllAreas(1));
        // The last level of a look carries all its trimmings, so the lower ones need no check. The
        // height limit applies only to kinds ending in Bed, the distance to lamps to all kinds.
        // Lamps inside trimmings are left out, as a trimming would otherwise be too near to its
        // own lamp.
        var faults = (
            from facility in Facilities(game).DistinctBy(model => model.Kind).ToArray()
            from look in Looks(facility)
            let model = Create(game, facility, look.Last()).Transform
            let parts = model.Children.Where(part => !IsTrimming(part))
            let lamps = parts.SelectMany(part => part.Object.GetAllBelow<Lamp>()).ToArray()
            from trimming in TrimmingsOf(model)
            where trimming.LocalPosition.Y > CanopyHeight && facility.Kind.EndsWith("Bed")
                || lamps.Any(lamp => Vector3.Distance(lamp.Transform.Position, trimming.Position) < LampRadius)
            select $"{trimming.Name} on {model.Name}").ToArray();
        Assert.True(faults.Length == 0, string.Join("\n", faults));
    }

    [Theory]
    [InlineData(1), InlineData(101)]
    public void No_trimming_stands_in_water(int map)
    {
        using var game = GameFixture.Start(player => player.Map(map).AllAreas(1));
        // One facility of each kind is enough, because water and trimmings are both part of the
        // model and move with it.
        var faults = (
            from facility in Facilities(game).DistinctBy(model => model.Kind).ToArray()
            from look in Looks(facility)
            let model = Create(game, facility, look.Last()).Transform
            let water = WaterOf(model)
            from trimming in TrimmingsOf(model)
            where water.Any(triangle => IsIn(triangle, trimming.Position))
            select $"{trimming.Name} in {model.Name}").ToArray();
        Assert.True(faults.Length == 0, string.Join("\n", faults));
    }

    [Fact]
    public void A_cushion_lies_on_the_lounge_and_not_on_the_floor_behind_it()
    {
        using var game = GameFixture.Start(player => player.AllAreas(1));
        var lounge = Facilities(game).First(model => model.Kind == "BarLounge");
        var model = Create(game, lounge, Looks(lounge).Last().Last()).Transform;
        // The height is relative to the lounge. A cushion that had slipped to the floor behind it
        // would be near 0.
        Assert.InRange(model.Children.Single(part => part.Name == "trim_cushion").LocalPosition.Y, 0.3f, 0.7f);
    }

    /// <summary>All looks of all facilities stand at once, which covers every combination of levels.</summary>
    [Theory]
    [InlineData(1), InlineData(2), InlineData(4), InlineData(5), InlineData(101), InlineData(102)]
    public void Trimmings_close_no_path(int map)
    {
        // How much farther from its target a route may end once the trimmings are there.
        const float MaxAddedGap = 0.75f;
        using var game = GameFixture.Start(player => player.Map(map).AllAreas(1), DuringActivity);
        var looks = Facilities(game).SelectMany(facility => Looks(facility).Select(levels => (facility, levels))).ToArray();
        // The first level of a look has no trimming. These models already block the paths when the
        // first gaps are measured, so a later difference comes from trimmings alone.
        foreach (var (facility, levels) in looks) Create(game, facility, levels.First()).Add<NavObstacle>();
        var points = game.All<PointRecord>();
        // Besides the venue's points, the places where guests use a facility are targets too.
        var targets = points.Select(point => point.Transform).Concat(Facilities(game).SelectMany(UsePoints)).ToArray();
        // ToArray forces the measuring now, before the decorated models are added; a lazy query
        // would measure both times with trimmings. Targets that cannot be reached even without
        // trimmings have an infinite gap and are left out.
        var routes = (
            from start in points.Where(point => point.pointType == (int)NPCPointType.BornPoint).DistinctBy(at => at.regionName)
            from mask in MasksFrom(start.regionName)
            from target in targets
            let gap = Gap(start.Transform, target, mask)
            where float.IsFinite(gap)
            select (Start: start.Transform, Target: target, Mask: mask, Gap: gap)).ToArray();
        Assert.NotEmpty(routes);

        // The highest levels stand in the same places as the first ones and add their trimmings as
        // obstacles.
        foreach (var (facility, levels) in looks) Create(game, facility, levels.Last()).Add<NavObstacle>();

        // A route that ended 0.2 from its target may now end up to 0.95 away. A route that is no
        // longer found has an infinite gap and counts as closed.
        var closed = routes.Where(route => Gap(route.Start, route.Target, route.Mask) > route.Gap + MaxAddedGap)
            .Select(route => $"{route.Target.Parent?.Name}/{route.Target.Name} at {route.Target.Position:F1}")
            .Distinct().ToArray();
        Assert.True(closed.Length == 0, string.Join("\n", closed));

        // A path can be found and still end short of its target, so the distance from its last
        // corner measures how well the target is reached.
        float Gap(Transform from, Transform to, int mask)
        {
            var corners = new List<Vector3>();
            return game.World.Service<Navigation>().FindPath(from.Position, to.Position, mask, corners)
                ? Vector3.Distance(corners[^1], to.Position)
                : float.PositiveInfinity;
        }
    }

    /// <summary>The middle of a trimming, which leaves out the tips of its leaves.</summary>
    static Box CoreOf(SceneObject trimming)
    {
        // Aggregate throws on an empty sequence, so a trimming must contain at least one mesh.
        var bounds = trimming.GetAllBelow<MeshRenderer>().Select(BoundsOf).Aggregate((all, part) => all.Union(part));
        // A quarter of the size to either side of the centre keeps the middle half along each
        // axis: from 0 to 1 it leaves 0.25 to 0.75.
        return new(bounds.Center - bounds.Size / 4, bounds.Center + bounds.Size / 4);
    }

    /// <summary>
    /// Three indexes form a triangle, and the surface of its first corner decides whether it is
    /// water. The corners are returned in world space, like the positions they are compared with.
    /// </summary>
    static Vector3[][] WaterOf(Transform model) => (
        from part in model.Object.GetAllBelow<MeshRenderer>()
        let mesh = part.Mesh
        where mesh != null
        from triangle in mesh.Indexes.Chunk(3)
        where mesh.Vertices[triangle[0]].Surface == Surface.Pool
        select Array.ConvertAll(triangle, i => Vector3.Transform(mesh.Vertices[i].Position, part.Transform.LocalToWorld)))
        .ToArray();

    /// <summary>A rock in the pool is higher.</summary>
    static bool IsIn(Vector3[] water, Vector3 position)
    {
        const float MaxHeight = 0.4f;
        // Seen from above, a point is inside if it lies on the same side of all three edges. For
        // corners at x,z of 0,0 and 2,0 and 0,2 the point 0.5,0.5 gives -1, -2 and -1. Both signs
        // are accepted because triangles may be wound either way; a point exactly on an edge gives
        // 0 and is outside.
        var sides = Enumerable.Range(0, 3).Select(i => Vector3.Cross(water[(i + 1) % 3] - water[i], position - water[i]).Y);
        return position.Y < water[0].Y + MaxHeight && (sides.All(side => side > 0) || sides.All(side => side < 0));
    }

    static Box BoundsOf(MeshRenderer part) => part.Mesh!.Bounds.Transformed(part.Transform.LocalToWorld);

    /// <summary>
    /// Climbs the parents until it meets the root or runs out of them. The root counts as below
    /// itself.
    /// </summary>
    static bool IsBelow(Transform? part, Transform root) => part != null && (part == root || IsBelow(part.Parent, root));

    /// <summary>Whether a surface of the mesh passes through a box, tested at points closer together than its sides.</summary>
    static bool ReachesInto(MeshRenderer part, Box box)
    {
        const float Step = 0.04f;
        var place = part.Transform.LocalToWorld;
        var corners = Array.ConvertAll(part.Mesh!.Vertices, corner => Vector3.Transform(corner.Position, place));
        return part.Mesh.Indexes.Chunk(3).Any(triangle =>
        {
            var (a, b, c) = (corners[triangle[0]], corners[triangle[1]], corners[triangle[2]]);
            // Triangles whose bounds miss the box are skipped before any points are sampled.
            if (!new Box(Vector3.Min(Vector3.Min(a, b), c), Vector3.Max(Vector3.Max(a, b), c)).Intersects(box)) return false;
            // Adding 1 keeps the spacing below Step along both sides and avoids a division by
            // zero: a side of 0.1 gives 2 + 1 = 3 steps of 0.033.
            var steps = (int)(MathF.Max(Vector3.Distance(a, b), Vector3.Distance(a, c)) / Step) + 1;
            // The sum of i and j stays within steps, which keeps the points inside the triangle
            // and includes its corners and edges.
            for (var i = 0; i <= steps; i++)
                for (var j = 0; j <= steps - i; j++)
                    if (box.Contains(a + (b - a) * i / steps + (c - a) * j / steps))
                        return true;
            return false;
        });
    }

    static bool IsTrimming(Transform part) => part.Name.StartsWith("trim_");

    /// <summary>
    /// Only direct children are searched, so a trimming must hang immediately below its model.
    /// </summary>
    static IEnumerable<Transform> TrimmingsOf(Transform model) => model.Children.Where(IsTrimming);

    /// <summary>
    /// A start area that is not listed has no masks and so contributes no routes to the path test.
    /// </summary>
    static int[] MasksFrom(string startArea) => startArea switch
    {
        "born_area" => [Define.AreaMask.People, Define.AreaMask.Cleaners],
        "parking_area" => [Define.AreaMask.Cars],
        "storehouse" => [Define.AreaMask.Trucks],
        _ => [],
    };

    static IEnumerable<Model> Facilities(GameFixture game) => game.Venue.EquipParent.Object.GetAllBelow<Model>();

    static IEnumerable<Transform> UsePoints(Model model) =>
        model.Transform.Children.Where(child => child.Name.StartsWith("AddPoint("));

    /// <summary>The levels of a facility, grouped by their model.</summary>
    static IEnumerable<IGrouping<int, RowData>> Looks(Model facility) =>
        Tables.Rows("SceneAreaItemLvModel", "list_id", facility.ModelKeyID)
            .Where(level => level.Int("lv") > 0).GroupBy(level => level.Int("model_id"));

    /// <param name="position">In layout coordinates; null for the facility's own place.</param>
    static SceneObject Create(GameFixture game, Model facility, RowData level, Vector3? position = null) =>
        game.Venue.CreatItem(new ItemInfo
        {
            ModelType = level.Int("model_id"),
            ModelKeyID = facility.ModelKeyID,
            ModelLevel = level.Int("lv"),
            StartPosition = LayoutText.Write(position ?? facility.StartPosition),
            StartRotation = LayoutText.Write(facility.StartRotation),
            StartScale = LayoutText.Write(facility.StartScale),
        }, doAnim: false, facility.RegionName, isLock: false, addMovePoint: false)!;
}

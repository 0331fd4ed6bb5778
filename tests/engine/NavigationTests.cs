/*
 * Tests path finding and walking on navigation meshes made of ground plates, slopes and obstacles.
 * Most tests describe a mesh, place agents with Walker, set a destination and then either inspect
 * the path or run frames and check every position on the way. One builds its mesh from scene
 * components instead, and one compares path lengths with distances from a separate grid search.
 * Coordinates are metres on the X and Z axes, with Y as height, and ground is given as two
 * opposite corners.
 */
using System.Numerics;

namespace Quarnel.Engine.Tests;

public sealed class NavigationTests : IDisposable
{
    readonly World world = new(new SilentHost(), seed: 1);

    public void Dispose() => world.Dispose();

    NavAgent Walker(NavMesh mesh, Vector3 at, int mask = ~0)
    {
        // Each call builds the mesh and replaces the one in the service, so with several agents
        // the last build is in use. The default mask has all bits set and thus allows every area.
        world.Service<Navigation>().Mesh = mesh.Build();
        var walker = new SceneObject("walker").Add<NavAgent>();
        walker.AreaMask = mask;
        Assert.True(walker.Warp(at));
        return walker;
    }

    [Fact]
    public void An_agent_walks_around_the_nearer_end_of_a_wall_and_arrives()
    {
        var wall = new Box(new(9, 0, 2), new(10, 3, 20));
        var walker = Walker(new NavMesh().AddGround(0, 0, 20, 20).AddObstacle(wall), new(5, 0, 5));
        Assert.True(walker.SetDestination(new(15, 0, 5)));
        // Touching the wall's corners, the way would be 5 + 1 + 5.83 = 11.83; the lower bound of
        // 12.1 demands some distance from them.
        Assert.InRange(walker.RemainingDistance, 12.1f, 13);
        var lowest = 5f;
        for (var i = 0; i < 200; i++)
        {
            world.Frame(0.05f);
            var at = walker.Transform.Position;
            // The agent walks at height 0, on the bottom face of the box, so the point is raised
            // into the wall before testing.
            Assert.False(wall.Contains(at with { Y = 1 }), $"inside the wall at {at}");
            lowest = MathF.Min(lowest, at.Z);
        }
        Assert.InRange(lowest, 1, 2);
        Assert.Equal((new Vector3(15, 0, 5), false), (walker.Transform.Position, walker.HasPath));
    }

    [Fact]
    public void A_path_that_starts_where_two_plates_overlap_avoids_obstacles()
    {
        var table = new Box(new(4, 0, 6), new(6, 1, 7));
        var mesh = new NavMesh().AddGround(0, 0, 10, 4).AddGround(0, 2, 10, 10).AddObstacle(table);
        var walker = Walker(mesh, new(5, 0, 3.8f));
        Assert.True(walker.SetDestination(new(5, 0, 9)));
        // The start at z 3.8 lies on both plates. The straight way along x 5 would cross the table
        // between x 4 and 6, so some corner must lie at its side or beyond.
        Assert.Contains(walker.Path, corner => corner.X is <= 4 or >= 6);
    }

    [Fact]
    public void Agents_that_meet_head_on_pass_each_other()
    {
        var mesh = new NavMesh().AddGround(0, 0, 10, 3);
        NavAgent[] agents = [Walker(mesh, new(1, 0, 1.5f)), Walker(mesh, new(9, 0, 1.5f))];
        foreach (var (agent, other) in agents.Zip(agents.Reverse()))
        {
            agent.Radius = 0.3f;
            // No frame has run yet, so each agent is sent to the other's starting point.
            agent.SetDestination(other.Transform.Position);
        }
        for (var i = 0; i < 200; i++)
        {
            world.Frame(0.03f);
            // The radii add up to 0.6. Agents may squeeze a little closer, but not walk through
            // each other.
            Assert.InRange(Vector3.Distance(agents[0].Transform.Position, agents[1].Transform.Position), 0.45f, 9);
        }
        Assert.Equal([9, 1], agents.Select(agent => agent.Transform.Position.X));
    }

    [Fact]
    public void An_agent_passes_a_bystander_on_the_side_that_has_room()
    {
        var mesh = new NavMesh().AddGround(0, 0, 10, 1.5f);
        // The bystander stands 0.2 from the lower edge, with 1.3 free on the other side. Passing
        // below at a distance of 0.45 would lead to z -0.25, off the ground.
        var (walker, bystander) = (Walker(mesh, new(1, 0, 0.05f)), Walker(mesh, new(5, 0, 0.2f)));
        walker.Radius = bystander.Radius = 0.28f;
        walker.SetDestination(new(9, 0, 0.05f));
        while (walker.HasPath)
        {
            world.Frame(1 / 30f);
            Assert.InRange(Vector3.Distance(walker.Transform.Position, bystander.Transform.Position), 0.45f, 9);
        }
    }

    [Fact]
    public void A_crowd_that_sets_off_together_files_round_a_corner_without_jamming()
    {
        var mesh = new NavMesh().AddGround(0, 0, 20, 2).AddGround(15, 2, 20, 12);
        // Integer division arranges the twelve agents in three rows of four, one metre apart.
        var crowd = Enumerable.Range(0, 12).Select(i => Walker(mesh, new(15.5f + i % 4, 0, 8 + i / 4))).ToList();
        foreach (var agent in crowd)
        {
            agent.Radius = 0.28f;
            agent.SetDestination(new(1, 0, 1));
        }
        for (var i = 0; i < 600; i++)
        {
            world.Frame(1 / 30f);
            // Only agents between the corner at x 15 and the shared destination at x 1 are
            // compared; near the destination they may crowd together.
            var filing = crowd.Select(agent => agent.Transform.Position).Where(at => at.X is > 3 and < 14).ToList();
            Assert.DoesNotContain(filing.Index(), a => filing.Skip(a.Index + 1).Any(b => Vector3.Distance(a.Item, b) < 0.35f));
        }
        // After 20 seconds all have finished, even though they cannot all stand on the same point.
        Assert.DoesNotContain(crowd, agent => agent.HasPath);
    }

    [Fact]
    public void A_sidestep_in_a_long_frame_does_not_lead_through_a_wall()
    {
        const float Wall = 3;
        var mesh = new NavMesh().AddGround(0, 0, 20, Wall).AddGround(0, Wall + 0.5f, 20, 9);
        NavAgent[] agents = [Walker(mesh, new(1, 0, 2.8f)), Walker(mesh, new(19, 0, 2.9f))];
        foreach (var (agent, other) in agents.Zip(agents.Reverse()))
        {
            agent.Radius = 0.28f;
            agent.Speed = 3;
            agent.SetDestination(other.Transform.Position);
        }
        for (var i = 0; i < 40; i++)
        {
            // At speed 3 a frame of 0.25 s covers 0.75, more than the gap of 0.5 between the two
            // grounds. A sidestep checked only at its end could therefore land on the far side.
            world.Frame(0.25f);
            Assert.All(agents, agent => Assert.InRange(agent.Transform.Position.Z, 0, Wall));
        }
        Assert.Equal([19, 1], agents.Select(agent => agent.Transform.Position.X));
    }

    [Fact]
    public void An_agent_follows_the_slope_of_stairs_between_floors()
    {
        // The slope rises 0.75 per metre of z from 4 to 8, that is 3 in all, which meets the upper
        // floor.
        var mesh = new NavMesh().AddGround(0, 0, 10, 4).AddSlope(4, 4, 6, 8, 0, new(0, 0.75f)).AddGround(0, 8, 10, 12, height: 3);
        var walker = Walker(mesh, new(1, 0, 1));
        Assert.True(walker.SetDestination(new(9, 3, 11)));
        for (var i = 0; i < 300; i++)
        {
            world.Frame(0.05f);
            var (_, y, z) = (0, walker.Transform.Position.Y, walker.Transform.Position.Z);
            // Halfway, at z 6, the height is 1.5; the clamp covers both floors with the same
            // formula.
            Assert.Equal(Math.Clamp((z - 4) * 0.75f, 0, 3), y, 0.05f);
        }
        Assert.Equal(new(9, 3, 11), walker.Transform.Position);
    }

    [Fact]
    public void The_mesh_is_rebuilt_from_the_plates_and_obstacles_of_the_scene()
    {
        // The turn maps local x to world z and local z to negative world x: local (13, 3, 1) on
        // the upper plate is (9, 3, 23) in the world.
        var house = new SceneObject("house") { Transform = { Position = new(10, 0, 10), LocalAngles = new(0, -90, 0) } };
        Plate(new(0, 0, 0), new(4, 3), 0);
        Plate(new(4, 0, 0), new(6, 3), 3);
        Plate(new(10, 3, 0), new(4, 3), 0);
        var walker = new SceneObject("walker").Add<NavAgent>();
        Assert.True(walker.Warp(new(9, 0, 11)));
        Assert.True(walker.SetDestination(new(9, 3, 23)));
        Assert.Equal(new(9, 3, 23), walker.Destination);

        var cupboard = new SceneObject("cupboard", house.Transform) { Transform = { LocalPosition = new(2, 0, 1.5f) } };
        // A flat triangle without thickness, starting 0.4 above the floor. It stands at world x
        // 8.5, so the probed point at 8.62 lies beside it and is free only if the obstacle is
        // ignored.
        cupboard.Add<MeshRenderer>().Mesh = new Mesh("side", [Corner(-2), Corner(2), Corner(2, 1)], [0, 1, 2]);
        cupboard.Add<NavObstacle>();
        // The new obstacle must count at once, without a frame in between. After Destroy a frame
        // is run first, and the mesh is fetched from the service again.
        Assert.False(World.Current.Service<Navigation>().Mesh!.TrySnap(new(8.62f, 0, 12), out _, reach: 0.1f));
        cupboard.Destroy();
        world.Frame(0.1f);
        Assert.True(World.Current.Service<Navigation>().Mesh!.TrySnap(new(8.62f, 0, 12), out _, reach: 0.1f));

        void Plate(Vector3 at, Vector2 size, float rise)
        {
            var plate = new SceneObject("plate", house.Transform) { Transform = { LocalPosition = at } }.Add<NavPlate>();
            plate.Size = size;
            plate.Rise = rise;
        }

        static MeshVertex Corner(float x, float y = 0.4f) => new(new(x, y, 0), Vector3.UnitZ, Color.White);
    }

    [Theory]
    [InlineData(1.5f, 0.45f), InlineData(0.25f, 0)]
    public void A_path_keeps_clear_of_walls_where_there_is_room(float gap, float clearance)
    {
        var (wall, end) = (new Box(new(9, 0, 0), new(10, 3, 5)), new Box(new(9, 0, 5 + gap), new(10, 3, 20)));
        var mesh = new NavMesh(cell: 0.25f, radius: 0, clearance: 0.3f)
            .AddGround(0, 0, 20, 20).AddObstacle(wall).AddObstacle(end);
        var walker = Walker(mesh, new(0.1f, 0, 0.1f));
        Assert.True(walker.SetDestination(new(19.9f, 0, 0.1f)));
        while (walker.HasPath)
        {
            world.Frame(1 / 30f);
            var (x, z) = (walker.Transform.Position.X, walker.Transform.Position.Z);
            // The wide gap demands 0.24 from the wall, just under the cell size of 0.25. The
            // narrow one has no room for that, so the lower bound falls to the wall itself and the
            // agent must still get through.
            if (x is > 9 and < 10) Assert.InRange(z, 5 + MathF.Min(clearance, 0.24f), 5 + gap);
            // Start and end are only 0.1 from the edge of the ground; in between the path has to
            // move away from it.
            if (x is > 2 and < 8) Assert.InRange(z, 0.24f, 20);
        }
        Assert.Equal(new(19.9f, 0, 0.1f), walker.Transform.Position);
    }

    [Fact]
    public void Small_islands_are_discarded()
    {
        // The small plate at x 10 touches the large one and counts with its area, 41 in total. The
        // separate plate has an area of 4, below the minimum of 6.
        var mesh = new NavMesh(minIslandArea: 6).AddGround(0, 0, 10, 4).AddGround(10, 0, 11, 1).AddGround(20, 0, 22, 2).Build();
        Assert.True(mesh.TrySnap(new(10.5f, 0, 0.5f), out _, reach: 0.1f));
        Assert.False(mesh.TrySnap(new(21, 0, 1), out _, reach: 0.1f));
    }

    [Fact]
    public void An_agent_crosses_only_the_areas_in_its_mask()
    {
        var mesh = new NavMesh().AddGround(0, 0, 5, 5).AddGround(5, 0, 8, 5, area: 5).AddGround(8, 0, 12, 5);
        // 49 is 32 + 16 + 1 and contains bit 5 for area 5; 81 is 64 + 16 + 1 and does not. The
        // strip spans the full width, so there is no way around it.
        var cleaner = Walker(mesh, new(1, 0, 1), mask: 49);
        Assert.True(cleaner.SetDestination(new(11, 0, 1)));
        cleaner.AreaMask = 81;
        Assert.False(cleaner.SetDestination(new(11, 0, 1)));
        // A failed request also drops the path found before.
        Assert.False(cleaner.HasPath);
    }

    [Fact]
    public void Paths_among_many_obstacles_are_clear_and_nearly_optimal()
    {
        var random = new Random(3);
        var corners = Enumerable.Range(0, 150).Select(_ => new Vector3(random.Next(1, 38), 0, random.Next(1, 38))).ToArray();
        var mesh = new NavMesh(radius: 0).AddGround(0, 0, 40, 40);
        foreach (var corner in corners) mesh.AddObstacle(new Box(corner, corner + Vector3.One));
        var walker = Walker(mesh, new(0.5f, 0, 0.5f));
        var distances = StepsFrom(0, 0, corners.Select(corner => ((int)corner.X, (int)corner.Z)).ToHashSet());
        var compared = 0;
        foreach (var ((x, z), steps) in distances)
        {
            // No frame runs, so every path starts at the same point. Cells the agent cannot reach
            // are skipped, and the count at the end keeps the test from passing with hardly any
            // comparisons.
            if (!walker.SetDestination(new(x + 0.5f, 0, z + 0.5f))) continue;
            compared++;
            Assert.True(walker.RemainingDistance <= steps * 1.12f + 0.5f,
                $"to {x},{z}: {walker.RemainingDistance} instead of {steps}");
            var at = walker.Transform.Position;
            foreach (var next in walker.Path)
            {
                for (var part = 0f; part <= 1; part += 0.1f)
                {
                    var point = Vector3.Lerp(at, next, part);
                    // With a radius of 0 paths may touch the boxes, so these are shrunk by 0.02 at
                    // the sides.
                    Assert.DoesNotContain(corners,
                        c => new Box(c + new Vector3(0.02f, 0, 0.02f), c + new Vector3(0.98f)).Contains(point));
                }
                at = next;
            }
        }
        Assert.True(compared > 1000);
    }

    /// <summary>Reference distances: Dijkstra's algorithm on a grid with straight and diagonal steps.</summary>
    static Dictionary<(int X, int Z), float> StepsFrom(int x, int z, HashSet<(int, int)> blocked)
    {
        var found = new Dictionary<(int, int), float>();
        var open = new PriorityQueue<(int X, int Z), float>([((x, z), 0)]);
        while (open.TryDequeue(out var at, out var steps))
        {
            // A cell can be queued several times; the first time it is taken out has the shortest
            // distance, and later ones are ignored.
            if (!found.TryAdd(at, steps)) continue;
            foreach (var (dx, dz) in new[] { (1, 0), (-1, 0), (0, 1), (0, -1), (1, 1), (1, -1), (-1, 1), (-1, -1) })
            {
                var next = (X: at.X + dx, Z: at.Z + dz);
                // A diagonal step needs both cells beside it free, so it cannot cut a corner. For
                // a straight step these two are the current and the next cell, which adds no
                // condition.
                var isFree = next is { X: >= 0 and < 40, Z: >= 0 and < 40 } && !blocked.Contains(next)
                    && !blocked.Contains((at.X + dx, at.Z)) && !blocked.Contains((at.X, at.Z + dz));
                if (isFree) open.Enqueue(next, steps + MathF.Sqrt(dx * dx + dz * dz));
            }
        }
        return found;
    }
}

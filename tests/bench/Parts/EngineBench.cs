/*
 * Times the game's work without a window, one part after another in a single world. Run first
 * builds a ground with random obstacles and sends 200 people across it, then switches them off to
 * time tweens alone, and ends with table look-ups. Measure returns the best round of each part,
 * and Print writes it. The order matters, because the people would otherwise add their own work to
 * the tween figure.
 */
using System.Diagnostics;
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Game;
using Quarnel.Pack;

namespace Quarnel.Bench;

/// <summary>Frame work without drawing: pathfinding crowds, tweens and table look-ups.</summary>
static class EngineBench
{
    public static void Run()
    {
        using var client = new GameClient(new SilentHost(), seed: 1, AllContent.Prepare());
        var world = client.World;
        var mesh = new NavMesh().AddGround(0, 0, 100, 100);
        for (var i = 0; i < 150; i++)
        {
            var corner = Place(world.Random);
            mesh.AddObstacle(new Box(corner, corner + new Vector3(3, 2, 2)));
        }
        world.Service<Navigation>().Mesh = mesh.Build();
        var guests = (Cast)world.ServiceOrNull<IAssetFinder>()!.Find(typeof(Cast), "guests")!;
        // The list is needed: a lazy query would create another 200 people each time it is walked.
        var walkers = Enumerable.Range(0, 200).Select(number =>
        {
            var walker = guests.Create(number).Add<NavAgent>();
            walker.Object.GetBelow<Animator>()!.Play("xingzou");
            walker.Warp(Place(world.Random));
            return walker;
        }).ToList();

        Console.WriteLine("The game without drawing");
        var paths = 0;
        var frame = Measure(3000, () =>
        {
            // Whoever has no path gets a new goal within the timed frame, so the figure includes
            // the path searches. The count runs over all five rounds, 15,000 frames.
            foreach (var walker in walkers)
                if (!walker.HasPath)
                {
                    walker.SetDestination(Place(world.Random));
                    paths++;
                }
            world.Frame(1 / 60f);
        });
        // The factor is the 16.67 ms that a frame lasts in the game, divided by its cost: 2 ms
        // give 8 x.
        Print("frame with 200 people who walk", frame, $"{1000 / 60f / frame:0} x real time, {paths} paths found");
        Print("one path across the ground", Measure(2000, () => walkers[0].SetDestination(Place(world.Random))));

        var things = Enumerable.Range(0, 1000).Select(number => new SceneObject($"thing {number}").Transform).ToList();
        // Endless loops keep all thousand tweens running through every round.
        foreach (var item in things) item.MoveLocalY(1, 1).Loops(-1, backAndForth: true);
        foreach (var walker in walkers) walker.Object.SetActive(false);
        Print("frame with 1000 tweens", Measure(2000, () => world.Frame(1 / 60f)));

        var tables = Manager.ExcelDataHelper.Instance;
        var areas = tables.GetTable("SceneArea")!.rowList;
        var at = 0;
        // The position carries on from call to call and wraps at the end of the table. Keys come
        // from the table itself, so each look-up has a row to find.
        Print("1000 look-ups in tables", Measure(500, () =>
        {
            for (var i = 0; i < 1000; i++) tables.GetRow("SceneArea", "area_id", areas[at++ % areas.Count].GetValue("area_id"));
        }));
    }

    /// <summary>Milliseconds per call in the best of several rounds, which excludes JIT compilation.</summary>
    static double Measure(int times, Action call)
    {
        var best = double.MaxValue;
        for (var round = 0; round < 5; round++)
        {
            var watch = Stopwatch.StartNew();
            for (var i = 0; i < times; i++) call();
            best = Math.Min(best, watch.Elapsed.TotalMilliseconds / times);
        }
        return best;
    }

    static void Print(string what, double milliseconds, string more = "") =>
        Console.WriteLine($"  {what,-34} {milliseconds,8:0.000} ms  {more}");

    /// <summary>
    /// Both axes stay below 96, so that an obstacle of 3 by 2 placed here ends below the 100 given
    /// for the ground.
    /// </summary>
    static Vector3 Place(Random random) => new(random.NextSingle() * 96, 0, random.NextSingle() * 96);
}

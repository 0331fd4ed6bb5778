using System.Diagnostics;
using Quarnel.Play;

namespace Quarnel.Bench;

/// <summary>What the people of a fully built map cost per frame: the same game is measured with them and without them.</summary>
static class CrowdBench
{
    const int Seconds = 50, FramesPerSecond = 60, FramesPerSample = 6, SecondsUntilBusiest = 270;

    public static void Run()
    {
        Measure(1, "front_desk", "rest_area", "restaurant", "bar", "ski_resort");
        Measure(2, "front_desk", "rest_area", "restaurant", "bar", "dive_area", "surf_area", "local_store");
    }

    static void Measure(int map, params string[] staffedAreas)
    {
        using var game = GameFixture.Start(player =>
        {
            player.TasksThrough(109).Map(map).AllAreas(12).Stars(3).Hour(8).Rich();
            foreach (var area in staffedAreas) player.Staff(area, 3);
        });
        game.Run(SecondsUntilBusiest);
        var people = game.All<Walker>();
        var busy = Sample(game);
        game.Get<NPCManager>().Object.Destroy();
        game.Get<AIFactory>().Object.Destroy();
        var empty = Sample(game);
        Console.WriteLine($"Map {map} with {people.Count} people and vehicles, in a frame");
        Console.WriteLine($"  their work           {busy.Milliseconds - empty.Milliseconds,8:0.000} ms");
        Console.WriteLine($"  garbage, quiet frame {busy.Bytes - empty.Bytes,8} bytes");
    }

    /// <summary>
    /// The mean time of a frame in the median tenth of a second, which is short enough to exclude interruptions by other
    /// programs, and the allocation that a quarter of the frames stay within.
    /// </summary>
    static (double Milliseconds, long Bytes) Sample(GameFixture game)
    {
        var times = new double[Seconds * FramesPerSecond / FramesPerSample];
        var bytes = new long[Seconds * FramesPerSecond];
        for (var frame = 0; frame < bytes.Length; frame++)
        {
            var (start, allocated) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
            game.World.Frame(1f / FramesPerSecond);
            bytes[frame] = GC.GetAllocatedBytesForCurrentThread() - allocated;
            times[frame / FramesPerSample] += Stopwatch.GetElapsedTime(start).TotalMilliseconds / FramesPerSample;
        }
        return (times.Order().ElementAt(times.Length / 2), bytes.Order().ElementAt(bytes.Length / 4));
    }
}

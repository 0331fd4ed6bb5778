using Quarnel.Play;

namespace Quarnel.Bench;

/// <summary>What the people of a full map cost per frame: the same game is measured with them and without them.</summary>
static class CrowdBench
{
    const int Seconds = 50, FramesPerSecond = 60, FramesPerSample = 6;

    public static void Run()
    {
        Measure(1);
        Measure(2);
    }

    static void Measure(int map)
    {
        using var game = FullMaps.StartBusy(map, FullMaps.Options);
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
    static (double Milliseconds, double Bytes) Sample(GameFixture game)
    {
        var times = new double[Seconds * FramesPerSecond / FramesPerSample];
        var bytes = new double[Seconds * FramesPerSecond];
        var run = () => game.World.Frame(1f / FramesPerSecond);
        for (var frame = 0; frame < bytes.Length; frame++)
        {
            var allocated = GC.GetAllocatedBytesForCurrentThread();
            times[frame / FramesPerSample] += Timing.Of(run) / FramesPerSample;
            bytes[frame] = GC.GetAllocatedBytesForCurrentThread() - allocated;
        }
        return (times.Median(), bytes.Quantile(0.25));
    }
}

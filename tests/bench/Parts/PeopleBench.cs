/*
 * Separates what walking guests cost in each frame from what their poses cost once something looks
 * at them. Run creates the guests, starts their walk and repeats rounds of 500 frames; in each
 * frame it moves everyone, times the world's frame and then times reading all bones. Sums restart
 * with each round and are divided by the frame count only when printed.
 */
using System.Diagnostics;
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Game;
using Quarnel.Pack;

namespace Quarnel.Bench;

/// <summary>The cost per frame of 200 walking guests, and of computing all their poses.</summary>
static class PeopleBench
{
    public static void Run()
    {
        using var client = new GameClient(new SilentHost(), seed: 1, AllContent.Prepare());
        var world = client.World;
        var guests = (Cast)world.ServiceOrNull<IAssetFinder>()!.Find(typeof(Cast), "guests")!;
        var people = Enumerable.Range(0, 200).Select(number => guests.Create(number).Transform).ToList();
        foreach (var person in people) person.Object.GetBelow<Animator>()!.Play("xingzou");
        world.Frame(0.016f);
        var figures = people.Select(person => person.Object.GetBelow<FigureRenderer>()!).ToList();

        // Only the last round counts, to exclude JIT compilation.
        const int Frames = 500;
        var (frame, posing, garbage) = (0.0, 0.0, 0L);
        for (var round = 0; round < 8; round++)
        {
            frame = 0;
            posing = 0;
            // Starting from the negative counter and adding the later reading leaves the bytes
            // allocated in between, for frames and poses together.
            garbage = -GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < Frames; i++)
            {
                // Moved before the clock starts, so that only the world's reaction is timed.
                foreach (var person in people) person.LocalPosition += new Vector3(0.03f, 0, 0);
                var start = Stopwatch.GetTimestamp();
                world.Frame(0.016f);
                var afterFrame = Stopwatch.GetTimestamp();
                // The read itself is the work, since poses are computed on demand.
                foreach (var figure in figures) _ = figure.Bones;
                frame += Stopwatch.GetElapsedTime(start, afterFrame).TotalMilliseconds;
                posing += Stopwatch.GetElapsedTime(afterFrame).TotalMilliseconds;
            }
            garbage += GC.GetAllocatedBytesForCurrentThread();
        }
        Console.WriteLine("200 people who walk, in a frame");
        Console.WriteLine($"  their own work       {frame / Frames,8:0.000} ms");
        Console.WriteLine($"  bones, when seen     {posing / Frames,8:0.000} ms");
        Console.WriteLine($"  garbage              {garbage / Frames,8} bytes");
    }
}

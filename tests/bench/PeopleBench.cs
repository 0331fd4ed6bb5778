/*
 * Puts two hundred guests into a world without a screen and reports three averages per frame: the
 * time of the world's own work, the time to read all their bones, and the bytes allocated. Setup
 * happens once, after which the same guests walk on through eight rounds of 500 frames. Each round
 * clears the sums, so the printed ones belong to the eighth.
 */
using System.Diagnostics;
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Game;
using Quarnel.Pack;

namespace Quarnel.Bench;

/// <summary>Two hundred guests who walk: what they cost in a frame, and what it costs to look at all of them.</summary>
static class PeopleBench
{
    public static void Run()
    {
        using var client = new GameClient(new SilentHost(), seed: 1, AllContent.Prepare());
        var world = client.World;
        var guests = (Cast)world.ServiceOrNull<IAssetFinder>()!.Find(typeof(Cast), "guests")!;
        var people = Enumerable.Range(0, 200).Select(number => guests.Make(number).Transform).ToList();
        foreach (var person in people) person.Object.GetBelow<Animator>()!.Play("xingzou");
        world.Frame(0.016f);
        var figures = people.Select(person => person.Object.GetBelow<FigureRenderer>()!).ToList();

        // The last of several rounds counts, when everything has been compiled.
        const int Frames = 500;
        var (frame, look, garbage) = (0.0, 0.0, 0L);
        for (var round = 0; round < 8; round++)
        {
            (frame, look, garbage) = (0, 0, -GC.GetAllocatedBytesForCurrentThread());
            for (var i = 0; i < Frames; i++)
            {
                // Everyone shifts by 0.03 in each frame, outside the timed span, so that no figure
                // stands still.
                foreach (var person in people) person.LocalPosition += new Vector3(0.03f, 0, 0);
                var start = Stopwatch.GetTimestamp();
                world.Frame(0.016f);
                var middle = Stopwatch.GetTimestamp();
                // Nothing uses the bones; asking for them is what makes the poses be computed.
                foreach (var figure in figures) _ = figure.Bones;
                frame += Stopwatch.GetElapsedTime(start, middle).TotalMilliseconds;
                look += Stopwatch.GetElapsedTime(middle).TotalMilliseconds;
            }
            garbage += GC.GetAllocatedBytesForCurrentThread();
        }
        Console.WriteLine("200 people who walk, in a frame");
        // The sums cover 500 frames: 1000 ms in total print as 2 ms.
        Console.WriteLine($"  their own work       {frame / Frames,8:0.000} ms");
        Console.WriteLine($"  bones, when seen     {look / Frames,8:0.000} ms");
        Console.WriteLine($"  garbage              {garbage / Frames,8} bytes");
    }
}

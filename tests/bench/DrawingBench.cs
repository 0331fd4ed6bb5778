/*
 * Measures drawing in a real window, first for each window size and quality, with the camera at
 * rest and sliding, then against a bare loop. Run opens the window, shows the busy hotel, tops it
 * up with walking people and hands each kind of frame to Median, which waits for the GPU after
 * each drawn frame. The comparison at the end needs the window back in its first size and plainest
 * quality. The people keep walking throughout, because each Stroller moves itself in the world's
 * frames.
 */
using System.Diagnostics;
using System.Numerics;
using Quarnel.Desktop;
using Quarnel.Engine;
using Quarnel.Game;
using Quarnel.Pack;
using Raylib_cs;
using Transform = Quarnel.Engine.Transform;

namespace Quarnel.Bench;

/// <summary>
/// Frame times of the busy hotel with 200 walking people at each quality, against a bare loop over the same triangles.
/// </summary>
static class DrawingBench
{
    /// <summary>
    /// Rounds is odd, so that the sorted times have a true middle: index 12 of 25.
    /// </summary>
    const int People = 200, Rounds = 25;

    public static void Run()
    {
        // An empty DISPLAY counts as a missing one. The check must precede the window, which could
        // not open without a screen.
        if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("DISPLAY") is null or "")
        {
            Console.WriteLine("drawing needs a screen, a virtual one will do: xvfb-run dotnet run ...");
            return;
        }
        using var window = new GameWindow(Path.GetTempPath(), 540, 960, seed: 1, assets: AllContent.Prepare());
        var world = window.Client.World;
        TemplatePreview.Show(world, "busy_hotel");
        FillWithPeople(world);
        var camera = world.Service<DrawList>().Cameras[0].Transform;

        Console.WriteLine("a frame in ms         at rest   sliding");
        foreach (var (width, height) in new[] { (540, 960), (1080, 1920) })
        {
            Raylib.SetWindowSize(width, height);
            foreach (var quality in new[] { "plain", "light", "good", "full" })
            {
                window.Quality = quality;
                // Untimed frames, so that the change of size and quality does not fall into the
                // samples.
                for (var i = 0; i < 30; i++) window.Frame(1 / 30f);
                var rest = Median(() => window.Frame(1 / 30f));
                var slide = Median(() =>
                {
                    camera.Position += new Vector3(0.1f, 0, 0.02f);
                    window.Frame(1 / 30f);
                });
                // Median calls its action exactly Rounds times, so this takes back the whole
                // slide, 25 × 0.1 = 2.5 along x, and the next quality starts from the same view.
                // Warm-up calls in Median would have to be counted here too.
                camera.Position -= new Vector3(0.1f, 0, 0.02f) * Rounds;
                Console.WriteLine($"{width,4} × {height,4}, {quality,-6} {rest,8:0.0} {slide,9:0.0}");
            }
        }

        // The loops above end at 1080 × 1920 in full quality.
        window.Quality = "plain";
        Raylib.SetWindowSize(540, 960);
        for (var i = 0; i < 30; i++) window.Frame(1 / 30f);
        var own = Median(() => window.Frame(1 / 30f));
        using var bare = new BareLoop(world);
        var loop = Median(bare.Draw);
        var life = Median(() => RunFrame(world), isDrawing: false);
        Console.WriteLine(
            $"{bare.TriangleCount:N0} triangles: game {own:0.0} ms, bare loop {loop:0.0} ms, ratio {own / loop:0.00} (aim: 1.5)");
        Console.WriteLine($"the frame's own work with {People} people: {life:0.00} ms (aim: 2)");
    }

    static void FillWithPeople(World world)
    {
        var cast = (Cast)world.ServiceOrNull<IAssetFinder>()!.Find(typeof(Cast), "guests")!;
        // Starts at the number of figures that the scene already has: with 30 of them, 170 are
        // added, and with 200 or more, none.
        for (var i = world.Service<DrawList>().Figures.Count; i < People; i++)
        {
            var person = cast.Create(i);
            // Both x and z fall between -18 and -8.
            person.Get<Transform>()!.Position = new(-8 - world.Random.NextSingle() * 10, 0, -8 - world.Random.NextSingle() * 10);
            person.Add<Stroller>();
        }
    }

    /// <summary>A frame without drawing. Reads the bones, because poses are computed on demand.</summary>
    static void RunFrame(World world)
    {
        world.Frame(1 / 30f);
        foreach (var figure in world.Service<DrawList>().Figures) _ = figure.Bones;
    }

    static double Median(Action frame, bool isDrawing = true)
    {
        var times = new double[Rounds];
        for (var i = 0; i < Rounds; i++)
        {
            var start = Stopwatch.GetTimestamp();
            frame();
            // The wait belongs to the timed span, because draw calls only queue work and return
            // before the GPU has done it.
            if (isDrawing) WaitForGpu();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        return times[Rounds / 2];
    }

    /// <summary>Reading a pixel blocks until all earlier drawing has finished.</summary>
    static unsafe void WaitForGpu() => Raylib.MemFree(Rlgl.ReadScreenPixels(1, 1));

    /// <summary>Walks in a wide circle.</summary>
    sealed class Stroller : Component, IUpdate
    {
        protected override void Start() => Object.GetBelow<Animator>()!.Play("xingzou", World.Random.NextSingle());

        public void Update()
        {
            // The turn comes first, so that the step follows the new heading. Both scale with the
            // frame time, which keeps the speed at 0.8 units a second at any frame rate.
            Transform.LocalRotation *= Angles.ToRotation(0, 20 * World.Time.Delta, 0);
            Transform.Position += Transform.Forward * (0.8f * World.Time.Delta);
        }
    }
}

using Quarnel.Desktop;
using Quarnel.Engine;
using Quarnel.Play;

namespace Quarnel.Bench;

/// <summary>
/// The frame in which a window opens, for every window of the plays: building it, filling it and laying it out. The plays run
/// twice, so that every window is opened again. Code and assets are prepared as in the desktop program.
/// </summary>
sealed class WindowsBench
{
    const int Listed = 5;

    /// <summary>These plays open no window of their own, and take long.</summary>
    static readonly string[] skippedPlays = ["Map.play", "monkey-", "first-evening.play", "people.play"];

    readonly Dictionary<string, List<double>> openings = [];
    readonly CountingPainter painter = new();
    Scene? preloaded;

    public static void Run()
    {
        Precompiler.CompileAll().Wait();
        var bench = new WindowsBench();
        bench.Play();
        bench.Play();
        Report.Heading($"Opening {bench.openings.Count} windows, without drawing");
        bench.Print("first time", times => times[0], aim: 50);
        bench.Print("later", times => times.Skip(1).Median(), aim: 8);
    }

    void Play()
    {
        foreach (var file in PlayScript.AllFiles.Where(file => !skippedPlays.Any(Path.GetFileName(file).Contains)))
            new PlayScript(file, File.ReadAllLines(file)) { OnShot = (_, _) => { } }
                .Run(new GameOptions { AroundFrame = Measure }, TextWriter.Null);
    }

    /// <summary>A window that opens before the level is ready is part of the loading.</summary>
    void Measure(Action frame)
    {
        var isReady = ServiceUpManage.instance is { isKeyDown: true };
        if (isReady && preloaded != World.Current.Scenes.Active)
        {
            preloaded = World.Current.Scenes.Active;
            Preloader.Run().Wait();
        }
        var before = Windows.All.ToList();
        var milliseconds = Timing.Of(() =>
        {
            frame();
            World.Current.Service<Canvases>().Draw(painter);
        });
        if (!isReady || World.Current.Scenes.Active != preloaded) return;
        foreach (var name in Windows.All.Except(before).Select(window => window.GetType().Name))
        {
            openings.TryAdd(name, []);
            openings[name].Add(milliseconds);
        }
    }

    void Print(string when, Func<List<double>, double> select, double aim)
    {
        var slowestFirst = openings.Select(entry => (Name: entry.Key, Milliseconds: select(entry.Value)))
            .OrderByDescending(window => window.Milliseconds).ToList();
        var times = slowestFirst.Select(window => window.Milliseconds).ToList();
        Report.AtMost($"the slowest, {when}", times[0], aim, "ms",
            $"median {times.Median():0.0} ms; {times.Count(time => time > aim)} above the aim");
        foreach (var (name, milliseconds) in slowestFirst.Take(Report.ListsAll ? int.MaxValue : Listed))
            Report.Figure($"  {name}", milliseconds, "ms");
    }
}

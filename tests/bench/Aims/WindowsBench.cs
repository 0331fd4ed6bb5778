using Quarnel.Engine;
using Quarnel.Play;

namespace Quarnel.Bench;

/// <summary>
/// The frame in which a window opens, for every window of the plays: loading its template, building it, filling it and laying
/// it out. The plays run twice, so that every window is opened again.
/// </summary>
sealed class WindowsBench(Func<Action, double> time)
{
    const int Listed = 5;

    /// <summary>These plays open no window of their own, and take long.</summary>
    static readonly string[] skippedPlays = ["Map.play", "monkey.play", "people.play"];

    readonly Dictionary<string, List<double>> openings = [];

    public static void Run()
    {
        // The desktop program has done this by the time the player can tap.
        Desktop.Precompiler.CompileAll().Wait();
        var painter = new CountingPainter();
        var bench = new WindowsBench(frame => Timing.Of(() =>
        {
            frame();
            World.Current.Service<Canvases>().Draw(painter);
        }));
        bench.Play(new GameOptions());
        bench.Play(new GameOptions());
        Report.Heading($"Opening {bench.openings.Count} windows, without drawing");
        bench.Print("first time", times => times[0], aim: 50);
        bench.Print("later", times => times.Skip(1).Median(), aim: 8);
    }

    void Play(GameOptions options)
    {
        foreach (var file in PlayScript.AllFiles.Where(file => !skippedPlays.Any(file.EndsWith)))
            new PlayScript(file, File.ReadAllLines(file)) { OnShot = (_, _) => { } }
                .Run(options with { AroundFrame = Measure }, TextWriter.Null);
    }

    /// <summary>A window that opens before the level is ready is part of the loading.</summary>
    void Measure(Action frame)
    {
        var before = Windows.All.ToList();
        var scene = World.Current.Scenes.Active;
        var wasLoading = ServiceUpManage.instance is not { isKeyDown: true };
        var milliseconds = time(frame);
        if (wasLoading || World.Current.Scenes.Active != scene) return;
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

using Quarnel.Engine;
using Quarnel.Play;

namespace Quarnel.Bench;

/// <summary>
/// A frame's own work on each full map, which is the game's logic and the layout of the HUD, and the speed of game and server
/// without a screen.
/// </summary>
static class FramesBench
{
    const int WarmUpSeconds = 30, Seconds = 60, SkippedSeconds = 300;

    /// <param name="IsQuiet">No bus message was fired, no request was sent, and no NPC began a new row of its behaviour.</param>
    readonly record struct Sample(double Milliseconds, double Bytes, bool IsQuiet);

    public static void Run()
    {
        foreach (var map in FullMaps.Ids) Measure(map);
    }

    static void Measure(int map)
    {
        Action<Action>? measure = null;
        using var game = FullMaps.StartBusy(map, FullMaps.Options with { AroundFrame = frame => (measure ?? Call)(frame) });
        Report.Heading($"Map {map} with {game.All<Walker>().Count} people and vehicles");

        var samples = new List<Sample>();
        var painter = new CountingPainter();
        for (var second = 0; second < WarmUpSeconds + Seconds; second++)
        {
            if (second == WarmUpSeconds) samples.Clear();
            var rowCount = RowCounter(game);
            measure = frame => samples.Add(SampleOf(game, frame, painter, rowCount));
            game.Run(1);
        }
        measure = null;

        var times = samples.Select(sample => sample.Milliseconds).ToList();
        var garbage = samples.Where(sample => sample.IsQuiet).Select(sample => sample.Bytes).ToList();
        Report.AtMost("a frame's own work, mean", times.Average(), 1, "ms", $"99 % within {times.Quantile(0.99):0.00} ms");
        Report.AtMost("garbage in a quiet frame, median", garbage.Median(), 0, "bytes",
            $"none in {garbage.Count(bytes => bytes == 0)} of {garbage.Count} quiet frames; " +
            $"mean of all {samples.Count} frames {samples.Average(sample => sample.Bytes):0} bytes");
        Report.AtLeast("without a screen, 30 frames per second", Speed(game.Run, Seconds), 200, "x");
        Report.AtLeast("without a screen, skipping time", Speed(game.Skip, SkippedSeconds), 200, "x");
    }

    /// <summary>Counts the rows that the present NPCs have begun. Finding them is too slow to do in every frame.</summary>
    static Func<int> RowCounter(GameFixture game)
    {
        var roles = game.All<AIAction>();
        var scripted = game.All<NPCAction>();
        return () => roles.Sum(role => role.RowCount) + scripted.Sum(npc => npc.RowCount);
    }

    static void Call(Action frame) => frame();

    static Sample SampleOf(GameFixture game, Action frame, ICanvasPainter painter, Func<int> rowCount)
    {
        var canvases = game.World.Service<Canvases>();
        var work = () =>
        {
            frame();
            canvases.Draw(painter);
        };
        var events = EventCount();
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var milliseconds = Timing.Of(work);
        return new Sample(milliseconds, GC.GetAllocatedBytesForCurrentThread() - allocated, EventCount() == events);

        int EventCount() => game.Recorder.Messages.Count + game.Recorder.Requests.Count + rowCount();
    }

    static double Speed(Action<float> run, float seconds) => seconds * 1000 / Timing.Of(() => run(seconds));
}

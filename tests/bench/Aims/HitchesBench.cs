/*
 * Times frames during a series of actions and reports the slowest of each. The game passes every
 * frame through AroundFrame, which adds its time to one shared list. Measure runs an action,
 * reports on the list and clears it, so a figure covers all frames since the previous report and
 * the order of the calls matters.
 */
using Quarnel.Play;

namespace Quarnel.Bench;

/// <summary>Draws every frame while the main windows open and a map loads, and lists the longest frame of each.</summary>
static class HitchesBench
{
    const float SecondsOpen = 0.7f;

    static readonly string[] buttons =
        ["StoreButton", "TaskButton", "TrucksButton", "ContributingStaffButton", "StatisticsButton", "SelectMapButton"];

    public static void Run()
    {
        Desktop.Precompiler.CompileAll().Wait();
        var frames = new List<double>();
        var options =
            FullMaps.Options with { Window = WindowMode.Watch, AroundFrame = frame => frames.Add(Timing.OfDrawing(frame)) };
        // The player ends up on the last map given, so the game starts on map 1 and map 2 is
        // already built for the journey.
        using var game = GameFixture.Start(player => FullMaps.Build(player, 2, 1), options);
        Desktop.Preloader.Run().Wait();
        Report.Heading("The longest frame, with drawing");
        // The action is empty because starting the game has already put its frames in the list.
        Measure("loading map 1", () => { });
        Measure("the first seconds on it", () => game.Run(1.5f));
        Measure("at rest", () => game.Run(SecondsOpen));
        foreach (var button in buttons) MeasureWindow(button, () => game.Tap(button, SecondsOpen));
        MeasureWindow("an area's page", () => game.TapArea("restaurant"));
        Measure("travel to map 2", () => game.Travel(2));

        void MeasureWindow(string name, Action open)
        {
            Measure(name, open);
            Measure("  and closing it", () =>
            {
                // Dismisses the last window in the list, then runs on so that the closing is timed
                // too.
                Windows.All.Last().Dismiss();
                game.Run(SecondsOpen);
            });
        }

        void Measure(string name, Action action)
        {
            action();
            // Max throws on an empty list, so each action must leave at least one frame.
            Report.Figure(name, frames.Max(), "ms", $"median {frames.Median():0.0} ms of {frames.Count} frames");
            if (Report.ListsAll) Console.WriteLine($"    {string.Join(' ', frames.Select(time => $"{time:0}"))}");
            frames.Clear();
        }
    }
}

/*
 * Measures whether memory grows as the player keeps changing maps. One round over all maps comes
 * first, so that whatever is loaded once per map is already in the baseline. Then further visits
 * follow, ending on the same map, and the second reading is compared with the first.
 */
using System.Runtime;
using Quarnel.Play;

namespace Quarnel.Bench;

/// <summary>Travels around the full maps in a window, and compares the memory in use with that after the first round.</summary>
static class MemoryBench
{
    /// <summary>
    /// The days are spread over the map changes: 3 * 720 / 20 makes 108 game seconds for each
    /// visit.
    /// </summary>
    const int MapChanges = 20, Days = 3, SecondsPerDay = 720, DrawnFrames = 3;
    const double Megabyte = 1 << 20;

    public static void Run()
    {
        var round = FullMaps.Ids;
        var options = FullMaps.Options with { Window = WindowMode.Screenshots };
        using var game = GameFixture.Start(player => FullMaps.Build(player, round), options);
        foreach (var map in round) Visit(game, map);
        var first = InUse(game);

        // The last change leads back to the map on which the first round ended.
        for (var left = MapChanges - 1; left >= 0; left--) Visit(game, round[^(left % round.Length + 1)]);
        var last = InUse(game);

        Report.Heading($"Memory after {MapChanges} map changes and {Days} game days, against the first round");
        Print("managed heap", first.Managed, last.Managed);
        Print("whole process", first.Process, last.Process);
    }

    static void Visit(GameFixture game, int map)
    {
        game.Travel(map);
        game.CollectOfflineEarnings();
        game.Skip((float)Days * SecondsPerDay / MapChanges);
        for (var frame = 0; frame < DrawnFrames; frame++)
        {
            game.Frame();
            game.Draw();
        }
        // Waits for the preloader so that a reading is not taken in the middle of its work.
        Desktop.Preloader.Run().Wait();
    }

    static (double Managed, double Process) InUse(GameFixture game)
    {
        // The recorder's lists grow with play and would otherwise count as growth of the game.
        game.Recorder.Messages.Clear();
        game.Recorder.Requests.Clear();
        // The first collection finds objects with finalizers, and the second can free them once
        // those have run. The compaction setting holds for one blocking full collection only, so
        // it comes right before the second.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GCSettings.LargeObjectHeapCompactionMode = GCLargeObjectHeapCompactionMode.CompactOnce;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive);
        return (GC.GetTotalMemory(forceFullCollection: false) / Megabyte, Environment.WorkingSet / Megabyte);
    }

    /// <summary>
    /// From 200 MB to 208 MB is a growth of 4 %, which meets the aim of 5; shrinking gives a
    /// negative figure and passes.
    /// </summary>
    static void Print(string what, double first, double last) =>
        Report.AtMost($"growth of the {what}", (last / first - 1) * 100, 5, "%", $"{first:0} MB, then {last:0} MB");
}

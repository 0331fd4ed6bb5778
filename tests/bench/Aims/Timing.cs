using System.Diagnostics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quarnel.Bench;

static class Timing
{
    const int ProcessClock = 2, ThreadClock = 3;

    /// <summary>Excludes the time in which other programs had the processor, but also all waiting. Linux only.</summary>
    public static bool UsesProcessorTime { get; set; }

    /// <summary>The milliseconds that an action takes.</summary>
    public static double Of(Action action)
    {
        var start = Now(ThreadClock);
        action();
        return Now(ThreadClock) - start;
    }

    /// <summary>The milliseconds until everything that an action draws is finished, on whichever thread.</summary>
    public static unsafe double OfDrawing(Action draw)
    {
        var start = Now(ProcessClock);
        draw();

        // Reading a pixel blocks until all earlier drawing has finished.
        Raylib.MemFree(Rlgl.ReadScreenPixels(1, 1));
        return Now(ProcessClock) - start;
    }

    /// <param name="share">From 0 for the smallest value to 1 for the largest.</param>
    public static double Quantile(this IEnumerable<double> values, double share)
    {
        var sorted = values.Order().ToList();
        return sorted[(int)((sorted.Count - 1) * share)];
    }

    public static double Median(this IEnumerable<double> values) => values.Quantile(0.5);

    static double Now(int clock)
    {
        if (!UsesProcessorTime) return Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;
        _ = clock_gettime(clock, out var time);
        return time.Seconds * 1e3 + time.Nanoseconds / 1e6;
    }

    [DllImport("libc")]
    static extern int clock_gettime(int clock, out TimeSpec time);

    readonly record struct TimeSpec(long Seconds, long Nanoseconds);
}

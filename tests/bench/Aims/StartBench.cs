/*
 * Measures the time from launching the desktop program to its ready message. Run first saves a
 * prepared game to a temporary folder, then starts the program on it several times, and deletes
 * the folder even after a failure.
 */
using System.Diagnostics;
using Quarnel.Play;

namespace Quarnel.Bench;

/// <summary>Starts the real program on a saved game with the first map fully built, and waits until the level is drawn.</summary>
static class StartBench
{
    const int Starts = 3;
    /// <summary>
    /// Must match part of a line that the program writes to standard output; otherwise no start is
    /// recognised.
    /// </summary>
    const string ReadyLine = "Level ready";

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("quarnel-bench-").FullName;
        try
        {
            using (var game = GameFixture.Start(player => FullMaps.Build(player, 1), new() { Date = DateTime.UtcNow }))
                game.CopySaveTo(folder);
            Report.Heading("Start to the playable level");
            Report.Figure("the first start", SecondsToStart(folder), "s");
            Report.AtMost("warm", Enumerable.Range(0, Starts).Select(_ => SecondsToStart(folder)).Median(), 3, "s");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    static double SecondsToStart(string folder)
    {
        var program = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Quarnel.Desktop"), ["--data", folder])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        // Runs before the launch, so that creating the process counts too.
        var watch = Stopwatch.StartNew();
        using var game = Process.Start(program)!;
        // Standard error is redirected, so it must be drained, or a full pipe would block the
        // program.
        game.BeginErrorReadLine();
        while (game.StandardOutput.ReadLine() is { } line)
        {
            if (!line.Contains(ReadyLine)) continue;
            // Taken before the kill, so that shutting down is not counted.
            var seconds = watch.Elapsed.TotalSeconds;
            game.Kill();
            // The process must be gone before the next start uses the folder or Run deletes it.
            game.WaitForExit();
            return seconds;
        }
        throw new InvalidOperationException("The game ended before its level was ready");
    }
}

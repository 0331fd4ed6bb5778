using System.Numerics;
using Quarnel.Play;

namespace Quarnel.Bench;

/// <summary>
/// Whole frames of each full map with its HUD, at the quality with which the game starts, against a bare loop over the same
/// triangles.
/// </summary>
static class DrawingBench
{
    const int SettlingFrames = 40, Frames = 30;

    /// <summary>Pixels per frame; about a fast drag.</summary>
    static readonly Vector2 dragStep = new(8, 3);

    public static void Run()
    {
        Report.Heading($"Drawing at {FullMaps.Options.Screen.X} x {FullMaps.Options.Screen.Y}, against the bare loop");
        foreach (var map in FullMaps.Ids) Measure(map);
    }

    static void Measure(int map)
    {
        using var game = FullMaps.StartBusy(map, FullMaps.Options with { Window = WindowMode.Screenshots });
        MedianOf(SettlingFrames, Frame);
        var atRest = MedianOf(Frames, Frame);

        var pointer = FullMaps.Options.Screen / 4;
        var input = game.World.Service<Engine.Input>();
        using var bare = new BareLoop(game.World);
        var bareLoop = MedianOf(Frames, bare.Draw);

        input.Down(0, pointer);
        var dragging = MedianOf(Frames, () =>
        {
            input.Move(0, pointer += dragStep);
            Frame();
        });
        Report.AtMost($"map {map}, {bare.TriangleCount:N0} triangles", atRest, bareLoop, "ms",
            $"{dragging:0.0} ms while dragging");

        void Frame()
        {
            game.Frame();
            game.Draw();
        }
    }

    static double MedianOf(int frames, Action draw) => Enumerable.Range(0, frames).Select(_ => Timing.OfDrawing(draw)).Median();
}

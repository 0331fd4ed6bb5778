using System.Numerics;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>Draws pieces of the still picture with a number of samples for each pixel.</summary>
sealed class StillWorkshop : IDisposable
{
    /// <summary>Pixels around a piece that its shade must know.</summary>
    const int Margin = 40;

    const int MostSamples = 1 << 22;

    readonly Notes notes;
    readonly ShaderProgram settle;

    public StillWorkshop(Quality quality, int samples, int width, int height)
    {
        var rows = Math.Min(height, MostSamples / (samples * samples) / width);
        notes = new Notes(quality, samples, width + 2 * Margin, rows + 2 * Margin);
        settle = ShaderProgram.Of("screen", "settle",
            $"SAMPLES {samples}", "SEARCH_POINTS 10", $"BLUR_POINTS {quality.BlurPoints}");
    }

    /// <summary>The highest piece that can be drawn at once.</summary>
    public int MostRows => notes.Height - 2 * Margin;

    public void Draw(PixelBox piece, in StillGrid grid, int layers, Scenery scenery, SunShadow shadow, Target into)
    {
        var around = piece.Grown(Margin);
        var view = grid.ViewOf(around);
        notes.Take(view, around.Width, around.Height, layers, scenery.Still, scenery.Lamps.Spots);
        into.Begin();
        notes.Tell(settle.Use(), view, around.Size / notes.Size);
        notes.TellLight(settle);
        shadow.Tell(settle);
        var (corner, inner) = (new Vector2(Margin) / around.Size, piece.Size / around.Size);
        settle.Set("inner", new Vector4(corner, inner.X, inner.Y)).Set("toViewer", -Vector3.Normalize(view.Forward));

        // The textures go round, so a piece can come to lie in up to four parts.
        for (var x = Rest(piece.X, into.Width); x > -piece.Width; x -= into.Width)
        {
            for (var y = Rest(piece.Y, into.Height); y > -piece.Height; y -= into.Height)
            {
                Rlgl.Viewport(x, y, piece.Width, piece.Height);
                FullPicture.Draw();
            }
        }

        static int Rest(int at, int size) => (at % size + size) % size;
    }

    public void Dispose()
    {
        notes.Dispose();
    }
}

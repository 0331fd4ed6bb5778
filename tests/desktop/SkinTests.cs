/*
 * Checks for the skins in the content, with their pressed and disabled variants, that a picture
 * composed of two ends and a repeated center looks like one drawn whole. The skins are imported
 * once into a static dictionary, whose keys feed the theory. Draw rasterizes a skin at a wide and
 * a narrow width, and the test maps each column of the wide picture to one of the narrow.
 */
using Quarnel.Desktop.Windows;
using Quarnel.Desktop.Windows.Skins;
using Quarnel.Engine;
using Quarnel.Pack;
using Quarnel.Pack.Importers;
using SkiaSharp;

namespace Quarnel.Desktop.Tests;

public sealed class SkinTests
{
    /// <summary>Smaller color differences are not visible.</summary>
    const int Close = 10;

    static readonly ContentFolder content = new(AllContent.RequireFolder());
    /// <summary>
    /// OfType drops variants that are null, and ToDictionary throws if two skins share a name.
    /// </summary>
    static readonly Dictionary<string, Skin> skins = new SkinImporter().Plan(content)
        .SelectMany(recipe => recipe.Build(new Sources(content)).Assets.Select(entry => (Skin)entry.Asset))
        .SelectMany(skin => new[] { skin, skin.Pressed, skin.Disabled }).OfType<Skin>().ToDictionary(skin => skin.Name);

    public static TheoryData<string> Names => [.. skins.Keys];

    /// <summary>The painter caches only the ends and a center strip of a skin and composes wide ones from them.</summary>
    [Theory]
    [MemberData(nameof(Names))]
    public void A_skin_composed_from_its_ends_matches_one_drawn_whole(string name)
    {
        const int Width = 900, Height = 120;
        var drawing = new SkinDrawing(skins[name].Drawing);
        var end = drawing.Ends(Height);
        var strip = drawing.Pattern > 0 ? (int)drawing.Pattern : 2;
        using var whole = Draw(drawing, Width, Height);
        // With an infinite end there is no center to repeat, so the skin only has to draw whole.
        if (float.IsInfinity(end)) return;

        var (kept, reach) = ((int)MathF.Ceiling(end), drawing.ReachInPixels(1));
        using var parts = Draw(drawing, 2 * kept + strip, Height);
        for (var x = 0; x < whole.Width; x++)
        {
            // With kept 20 and strip 2 the narrow skin is 42 wide: pixel 890 of 900 maps to 32,
            // still ten from the right edge, and pixel 25 maps to 20 + 5 % 2 = 21.
            var column = x < reach + kept ? x
                : x >= reach + Width - kept ? x - Width + 2 * kept + strip
                : reach + kept + (x - reach - kept) % strip;
            for (var y = 0; y < whole.Height; y += 3)
                Assert.True(IsClose(whole.GetPixel(x, y), parts.GetPixel(column, y)), $"differs at {x - reach},{y - reach}");
        }
    }

    static SKBitmap Draw(SkinDrawing drawing, int width, int height)
    {
        var (wide, high, draw) = drawing.Plan(new DrawingSize(width, height, 1));
        var picture = new SKBitmap(wide, high, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        draw(canvas);
        return picture;
    }

    static bool IsClose(SKColor a, SKColor b)
    {
        // Colors are weighted by alpha, so the color of a fully transparent pixel does not matter;
        // the pair of 255 compares alpha itself.
        return IsNear(255, 255) && IsNear(a.Red, b.Red) && IsNear(a.Green, b.Green) && IsNear(a.Blue, b.Blue);

        bool IsNear(int one, int other) => Math.Abs(one * a.Alpha - other * b.Alpha) / 255 <= Close;
    }
}

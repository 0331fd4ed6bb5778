/*
 * Writes signs by looking up the strokes of each character, turning them into polylines with
 * Curves.ReadOutline and drawing a tube along each. Write works from the first character to the
 * last, moving a shared x position by the same step each time, so narrow letters take as much room
 * as wide ones.
 */
using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Sign lettering made of tubes. Each letter is defined in a unit square, with strokes separated by semicolons.
/// </summary>
static class Letters
{
    /// <summary>
    /// Coordinates are absolute, with x from left to right as read and y up from the baseline.
    /// Control points may lie outside the square to round a curve, as in O. Lowercase letters have
    /// no entry and make Write throw.
    /// </summary>
    static readonly Dictionary<char, string> strokes = new()
    {
        ['A'] = "M 0 0 L .5 1 L 1 0 ; M .2 .36 L .8 .36",
        ['B'] = "M 0 0 V 1 H .5 C 1 1 1 .53 .5 .53 H 0 ; M .5 .53 C 1.1 .53 1.1 0 .5 0 H 0",
        ['C'] = "M .95 .85 C .6 1.15 0 1.05 0 .5 C 0 -.05 .6 -.15 .95 .15",
        ['D'] = "M 0 0 V 1 H .35 C 1.15 1 1.15 0 .35 0 H 0",
        ['E'] = "M .9 1 H 0 V 0 H .9 ; M 0 .5 H .75",
        ['F'] = "M .9 1 H 0 V 0 ; M 0 .5 H .75",
        ['G'] = "M .95 .85 C .6 1.15 0 1.05 0 .5 C 0 -.1 .95 -.15 .95 .3 V .45 H .6",
        ['H'] = "M 0 0 V 1 ; M 1 0 V 1 ; M 0 .5 H 1",
        ['I'] = "M .5 0 V 1",
        ['J'] = "M .8 1 V .3 C .8 -.1 .1 -.1 .1 .25",
        ['K'] = "M 0 0 V 1 ; M .9 1 L 0 .42 ; M .3 .6 L .95 0",
        ['L'] = "M 0 1 V 0 H .9",
        ['M'] = "M 0 0 V 1 L .5 .35 L 1 1 V 0",
        ['N'] = "M 0 0 V 1 L 1 0 V 1",
        ['O'] = "M .5 1 C -.18 1 -.18 0 .5 0 C 1.18 0 1.18 1 .5 1",
        ['P'] = "M 0 0 V 1 H .5 C 1.08 1 1.08 .45 .5 .45 H 0",
        ['Q'] = "M .5 1 C -.18 1 -.18 0 .5 0 C 1.18 0 1.18 1 .5 1 ; M .65 .25 L 1 -.05",
        ['R'] = "M 0 0 V 1 H .5 C 1.08 1 1.08 .47 .5 .47 H 0 ; M .5 .47 L .95 0",
        ['S'] = "M .9 .85 C .6 1.1 .05 1.05 .05 .75 C .05 .4 .95 .6 .95 .25 C .95 -.08 .35 -.1 .05 .15",
        ['T'] = "M .5 0 V 1 ; M 0 1 H 1",
        ['U'] = "M 0 1 V .4 C 0 -.13 1 -.13 1 .4 V 1",
        ['V'] = "M 0 1 L .5 0 L 1 1",
        ['W'] = "M 0 1 L .22 0 L .5 .75 L .78 0 L 1 1",
        ['X'] = "M 0 0 L 1 1 ; M 0 1 L 1 0",
        ['Y'] = "M 0 1 L .5 .5 L 1 1 ; M .5 .5 V 0",
        ['Z'] = "M 0 1 H 1 L 0 0 H 1",
        ['0'] = "M .5 1 C 0 1 0 0 .5 0 C 1 0 1 1 .5 1",
        ['1'] = "M .2 .8 L .55 1 V 0",
        ['2'] = "M .1 .8 C .3 1.15 .95 1.05 .85 .65 C .8 .4 .3 .25 .1 0 H .9",
        ['3'] = "M .1 .9 C .5 1.15 1 .9 .8 .65 C .7 .53 .6 .53 .4 .53 C 1 .53 1.05 .1 .7 .02 C .45 -.05 .2 0 .05 .15",
        ['4'] = "M .75 0 V 1 L .05 .3 H 1",
        ['5'] = "M .85 1 H .2 L .12 .55 C .5 .75 .95 .6 .92 .3 C .9 -.05 .35 -.1 .05 .12",
        ['6'] = "M .8 1 C .2 .8 .05 .4 .1 .25 C .2 -.1 .9 -.05 .9 .3 C .9 .65 .25 .65 .1 .3",
        ['7'] = "M .05 1 H .9 L .35 0",
        ['8'] = "M .5 .54 C -.05 .54 .05 1 .5 1 C .95 1 1.05 .54 .5 .54 C -.15 .54 -.1 0 .5 0 C 1.1 0 1.15 .54 .5 .54",
        ['9'] = "M .2 0 C .8 .2 .95 .6 .9 .75 C .8 1.1 .1 1.05 .1 .7 C .1 .35 .75 .35 .9 .7",
        ['&'] = "M .95 0 L .3 .7 C .15 .9 .35 1.02 .5 1 C .75 .95 .7 .7 .45 .58 C -.05 .4 -.05 0 .4 0 C .7 0 .9 .2 .95 .4",
        ['!'] = "M .5 .35 V 1 ; M .5 0 V .03",
        ['-'] = "M .2 .45 H .8",
        ['\''] = "M .5 1 V .75",
        [' '] = "",
    };

    /// <summary>
    /// <c>text</c> in capitals, centered on its position and facing +z: <c>height</c> and <c>width</c> of a letter, <c>radius</c>
    /// of the tube.
    /// </summary>
    public static void Write(MeshBuilder mesh, ShapeNode shape)
    {
        var text = shape.Text("text") ?? throw shape.Missing("text");
        var height = shape.Number("height", 0.7f);
        // Width and tube radius follow the height unless given: 0.7 yields 0.392 and 0.0595.
        var (width, radius) = (shape.Number("width", height * 0.56f), shape.Number("radius", height * 0.085f));
        // The 3.2 radii between letters leave 1.2 clear, because the tubes on both sides take up
        // one radius each. The defaults give a step of 0.5824.
        var step = width + radius * 3.2f;
        // The sign is read looking along -z, so +x points left.
        var x = (step * text.Length - radius * 3.2f) / 2;
        // The last letter has no gap after it, so the starting x leaves one out: two default
        // letters span 0.9744 and start at 0.4872.
        foreach (var letter in text)
        {
            if (!strokes.TryGetValue(letter, out var drawn)) throw shape.Error($"no letter '{letter}' for signs");
            // A space has an empty entry, which yields no strokes, but x still moves on.
            foreach (var stroke in drawn.Split(';', StringSplitOptions.RemoveEmptyEntries))
            {
                // The step count affects curves alone; straight strokes keep their few points in
                // low detail.
                var line = Curves.ReadOutline(stroke, mesh.IsLowDetail ? 7 : 10)
                    .Select(point => new Vector3(x - point.X * width, point.Y * height, 0));
                // Select is lazy and reads x when it is enumerated. Spreading the line here does
                // that before x moves on to the next letter.
                Tubes.Draw(mesh, [.. line], radius, radius, closed: false, 9);
            }
            x -= step;
        }
    }
}

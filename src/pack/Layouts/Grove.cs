/*
 * Replaces the children of a grove element with randomly chosen, turned and scaled copies, and
 * turns the element into a plain object. Plant reads the settings, Scatter draws positions in the
 * outline's bounding box, and Contains rejects those outside the outline. One generator serves
 * both positions and looks, so adding, removing or reordering a draw changes the later ones.
 */
using System.Globalization;
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Pack.Layouts;

/// <summary>
/// Scatters plants: <c>&lt;grove outline="0 0  9 0  9 12" apart="3"&gt;</c> places copies of its children inside the outline at
/// seeded random positions, at least <c>apart</c> units from each other.
/// </summary>
static class Grove
{
    public const string Tag = "grove";
    const int AttemptsPerPlant = 12;

    public static void Plant(TemplateNode grove)
    {
        var outline = grove.Read("outline", Array.Empty<float>())
            .Chunk(2).Select(pair => new Vector2(pair[0], pair[1])).ToArray();
        if (outline.Length < 3) throw grove.Error("a grove needs an outline of at least three points");
        var apart = grove.Read("apart", 3f);
        // Without a seed the corner count is used, so the result is repeatable.
        var random = new Random(grove.Read("seed", outline.Length));
        var plants = grove.Children.ToArray();
        grove.Children.Clear();
        foreach (var position in Scatter(outline, apart, random))
        {
            var plant = plants[random.Next(plants.Length)].Copy();
            plant["localPosition"] = string.Create(CultureInfo.InvariantCulture, $"{position.X:0.#} 0 {position.Y:0.#}");
            plant["localAngles"] = $"0 {random.Next(12) * 30} 0";
            // Five steps, from 0.85 to 0.85 + 4 * 0.08 = 1.17.
            plant["localScale"] = string.Create(CultureInfo.InvariantCulture, $"{0.85 + random.Next(5) * 0.08:0.##}");
            grove.Children.Add(plant);
        }
        grove.Tag = "object";
        foreach (var name in (string[])["outline", "apart", "seed"]) grove[name] = null;
    }

    static List<Vector2> Scatter(Vector2[] outline, float apart, Random random)
    {
        var (min, max) = (outline.Aggregate(Vector2.Min), outline.Aggregate(Vector2.Max));
        var size = max - min;
        var positions = new List<Vector2>();
        // The number of attempts is fixed in advance, so the loop ends even when no more plants
        // fit. A 9 by 12 box with plants 3 apart gives 108 / 9 = 12, times 12 = 144 attempts.
        for (var left = (int)(size.X * size.Y / (apart * apart)) * AttemptsPerPlant; left > 0; left--)
        {
            var position = min + size * new Vector2(random.NextSingle(), random.NextSingle());
            if (Contains(outline, position) && positions.All(other => Vector2.Distance(other, position) >= apart))
                positions.Add(position);
        }
        return positions;
    }

    static bool Contains(Vector2[] outline, Vector2 point)
    {
        var isInside = false;
        for (var i = 0; i < outline.Length; i++)
        {
            var (a, b) = (outline[i], outline[(i + 1) % outline.Length]);
            // Skips edges that lie wholly above or below the point. This includes horizontal ones,
            // so the division below never has a zero divisor.
            if (a.Y > point.Y == b.Y > point.Y) continue;
            // Each edge crossed to the right of the point flips the answer; an odd number of
            // crossings means inside.
            if (point.X < a.X + (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y)) isInside = !isInside;
        }
        return isInside;
    }
}

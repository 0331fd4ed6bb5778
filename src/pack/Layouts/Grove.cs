using System.Globalization;
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Pack.Layouts;

/// <summary>
/// Plants a piece of land: <c>&lt;grove outline="0 0  9 0  9 12" apart="3"&gt;</c> spreads copies of what stands in it over
/// the outline, by chance and yet the same each time, never nearer to each other than said.
/// </summary>
static class Grove
{
    public const string Tag = "grove";
    const int TriesForEach = 12;

    public static void Plant(TemplateNode grove)
    {
        var outline = grove.Read("outline", Array.Empty<float>())
            .Chunk(2).Select(pair => new Vector2(pair[0], pair[1])).ToArray();
        if (outline.Length < 3) throw grove.Error("a grove wants an outline of at least three places");
        var apart = grove.Read("apart", 3f);
        var random = new Random(grove.Read("seed", outline.Length));
        var plants = grove.Children.ToArray();
        grove.Children.Clear();
        foreach (var place in Places(outline, apart, random))
        {
            var plant = plants[random.Next(plants.Length)].Copy();
            plant["localPosition"] = string.Create(CultureInfo.InvariantCulture, $"{place.X:0.#} 0 {place.Y:0.#}");
            plant["localAngles"] = $"0 {random.Next(12) * 30} 0";
            plant["localScale"] = string.Create(CultureInfo.InvariantCulture, $"{0.85 + random.Next(5) * 0.08:0.##}");
            grove.Children.Add(plant);
        }
        grove.Tag = "object";
        foreach (var name in (string[])["outline", "apart", "seed"]) grove[name] = null;
    }

    static List<Vector2> Places(Vector2[] outline, float apart, Random random)
    {
        var (min, max) = (outline.Aggregate(Vector2.Min), outline.Aggregate(Vector2.Max));
        var size = max - min;
        var places = new List<Vector2>();
        for (var left = (int)(size.X * size.Y / (apart * apart)) * TriesForEach; left > 0; left--)
        {
            var place = min + size * new Vector2(random.NextSingle(), random.NextSingle());
            if (Holds(outline, place) && places.All(other => Vector2.Distance(other, place) >= apart)) places.Add(place);
        }
        return places;
    }

    static bool Holds(Vector2[] outline, Vector2 point)
    {
        var isInside = false;
        for (var i = 0; i < outline.Length; i++)
        {
            var (a, b) = (outline[i], outline[(i + 1) % outline.Length]);
            if (a.Y > point.Y == b.Y > point.Y) continue;
            if (point.X < a.X + (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y)) isInside = !isInside;
        }
        return isInside;
    }
}

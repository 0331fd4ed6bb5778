/*
 * Covers three independent parts of drawing: the light over the day, the set that holds things to
 * be processed, and materials shared between renderers. Each test builds its own small input and
 * checks a property that must hold, not a picture.
 */
using System.Numerics;

namespace Quarnel.Engine.Tests;

public sealed class DrawingTests : IDisposable
{
    readonly World world = new(new SilentHost(), seed: 1);

    public void Dispose() => world.Dispose();

    [Fact]
    public void Daylight_is_continuous_over_24_hours()
    {
        for (var hour = 0f; hour < 24; hour += 0.05f)
        {
            // Steps of 0.05 hours are three minutes. The last pair reaches past 24, so the change
            // at midnight is checked too. A dot product above 0.999 allows a turn of about 2.5
            // degrees.
            var (now, next) = (DayLight.At(hour), DayLight.At(hour + 0.05f));
            Assert.True(Vector3.Distance(now.Sun, next.Sun) < 0.1f, $"sun at {hour}");
            Assert.True(Vector3.Dot(now.ToSun, next.ToSun) > 0.999f, $"sun direction at {hour}");
            Assert.Equal(1, now.ToSun.Length(), 0.001f);
        }
        Assert.True(DayLight.At(12).Lamps == 0 && DayLight.At(23).Lamps == 1 && DayLight.At(3) == DayLight.At(27));
    }

    [Fact]
    public void A_roster_ignores_repeated_adds_and_removes()
    {
        var roster = new IndexedSet<string>();
        var names = Enumerable.Range(0, 20).Select(i => new string('x', i + 1)).ToList();
        names.ForEach(roster.Add);
        roster.Add(names[3]);
        // Takes the last, the first and a middle element, then 18, which is last once 19 has gone.
        // The set need not keep its order, so the check sorts by length, which is unique.
        foreach (var gone in new[] { 19, 0, 7, 18 })
        {
            roster.Remove(names[gone]);
            roster.Remove(names[gone]);
        }
        Assert.Equal(names.Where((_, i) => i is not (19 or 0 or 7 or 18)), roster.OrderBy(name => name.Length));
    }

    [Fact]
    public void Instance_materials_do_not_affect_other_renderers()
    {
        var shared = new Material("wood");
        var (first, second) = (new SceneObject("a").Add<MeshRenderer>(), new SceneObject("b").Add<MeshRenderer>());
        first.SharedMaterials = second.SharedMaterials = [shared];
        first.Materials[0].Color = Color.Black;
        Assert.Equal(Color.White, second.SharedMaterials[0].Color);
        // Reading Materials twice must give the same copy, or earlier changes to it would be lost.
        Assert.Same(first.Materials[0], first.Materials[0]);
    }
}

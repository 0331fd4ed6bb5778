using System.Numerics;

namespace Quarnel.Engine.Tests;

public sealed class DrawingTests : IDisposable
{
    readonly World world = new(new SilentHost(), seed: 1);

    public void Dispose() => world.Dispose();

    [Fact]
    public void The_light_of_the_day_runs_round_without_a_jump()
    {
        for (var hour = 0f; hour < 24; hour += 0.05f)
        {
            var (now, next) = (DayLight.At(hour), DayLight.At(hour + 0.05f));
            Assert.True(Vector3.Distance(now.Sun, next.Sun) < 0.1f, $"sun at {hour}");
            Assert.True(Vector3.Dot(now.ToSun, next.ToSun) > 0.999f, $"sun's way at {hour}");
            Assert.Equal(1, now.ToSun.Length(), 0.001f);
        }
        Assert.True(DayLight.At(12).Lamps == 0 && DayLight.At(23).Lamps == 1 && DayLight.At(3) == DayLight.At(27));
    }

    [Fact]
    public void A_roster_holds_what_joined_and_did_not_leave()
    {
        var roster = new Roster<string>();
        var names = Enumerable.Range(0, 20).Select(i => new string('x', i + 1)).ToList();
        names.ForEach(roster.Add);
        roster.Add(names[3]);
        foreach (var gone in new[] { 19, 0, 7, 18 })
        {
            roster.Remove(names[gone]);
            roster.Remove(names[gone]);
        }
        Assert.Equal(names.Where((_, i) => i is not (19 or 0 or 7 or 18)), roster.OrderBy(name => name.Length));
    }

    [Fact]
    public void Own_materials_of_a_thing_change_nothing_else()
    {
        var shared = new Material("wood");
        var (first, second) = (new SceneObject("a").Add<MeshRenderer>(), new SceneObject("b").Add<MeshRenderer>());
        first.SharedMaterials = second.SharedMaterials = [shared];
        first.Materials[0].Color = Color.Black;
        Assert.Equal(Color.White, second.SharedMaterials[0].Color);
        Assert.Same(first.Materials[0], first.Materials[0]);
    }
}

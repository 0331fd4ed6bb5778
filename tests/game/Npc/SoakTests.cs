using System.Numerics;
using Quarnel.Engine;
using Quarnel.Play;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class SoakTests
{
    const int Days = 3, SecondsPerDay = Economy.Day, MaxStepSeconds = 150;

    /// <summary>Steps that last until the morning, or until the player acts.</summary>
    static readonly string[] openEnded =
    [
        "night.sleep", "car.parked", "truck.idle", "diner.", "shopper.", "courier.", "cook.idle",
        "runner.rest", "manager.", "cleaner.idle",
    ];

    /// <summary>The casino is open only on some days.</summary>
    static readonly GameOptions duringActivity = new() { Date = new(2026, 6, 11, 12, 0, 0) };

    [Theory]
    [InlineData(1), InlineData(2), InlineData(4), InlineData(5), InlineData(101), InlineData(102)]
    public void A_full_map_runs_for_three_days(int map)
    {
        using var game = GameFixture.Start(player => player.FullMap(map), duringActivity);
        var ground = game.World.Service<Navigation>();
        var stepStarts = new Dictionary<Person, (string Step, int Second)>();
        var sleptIn = new HashSet<string>();
        var peaks = new int[Days];
        for (var second = 0; second < Days * SecondsPerDay; second += 2)
        {
            game.Skip(2);
            var people = game.People;
            peaks[second / SecondsPerDay] = Math.Max(peaks[second / SecondsPerDay], people.Count);
            foreach (var person in people)
            {
                if (person.Step == "night.sleep") sleptIn.Add(person.Room);
                if (stepStarts.GetValueOrDefault(person).Step != person.Step) stepStarts[person] = (person.Step, second);
                Assert.True(second - stepStarts[person].Second < MaxStepSeconds || openEnded.Any(person.Step.StartsWith),
                    $"{person} is stuck");
                Assert.True(IsSupported(person, ground.Mesh!), $"{person} floats");
            }
        }

        var rooms = game.AreaRows().Where(area => area.Int("room_capacity") > 0).Select(area => area.GetValue("area_id"));
        Assert.Equal(rooms.Order(), sleptIn.Order());
        Assert.InRange(peaks[^1], 40, peaks[0] * 1.2);
    }

    /// <summary>A person is on their point, hopping to or from it, or at most one step above the ground.</summary>
    static bool IsSupported(Person person, NavMesh ground)
    {
        if (person.IsVehicle || person.Walker.IsStepping) return true;
        if (person.Walker.Point != null && Vector3.Distance(person.Walker.Spot, person.Position) < 0.3f) return true;
        return ground.TrySnap(person.Position - Vector3.UnitY * 0.1f, out var nearest)
            && (nearest - person.Position with { Y = nearest.Y }).Length() < 0.3f
            && MathF.Abs(nearest.Y - person.Position.Y) < 0.4f;
    }
}

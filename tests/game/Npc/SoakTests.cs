/*
 * Runs a fully built and staffed map for three game days and looks for people who get stuck, float
 * or pile up. Every two seconds the test samples all people, checks each one's step time and
 * footing, and collects the rooms, chains and areas seen. After the loop it compares these
 * collections with the area table and with the chains listed for the map.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.Game.Tests.CasinoSetup;

namespace Quarnel.Game.Tests;

public sealed class SoakTests
{
    const int Days = 3, SecondsPerDay = Economy.Day, MaxStepSeconds = 150;

    /// <summary>Steps that last until the morning or until the player acts, or that may repeat by chance.</summary>
    static readonly string[] openEnded =
    [
        "night.sleep", "car.parked", "truck.idle", "diner.", "shopper.", "courier.", "cook.idle",
        "runner.rest", "manager.", "cleaner.idle", "gaming.play",
    ];

    [Theory]
    [InlineData(1, "check_in night cleaner meal drinks bathing skiing lift car sponsor")]
    [InlineData(2, "check_in night cleaner meal drinks diving surfing shopping harbour car sponsor")]
    [InlineData(4, "check_in night cleaner meal drinks unwinding car sponsor")]
    [InlineData(5, "check_in night cleaner meal drinks unwinding car sponsor")]
    [InlineData(101, "tickets watching keeper")]
    [InlineData(102, "chips gaming snack drinks lobby car")]
    public void A_full_map_runs_for_three_days(int map, string chains)
    {
        using var game = GameFixture.Start(player => player.FullMap(map), DuringActivity);
        var ground = game.World.Service<Navigation>();
        var stepStarts = new Dictionary<Person, (string Step, int Second)>();
        HashSet<string> sleptIn = [], lastDayChains = [], visitedAreas = [];
        var peaks = new int[Days];
        for (var second = 0; second < Days * SecondsPerDay; second += 2)
        {
            game.Skip(2);
            var people = game.People;
            peaks[second / SecondsPerDay] = Math.Max(peaks[second / SecondsPerDay], people.Count);
            foreach (var person in people)
            {
                if (person.Step == "night.sleep") sleptIn.Add(person.Room);
                // Only the last day counts, so a chain that stops after the first day is noticed.
                // The chain is the part before the dot: "meal.eat" adds "meal".
                if (second >= (Days - 1) * SecondsPerDay) lastDayChains.Add(person.Step.Split('.')[0]);
                if (person.Walker.Point is { } point) visitedAreas.Add(point.regionName);
                // Person is a record that compares by its Object, so the new Person made for each
                // sample finds the old entry. Somebody new gets a default entry with a null step,
                // which differs from any label, so the clock starts before the next line reads it.
                if (stepStarts.GetValueOrDefault(person).Step != person.Step) stepStarts[person] = (person.Step, second);
                Assert.True(second - stepStarts[person].Second < MaxStepSeconds || openEnded.Any(person.Step.StartsWith),
                    $"{person} is stuck");
                Assert.True(IsSupported(person, ground.Mesh!), $"{person} floats");
            }
        }

        var rooms = game.AreaRows().Where(area => area.Int("room_capacity") > 0).Select(area => area.GetValue("area_id"));
        // Equality works both ways: every area with room capacity was slept in, and nobody slept
        // anywhere else.
        Assert.Equal(rooms.Order(), sleptIn.Order());
        // Only missing chains fail, and extra ones are allowed. "home" is required on every map.
        Assert.Empty(chains.Split(' ').Append("home").Except(lastDayChains));
        Assert.Empty(game.AreaRows().Where(area => area.Int("showInUI") == 1).Select(area => area.GetValue("area_id"))
            .Except(["power_area", "parking_area", .. visitedAreas]));
        // The last day's peak may exceed the first by a fifth: 50 people allow at most 60. More
        // would mean that people pile up.
        Assert.InRange(peaks[^1], 40, peaks[0] * 1.2);
    }

    /// <summary>A person is on their point, swimming, hopping to or from it, or at most one step above the ground.</summary>
    static bool IsSupported(Person person, NavMesh ground)
    {
        if (person.IsVehicle || person.Walker.IsStepping || person.Walker.IsInPool) return true;
        if (person.Walker.Point is { } point && Vector3.Distance(point.Transform.Position, person.Position) < 0.3f) return true;
        // Replacing Y leaves only the sideways distance to the nearest ground, and the height is
        // checked separately. Standing 0.3 above the ground passes, 0.5 does not.
        return ground.TrySnap(person.Position - Vector3.UnitY * 0.1f, out var nearest)
            && (nearest - person.Position with { Y = nearest.Y }).Length() < 0.3f
            && MathF.Abs(nearest.Y - person.Position.Y) < 0.4f;
    }
}

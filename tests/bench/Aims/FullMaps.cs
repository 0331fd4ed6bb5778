using System.Numerics;
using Quarnel.Play;

namespace Quarnel.Bench;

/// <summary>The heaviest state of the game: every area built, every facility at its top level and every employee hired.</summary>
static class FullMaps
{
    const int TopLevel = 99, LastHudTask = 109, SecondsUntilBusiest = 270;

    public static readonly int[] Ids = [1, 2, 4, 5, 101, 102];

    /// <summary>On a date at which the activity's map is open, and in the window that a Full HD screen gets.</summary>
    public static GameOptions Options { get; } = new() { Date = new(2026, 6, 11, 12, 0, 0), Screen = new Vector2(558, 992) };

    /// <summary>The player ends up on the last of the maps.</summary>
    public static void Build(PlayerSetup player, params int[] maps)
    {
        player.TasksThrough(LastHudTask).Hour(8);
        foreach (var map in maps) player.Map(map).AllAreas(TopLevel).AllStaff().Rich();
    }

    /// <summary>Starts the game on a map and runs it until the venue is full of guests.</summary>
    public static GameFixture StartBusy(int map, GameOptions options)
    {
        var game = GameFixture.Start(player => Build(player, map), options);
        game.Skip(SecondsUntilBusiest);
        return game;
    }
}

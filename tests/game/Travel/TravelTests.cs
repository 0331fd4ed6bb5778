/*
 * Follows a player with three stars from the first map to the second and back, checking the tiles
 * of the map window, the loading cover, the music and the map ids on the way. PartsOf reads which
 * parts of a tile are shown, and Music finds the clip being played. The steps build on one
 * another: the tiles checked later depend on the map opened earlier.
 */
using Quarnel.Engine;

namespace Quarnel.Game.Tests;

public sealed class TravelTests
{
    /// <summary>
    /// The order here is the order of PartsOf's results, so the expected arrays must follow it.
    /// </summary>
    static readonly string[] tileParts = ["Here", "Lock", "Time", "Go", "Open", "Later", "Need", "Dispatch"];

    [Fact]
    public void Stars_open_the_next_map_and_the_player_can_go_there_and_back()
    {
        using var game = GameFixture.Start(player => player.Stars(3));

        game.Tap("SelectMapButton");
        var window = game.Get<SelectMapProperty>();
        Assert.Equal(["Map1", "Map2", "Map3", "Map4", "Map5"], game.All<SelectMapItem>().Select(tile => tile.Name));
        Assert.Equal("3/5", window.starRatioText.Text);
        Assert.Equal(["Here"], PartsOf("Map1"));
        Assert.Equal(["Open"], PartsOf("Map2"));
        Assert.Equal(["Lock", "Later"], PartsOf("Map3"));
        Assert.Equal(["Lock", "Need"], PartsOf("Map4"));
        Assert.Equal("3/10", game.Text("Map4/Need"));

        game.Tap("Map2/Open");
        // First the old map's manager must go, then the new one must appear. Waiting for a
        // non-null instance alone would be satisfied at once by the old map.
        game.WaitUntil(() => ModelManager.InstanceOrNull == null);
        game.WaitUntil(() => ModelManager.InstanceOrNull != null);
        Assert.True(game.IsOpen<LevelCover>(), "the map is visible before its buildings are");
        game.WaitForLevel();
        Assert.Equal(("2", "1"), (game.Player.m_mapId, game.Player.PrevMapId));
        Assert.NotEmpty(game.Models("local_store"));
        Assert.Equal("music_2", Music());

        game.Tap("SelectMapButton");
        Assert.Equal(["Time", "Go"], PartsOf("Map1"));
        Assert.Equal(["Here", "Dispatch"], PartsOf("Map2"));

        game.Tap("Map1/Go");
        game.WaitForLevel();
        Assert.Equal(("1", "2"), (game.Player.m_mapId, game.Player.PrevMapId));
        Assert.NotEmpty(game.Models("restaurant"));
        // Two journeys were made, but opening map 2 is the one unlock, so a single event is
        // expected.
        Assert.Single(game.HostCalls(HostCall.TrackEvent), call => call == "mapUnlock ");

        string[] PartsOf(string tile) => [.. tileParts.Where(part => game.Shown($"{tile}/{part}"))];

        // Single also checks that exactly one music source is playing; two at once would throw.
        static string? Music() => AudioMannager.Instance.Object.Components.OfType<AudioSource>()
            .Single(source => source.Group == SoundGroup.Music && source.IsPlaying).Clip?.Name;
    }
}

/*
 * Compares two snapshots of the player: the client state built up from single updates, and the one
 * expected from the server. The tests differ in how they get there: random requests, a tour of the
 * maps, or a new month of the activity. Each lets time pass so that both sides also advance on
 * their own, and then calls Compare, which fails with the first differing line and a story of what
 * led to it.
 */
using Quarnel.Rules.Generation;
using Quarnel.Server.Tests;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Game.Tests;

/// <summary>The incrementally updated player state must equal the state after a fresh login.</summary>
public class PlayerServerTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void After_any_requests_client_and_server_agree(int seed)
    {
        // The generous start balances let more of the random requests succeed, so that they change
        // state instead of being refused.
        using var pair = new PlayerPair(rich => rich with { StartGold = 5000, StartDiamonds = 100_000, TestStore = true });
        // The seed fixes the requests, absences and pauses alike, so a failing case can be
        // repeated.
        var random = new Random(seed);
        var asked = new List<string>();
        for (var round = 0; round < 40; round++)
        {
            for (var i = 0; i < 25; i++)
            {
                var request = AnyRequest.Next(random);
                // The mail window, not the player state, removes deleted mails.
                if (request[0] == Net_DeleteAllMail) continue;
                asked.Add($"{string.Join(' ', request)} → {pair.Ask(request).Messages}");
            }
            // Rounds 9, 19, 29 and 39 add an absence of up to 99,999 seconds, more than a day, and
            // a new login, so later updates also build on a state that came from a login.
            if (round % 10 == 9)
            {
                pair.Disconnect();
                pair.PassIdle(random.Next(1, 100_000));
                pair.Connect();
            }
            pair.Pass(random.Next(6, 15));
            Compare(pair, () => string.Join('\n', asked.TakeLast(25)));
        }
    }

    [Fact]
    public void On_every_map_of_the_game_client_and_server_agree()
    {
        int[] maps = [1, 2, 3, 4, 5, 101];
        using var pair = new PlayerPair(rich => rich with { StartCash = 100_000_000 }, GameTables.Load(GameTables.FindContent()));
        pair.Disconnect();
        pair.Server.WithPlayer(player =>
        {
            // Map 1 is left out because the player already has it.
            foreach (var map in maps[1..]) player.OpenMap(map);
        });
        pair.Connect();
        foreach (var map in maps)
        {
            pair.Ask(Net_changeMap, $"{map}");
            foreach (var region in pair.Map.RegionDatas)
            {
                pair.Ask(Net_employ, "0", region.RegionId);
                // The list is copied because each answer may change the region's facilities while
                // the loop is still running.
                foreach (var item in region.ItemDatas.ToList()) pair.Ask(Net_upgrade, region.RegionId, item.Id);
            }
            foreach (var area in pair.Server.Tables.Rows("SceneArea", "scene_id", map)) pair.Ask(Net_unlockRegion, area.id);
            pair.Pass(62);
            Compare(pair, () => $"map {map}");
        }
    }

    [Fact]
    public void The_activitys_map_keeps_nothing_of_the_month_before()
    {
        using var pair = new PlayerPair(tables: GameTables.Load(GameTables.FindContent()));
        pair.Ask(Net_activityUnlockScene, "3");
        Assert.Equal("102", pair.Player.m_mapId);
        foreach (var region in pair.Map.RegionDatas) pair.Ask(Net_activityEmploy, "0", "3", region.RegionId);
        pair.Pass(62);
        Assert.NotEmpty(pair.Map.AchieveDataDic);
        pair.Disconnect();
        // 31 days are enough to leave any calendar month. The client must be back on map 1
        // afterwards, and unlocking the activity again must not bring back the old achievements.
        pair.PassIdle(31 * 24 * 3600);
        pair.Connect();
        Assert.Equal("1", pair.Player.m_mapId);

        pair.Ask(Net_activityUnlockScene, "4");
        Assert.Empty(pair.Map.AchieveDataDic);
        Compare(pair, () => "the second month");
    }

    static void Compare(PlayerPair pair, Func<string> story)
    {
        // The mall window sends this request when a map is loaded.
        foreach (var map in pair.Server.WithPlayer(player => player.Venues.Select(venue => venue.Id).ToList()))
            pair.Ask(Net_AlpsMallInit, "1", "0", map.ToString());
        var (expected, actual) = (PlayerSnapshot.TakeFresh(pair.Server), PlayerSnapshot.Take());
        // The story is a function so that its text is put together only when the snapshots differ.
        if (expected != actual) Assert.Fail(Difference(expected, actual) + "\n" + story());
    }

    static string Difference(string expected, string actual)
    {
        var (a, b) = (expected.Split('\n'), actual.Split('\n'));
        var at = Enumerable.Range(0, Math.Min(a.Length, b.Length)).First(i => a[i] != b[i]);
        // Shows up to five lines of shared context before the first difference, then that line as
        // each side has it.
        return string.Join('\n', a[Math.Max(0, at - 5)..at].Append("server " + a[at]).Append("client " + b[at]));
    }
}

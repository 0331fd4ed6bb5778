/*
 * Covers the gold vault, where reserved gold is taken out for an ad, at most 200 at a time, and
 * cash is turned into reserved gold. OpenVault starts a game and opens the page, then each test
 * taps "extract" or "exchange" and compares the player's gold, the reserve shown and the requests
 * sent. A player with the advertising manager skips the ad, which the tests use where only the
 * requests matter.
 */
using static Quarnel.Game.Tests.CasinoSetup;
using static Quarnel.Game.Tests.ShopSteps;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Game.Tests;

public sealed class VaultTests
{
    const string Question = "CostConfirmationPage";

    [Fact]
    public void Only_the_vaults_own_ad_takes_gold_out_and_no_task_is_claimed_with_it()
    {
        // 230 lies just above the limit, so the reserve takes two extractions: 200 first, then the
        // remaining 30.
        using var game = OpenVault(player => player.ReservedGold(230));
        Assert.Equal("Up to 200 gold at a time", game.Text("Vault/Limit"));
        // Two ad callbacks that don't belong to the vault are fired before it is used. Together
        // with the ad closed early, they must not lead to a request for gold.
        Bus.Fire(Msg.AdDoneCallback, 0, 1);
        Bus.Fire(Msg.AdDoneCallback, AdEventId.Reward_clearOld, 0);
        game.Tap("extract");
        game.CloseAdEarly();
        Assert.Empty(game.Sent(Net_gainChestGold));

        // The values are running totals, not the amount of each extraction.
        foreach (var gold in new[] { 200, 230 })
        {
            game.Tap("extract");
            game.WatchAd();
            Assert.Equal(gold, game.Player.m_goldNum);
        }
        Assert.Equal(["7052 0 4", "7052 0 4"], game.Sent(Net_RandomEvent));
        Assert.Equal(("0", false), (game.Text("Vault/Reserve"), game.Usable("extract")));
        Assert.False(game.IsOpen<TaskFinishHint>());
    }

    [Fact]
    public void Gold_for_an_ad_that_ends_without_a_connection_comes_once_after_the_reconnect()
    {
        using var game = OpenVault(player => player.ReservedGold(500));
        game.Tap("extract");
        game.CutConnection();
        game.WatchAd();
        game.RestoreConnection();
        game.Run(1);
        // 500 minus one extraction of 200 leaves 300. Paying again after the reconnect would show
        // 400 and 100.
        Assert.Equal((200, "300"), (game.Player.m_goldNum, game.Text("Vault/Reserve")));
    }

    [Fact]
    public void All_cash_becomes_reserved_gold_only_after_a_question()
    {
        // Gold costs 1,000 cash apiece and only whole pieces are exchanged: 9,500 cash gives 9
        // gold for 9,000 and leaves 500.
        using var game = OpenVault(player => player.Stars(5).Cash(9500));
        Assert.Equal("9", game.Text("ExchangeData/Gold"));
        game.DoubleTap("exchange");
        Assert.Equal("9,000", game.Text(Question + "/Cost"));
        Assert.Equal("to add 9 gold to the reserve?", game.Text(Question + "/Purpose"));
        game.Tap(Question + "/Cancel");
        Assert.Equal(9500, game.Map.CashNum);

        game.Tap("exchange");
        // The double tap may exchange only once. The 500 left can't buy another piece, so the
        // button is off afterwards.
        game.DoubleTap(Question + "/Confirm");
        Assert.Equal((500, "9"), (game.Map.CashNum, game.Text("Vault/Reserve")));
        Assert.False(game.Usable("exchange"));
    }

    [Fact]
    public void Cash_is_not_exchanged_before_the_fifth_star()
    {
        using var game = OpenVault(player => player.Stars(4).Cash(9500));
        Assert.True(game.Shown("Vault/Stars"));
        Assert.False(game.Usable("exchange"));
    }

    [Fact]
    public void The_help_closes_with_a_tap_and_a_double_tap_takes_gold_out_once()
    {
        using var game = OpenVault(player => player.ReservedGold(500).Managers(AdManagerId));
        game.Tap("help");
        Assert.Contains("up to 200 gold", game.Text("Help/Text"));
        game.Tap("Help/Anywhere");
        // With replies held back, the second tap comes before the first request is answered. That
        // is the moment when a second request could slip out, and only one is allowed.
        using (game.HoldReplies()) game.DoubleTap("extract");
        Assert.Single(game.Sent(Net_gainChestGold));
        Assert.Equal(200, game.Player.m_goldNum);
    }

    [Fact]
    public void The_casinos_vault_uses_the_activitys_requests()
    {
        using var game = OpenVault(
            player => player.Map(CasinoMap).Stars(5).Cash(9500).ReservedGold(230).Managers(AdManagerId), DuringActivity);
        game.Tap("exchange");
        game.Tap(Question + "/Confirm");
        game.Tap("extract");
        game.Tap("extract");

        var activity = game.Map.ActivityID;
        Assert.Equal([$"7066 2 {activity}", $"7066 1 {activity}", $"7066 1 {activity}"], game.Sent(Net_activityChestGold));
        // The exchange adds 9 to the reserve of 230, and the two extractions take 200 and 39,
        // which makes 239.
        Assert.Equal((239, "0"), (game.Player.m_goldNum, game.Text("Vault/Reserve")));
    }

    static GameFixture OpenVault(Action<PlayerSetup> setUp, GameOptions? options = null)
    {
        // Pass level 4 and zero gold are applied before the test's own setup, so setUp can still
        // override them. The caller has to dispose the game that is returned.
        var game = GameFixture.Start(player => setUp(player.PassLevel(4).Gold(0)), options);
        game.OpenFromTray("SelectMapButton2");
        return game;
    }
}

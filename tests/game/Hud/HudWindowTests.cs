/*
 * Drives the HUD's windows (star levels, both settings pages and the newcomer gift) through a
 * GameFixture and checks what the player sees against what was sent to the server. Apart from the
 * pure progress calculation, a test starts its own game, works the controls by their paths, lets
 * game time run and then reads texts, balances or sent messages. A restart in the middle of a test
 * separates what is stored from what lived in the session. Taps start animations and requests, so
 * the waits between the steps belong to the order of calls.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class HudWindowTests
{
    [Fact]
    public void Upgrades_light_a_star_whose_reward_is_paid_once_and_stays_claimed()
    {
        using var game = GameFixture.Start(player => player.Rich().Area("bar", 1).Area("power_area", 10));
        var stars = game.Map.StarNum;
        var level = stars + 1;
        var bar = game.Player.GetRegion("bar")!;
        // The facility with the lowest level is upgraded each time, so the levels rise evenly
        // until the star count changes. The cap of 200 turns a star that never comes into a failed
        // assertion instead of an endless loop.
        for (var i = 0; game.Map.StarNum == stars && i < 200; i++)
            game.Send(SocketMessage.Net_upgrade, bar.RegionId, bar.ItemDatas.MinBy(facility => facility.Level).Id);
        game.Run(1);
        Assert.Equal(level, game.Count("Stars/Row/Lit"));
        Assert.Equal(2, game.Sent(SocketMessage.Net_GetOrderData).Count);

        var diamonds = game.Player.m_diamondNum;
        game.Tap("PlayerInformation/Stars");
        Assert.Equal(["Star1", "Star2", "Star3", "Star4", "Star5"], game.All<StarLevelItem>().Select(row => row.Name));
        Assert.False(game.Usable($"Star{level + 1}/Claim"));
        Assert.Equal("×3", game.Text("Star3/NextMap/Stars"));
        // A double tap must not claim twice: one award request goes out. The diamonds were read
        // before the claim, so the counter has to rise by exactly the amount shown in the row.
        game.DoubleTap($"Star{level}/Claim");
        game.Run(3);
        Assert.Single(game.Sent(SocketMessage.Net_StarAward));
        Assert.Equal($"{diamonds + game.Text($"Star{level}/Amount").ToInt()}", game.Text("Counters/Diamonds/Text"));

        game.Restart();
        game.Tap("PlayerInformation/Stars");
        Assert.True(game.Shown($"Star{level}/Claimed") && !game.Shown($"Star{level}/Claim"));
    }

    /// <summary>
    /// With thresholds 100 and 300, 50 is half of the first stretch, and 100 reaches a star and
    /// starts the next stretch at 0. 150 is 50 of the 200 that follow, so 0.25, and beyond the last
    /// threshold the bar stays full at 1.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(50, 0.5f)]
    [InlineData(100, 0)]
    [InlineData(150, 0.25f)]
    [InlineData(999, 1)]
    public void The_bar_shows_the_way_to_the_next_star(int prosperity, float expected) =>
        Assert.Equal(expected, StarLevels.Progress([100, 300], prosperity));

    [Fact]
    public void The_sound_switch_and_the_portrait_survive_travel_and_a_restart()
    {
        using var game = GameFixture.Start(player => player.Stars(3));
        game.Tap("SettingButton");
        game.Tap("ChangeHeadBtn");
        // Nothing new is chosen yet, so there is nothing to confirm.
        Assert.False(game.Usable("Confirm"));
        game.Tap("HeadGrid4");
        game.Tap("Confirm");
        game.WaitUntil(() => !game.IsOpen<UISelectHead>());
        // A double tap counts as one switch. If both taps toggled, the effects volume would be
        // back at 1 instead of the 0 expected below.
        game.DoubleTap("soundOnOff");
        game.Tap("Window/Close");

        game.Travel(2);
        game.Restart();
        game.Tap("SettingButton");
        game.Tap("ChangeHeadBtn");

        var mixer = game.World.Service<SoundMixer>();
        Assert.Equal((0, 1), (mixer.GetVolume(SoundGroup.Effects), mixer.GetVolume(SoundGroup.Music)));
        // The grid numbers run one ahead of the sprites: HeadGrid4 carries head_3.
        Assert.Equal("head_3", game.Get<PassBadge>().head.Sprite!.Name);
        Assert.True(game.Shown("HeadGrid4/Selected"));
        Assert.Equal("Maps unlocked: 2", game.Text("Profile/Progress"));
    }

    [Fact]
    public void The_other_settings_page_shares_for_a_bonus_and_restores_purchases()
    {
        using var game = GameFixture.Start();
        Hud.IOSSettingPlanePageInit();
        game.Run(0.5f);
        Assert.StartsWith("Share today and get", game.Text("Share/Caption"));
        Assert.Equal("Newest map: Sunny Peak", game.Text("Profile/Progress"));

        game.Tap("ShareBtn");
        game.Tap("ShareDialog/Done");
        game.WaitUntil(() => !game.Shown("Share/Bonus"));
        game.Tap("BuyOrderRestoreBtn");

        Assert.Equal("Share your hotel with friends", game.Text("Share/Caption"));
        Assert.Single(game.HostCalls(HostCall.Restore));
    }

    [Fact]
    public void The_gift_pays_once_for_a_whole_ad_even_if_the_connection_breaks()
    {
        using var game = GameFixture.Start(player => player.Newcomer().Diamonds(0));
        game.WaitUntil(() => game.Usable("NewComerGiftBag/Watch"));
        // The first character of the text is a sign and not part of the number.
        var diamonds = game.Text("Reward/Diamonds")[1..].ToInt();

        game.Tap("NewComerGiftBag/Watch");
        game.CloseAdEarly();
        // An ad that is closed early earns nothing, so no claim may have been sent.
        Assert.Empty(game.Sent(SocketMessage.Net_C_NewComerGiftBag, "2"));

        game.Tap("NewComerGiftBag/Watch");
        game.Run(2.2f);
        // Holding the replies leaves the claim sent but unanswered when the connection drops. That
        // is the moment at which a reward could be lost or paid twice. The player began with 0
        // diamonds, so the final balance must equal one gift.
        using (game.HoldReplies())
        {
            game.WaitUntil(() => game.Sent(SocketMessage.Net_C_NewComerGiftBag, "2").Count == 1);
            game.Frame();
            game.DropConnection();
        }
        game.WaitUntil(() => !game.IsOpen<NewComerGiftBag>(), seconds: 30);
        game.Run(6);

        Assert.Equal(diamonds, game.Player.m_diamondNum);
        Assert.False(game.Shown("NewComerGiftBagShow"));
        game.AssertBalancesMatchServer();
    }

    [Fact]
    public void A_closed_gift_counts_down_in_the_hud_until_it_expires()
    {
        using var game = GameFixture.Start(player => player.Newcomer());
        game.Tap("NewComerGiftBag/Close", wait: 1);
        Assert.StartsWith("23:59:5", game.Text("NewComerGiftBagShow"));

        // The gift runs for 24 hours from the start. Being away for 20 seconds less leaves a
        // countdown beginning with 00, and the 20 seconds run at the end carry it past its expiry.
        game.Restart(awaySeconds: 24 * 3600 - 20);
        game.CollectOfflineEarnings();
        Assert.False(game.IsOpen<NewComerGiftBag>());
        game.Tap("NewComerGiftBagShow");
        Assert.StartsWith("00:", game.Text("NewComerGiftBag/Time"));

        game.Run(20);
        Assert.False(game.IsOpen<NewComerGiftBag>() || game.Shown("NewComerGiftBagShow"));
    }
}

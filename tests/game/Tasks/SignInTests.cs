/*
 * Plays the daily sign-in through its window, from the button on the main screen to the balances
 * on both sides. One test collects seven days in a row by restarting the game with time away. The
 * other starts at day four and takes the double reward, with and without the manager that replaces
 * the ad.
 */
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class SignInTests
{
    [Fact]
    public void Seven_days_with_a_gap_pay_each_reward_and_end_the_offer()
    {
        using var game = GameFixture.Start();
        for (var day = 1; day <= 7; day++)
        {
            game.Tap("dailyLogInBtn");
            Assert.True(game.Shown($"Day{day}/current"));
            Assert.Equal(day is not (2 or 7), game.Shown("CollectTwice"));

            game.Tap("DailyLogIn/Collect", wait: 1);
            // On days 2 and 7 the window is still open one second after the tap, so the test waits
            // for it to close before it reads the progress.
            Assert.Equal(day is 2 or 7, game.IsOpen<DailyLogIn>());
            game.WaitUntil(() => !game.IsOpen<DailyLogIn>());

            Assert.Equal(day, game.Player.SignIn_JinDu);
            Assert.False(game.Shown("dailyLogInBtn"));
            game.AssertBalancesMatchServer();
            // The absence after day 3 lasts three days, yet the next pass expects day 4: missed
            // days neither skip a reward nor reset the row.
            game.Restart(awaySeconds: (day == 3 ? 3 : 1) * TimeSpan.SecondsPerDay);
            // The list is copied first, so that closing a window cannot disturb the loop over
            // Windows.All.
            foreach (var window in Windows.All.ToList()) window.Close();
            game.Run(0.5f);
        }
        Assert.False(game.Shown("dailyLogInBtn"));
        Assert.Equal(13, game.Player.GetCardPropNum());

        game.OpenShop();
        game.Tap("BuyBoxItem[1]/buyButton");
        // The purchase is paid with the collected cards: 13 - 5 leaves 8.
        Assert.Equal(8, game.Player.GetCardPropNum());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_double_reward_needs_an_ad_or_the_advertising_manager(bool hasManager)
    {
        // Three days signed in make day 4 the current one, and zero diamonds make the final 60 the
        // whole doubled payment.
        using var game = GameFixture.Start(player => player.SignedIn(3).Diamonds(0).Managers(hasManager ? [2] : []));
        game.Tap("dailyLogInBtn");
        game.Tap("Day5");
        Assert.False(game.Usable("CollectTwice"));
        game.Tap("Day4");
        Assert.Equal(!hasManager, game.Shown("CollectTwice/Image"));

        game.Tap("CollectTwice");
        if (!hasManager) game.WatchAd();

        Assert.Equal(["709d 2"], game.Sent(SocketMessage.Net_C_DailyLogIn));
        game.AssertBalancesMatchServer();
        Assert.Equal(60, game.Player.m_diamondNum);
    }
}

/*
 * Tests the mailbox behind the settings page: reading, claiming and deleting mails, one at a time
 * or all at once. The game is played through its windows, and the results are read from the
 * player's balances, the states in MailList and the rows on screen. Replies are held back where a
 * test needs the moment between a request and its answer.
 */
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class MailTests
{
    const int WelcomeReward = 1, DiamondReward = 2, CardReward = 4;

    [Fact]
    public void A_new_players_welcome_mail_pays_once_and_stays_away_when_deleted()
    {
        using var game = GameFixture.StartAsNewPlayer();
        game.CreateRole();
        game.WaitFor("NewComerGiftBag", 60);
        game.Run(1);
        game.Tap("NewComerGiftBag/Close", wait: 1);
        // Read after the gift bag is closed, so that only the mail's own 50 diamonds count as the
        // difference.
        var diamonds = game.Player.m_diamondNum;
        game.Tap("SettingButton");
        game.Tap("MailBtn");
        game.Tap("mailGrid1");

        // Both taps fall before the first reply, when the mail still looks unclaimed. The reward
        // must be paid once all the same.
        using (game.HoldReplies()) game.DoubleTap("UIMailContent/Claim");
        Assert.Equal(["x50", "x1"], game.Texts("UiMailSuccessReceive/ItemNum"));
        Assert.Equal(diamonds + 50, game.Player.m_diamondNum);
        Assert.NotEmpty(game.Player.CardData);
        game.Tap("UiMailSuccessReceive/Collect");
        game.Tap("UIMailContent/Close");
        game.Tap("MailDeleteBtn");

        Assert.True(game.Shown("NoMail"));
        // Opening a mail that carries a reward sends no read message; the claim alone settles it.
        Assert.Empty(game.Sent(SocketMessage.Net_ReadMail));
        game.Tap("UIMail/Close");
        Assert.True(game.Shown("MailBtn"));
        // The deletion has to hold on the server too, or the mail would be back after the restart.
        game.Restart();
        Assert.Empty(game.Player.MailList);
    }

    [Fact]
    public void A_reused_row_shows_the_open_reward_of_its_new_mail()
    {
        using var game = OpenMailBox(player => player.Mail("News"));
        game.Tap("mailGrid1");
        game.Tap("UIMailContent/Close");
        Assert.True(game.Shown("mailGrid1/Done"));

        // The new mail arrives in the second row. Deleting the finished one moves it up into the
        // first, whose "Done" mark from the old mail has to disappear while attachment and days
        // appear.
        game.OnServer(player => player.Send(player.AddMail("Gift", "For you", $"{DiamondReward}")));
        game.WaitFor("mailGrid2");
        game.Tap("MailDeleteBtn");

        Assert.Equal(["Gift"], game.All<UIMailGrid>().Select(row => row.titleText.Text));
        Assert.True(game.Shown("mailGrid1/Attachment") && game.Shown("mailGrid1/Days"));
        Assert.False(game.Shown("mailGrid1/Done"));
    }

    [Fact]
    public void Claim_all_shows_the_sums_only_after_the_reply()
    {
        using var game = OpenMailBox(player =>
            player.Mail("A", CardReward).Mail("B", DiamondReward).Mail("C", CardReward).Mail("D", WelcomeReward));

        // Replies are released at the end of this block. The window with the sums may open only
        // then, since until the answer arrives it is not certain what was granted.
        using (game.HoldReplies())
        {
            game.Tap("MailGetBtn");
            Assert.False(game.IsOpen<UIGetItem>());
        }

        Assert.Equal(["70", "10", "10", ""], game.All<UIGetItemGrid>().Select(tile => tile.itemNumTxt.Text));
        Assert.All(game.Player.MailList, mail => Assert.Equal(MailState.Accepted, mail.State));
        Assert.True(game.Find("ContributingStaffButton/Dot").ActiveSelf);
    }

    [Fact]
    public void Without_a_connection_nothing_is_claimed_or_deleted()
    {
        using var game = OpenMailBox(player => player.Mail("Gift", DiamondReward).Mail("News"));
        var box = game.Get<UIMail>();
        // The box is already open when the connection goes, so its buttons are still there to be
        // clicked. Both mails have to stay new, with no claim or deletion shown in advance.
        game.CutConnection();

        box.getBtn.Click();
        box.deleteBtn.Click();
        game.Run(1);

        Assert.False(game.IsOpen<UIGetItem>());
        Assert.Equal([MailState.New, MailState.New], game.Player.MailList.Select(mail => mail.State));
    }

    /// <summary>
    /// A day counts as soon as it begins: one second after sending is day 1, and exactly 86,400
    /// seconds is already day 2. A mail that seems to come from the future, as when clocks differ,
    /// gives 0 and not a negative age.
    /// </summary>
    [Theory]
    [InlineData(-5, 0)]
    [InlineData(1, 1)]
    [InlineData(86400, 2)]
    public void The_age_of_a_mail_counts_begun_days(int seconds, int days) =>
        Assert.Equal(days, UIMailGrid.DaysSince(sendTime: 1000, now: 1000 + seconds));

    /// <summary>
    /// The mails have to be set up before the start, and the caller disposes the game.
    /// </summary>
    static GameFixture OpenMailBox(Action<PlayerSetup> player)
    {
        var game = GameFixture.Start(player);
        game.Tap("SettingButton");
        game.Tap("MailBtn");
        return game;
    }
}

/*
 * Drives the platform bridge, AdManager, inside a running game and checks the tips the player
 * sees, the requests sent to the server and the bus messages that fire. xUnit builds a new
 * instance for each test case, so each case starts its own game with a player who has zero
 * diamonds, and Dispose ends that game. The tests call the bridge directly or tap its dialogs, let
 * some frames run where the effect is not immediate, and then assert.
 */
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Game.Tests;

/// <summary>Sharing, legal pages and sign-in.</summary>
public sealed class PlatformTests : IDisposable
{
    readonly GameFixture game = GameFixture.Start(player => player.Diamonds(0));

    static AdManager Bridge => AdManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Only_the_first_completed_share_of_a_day_is_rewarded()
    {
        // Cancel and Fail leave one tip each and send nothing. Done is tapped twice, yet a single
        // reward request goes out and no further tip appears.
        foreach (var button in new[] { "Cancel", "Fail", "Done", "Done" })
        {
            Bridge.Share();
            game.Tap("ShareDialog/" + button);
        }
        Assert.Equal(["Nothing was shared.", "Sharing did not work. Please try again."], game.Tips);
        Assert.Single(game.Sent(Net_ShareReward));
        Assert.True(game.Player.m_diamondNum + game.Player.TempDiamond > 0);
        game.AssertBalancesMatchServer(includePending: true);
    }

    [Fact]
    public void A_share_without_a_connection_is_rewarded_after_the_reconnect()
    {
        game.CutConnection();
        Bridge.ShareCallback("1");
        game.RestoreConnection();
        game.Run(0.5f);
        Assert.Equal(1, game.Player.ShareTimes);
    }

    [Fact]
    public void Terms_and_privacy_are_shown_without_a_browser()
    {
        Bridge.OpenUserterm();
        Assert.Equal("Terms of use", game.Text("DocumentDialog/Title"));
        game.Tap("DocumentDialog/Ok");
        Bridge.OpenPrivatePage();
        Assert.Contains("What is stored", game.Text("DocumentDialog/Body"));
        Assert.Empty(game.Host.OpenedUrls);
    }

    [Theory]
    [InlineData("0", 1)]
    [InlineData("<html>", 0)]
    [InlineData("""{"result":{"data":null}}""", 0)]
    [InlineData("""{"result":{"data":{"url":null,"token":"abc"}}}""", 0)]
    public void A_sign_in_reply_without_a_ticket_says_so_and_only_a_rejection_disconnects(string reply, int disconnects)
    {
        // Reply "0" is the one case that counts as a rejection and fires ConnectionLost once. The
        // unparsable page, the null data and the null url beside a token show the same tip but
        // leave the connection alone.
        Bridge.LoginCallback(reply);
        game.Run(0.5f);
        Assert.Equal([LocalizationManager.GetUIText("loginErrorText")], game.Tips);
        Assert.Equal(disconnects, game.Fired(Msg.ConnectionLost).Count);
    }

    [Fact]
    public void Signing_in_without_a_sign_in_page_says_so_and_keeps_the_connection()
    {
        Bridge.Login(SocketManager.UserType.Account);
        game.Run(0.5f);
        Assert.Equal([LocalizationManager.GetUIText("loginErrorText")], game.Tips);
        Assert.False(game.IsOpen<LoadingHubWindow>());
        Assert.Empty(game.Fired(Msg.ConnectionLost));
    }
}

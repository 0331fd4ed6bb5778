/*
 * Tests which requests the client sends again after a lost connection. Each test disconnects
 * first, then makes or records requests, and lets SentAfterReconnect run the game until it is back
 * online and collect what was sent. Resend keeps the recorded request, and an empty sendType means
 * that there is none.
 */
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Game.Tests;

/// <summary>Requests that are made while the connection is down and recorded for the reconnect.</summary>
public sealed class NetResendTests : IDisposable
{
    readonly GameFixture game = GameFixture.Start();

    ResendSendSave Resend => game.Socket.Resend;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("7302 1 2")]
    [InlineData("7202 2 3")]
    [InlineData("706a 1 1")]
    [InlineData("7068 1 1 1015")]
    [InlineData("7092 1 3 1015 0 1 2 0 0")]
    public void A_request_is_repeated_as_first_sent_and_its_reply_clears_it(string request)
    {
        game.Socket.Disconnect();
        Resend.Send(request.Split(' '));

        // These belong to other requests.
        Bus.Fire(Msg.ServerReturn, Net_income);
        // Neither the foreign reply nor giving up another request may clear the record; only then
        // is the request still sent below.
        Resend.Abandon(Net_sponsor);
        Assert.Equal([request], SentAfterReconnect());
        game.WaitUntil(() => Resend.sendType == "");
    }

    [Fact]
    public void A_market_refresh_is_repeated_with_the_ad_report_that_pays_for_it()
    {
        game.Socket.Disconnect();
        game.Socket.SendMsg([Net_RandomEvent, "0", "8"]);
        game.Socket.SendMsg([Net_JobMarket, "1015", "2"]);
        // Only the market request is recorded here, yet the ad report must come back too, and
        // before it, since it pays for the refresh.
        Resend.SetResendSendSaveData(Net_JobMarket, "1015", "2");
        Assert.Equal(["7052 0 8", "7074 1015 2"], SentAfterReconnect());
    }

    [Fact]
    public void A_counted_request_is_repeated_with_a_new_sequence_number()
    {
        game.Socket.Disconnect();
        game.Player.addId = 8;
        // The 7 passed here is replaced on sending by the player's current addId, 8, which then
        // moves on to 9.
        Resend.Send(Net_AtOnceFinish, "7", "0", "5001", "2");
        Assert.Equal(["7047 8 0 5001 2"], SentAfterReconnect());
        Assert.Equal(9, game.Player.addId);
    }

    [Fact]
    public void A_declined_price_difference_is_not_repeated_but_keeps_its_fields()
    {
        game.Socket.Disconnect();
        game.Socket.SendMsg([Net_MakeUpDifference, "0", "3", "1015", "0", "1", "2", "3", "4"]);
        Resend.SetResendSendSaveMakeUpDifference(Net_MakeUpDifference, "0", "3", "1015", "0", "1", "2", "3", "4");
        // Clearing the type cancels the repeat, while the values stay readable: the second, third,
        // sixth and eighth after the request code.
        Resend.sendType = "";
        Assert.Empty(SentAfterReconnect());
        Assert.Equal(("3", "1015", "2", "4"),
            (Resend.makeUpDifferenceType, Resend.sendAreaId, Resend.roleId, Resend.displacementRoleId));
    }

    List<string> SentAfterReconnect()
    {
        // Requests up to here are skipped, and the login is left out because it belongs to the
        // reconnect itself.
        var before = game.Recorder.Requests.Count;
        game.WaitForMessage(Msg.Reconnect);
        return [.. game.Recorder.Requests.Skip(before)
            .Where(sent => sent[0] != Net_login).Select(sent => string.Join(' ', sent))];
    }
}

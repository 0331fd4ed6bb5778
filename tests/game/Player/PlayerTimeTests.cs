/*
 * Checks how the client's player state keeps up with passing time and with the server. A
 * PlayerPair holds both sides: Ask sends a request and applies the answer's frames to the client,
 * while Pass moves time on second by second and forwards what the state asked for by itself. The
 * tests compare the client's figures with the server's, or with the requests recorded in Sent.
 */
using Manager;
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Game.Tests;

public sealed class PlayerTimeTests : IDisposable
{
    const int ADay = 86400;

    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so each case starts with its
    /// own server and client state.
    /// </summary>
    readonly PlayerPair pair = new();

    public void Dispose() => pair.Dispose();

    [Fact]
    public void A_game_day_books_the_income_less_the_wages()
    {
        pair.Ask(Net_employ, "0", "1015");
        pair.Pass(60);
        // Cash is noted after the first minute, so whatever hiring and the first payments change
        // stays outside the compared day.
        var cash = pair.Map.CashNum;
        pair.Pass(Economy.Day);
        // No guests arrive in this test, so only the timed income counts.
        var daily = pair.Map.TotalIncome - Economy.PaymentsPerDay * pair.Map.RegionDatas.Sum(region =>
            ExcelDataHelper.Instance.Economy.GuestPayment(region, pair.Player));
        Assert.Equal(daily - pair.Map.EmployeePay, pair.Map.CashNum - cash);
        Assert.Equal(pair.Server.WithPlayer(me => me.Venue.Cash), pair.Map.CashNum);

        var bar = pair.Sent.Where(request => request[^1] == "1015").Select(request => request[0]).TakeLast(4);
        Assert.Equal([Net_income, Net_pay, Net_income, Net_pay], bar);
        var times = pair.Sent.Count(request => request is [Net_income, "1015"]);
        Assert.Equal((60 + Economy.Day) / 60, times);
    }

    [Fact]
    public void A_finished_gift_box_is_requested_once_and_again_after_a_lost_connection()
    {
        pair.Ask(Net_StartMakingRecipes, "1", "1301", "5");
        pair.Sent.Clear();
        pair.PassIdle(600);
        // Calling UpdateTime directly records the request in Sent without forwarding it, so no
        // answer arrives. The repeated calls must still not ask again.
        for (var i = 0; i < 5; i++) pair.Player.UpdateTime();
        Assert.Single(pair.Sent, request => request is [Net_GetProduction, _, "0", "1301"]);

        // The new connection makes the state ask a second time. Pass forwards that request, so the
        // box leaves the map and its material arrives.
        pair.Disconnect();
        pair.Connect();
        pair.Pass(3);
        Assert.Equal(2, pair.Sent.Count(request => request[0] == Net_GetProduction));
        Assert.Empty(pair.Map.sceneProduceDatas);
        Assert.True(pair.Player.MaterialDic["4001"].Held > 0);
    }

    /// <summary>
    /// The 28-day case falls on the same day of the month as today, so comparing day numbers
    /// without the month would wrongly count it.
    /// </summary>
    [Theory]
    [InlineData(0, 3)]
    [InlineData(1, 0)]
    [InlineData(28, 0)]
    public void Only_records_with_the_current_date_count_for_today(int daysAgo, int shares)
    {
        // Today is the 10th of March; 28 days ago it was the 10th of February.
        var then = pair.Server.Now - daysAgo * ADay;
        ServerMessages.Apply(new DayChanged(new DayRecord
        {
            Now = then,
            Values = new Dictionary<int, long> { [DayKey.Shares] = 3 },
        }).ToFields());
        ServerMessages.Apply(new GiftChanged(new DailyGift { Now = then, Tasks = [1], Chest = 1 }).ToFields());
        Assert.Equal(shares, pair.Player.ShareTimes);
        Assert.Equal((shares > 0, shares > 0), (pair.Player.ReceiveDayActivityReward, pair.Player.FinishedDayTaskList.Count > 0));
    }

    [Fact]
    public void The_day_resets_at_midnight_even_if_the_client_clock_lags()
    {
        pair.Ask(Net_C_DailyLogIn, "1");
        pair.Ask(Net_ShareReward, " ");
        Assert.Equal((true, 1, 1), (pair.Player.SignIn_current, pair.Player.SignIn_JinDu, pair.Player.ShareTimes));
        pair.Pass(60);
        // The server reaches midnight while the client's clock is a second behind.
        pair.Server.Clock.Jump(12 * 3600 - 60);
        // Ask applies the frames already waiting before it sends, so news of the new day reaches
        // the client here.
        pair.Ask("9998");
        Assert.Equal((false, 1, 0), (pair.Player.SignIn_current, pair.Player.SignIn_JinDu, pair.Player.ShareTimes));
        Assert.Contains(pair.ArgumentsOf(Msg.GetOnlinePrizeReturn), args => args is ["-2"]);
    }

    [Fact]
    public void Timers_follow_the_server_even_when_the_game_has_slept()
    {
        pair.Ask(Net_GetOrderData, "1", "1");
        pair.Ask(Net_DelOneOrderData, "1", "1", "0");
        Assert.Equal(300, pair.Map.orderData[0].timeRemaining);
        pair.PassIdle(120);
        pair.Player.UpdateTime();
        // 300 - 120 = 180 after a single UpdateTime: the timer follows elapsed time, not the
        // number of calls.
        Assert.Equal(180, pair.Map.orderData[0].timeRemaining);
    }
}

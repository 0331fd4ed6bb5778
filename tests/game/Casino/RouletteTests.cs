/*
 * Plays roulette through the game's own interface: the tests tap cells and buttons, wait for the
 * wheel, and compare the amounts on screen with the requests sent and the gold the player holds.
 * SitDown brings a player to the live table with time left to bet, and Bet picks a chip and then a
 * cell. Table looks the controller up on each use, so a test opens the table before reading it.
 * The theory on chip values needs no running game.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Game.Tests;

public sealed class RouletteTests
{
    /// <summary>
    /// Upper limit in seconds for waits that may have to last until a later phase of the round.
    /// </summary>
    const float RoundSeconds = 90;

    static RouletteController Table => RouletteController.Instance!;

    [Fact]
    public void The_first_visit_is_a_free_practice_round_and_the_next_one_is_live()
    {
        using var game = GameFixture.Start(player => player.Gold(500));
        game.OpenFromTray("SelectMapButton1");
        Assert.Equal(10, game.Get<ChipTray>().ChosenAmount);
        foreach (var cell in new[] { "Red", "712", "Number12" }) game.Tap($"BetsFrame1/{cell}");
        // Three chips of 10 are staked, so the account shows 500 - 30 = 470.
        Assert.Equal(("470", "30"), (game.Text("MyAccountText/Count"), game.Text("BetsText/Count")));

        game.WaitFor("SettlementUI/WinBG", seconds: 30);
        // The cell of number 12 accounts for 240 of the 280, which leaves 40 for the other two
        // bets together.
        Assert.Equal(("12", "280"), (game.Text("NumText"), game.Text("ChangeAmount")));
        Assert.Equal("+240", game.Text("BetsFrame2/Number12/AddAmount"));
        game.WaitForMessage(Msg.TutorialRouletteFinish);
        game.Run(1);
        game.Tap("UpInterface/CloseButton");
        // The practice round stays on the client: no enter or leave message has gone out even
        // after closing, and the 500 gold are untouched although 30 were staked on screen.
        Assert.Empty(game.Sent(Net_rouletteEnterOrLeave));
        Assert.Equal(500, game.Player.m_goldNum);

        // The restart shows that the finished practice round is remembered beyond the session.
        game.Restart();
        game.OpenFromTray("SelectMapButton1");
        Assert.False(Table.IsInTutorial);
        Assert.Single(game.Sent(Net_rouletteEnterOrLeave, "0"));
    }

    [Fact]
    public void The_practice_round_stops_pointing_at_the_table_after_quick_bets()
    {
        using var game = GameFixture.Start(player => player.Gold(500));
        game.OpenFromTray("SelectMapButton1");
        // The short wait lets the next bet arrive while the guidance may still be reacting to the
        // last one.
        foreach (var cell in new[] { "Red", "712", "Number12" }) game.Tap($"BetsFrame1/{cell}", wait: 0.05f);
        game.Run(1);
        Assert.Equal("30", game.Text("BetsText/Count"));
        Assert.False(TutorialManager.Instance.IsShowingFinger);
    }

    [Fact]
    public void Gold_settlement_record_and_ranking_agree_on_a_round()
    {
        using var game = SitDown(gold: 5000);
        Bet(game, chip: 3, "Red");
        Bet(game, chip: 2, "Black");
        game.Tap("ReBetsButton");
        // With 5000 gold, chip 3 is worth 100 and chip 2 is worth 10. Betting again doubles both:
        // 2 × 110 = 220 staked, and 5000 - 220 = 4780 left.
        Assert.Equal(("4780", "220"), (game.Text("MyAccountText/Count"), game.Text("BetsText/Count")));
        Assert.Equal("200", game.Text("BetsFrame1/Red/MyBets"));

        game.WaitFor("NumText", RoundSeconds);
        // The number appears before the payout, so the balance must not give the win away yet.
        Assert.Equal("4780", game.Text("MyAccountText/Count"));
        var number = int.Parse(game.Text("NumText"));
        // Red holds 200 and Black 20, and a win pays twice the stake. An even number therefore
        // brings 400, an odd one 40, and zero nothing.
        var won = number == 0 ? 0 : number % 2 == 0 ? 400 : 40;
        game.WaitFor("SettlementUI");
        // The settlement shows the full payout if it covers the stake of 220, otherwise the loss:
        // 400 stays 400, 40 becomes -180 and 0 becomes -220.
        Assert.Equal($"{(won >= 220 ? won : won - 220)}", game.Text("ChangeAmount"));
        Assert.Equal($"{4780 + won}", game.Text("MyAccountText/Count"));

        // The record is read only in the next betting phase, once the finished round has been
        // added to the results.
        game.WaitUntil(() => Table.IsBetting && game.Shown("ResultView/New"), seconds: 20);
        game.Run(1);
        Assert.Equal("0", game.Text("BetsText/Count"));
        game.Tap("RecordButton");
        // The record keeps the stake and the payout apart, so the payout is not reduced by the
        // 220.
        Assert.Equal([$"{number}", "220", $"{won}"],
            new[] { "WinNum", "AccountCount/Text", "ProfitCount/Text" }.Select(game.Text));
        game.Tap("RecordUI(Clone)/CloseButton");
        game.Tap("RankButton");
        Assert.Equal($"{won}", game.Text("MyRank/Gold/Count"));
        game.AssertBalancesMatchServer();
    }

    [Fact]
    public void Stakes_survive_leaving_the_table_and_a_lost_connection()
    {
        using var game = SitDown(gold: 500);
        Bet(game, chip: 2, "Red");
        game.Tap("UpInterface/CloseButton");
        game.OpenFromTray("SelectMapButton1");
        Assert.Equal("10", game.Text("BetsFrame1/Red/MyBets"));

        game.DropConnection();
        // Four seconds give the client time to connect again. The next chip of 10 must then add to
        // the stake of 10 from before.
        game.Run(4);
        Bet(game, chip: 2, "Red");
        Assert.Equal("20", game.Text("BetsText/Count"));

        // Chip 4 is worth 1000, more than the 480 left. The client refuses it by itself, so the
        // count of bet requests stays at 2.
        Bet(game, chip: 4, "Red");
        Assert.Equal(2, game.Sent(Net_rouletteBets).Count);
        Assert.Contains("You need more gold for this chip", game.Tips);
    }

    [Fact]
    public void The_record_is_there_on_arrival_and_the_others_chips_fly_in()
    {
        using var game = SitDown(gold: 500);
        game.Tap("RecordButton");
        Assert.StartsWith("1/", game.Text("PageNum"));
        game.Tap("RecordUI(Clone)/CloseButton");

        // The player bets nothing here, so chips on the table can only be those of others.
        game.WaitUntil(() => game.Count("BetsFrame1/RouletteChip") > 0, RoundSeconds);
        game.WaitFor("BetsFrame1/AllBets");
    }

    [Fact]
    public void The_table_closes_on_a_click_during_which_it_asks_for_the_last_result()
    {
        using var game = SitDown(gold: 500);
        // The window ends just above 42 and the button is held for longer than the 0.1 s that can
        // be left, so the countdown passes 42 during the click. That is when the table asks for
        // the record.
        game.WaitUntil(() => Table.layout._countDown.countDownTime is > 42 and < 42.1f, RoundSeconds);
        var asked = game.Sent(Net_rouletteGetRecord).Count;

        game.Hold("UpInterface/CloseButton", 0.12f);

        Assert.Equal(asked + 1, game.Sent(Net_rouletteGetRecord).Count);
        Assert.False(game.IsOpen<RouletteController>());
    }

    [Fact]
    public void The_ball_rests_in_the_pocket_of_every_number()
    {
        using var game = GameFixture.Start(player => player.Gold(500));
        game.OpenFromTray("SelectMapButton1");
        var wheel = Table.layout._turnTableBG;
        for (var number = 0; number < RouletteCells.Numbers; number++)
        {
            // Spin is started directly on the wheel, so the number is chosen here instead of by a
            // round.
            wheel.StartRoutine(wheel.Spin(number));
            game.Skip(13);
            // The pocket is found by position: the label closest to the resting ball must carry
            // the number asked for.
            var nearest = wheel.numbers.Children.MinBy(label => Vector3.Distance(label.Position, wheel.ball.Position))!;
            Assert.Equal($"{number}", nearest.Object.Get<Label>()!.Text);
        }
    }

    /// <summary>
    /// The largest chip has the size of the leading digit from four digits up: 1,234,567 gives 1000
    /// to 1,000,000. Smaller amounts, even 0, still get 1 to 1000.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(9999, 1)]
    [InlineData(10_000, 10)]
    [InlineData(1_234_567, 1000)]
    public void The_chips_cover_the_first_four_digits_of_the_gold(long gold, long smallest) =>
        Assert.Equal([smallest, smallest * 10, smallest * 100, smallest * 1000], ChipTray.Denominations(gold));

    /// <summary>Returns at the live table, early enough in a round for a few bets.</summary>
    static GameFixture SitDown(int gold)
    {
        // A player at chapter 14 comes straight to the live table, while a new one gets the
        // practice round first.
        var game = GameFixture.Start(player => player.Gold(gold).Chapter(14));
        game.OpenFromTray("SelectMapButton1");
        game.WaitUntil(() => Table.IsBetting && Table.layout._countDown.countDownTime > 25, RoundSeconds);
        game.Run(1);
        return game;
    }

    /// <summary>
    /// The chip index counts from 1, and the chip must be chosen before the cell, since the cell
    /// takes the chosen chip.
    /// </summary>
    static void Bet(GameFixture game, int chip, string cell)
    {
        game.Tap($"ChipView{chip}");
        game.Tap($"BetsFrame1/{cell}");
    }
}

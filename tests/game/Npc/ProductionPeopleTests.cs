/*
 * Plays the kitchen and the shop with the production view open, and checks how customers, cooks
 * and their orders turn into money, energy and sound. Each test starts its own game, advances it,
 * and follows people by their step labels through WaitForStep, PeopleOn and SkipUntil. A wait that
 * runs over its limit of game seconds fails the test. Dropped money is found through AIFactory,
 * collected by a tap or a direct click, and then checked in the client's balance, the requests
 * sent or the server's counters.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Server;

namespace Quarnel.Game.Tests;

public sealed class ProductionPeopleTests
{
    static readonly GameOptions inView = new() { KeepProductionView = true };

    [Fact]
    public void A_new_player_is_paid_for_a_dish_that_the_first_cook_has_made()
    {
        using var game = GameFixture.Start(options: inView);
        var cash = game.Map.CashNum;
        var customer = game.WaitForStep("diner.order", seconds: 3);
        Assert.Equal("good_2001", customer.Object.Get<Bubbles>()!.Image);

        // The two waits in this order show that the dish is cooked before it is carried. The
        // customer record stays valid meanwhile, because Step reads the object's current row on
        // each call.
        game.WaitForStep("cook.cook", seconds: 20);
        game.WaitForStep("runner.carry", seconds: 20);
        game.SkipUntil(() => customer.Step == "diner.pay", 15, "the first customer to pay");
        game.Run(1.5f);
        game.CollectMoney();
        Assert.True(game.Map.TempCash > 0);
        game.Run(3);

        // StartsWith accepts a longer label too, so the customer may be on any step that begins
        // with "diner.go".
        Assert.StartsWith("diner.go", customer.Step);
        Assert.True(game.Map.CashNum > cash);
        game.AssertBalancesMatchServer();
    }

    [Theory]
    [InlineData(1, "restaurant", 1)]
    [InlineData(1, "restaurant", 4)]
    [InlineData(2, "local_store", 1)]
    [InlineData(2, "local_store", 4)]
    public void Each_cook_earns_about_two_payments_a_minute(int map, string area, int cooks)
    {
        const int Minutes = 5;
        using var game = GameFixture.Start(player => player.Map(map).Staff(area, cooks), inView);
        for (var second = 0; second < Minutes * 60; second++)
        {
            // One label is collected in each game second, so up to 60 a minute. Four cooks at the
            // upper limit earn 9.6 a minute, so collecting does not hold back the result.
            game.Skip(1);
            if (AIFactory.Instance.GetDropMoney() is { } label) AIFactory.Instance.Money.ClickUIMoney(label);
        }

        // Only requests whose last field is "1" count, and their fourth field is added up, because
        // one request can stand for several payments.
        var collected = game.Sent(SocketMessage.Net_immediateIncome).Select(request => request.Split(' '))
            .Where(fields => fields[^1] == "1").Sum(fields => int.Parse(fields[3]));
        // Over five minutes the range allows 8 to 12 payments for one cook and 32 to 48 for four.
        Assert.InRange(collected / (float)Minutes / cooks, 1.6f, 2.4f);
    }

    [Fact]
    public void Money_left_at_the_tables_is_booked_before_the_player_travels()
    {
        using var game = GameFixture.Start(player => player.Stars(3), inView);
        game.SkipUntil(() => AIFactory.Instance.GetDropMoney() != null, 60, "a customer to pay");
        var booked = Booked();

        // The money is still uncollected here, so a rise in the counter must come from travelling
        // and not from a tap.
        game.Travel(2);

        Assert.True(Booked() > booked);

        long Booked() => game.OnServer(player => player.Day[Counter.GuestPayments]);
    }

    [Fact]
    public void A_cook_s_energy_ball_charges_the_wheel()
    {
        // Energy starts at zero, so anything above zero at the end comes from the tapped ball.
        using var game = GameFixture.Start(player => player.TasksThrough(102).Energy(0), inView);
        game.SkipUntil(() => game.Count("ProductEnergyBall") > 0, 40, "an energy ball");
        game.Run(0.5f);
        game.Tap("ProductEnergyBall");

        Assert.Equal(0, game.Count("ProductEnergyBall"));
        Assert.True(game.OnServer(player => player.Raffle.Energy) > 0);
    }

    [Fact]
    public void Saved_energy_balls_beyond_one_for_each_cook_are_kept()
    {
        using var game = GameFixture.Start(player => player.TasksThrough(102), inView);
        game.World.Host.Settings.Set("EnergyBallNum", 3);
        game.Restart();
        game.Run(1);

        // Three balls are saved but one is shown after the restart. The setting must still be 3,
        // so showing a ball does not use up the saved number.
        Assert.Equal(1, game.Count("ProductEnergyBall"));
        Assert.Equal(3, game.World.Host.Settings.GetInt("EnergyBallNum"));
    }

    [Fact]
    public void A_dismissed_cook_finishes_the_order_first()
    {
        using var game = GameFixture.Start(player => player.Staff("restaurant", 2), inView);
        game.SkipUntil(() => game.PeopleOn("cook.cut").Count == 2, 20, "both cooks at work");
        game.Send(SocketMessage.Net_employ, "1", game.AreaId("restaurant"));

        // The prefix "cook." matches every step of a cook, so both still count straight after the
        // dismissal. The number falls to one only later.
        Assert.Equal(2, game.PeopleOn("cook.").Count);
        game.SkipUntil(() => game.PeopleOn("cook.").Count == 1, 30, "the cook to go");
        game.SkipUntil(() => game.PeopleOn("diner.pay").Count == 3, 30, "both dishes to be eaten");
    }

    [Fact]
    public void A_customer_whose_bubble_is_removed_is_still_served_once()
    {
        using var game = GameFixture.Start(options: inView);
        game.SkipUntil(() => AIFactory.Instance.ProductWaitingCustoms.Count > 0, 10, "a customer to wait for the cook");
        var customer = AIFactory.Instance.ProductWaitingCustoms[0];
        customer.CustomOrderAccepted();

        // The bubble is gone, yet the customer must be in the waiting list exactly once, neither
        // dropped nor added again.
        Assert.Equal("", customer.Object.Get<Bubbles>()!.Image);
        Assert.Single(AIFactory.Instance.ProductWaitingCustoms, waiting => waiting == customer);
    }

    [Fact]
    public void The_cook_is_heard_only_while_the_kitchen_is_in_view()
    {
        using var game = GameFixture.Start(options: inView);
        var cook = game.WaitForStep("cook.cut");
        Assert.True(IsInEarshot());

        Production_New.Instance!.CloseUI();
        game.Run(3);
        Assert.False(IsInEarshot());

        // Both positions are read anew on each call, so the same check serves before and after the
        // view is closed.
        bool IsInEarshot() => Vector3.Distance(game.World.Service<SoundMixer>().Listener!.Transform.Position, cook.Position)
            < cook.Object.Get<AudioSource>()!.MaxDistance;
    }

    [Fact]
    public void A_note_on_the_floor_is_booked_once()
    {
        using var game = GameFixture.Start(options: inView);
        var floor = AIFactory.Instance.Money.Floor;
        floor.DropMoney("kitchen", game.WaitForStep("diner.order").Object.Transform, "");
        game.Run(1.5f);
        var note = Assert.Single(floor.Notes);
        floor.ClickDropMoney(note);
        floor.ClickDropMoney(note);
        game.Run(3);

        // The same note was clicked twice, so a second request here would mean that it had been
        // paid twice.
        Assert.Equal(1, game.Payments("restaurant"));
        Assert.Empty(floor.Notes);
        game.AssertBalancesMatchServer();
    }
}

/*
 * Plays events through with visitors that the simulation sends, instead of objects placed by the
 * test. WaitForStep runs the game until someone reaches a named step such as sponsor.wait, and the
 * person or vehicle it returns can then be tapped. StartOn prepares the fixture for every test,
 * and the outcome is read from the prompt, the server and the later steps of the visitors.
 */
using static Quarnel.Game.Tests.CasinoSetup;

namespace Quarnel.Game.Tests;

/// <summary>Events and earnings on every kind of map, with the people and vehicles that the map itself sends.</summary>
public sealed class VisitorJourneyTests
{
    /// <summary>
    /// Constants, because attribute arguments such as those of InlineData must be known at compile
    /// time.
    /// </summary>
    const int Zoo = 101, Casino = 102;

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(Casino)]
    public void A_sponsor_pays_what_the_prompt_shows_and_goes(int map)
    {
        using var game = StartOn(map);
        var sponsor = game.WaitForStep("sponsor.wait");
        game.Run(0.5f);
        game.TapPerson(sponsor);
        // The server's amount is the reference for both the prompt and the payment, so it is read
        // before the offer is accepted.
        var offered = game.OnServer(player => player.Venue.SponsorReward);
        Assert.Equal(Format.Number(offered), game.Text("Benefit/Value"));

        game.Tap("PromptDialogBox/RightButton", wait: 0.6f);

        Assert.Contains($"{offered}", game.Texts("DataBgRt/Amount"));
        // The sponsor must have moved on from waiting once he has been paid.
        Assert.NotEqual("sponsor.wait", sponsor.Step);
        game.AssertBalancesMatchServer();
    }

    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    [InlineData(Casino)]
    public void An_accepted_VIP_gets_out_and_doubles_the_earnings(int map)
    {
        using var game = StartOn(map);
        // The VIP comes by the map's own schedule, hence the generous limit.
        var car = game.WaitForStep("vip.wait", seconds: 400);
        game.Run(0.5f);
        game.TapPerson(car);
        game.Tap("PromptDialogBox/RightButton", wait: 2);

        Assert.StartsWith("29:5", game.Text("Buff/Time"));
        Assert.True(game.OnServer(player => player.Venue.Boosts.DoubleBuff));
        // Reaching this step shows that the event goes on after the buff has started, with the VIP
        // out of the car.
        game.WaitForStep("vip.praise", seconds: 60);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void The_bus_button_calls_a_bus(int map)
    {
        using var game = StartOn(map);
        game.OpenFromTray("adButton");
        // The number of guests is not fixed, so a plausible range is checked.
        Assert.InRange(int.Parse(game.Text("Benefit/Value")), 1, 99);
        game.Tap("PromptDialogBox/RightButton");

        game.WaitForStep("bus.away", seconds: 40);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(Casino)]
    public void A_served_guest_shows_a_payment(int map)
    {
        using var game = StartOn(map, player => player.Staff("front_desk", 1).Rich());

        game.SkipUntil(() => game.Fired(Msg.ImmediaIncomeSuccess).Count > 0, 120, "a guest to pay");
        // The message proves that the income was booked. The guest's bar must also show the sum
        // within a second.
        game.WaitUntil(() => game.All<EventProgressBar>().Any(bar => bar.display.sumTf.Object.IsActive), seconds: 1);
    }

    [Theory]
    [InlineData(Zoo, "Double")]
    [InlineData(Casino, "Double")]
    [InlineData(Casino, "Triple")]
    public void Multiplied_offline_earnings_are_paid_once(int map, string multiplier)
    {
        using var game = StartOn(map, player => player.AllAreas(3).Diamonds(500).Managers((int)ManagerType.adType));
        game.Restart(awaySeconds: 1800);
        game.Run(1);
        // The cash is read before the multiplier is chosen, so that the difference below covers
        // the whole payment.
        var before = game.OnServer(player => player.Venue.Cash);
        game.Tap($"Multipliers/{multiplier}");
        var bonus = game.Get<OfflineEarnings>().AddGreenBackVal;
        game.Tap("OfflineEarnings(Clone)/Enter");

        Assert.True(bonus > 0);
        // One percent either way leaves room for other cash movements: a bonus of 10,000 accepts
        // 9,900 to 10,100, while a double payment would fall far outside.
        Assert.InRange(game.OnServer(player => player.Venue.Cash) - before, bonus * 0.99, bonus * 1.01);
        game.AssertBalancesMatchServer();
        game.Restart();
        Assert.False(game.IsOpen<OfflineEarnings>());
    }

    [Fact]
    public void Guests_who_check_out_of_the_last_clean_room_bring_the_clean_up_icon()
    {
        using var game = StartOn(1, player => player.Area("room_1").Staff("front_desk", 1).Rich());

        // Nobody calls DirtyRoom here. Guests have to move in and check out first, which is why up
        // to 1500 seconds are allowed.
        game.SkipUntil(() => game.Icons.Contains(EventKind.Clean), 1500, "the clean-up icon");
        game.Run(0.5f);
        game.TapIcon(EventKind.Clean);
        game.Tap("PromptDialogBox/RightButton");

        Assert.Equal(RoomCleanState.Clean, game.Player.GetRegion("room_1")!.RoomCleanState);
    }

    /// <summary>
    /// StartWithHotel opens the hotel first, then the map is chosen, and the test's own setup comes
    /// last so that it applies to that map.
    /// </summary>
    static GameFixture StartOn(int map, Action<PlayerSetup>? player = null) => GameFixture.StartWithHotel(
        setup =>
        {
            setup.Map(map);
            player?.Invoke(setup);
        },
        DuringActivity);
}

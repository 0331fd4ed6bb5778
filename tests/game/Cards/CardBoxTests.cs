/*
 * Plays through the opening of card boxes in a running game and compares the screen with the
 * player record and the server. Each test starts its own GameFixture with the cards, currencies
 * and day counters it needs, so the tests share no state. Those that buy go through OpenBoxes, tap
 * a box and then watch the reveal or skip it with SkipBoxReveal. The others fire the card message
 * or open a reveal window directly, which tests the display without a purchase.
 */
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class CardBoxTests
{
    const string FreeBox = "BuyBoxItem[0]/buyButton", PropBox = "BuyBoxItem[1]/buyButton", DiamondBox = "BuyBoxItem[2]/buyButton";

    [Fact]
    public void Boxes_fill_a_card_and_the_red_dot_leads_back_to_activate_it()
    {
        using var game = GameFixture.Start(player => player.AllAreas(5).AllStaff().CardProps(200));
        var income = game.Map.TotalIncome;

        // The content of a box is not known in advance, so the loop buys until one of cards 1 to 3
        // can advance. Another card may get ready earlier, which is why the dot is compared with
        // the whole collection. Leaving the loop guarantees that First below finds a card.
        while (!CardInfo.All.Any(IsReadyOnFirstMap))
        {
            OpenBoxes(game);
            game.Tap(PropBox);
            game.SkipBoxReveal();
            Assert.Equal(CardInfo.All.Any(card => card.CanAdvance), game.Shown("ContributingStaffButton/Dot"));
        }

        game.Tap("ContributingStaffButton");
        game.Tap($"CardPage/Card{CardInfo.All.First(IsReadyOnFirstMap).CardID}");
        game.Tap("UpgradeButton");
        var raised = game.Map.TotalIncome;
        Assert.True(raised > income);
        game.Restart();
        Assert.Equal(raised, game.Map.TotalIncome);
    }

    [Fact]
    public void The_diamond_box_opens_its_letters_and_the_card_view_marks_those_cards_once()
    {
        using var game = GameFixture.Start(player => player.Diamonds(100));
        OpenBoxes(game);
        Assert.False(game.Usable(PropBox));
        game.DoubleTap(DiamondBox);
        Assert.Equal(0, game.Count("GetCardPage/CardName"));

        game.WaitFor("CloseTipsText", seconds: 20);
        // ToDictionary throws on a repeated key, so this step also requires that the page lists a
        // card name only once.
        var received = game.Texts("GetCardPage/CardName").Zip(game.Texts("GetCardPage/CardCountBG")).ToDictionary();
        game.Tap("QuickenMask", wait: 2);
        Assert.True(Hud.GetPageStateNull());
        Assert.False(game.IsOpen<TypingAnim>());

        game.OpenFromTray("CardButton");
        Assert.InRange(received.Values.Sum(int.Parse), 20, 30);
        foreach (var card in CardInfo.All)
        {
            Assert.Equal($"{received.GetValueOrDefault(card.Name, "0")}/5", game.Text($"Card{card.CardID}/Fragments"));
            Assert.Equal(received.ContainsKey(card.Name), game.Shown($"Card{card.CardID}/New"));
        }
        game.Tap("CardView/BackBtn");
        game.OpenFromTray("CardButton");
        Assert.Equal(0, game.Count("CardView/New"));
        game.AssertBalancesMatchServer();
    }

    [Fact]
    public void A_skipped_reveal_ends_with_every_card_in_view_and_its_bar_filled()
    {
        using var game = GameFixture.Start(player => player.CardFragments(1, 6).CardFragments(5, 1));
        // The keys are 200 plus the card ID: three fragments of card 1 and one of card 5. The
        // message only drives the reveal, and the holdings stay as set up, so the bars must read
        // 6/5 and 1/5, not 9/5 and 2/5.
        Bus.Fire(Msg.UpdateCard, SocketMessage.Net_buyCardBox, """{"201":3,"205":1}""");
        game.Run(4);
        Assert.Equal(1, game.Count("LetterArmatureRare"));

        // A single tap ends the reveal; the second tap of SkipBoxReveal would close the page that
        // is examined next.
        game.Tap("QuickenMask", wait: 1);

        Assert.Equal(["6/5", "1/5"], game.Texts("GetCardPage/Fragments"));
        Assert.True(game.Shown("Card1/Ready"));
        Assert.False(game.Shown("Card5/Ready"));
        Assert.All(game.All<GotCardTile>(), tile => Assert.InRange(tile.Transform.Position.X, -300, 300));
    }

    [Fact]
    public void The_free_box_opens_once_then_for_ads_and_again_the_next_day()
    {
        using var game = GameFixture.Start(player => player.Diamonds(0));
        var faces = new List<string>();
        for (var opened = 0; opened < 5; opened++)
        {
            OpenBoxes(game);
            // Read before the tap. The label counts the ads already watched, but at least 1: 0 and
            // 1 both give AD(1/4), 2 gives AD(2/4) and 3 gives AD(3/4).
            faces.Add(game.Text(FreeBox));
            game.Tap(FreeBox);
            if (opened > 0) game.WatchAd();
            game.SkipBoxReveal();
        }

        OpenBoxes(game);
        Assert.Equal(["Claim", "AD(1/4)", "AD(1/4)", "AD(2/4)", "AD(3/4)"], faces);
        Assert.False(game.Usable(FreeBox) || game.Usable(DiamondBox));
        Assert.Equal(5, game.Sent(SocketMessage.Net_RandomEvent, "0", "8").Count);

        game.Restart(awaySeconds: 24 * 3600);
        Assert.True(new CardBox(0).HasFreeOpening);
    }

    [Fact]
    public void A_box_whose_ad_ends_without_a_connection_opens_once_after_the_reconnect()
    {
        using var game = GameFixture.Start(player => player.Today(day => day.FreeBoxes = 1));
        OpenBoxes(game);
        game.Tap(FreeBox);
        // The connection must drop between the tap and the end of the ad, so that the box falls
        // due while the game is offline.
        game.CutConnection();
        game.WatchAd();
        game.RestoreConnection();
        game.WaitUntil(game.IsOpen<GetCardPage>);
        game.Run(0.5f);
        game.SkipBoxReveal();

        Assert.Equal(1, game.OnServer(player => player.Day.AdBoxes));
        Assert.True(game.Usable("StoreButton"));
    }

    [Fact]
    public void The_advertising_manager_saves_the_ad()
    {
        using var game = GameFixture.Start(player => player.Managers(2).With(record => record.Day.FreeBoxes = 1));
        OpenBoxes(game);

        game.Tap(FreeBox);

        Assert.True(game.IsOpen<GetCardPage>());
    }

    [Fact]
    public void A_complete_card_does_not_light_the_red_dot_and_a_box_needs_no_shop()
    {
        // Level 15 at stage 3 is the top, so fragments in hand must not count as a possible
        // advance.
        using var game = GameFixture.Start(player => player.Card(1, level: 15, stage: 3).CardFragments(1, 3));

        Bus.Fire(Msg.UpdateCard, SocketMessage.Net_activityGetTaskAward, """{"201":3,"999":1}""");
        game.Run(0.5f);
        game.SkipBoxReveal();

        Assert.False(game.IsOpen<GetCardPage>());
        Assert.False(game.Shown("ContributingStaffButton/Dot"));
    }

    [Fact]
    public void The_second_display_deals_its_cards_into_centered_rows_and_closes_by_itself()
    {
        using var game = GameFixture.Start();

        Windows.Open<OpenBoxParent>()!.SetItemView("""{"201":1,"202":2,"203":3,"204":4,"205":5}""", SocketMessage.Net_buyCardBox);
        game.Run(3.5f);

        // Cards lie 320 apart in rows of up to three, each at (index - (count - 1) / 2) * 320. A
        // row of three gives -320, 0 and 320; the remaining two give -160 and 160.
        var columns = game.All<OpenBoxItem>().Select(item => Math.Round(item.Transform.LocalPosition.X));
        Assert.Equal([-320, 0, 320, -160, 160], columns);
        Assert.Equal(["1", "2", "3", "4", "5"], game.Texts("OpenBoxItem/CardCountBG"));
        Assert.Equal(0, game.Count("OpenBoxItem/Back"));
        game.Run(2);
        Assert.False(game.IsOpen<OpenBoxParent>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_box_reward_runs_its_first_close_action_once(bool isClosedEarly)
    {
        using var game = GameFixture.Start();
        var calls = new List<string>();

        // The second call comes while the first reward is still open. Its items replace the first
        // ones, but its close action never runs.
        BoxReward.Open(null, [(null, "1"), (null, "2"), (null, "3")], () => calls.Add("first"));
        BoxReward.Open(null, [(null, "40"), (null, "50")], () => calls.Add("second"));
        game.Run(0.4f);
        Assert.Equal(["40"], game.Texts("BoxReward/Item"));
        if (isClosedEarly) game.Tap("BoxReward/CloseBtn", wait: 0.1f);
        Assert.Equal(isClosedEarly, calls.Count == 1);
        game.Run(2);

        Assert.Equal(["first"], calls);
        Assert.False(game.IsOpen<BoxReward>());
    }

    static bool IsReadyOnFirstMap(CardInfo card) => card is { CanAdvance: true, CardID: 1 or 2 or 3 };

    /// <summary>
    /// Needs the main screen within reach, so a caller that buys again must have closed the reveal
    /// page first.
    /// </summary>
    static void OpenBoxes(GameFixture game)
    {
        game.Tap("ContributingStaffButton");
        game.Tap("MainUI/GetCardButton", wait: 1);
    }
}

/*
 * Checks that the windows which show or raise a staff card agree with each other and with what the
 * server takes. Read turns a window into one line of level, fragments and effect values, without
 * the brackets around the fragments, so that different windows can be compared as text. The long
 * test takes such a line from the details, hands it to one of three paying helpers and measures
 * the price on the server. The other tests cover activation, updates behind an open window, the
 * bar effect, the zoo variant and the personnel page.
 */
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class CardCollectionTests
{
    const int Chef = 1;

    [Fact]
    public void A_card_rises_to_its_top_through_three_windows_that_all_show_what_the_server_charges()
    {
        using var game = GameFixture.Start(player => player.Area("rest_area", 5).Card(Chef).CardFragments(Chef, 1000));
        var housekeeping = game.Player.GetRegion("rest_area")!;
        var plainIncome = housekeeping.TotalIncome();
        var prices = new List<long>();
        Action<GameFixture, string>[] windows = [PayInDetails, PayInCardView, PayInParticulars];

        for (var step = 0; step < 16; step++)
        {
            var held = HeldOnServer(game);
            var shown = ReadDetails(game);
            // The helpers take turns by step modulo 3, so the details pay at steps 0, 3 and so on
            // up to 15. Each first requires that its own window shows the line just read.
            windows[step % windows.Length](game, shown);
            prices.Add(held - HeldOnServer(game));
            // The slash and the space enclose the whole number; without the space a price of 2
            // would also match "/24".
            Assert.Contains($"/{prices[^1]} ", shown);
        }

        // A step from level L costs 4 + 2 * L fragments: 6 at level 1 and 32 at level 14. These 14
        // steps lead to level 15. The other two steps leave the level as it is and cause the
        // repeated 14 and 24. The sum is 304, so the 1000 fragments suffice.
        Assert.Equal([6, 8, 10, 12, 14, 14, 16, 18, 20, 22, 24, 24, 26, 28, 30, 32], prices);
        Assert.Equal("LV.15 Top level +15% -7.5% +100%", ReadDetails(game));
        // The top card about doubles the income of the area. The + 1 makes the range impossible to
        // meet when the plain income is 0.
        Assert.InRange(housekeeping.TotalIncome(), 1.9 * plainIncome + 1, 2.1 * plainIncome);
    }

    [Fact]
    public void The_card_view_activates_a_card_for_the_price_it_shows()
    {
        using var game = GameFixture.Start(player => player.CardFragments(Chef, 5).CardFragments(2, 4));
        game.OpenFromTray("CardButton");

        Assert.Equal("5/5", game.Text("Card1/Fragments"));
        Assert.False(game.Usable("Card2/LvButton"));
        game.Tap("Card1/LvButton");

        Assert.Equal("LV.1 0/6 +1% -0.5% +100%", Read(game, "CardView/Card1"));
    }

    [Fact]
    public void The_details_keep_their_card_when_another_card_changes()
    {
        using var game = GameFixture.Start(player => player.Card(Chef).Card(2, level: 3).CardFragments(2, 50));
        game.Tap("ContributingStaffButton");
        game.Tap("CardPage/Card1");

        // The request goes out directly, because the open details belong to card 1. The page
        // behind them must follow card 2 while the details stay.
        game.Send(SocketMessage.Net_CardUpgrade, "2");

        Assert.StartsWith("LV.1 0/6", Read(game, "CardDetailsUI"));
        Assert.Equal("LV.4", game.Text("CardPage/Card2/Level"));
    }

    [Fact]
    public void A_full_bar_sparkles_only_while_it_is_in_view_and_the_details_are_closed()
    {
        using var game = GameFixture.Start(player => player.CardFragments(Chef, 5).CardFragments(2, 4).CardFragments(9, 5));
        game.Tap("ContributingStaffButton");
        // Card 1 is full and in view, card 2 has only 4 of 5, and card 9 is full but out of view.
        Assert.Equal([true, false, false], new[] { 1, 2, 9 }.Select(id => game.Shown($"Card{id}/EFF_jindutiao")));

        game.Tap("CardPage/Card2");
        Assert.False(game.Shown("Card1/EFF_jindutiao"));
    }

    [Fact]
    public void The_card_page_leads_to_the_zoo_and_its_variant_lists_the_animals()
    {
        using var game = GameFixture.Start();
        game.Tap("ContributingStaffButton");
        game.Tap("MainUI/EnterAnimal_ParadiseBtn");
        game.Get<StarHint>().Close();
        game.Run(0.5f);
        game.Tap("CardPage/CloseButton");

        // This value decides which page the same button opens.
        game.Player.AnimalCardShow = "CardPageAnimal";
        game.Tap("ContributingStaffButton");
        Assert.Equal(["Ordinary", "Rare", "Legendary"], game.Texts("CardPageAnimal/ColorText"));
        Assert.Equal(["Sina the snow leopard", "Olga the owl", "Leo the lion"], game.Texts("CardPageAnimal/CardName"));
        game.Tap("Card101");
        Assert.Equal("More love from every visitor", game.Text("CardDetailsUI/Hint"));
    }

    [Fact]
    public void The_personnel_page_raises_a_card_and_takes_every_window_with_it()
    {
        using var game = GameFixture.Start(player => player.Card(5).CardFragments(5, 10));
        var page = Windows.Open<SpecialPersonnelPage>()!;
        game.Run(0.5f);
        Assert.False(game.Shown("Quality3"));
        Assert.Equal("0/0", game.Text("Card1/Progress"));

        game.Tap("Card5/RoleIco");
        Assert.Equal(2, game.Count("cardDetails/Hint"));
        game.Tap("LevelUpButton");
        // The step from level 1 costs 6 of the 10 fragments, which leaves 4, and the next one
        // costs 8. Both the page and the details must show it.
        Assert.Equal(["4/8", "4/8"], game.Texts("Card5/Progress"));
        game.Get<CardDetails>().SetAttributeOpen(2);
        Assert.Equal(3, game.Count("cardDetails/Hint"));

        LevelUpView.Open(CardInfo.Of(5), isLevelStep: true);
        game.Run(0.5f);
        // The card is at level 2 after the one step above, so the view names the current level and
        // the next.
        Assert.Equal(("LV.2", "LV.3"), (game.Text("lastLv"), game.Text("LevelUp/level")));
        game.Tap("LevelUpView/BackBtn");
        LevelUpView.Open(CardInfo.Of(5), isLevelStep: false);
        game.Run(0.5f);
        Assert.Contains("Elite", game.Text("CardItemR/Level"));

        // The level view and the card details were not closed, so dismissing the page has to take
        // them along and leave the main screen usable.
        page.Dismiss();
        game.Run(0.5f);
        Assert.True(Hud.GetPageStateNull());
        game.Tap("ContributingStaffButton");
        Assert.True(game.IsOpen<CardPage>());
    }

    static long HeldOnServer(GameFixture game) => game.OnServer(player => player.CardItems[200 + Chef]);

    /// <summary>The level, the fragments and the effect values that a window shows.</summary>
    static string Read(GameFixture game, string path) => string.Join(' ',
        [game.Text($"{path}/Level"), game.Text($"{path}/Fragments").Trim('(', ')'), .. game.Texts($"{path}/Effects/Value")]);

    /// <summary>
    /// The text is read before whileOpen runs, so a payment made there does not show in the result.
    /// Both windows are closed again, as the next step starts from the main screen.
    /// </summary>
    static string ReadDetails(GameFixture game, Action? whileOpen = null)
    {
        game.Tap("ContributingStaffButton");
        game.Tap("CardPage/Card1");
        var shown = Read(game, "CardDetailsUI");
        whileOpen?.Invoke();
        game.Tap("CardDetailsUI/CloseButton");
        game.Tap("CardPage/CloseButton");
        return shown;
    }

    static void PayInDetails(GameFixture game, string expected) =>
        Assert.Equal(expected, ReadDetails(game, () => game.Tap("UpgradeButton")));

    static void PayInCardView(GameFixture game, string expected)
    {
        game.OpenFromTray("CardButton");
        Assert.Equal(expected, Read(game, "CardView/Card1"));
        game.Tap("CardView/Card1/LvButton");
        Assert.NotEqual(expected, Read(game, "CardView/Card1"));
        game.Tap("CardView/BackBtn");
    }

    static void PayInParticulars(GameFixture game, string expected)
    {
        game.OpenFromTray("CardButton");
        game.Tap("CardView/Card1/DetailsButton");
        Assert.Equal(expected, Read(game, "CardParticulars"));
        game.Tap("PromotionButton");
        // The particulars lie over the card view, and both must have moved on to the same new
        // values after the payment.
        Assert.Equal(Read(game, "CardView/Card1"), Read(game, "CardParticulars"));
        game.Tap("CardParticulars/BackBtn");
        game.Tap("CardView/BackBtn");
    }
}

/*
 * Covers learning recipes from collected pages, with diamonds or by an ad, and the income bonus
 * that a new recipe brings. The tests go through the recipe list of the kitchen and compare the
 * promised figures with balances and guest payments. Recipes have an order, so the pages or
 * recipes given at the start decide which dish can be learned.
 */
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class RecipeTests
{
    const int PancakePages = 3002, SausagePages = 3003;

    [Fact]
    public void Pages_from_the_wheel_buy_the_pancakes_and_guests_then_pay_what_was_promised()
    {
        using var game = KitchenGame.Start();
        // Has to be measured before the recipe is learned, as the later check compares against it.
        var paymentBefore = GuestPayment();

        game.Tap("RaffleJinDu");
        game.Tap("ChouJiang");
        game.WaitFor("FabricateBtn/SuiPian");
        game.WaitForDrawToEnd();
        game.Tap("Raffle/Close");
        Assert.True(game.Shown("FabricateBtn/Select"));

        game.Tap("FabricateBtn");
        Assert.False(game.Shown("TaskTips"));
        game.Tap("Recipe/2002");
        var promised = int.Parse(game.Text("Income/next").Trim('+', '%'));
        // With all pages in hand, neither diamonds nor an ad may be offered.
        Assert.Equal((false, false), (game.Shown("zuanBtn"), game.Shown("adBtn")));
        game.DoubleTap("getBtn");
        game.Run(1.5f);
        game.Tap("GetUI/Close");
        Assert.True(game.Shown("FlyingDish"));
        // The bonus reaches the display only after the dish has flown there, hence the wait.
        game.WaitUntil(() => game.Shown("Shouyi") && game.Text("Shouyi/Income") == $"+{promised}%");

        // Without this check, a promise of +0% and an unchanged payment would pass.
        Assert.True(promised > 0);
        // A promise of 10 must turn a payment of 200 into about 220. The margin covers the
        // fractions that GuestPayment cuts off on both sides.
        Assert.InRange(GuestPayment() - paymentBefore * (1 + promised / 100.0), -1.5, 1.5);
        Assert.Equal([1001, 1002], game.Player.ProductionID);
        Assert.Equal(0, game.Player.MaterialDic[$"{PancakePages}"].Held);
        Assert.Equal(game.OnServer(player => player.Venue.DailyIncome), game.Map.TotalIncome);
        Assert.Single(game.Sent(SocketMessage.Net_C_GetProductionFormula));

        // Asks the server for the same payment each time and reads the newest event. The value is
        // boxed as a float, so it must be unboxed as one before the cast to long.
        long GuestPayment()
        {
            game.Send(SocketMessage.Net_immediateIncome, "1014", "1", "1", "1");
            return (long)(float)game.Fired(Msg.ImmediaIncomeSuccess)[^1][1];
        }
    }

    [Fact]
    public void Missing_pages_cost_the_diamonds_shown_and_an_ad_helps_only_below_half()
    {
        // One page is in stock, so diamonds cover the remainder and no ad is offered.
        using var game = KitchenGame.Start(player => player.Recipes(1002).Goods(SausagePages, 1).Diamonds(100));
        game.Tap("FabricateBtn");
        game.Tap("Recipe/2003");
        Assert.Equal(("10", false, false), (game.Text("zuanBtn/Text"), game.Shown("adBtn"), game.Shown("getBtn")));
        game.Tap("zuanBtn", wait: 1.5f);
        Assert.Equal(("Grilled sausage", 90), (game.Text("GetUI/Name"), game.Player.m_diamondNum));
        game.Tap("GetUI/Close", wait: 1.5f);

        game.Tap("FabricateBtn");
        // No pages were given for this dish, so here the ad is available, and it must leave the 90
        // diamonds alone.
        game.Tap("Recipe/2004");
        game.Tap("adBtn");
        game.WatchAd();

        Assert.Equal(("Apple pie", 90), (game.Text("GetUI/Name"), game.Player.m_diamondNum));
    }

    [Fact]
    public void Only_the_next_recipe_can_be_learned_and_each_raises_the_bonus()
    {
        // Pages for the sausage are there, yet the pancakes before it are not learned, so the
        // pages alone must not open it.
        using var game = KitchenGame.Start(player => player.Goods(SausagePages, 5));
        game.Tap("FabricateBtn");

        foreach (var (dish, status) in new[] { ("2001", "productText4"), ("2003", "productText3") })
        {
            game.Tap($"Recipe/{dish}");
            Assert.Equal((Format.Text(status), false), (game.Text("RecipeDetails/Status"), game.Shown("RecipeDetails/Need")));
            game.Tap("RecipeDetails/Group/Close");
        }
        var recipes = game.Kitchen.Recipes;
        // The first recipe is left out because none comes before it.
        Assert.All(recipes.All.Skip(1), recipe => Assert.True(recipe.bonus > recipes.BonusBefore(recipe)));
    }

    [Fact]
    public void A_new_gift_box_is_not_presented_as_a_dish()
    {
        using var game = KitchenGame.Start();

        // Gift boxes arrive with the same message as learned recipes, so the kitchen has to tell
        // them apart by the id.
        game.Send(SocketMessage.Net_C_GetProductionFormula, "1302", "1");

        Assert.False(game.Shown("RecipeDetails"));
    }
}

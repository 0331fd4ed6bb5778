/*
 * Plays the production queue of the restaurant through the interface and compares what the player
 * sees with the requests sent and the goods held. Most tests get their game from Open, which sets
 * the player up and goes to the queue, then drag dish icons onto a queue box with Drop and let
 * game time pass. Waiting, collecting and paying change the state step by step, so the order of
 * the steps inside a test matters. Held and Icons turn the outcome into plain numbers and sprite
 * names for the assertions.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Game.Tests;

public sealed class QueueTests
{
    /// <summary>
    /// Paths of the first two product tiles. The tests expect them to yield the materials below: a
    /// finished batch adds 2 soups or 3 pancakes.
    /// </summary>
    const string Soup = "localProducts[0]/Dish", Pancakes = "localProducts[1]/Dish";
    const int SoupId = 2001, PancakesId = 2002;

    [Fact]
    public void A_queue_refilled_without_collecting_survives_a_restart()
    {
        using var game = Open(player => player.Cash(5000));
        // Nothing is collected between rounds, so six finished batches already lie on the shelf
        // when the last three recipes are dropped.
        for (var round = 0; round < 2; round++)
        {
            Drop(game, Soup, Soup, Pancakes);
            game.Skip(90);
        }
        Drop(game, Soup, Pancakes, Soup);
        // The mode is the last word of a request. Seven drops carry 1 and the last two carry 2,
        // and those two are the icons still queued once the shelf is full.
        var modes = game.Sent(Net_StartMakingRecipes).Select(request => request.Split(' ')[^1]);
        Assert.Equal(["1", "1", "1", "1", "1", "1", "1", "2", "2"], modes);

        game.Restart();
        game.Skip(30);
        ShowQueue(game);
        Assert.Equal("The shelf is full. Collect the goods to go on!", game.Text("Finished/Advice"));
        Assert.Equal(["good_2002", "good_2001"], Icons(game.Get<ProductionLine>().itemsBoxList));
        Assert.False(game.Shown("FinishNow"));

        game.Tap("Finished", wait: 1);
        // Seven batches are collected: 5 of soup give 5 × 2 = 10 and 2 of pancakes give 2 × 3 = 6.
        Assert.Equal((10, 6), (Held(SoupId), Held(PancakesId)));
        // Collecting must start the halted line again without another drop, and the marker over
        // the restaurant must go until new goods are ready.
        Assert.True(game.Get<ProductionLine>().IsWorking);
        Assert.Null(game.Get<GoodsReadyMarkers>().MarkerOf("restaurant"));
        game.Skip(70);
        Assert.NotNull(game.Get<GoodsReadyMarkers>().MarkerOf("restaurant"));
        game.Tap("Finished");
        // The two waiting batches add 2 soups and 3 pancakes, so 10 becomes 12 and 6 becomes 9.
        Assert.Equal((12, 9), (Held(SoupId), Held(PancakesId)));
        game.AssertBalancesMatchServer(includePending: true);
    }

    [Theory]
    [InlineData(1, "restaurant", 1014)]
    [InlineData(2, "local_store", 2037)]
    public void The_box_over_finished_goods_leads_to_them(int map, string area, int id)
    {
        // The record holds nothing but a recipe, which is enough for a marker to stand over the
        // area from the start. Tapping it has to open production on either map.
        using var game = GameFixture.Start(player => player.TasksThrough(110).Map(map).Area(area)
            .With(record => record.Venue.GetArea(id).Productions.Add(new ProduceRecord { Recipe = 1001 })));
        game.Run(1);
        game.Tap(game.Get<GoodsReadyMarkers>().MarkerOf(area)!);
        game.WaitUntil(() => game.Player.IsInProduct);
    }

    [Fact]
    public void A_drop_that_starts_nothing_returns_the_icon()
    {
        using var game = Open(player => player.Cash(80));
        var icon = game.Find(Soup).Transform;
        // Taken before the first drag, so the final comparison covers the failed drops as well as
        // the one that succeeds.
        var home = icon.Position;

        // Let go outside the queue boxes, the icon must not start anything.
        game.Drag(Soup, "Finished");
        Drop(game, Soup, "localProducts[3]/Dish");
        Assert.Equal("You cannot afford this yet", game.Text("Refusal"));
        // Changes the cash behind the client's back, so the next drop passes the client's own
        // check and is turned down by the server.
        game.OnServer(player => player.Venue.Cash = 0);
        Drop(game, Soup);

        // Four drags lead to two requests: the soup that was queued and the soup that the server
        // refused. The dear dish is stopped before anything is sent.
        Assert.Equal(2, game.Sent(Net_StartMakingRecipes).Count);
        Assert.Equal(["good_2001"], Icons(game.Get<ProductionLine>().itemsBoxList));
        Assert.Equal(home, icon.Position);
    }

    [Fact]
    public void A_bought_slot_takes_one_more_recipe()
    {
        using var game = Open(player => player.Cash(5000).Diamonds(20));
        // Three recipes fit; the fourth drop brings up the refusal.
        Drop(game, Pancakes, Pancakes, Pancakes, Pancakes);
        Assert.Equal("The queue is full", game.Text("Refusal"));

        game.Tap("addIco");
        Assert.Equal("20", game.Text("CostConfirmationPage/Cost"));
        // The double tap must buy one slot only. The 20 diamonds are the player's whole stock, and
        // one request is expected below.
        game.DoubleTap("CostConfirmationPage/Confirm");
        game.Drag(Soup, "addIco");
        game.Run(0.5f);

        Assert.Equal((0, 1), (game.Player.m_diamondNum, game.Sent(Net_BuyProductionQueue).Count));
        // Three pancakes and the soup dropped on the bought slot make 4.
        Assert.Equal(4, Icons(game.Get<ProductionLine>().itemsBoxList).Length);
        // With no diamonds left, the same page offers a way to get some, and following it closes
        // the production window.
        game.Tap("addIco");
        Assert.Equal("Go", game.Text("CostConfirmationPage/Confirm"));
        game.Tap("CostConfirmationPage/Confirm", wait: 1);
        Assert.False(game.IsOpen<ProductionInterface>());
    }

    [Fact]
    public void Finishing_at_once_asks_and_pays_for_the_current_product_only()
    {
        using var game = Open(player => player.Cash(5000).Diamonds(10));
        Drop(game, Soup, Pancakes, Soup);
        game.Tap("FinishNow");
        // The soup finishes while its question is still open. The page has to close by itself, or
        // the player would pay for a product that is already done.
        game.Skip(21);
        Assert.False(game.IsOpen<CostConfirmationPage>());

        game.Tap("FinishNow");
        Assert.Equal("to finish Pancakes now?", game.Text("CostConfirmationPage/Purpose"));
        // Read from the page, because the price may depend on the time left; the balance is then
        // checked against the figure the player saw.
        var price = game.Text("CostConfirmationPage/Cost").ToInt();
        game.Tap("CostConfirmationPage/Confirm", wait: 0.2f);
        game.Tap("Finished", wait: 1);

        // One batch of each was collected, 2 soups and 3 pancakes. The second soup was not paid
        // for and stays in the queue.
        Assert.Equal((10 - price, 2, 3), (game.Player.m_diamondNum, Held(SoupId), Held(PancakesId)));
        Assert.Equal(["good_2001"], Icons(game.Get<ProductionLine>().itemsBoxList));
    }

    [Fact]
    public void A_held_recipe_shows_its_cash_price_and_the_time_that_the_server_counts()
    {
        using var game = Open(player => player.Cash(5000).Area("restaurant", 6));
        var card = game.Get<ProductionInterface>().informationPage;
        game.Hold(Pancakes, 0.5f);
        // The card is gone once the hold ends, but its texts remain and can be compared further
        // down.
        Assert.False(card.Object.ActiveSelf);
        Assert.False(card.materialItemsRt.Object.ActiveSelf);

        Drop(game, Pancakes);
        var queued = game.Player.GetRegion("restaurant")!.ProduceDatas.Single();
        // Some game time passes between the drop and this line, so the seconds left may be up to 2
        // below the time on the card, but never above it.
        Assert.InRange(card.productivityVal.Text.TrimEnd('s').ToInt() - queued.SurplusTime, 0, 2);
        game.Tap("Fine");
        Assert.Equal("Stars needed: 1", game.Text("localProducts[0]/Condition"));
        // The star condition blocks this dish, so the pancakes stay the single request.
        Drop(game, "localProducts[0]/Dish");
        Assert.Single(game.Sent(Net_StartMakingRecipes));
    }

    [Fact]
    public void An_ordered_product_made_of_materials_leads_to_its_missing_input()
    {
        using var game = GameFixture.Start(player => player.Stars(1), new()
        {
            ChangeTables = tables =>
            {
                // Makes the product cost soup instead of cash, so that its source is another
                // recipe whose output the player lacks.
                var noodles = tables.Row("SceneProductRecipe", 1005)!;
                noodles.Add("need_money", "0");
                noodles.Add("need_material_list", $"{SoupId}");
            },
        });
        Hud.GoToSourceOf("2005", from: null);
        game.WaitFor("OrderNote");
        game.Run(0.5f);

        game.Tap("OrderNote/Go");

        Assert.False(game.Shown("OrderNote"));
        Assert.True(game.Shown("localProducts[0]/Wanted"));
        Assert.Equal("Tomato soup", game.Text("localProducts[0]/Name"));
    }

    /// <summary>
    /// Every dish goes to the first box, whatever is already queued. The pause after a drag gives
    /// the reply time to arrive before the next one.
    /// </summary>
    internal static void Drop(GameFixture game, params string[] dishes)
    {
        foreach (var dish in dishes)
        {
            game.Drag(dish, "ItemsBox0");
            game.Run(0.4f);
        }
    }

    internal static int Held(int material) => new GoodsInfo($"{material}").Held;

    /// <summary>
    /// Task progress is set first and the caller's setup runs after it, so a test can override the
    /// default.
    /// </summary>
    static GameFixture Open(Action<PlayerSetup> player)
    {
        var game = GameFixture.Start(setup => player(setup.TasksThrough(110)));
        ShowQueue(game);
        return game;
    }

    static void ShowQueue(GameFixture game)
    {
        Hud.PositionAreaGoto("restaurant", isGotoEmployees: (int)GotoKind.Queue);
        game.WaitFor("SideTabs");
    }

    /// <summary>
    /// Skips hidden boxes and those without a sprite, so the length of the result is the number of
    /// queued recipes, in box order.
    /// </summary>
    static string[] Icons(ItemsBox[] boxes) =>
        [.. boxes.Where(box => box.Object.ActiveSelf).Select(box => box.itemIco.Sprite?.Name).OfType<string>()];
}

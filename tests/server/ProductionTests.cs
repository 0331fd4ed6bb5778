/*
 * Checks the game's economy through a logged-in client: production, gift boxes, recipes, truck
 * orders, the mall, and the raffle with its energy and rocket. Each test builds its own TestGame,
 * where a new player holds 20000 cash and 200 diamonds, sends requests with Ask, and compares the
 * reply messages, the refusal or the balances. WithPlayer changes the server's player directly to
 * reach a state quickly, and Wait moves the game's time. The expected sums build up over a whole
 * test, so adding, removing or reordering a request changes the numbers after it.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;
using static Quarnel.Server.Tests.TestTables;

namespace Quarnel.Server.Tests;

public class ProductionTests
{
    const int Dish = 2001;

    [Fact]
    public void Goods_are_made_one_after_the_other_and_collected()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal("Balances KeyedUpdates*", Cook().Messages);
        // This is the second dish. One dish takes 100 seconds and starts only when the one before
        // it ends, hence finishes 100 and 200 seconds from now.
        var queue = Cook().Pairs<ProductionsChanged>().Single().Productions;
        Assert.Equal([game.Now + 100, game.Now + 200], queue.Productions.Select(production => production.Finish));
        // Two places exist at first, so the third dish is refused until the next request buys a
        // place for 10 diamonds.
        Assert.Equal(Refusal.PlaceFull, Cook().Refusal);
        Assert.Equal("Balances KeyedUpdates*", player.Ask(Net_BuyProductionQueue, "1", "1014").Messages);
        Cook();
        // Of the four calls to Cook so far three succeeded, at 5 cash each. The refused one cost
        // nothing.
        Assert.Equal((20000 - 3 * 5, 190), (player.Balances.Cash, player.Balances.Diamonds));

        // The second stove is missing, and then a star.
        Assert.Equal(Refusal.NotReady, player.Ask(Net_StartMakingRecipes, "1", "1002", "1").Refusal);
        // Supplies the second stove, so that the same request gets past the NotReady check and
        // fails on the stars instead.
        game.WithPlayer(me => me.Venue.GetArea(Restaurant).SetLevel(101401, 1));
        Assert.Equal(Refusal.StarShort, player.Ask(Net_StartMakingRecipes, "1", "1002", "1").Refusal);

        // Exactly the first dish is done after 100 seconds. Collecting it yields two units and
        // leaves two productions in the queue.
        player.Wait(100);
        var collected = player.Ask(Net_GetProduction, "1", "1014", "-1");
        Assert.Equal(new MaterialChanged(1, Dish, 2, 2), collected.Pairs<MaterialChanged>().Single());
        Assert.Equal(2, collected.Pairs<ProductionsChanged>().Single().Productions.Productions.Count);

        // A production that has just ended does not charge for the next one.
        Assert.Equal(Refusal.AlreadyDone, player.Ask(Net_AtOnceFinish, "1", "1014", $"{game.Now}").Refusal);

        // Two diamonds for each started minute; the next production moves up.
        queue = player.Ask(Net_AtOnceFinish, "1", "1014", $"{game.Now + 100}").Pairs<ProductionsChanged>().Single().Productions;
        // The request names a production by its finish time. The paid one gets finish 0 and stays
        // in the queue until it is collected, and the one behind it moves from 200 to 100 seconds
        // from now.
        Assert.Equal([0, game.Now + 100], queue.Productions.Select(production => production.Finish));
        // 100 seconds are two started minutes, so the price is 2 * 2 = 4 and 190 becomes 186.
        Assert.Equal(186, player.Balances.Diamonds);

        // Only the two collected units can be sold, at 7 cash each. The dish finished for diamonds
        // has not been collected, so selling one more unit fails.
        Assert.Equal("KeyedUpdates Balances*", player.Ask(Net_SaleMaterials, "1", "1", "2001", "2").Messages);
        Assert.Equal(Refusal.MaterialShort, player.Ask(Net_SaleMaterials, "1", "1", "2001", "1").Refusal);
        Assert.Equal(20000 - 3 * 5 + 14, player.Balances.Cash);

        Answers Cook() => player.Ask(Net_StartMakingRecipes, "1", "1001", "1");
    }

    [Fact]
    public void More_than_seven_productions_wait_for_room()
    {
        using var game = new TestGame();
        using var player = game.Login();
        // Seven bought places and the two that a new player has make nine, so nine requests pass
        // and the tenth is refused.
        game.WithPlayer(me => me.Venue.GetArea(Restaurant).BoughtSlots = 7);
        for (var i = 0; i < 9; i++) player.Ask(Net_StartMakingRecipes, "1", "1001", "2");
        Assert.Equal(Refusal.PlaceFull, player.Ask(Net_StartMakingRecipes, "1", "1001", "2").Refusal);
        var area = game.WithPlayer(me => me.Venue.GetArea(Restaurant));
        // At most seven productions run in the queue itself, and the other two are held in
        // Waiting.
        Assert.Equal((7, 2), (area.Productions.Count, area.Waiting.Count));
        player.Wait(200);
        var queue = player.Ask(Net_GetProduction, "1", "1014", "-1").Pairs<ProductionsChanged>().Single().Productions;
        // Two dishes finished in 200 seconds. Collecting them leaves five, and both waiting ones
        // move up, which makes seven again.
        Assert.Equal((7, 0), (queue.Productions.Count, queue.Waiting.Count));
        // Moving up must not restart the schedule: nine dishes end 900 seconds after the start, of
        // which 200 have passed.
        Assert.Equal(game.Now + 700, queue.Productions[^1].Finish);
    }

    [Fact]
    public void A_gift_box_is_claimed_once()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal(Refusal.Locked, player.Ask(Net_StartMakingRecipes, "1", "1302", "5").Refusal);
        var packing = player.Ask(Net_StartMakingRecipes, "1", "1301", "5");
        Assert.Single(packing.Pairs<GiftBoxesChanged>().Single().GiftBoxes.Productions);
        // The dishes' two places do not apply here: a second gift box is refused while the first
        // is being packed.
        Assert.Equal(Refusal.PlaceFull, player.Ask(Net_StartMakingRecipes, "1", "1301", "5").Refusal);
        // Collecting too early is no refusal, but it brings no material.
        Assert.Empty(player.Ask(Net_GetProduction, "1", "0", "1301").Pairs<MaterialChanged>());
        Assert.Equal("Balances KeyedUpdates*", player.Ask(Net_AtOnceFinish, "1", "0", "1301", "1").Messages);
        // Finishing a box that is already finished is answered without Balances and charges
        // nothing, so the 20 diamonds below were paid once.
        Assert.Equal("KeyedUpdates*", player.Ask(Net_AtOnceFinish, "1", "0", "1301", "1").Messages);
        Assert.Equal(200 - 10 * 2, player.Balances.Diamonds);
        Assert.Equal(1, player.Ask(Net_GetProduction, "1", "0", "1301").Pairs<MaterialChanged>().Single().Total);
        // The first collection took the box, so asking again must not hand out a second one.
        Assert.Empty(player.Ask(Net_GetProduction, "1", "0", "1301").Pairs<MaterialChanged>());
    }

    [Fact]
    public void Recipes_are_unlocked_in_their_order()
    {
        using var game = new TestGame();
        using var player = game.Login();
        player.Ask(Net_SaveToturial, "12", "13");
        Assert.Equal([1001], player.Me.Recipes.Owned);
        // Recipe 1003 is locked as long as 1002 is not owned, whatever materials the player has.
        // Only for the next recipe in order does the server get as far as the missing material.
        Assert.Equal(Refusal.Locked, player.Ask(Net_C_GetProductionFormula, "1003", "0").Refusal);
        Assert.Equal(Refusal.MaterialShort, player.Ask(Net_C_GetProductionFormula, "1002", "0").Refusal);
        // With one page in stock, the last argument 2 lets diamonds stand in for what is missing,
        // where 0 was refused. This costs 12 diamonds.
        game.WithPlayer(me => me.Materials[3002] = 1);
        Assert.Equal("Balances RecipesOwned*", player.Ask(Net_C_GetProductionFormula, "1002", "2").Messages);
        Assert.Equal(200 - 3 * 4, player.Balances.Diamonds);
        // Asking for a recipe that is already owned returns the list again and charges nothing, so
        // the balance stays at 188.
        Assert.Equal([1001, 1002], player.Ask(Net_C_GetProductionFormula, "1002", "2").Get<RecipesOwned>().Recipes);
        Assert.Equal(188, player.Balances.Diamonds);
        Assert.Equal("Balances RecipesOwned*", player.Ask(Net_C_GetProductionFormula, "1302", "1").Messages);
        Assert.Equal(Refusal.BadRequest, player.Ask(Net_C_GetProductionFormula, "1303", "1").Refusal);
    }

    [Fact]
    public void A_map_without_production_gets_orders_that_fit_its_own_stars()
    {
        using var game = new TestGame();
        using var player = game.Login();
        game.WithPlayer(me =>
        {
            // Raises the stars of the first map before the second one is opened, so that the two
            // maps differ in stars.
            foreach (var facility in new[] { 101400, 101401 }) me.Venue.GetArea(Restaurant).SetLevel(facility, 3);
            me.OpenMap(2);
        });
        // Guards the test's premise: if the player had fewer than two stars, the absence of orders
        // 7 and 8 below would prove nothing.
        Assert.True(game.WithPlayer(me => me.Venue.Stars) >= 2);
        var orders = player.Ask(Net_GetOrderData, "1", "2").Pairs<OrdersChanged>().Single().Orders.Orders;
        Assert.DoesNotContain(orders, order => order.Id is 7 or 8);
    }

    [Fact]
    public void A_truck_takes_an_order_and_is_away_for_a_while()
    {
        using var game = new TestGame();
        using var player = game.Login();
        var orders = player.Ask(Net_GetOrderData, "1", "1").Pairs<OrdersChanged>().Single().Orders.Orders;
        // Four at one star, all of them dishes that the restaurant can make.
        Assert.Equal(4, orders.Select(order => order.Id).Distinct().Count());
        Assert.DoesNotContain(orders, order => order.Id is 1 or 7);
        // The third argument is the order's position in the list and the fourth the truck. The
        // player has no dishes yet, so the order cannot be filled.
        Assert.Equal(Refusal.MaterialShort, player.Ask(Net_OrderTransport, "1", "1", "0", "1", "0").Refusal);
        game.WithPlayer(me =>
        {
            me.Materials[Dish] = 10;
            // Known orders replace the generated ones, so the amounts below are fixed. Order 2 can
            // be filled from ten dishes and order 8 cannot.
            me.Venue.Orders[0] = new OrderRecord { Id = 2 };
            me.Venue.Orders[1] = new OrderRecord { Id = 8 };
        });
        Assert.Equal(Refusal.MaterialShort, player.Ask(Net_OrderTransport, "1", "1", "1", "1", "0").Refusal);
        var shipped = player.Ask(Net_OrderTransport, "1", "1", "0", "1", "0");
        Assert.Equal("Balances KeyedUpdates KeyedUpdates* GameValue", shipped.Messages);
        Assert.Equal(new ShipmentChanged(1, 1, 0, game.Now + 60), shipped.Pairs<ShipmentChanged>().Single());
        var goods = shipped.Pairs<MaterialChanged>().Select(change => (change.Material, change.Total));
        // Order 2 takes two dishes, 10 - 2 = 8, and brings three of material 5001, besides the 100
        // cash and one diamond checked next.
        Assert.Equal([(Dish, 8L), (5001, 3L)], goods);
        Assert.Equal((20100, 201), (player.Balances.Cash, player.Balances.Diamonds));
        // The same order failed for lack of material while the truck was free, so the truck is
        // checked before the goods. Truck 2 is refused in the same way.
        Assert.Equal(Refusal.PlaceFull, player.Ask(Net_OrderTransport, "1", "1", "1", "1", "0").Refusal);
        Assert.Equal(Refusal.PlaceFull, player.Ask(Net_OrderTransport, "1", "1", "1", "2", "0").Refusal);

        // Deleting an order blocks its position for 300 seconds, and during that time it cannot be
        // deleted again.
        Assert.Equal(game.Now + 300, player.Ask(Net_DelOneOrderData, "1", "1", "1").Pairs<OrderChanged>().Single().WaitEnd);
        Assert.Equal(Refusal.NotReady, player.Ask(Net_DelOneOrderData, "1", "1", "1").Refusal);

        // Only the tutorial's own order need not wait.
        player.Ask(Net_SaveToturial, "12", "13");
        Assert.Equal(Refusal.NotReady, player.Ask(Net_OrderTransport, "1", "1", "1", "1", "1").Refusal);
        // Balances in the reply shows that the wait is ended by payment. With no wait left, a
        // second request is refused and not charged.
        Assert.Equal("Balances KeyedUpdates*", player.Ask(Net_EndWaitTime, "1", "1", "1").Messages);
        Assert.Equal(Refusal.AlreadyDone, player.Ask(Net_EndWaitTime, "1", "1", "1").Refusal);
    }

    [Fact]
    public void The_mall_sells_each_offer_once()
    {
        using var game = new TestGame();
        using var player = game.Login();
        var mall = player.Ask(Net_AlpsMallInit, "1", "0", "1").Pairs<MallChanged>().Single().Mall;
        Assert.Equal(5, mall.Offers.Count);
        // An offer is bought by its position in the list, so the positions of offers 1 and 4 are
        // looked up instead of being assumed.
        var (forCash, forDiamonds) = (mall.Offers.ToList().IndexOf(1), mall.Offers.ToList().IndexOf(4));
        // The second argument names the currency, 0 for cash and 1 for diamonds. It must match the
        // offer, otherwise the request is refused before anything is charged.
        Assert.Equal(Refusal.BadRequest, player.Ask(Net_AlpsMallBuy, "1", "1", "1", $"{forCash}").Refusal);
        Assert.Equal("Balances KeyedUpdates*", player.Ask(Net_AlpsMallBuy, "1", "0", "1", $"{forCash}").Messages);
        Assert.Equal(Refusal.AlreadyDone, player.Ask(Net_AlpsMallBuy, "1", "0", "1", $"{forCash}").Refusal);
        Assert.Equal(Refusal.BadRequest, player.Ask(Net_AlpsMallBuy, "1", "0", "1", $"{forDiamonds}").Refusal);
        player.Ask(Net_AlpsMallBuy, "1", "1", "1", $"{forDiamonds}");
        // The cash offer cost 30 and the diamond offer 4. The three refused purchases changed
        // nothing.
        Assert.Equal((19970, 196), (player.Balances.Cash, player.Balances.Diamonds));

        Assert.Equal(Refusal.NotReady, player.Ask(Net_AlpsMallInit, "1", "1", "1").Refusal);
        // Action 2 renews the mall for diamonds and clears the bought positions. It costs 10 the
        // first time and 15 the second, and a third time is refused.
        Assert.Empty(player.Ask(Net_AlpsMallInit, "1", "2", "1").Pairs<MallChanged>().Single().Mall.BoughtSlots);
        player.Ask(Net_AlpsMallInit, "1", "2", "1");
        Assert.Equal(196 - 10 - 15, player.Balances.Diamonds);
        Assert.Equal(Refusal.LimitReached, player.Ask(Net_AlpsMallInit, "1", "2", "1").Refusal);
    }

    /// <summary>
    /// The first argument of Net_C_Raffle_Production chooses the action: 1 reads the state, 2
    /// draws, 3 collects the balls gathered offline, 4 raises the draws, 5 and 6 start and stop the
    /// rocket, 7 recharges it, 8 catches a ball and 9 closes the window.
    /// </summary>
    [Fact]
    public void Draws_cost_energy_which_regenerates()
    {
        // Only the first prize has any weight, so each draw after the player's first one is
        // certain to win two diamonds.
        using var game = new TestGame(settings => settings with { RaffleWeights = [1, 0, 0, 0, 0, 0, 0, 0, 0, 0] });
        using var player = game.Login();
        var first = player.Ask(Net_C_Raffle_Production, "2", "1014", "1");
        Assert.Equal("RafflePrize RaffleState KeyedUpdates Balances*", first.Messages);
        // The first prize is always pages of the next recipe.
        Assert.Equal(13, first.Get<RafflePrize>().Prize);
        Assert.Equal(3002, first.Pairs<MaterialChanged>().Single().Material);
        Assert.Equal(90, first.Get<RaffleState>().Energy);
        // A draw costs 10 energy. Nine more use up the remaining 90, which is why the next one is
        // refused.
        for (var i = 0; i < 9; i++) player.Ask(Net_C_Raffle_Production, "2", "1014", "0");
        Assert.Equal(200 + 9 * 2, player.Balances.Diamonds);
        Assert.Equal(Refusal.NotReady, player.Ask(Net_C_Raffle_Production, "2", "1014", "0").Refusal);
        player.Wait(600);
        // 600 seconds restore 10 energy, one for each minute.
        Assert.Equal(10, player.Ask(Net_C_Raffle_Production, "1", "1014", "0").Get<RaffleState>().Energy);
    }

    [Fact]
    public void Won_energy_exceeds_the_maximum_at_which_the_refill_stops()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal(105, player.Ask(Net_C_FlightBoxReward, "1").Get<Energy>().Held);
        // The refill neither adds to the 105 nor cuts it down to the maximum of 100.
        Assert.Equal(105, EnergyAfterRefill());
        player.Ask(Net_C_Raffle_Production, "2", "1014", "0");
        // The draw leaves 95. Ten minutes would restore 10, but the refill stops at 100.
        Assert.Equal(100, EnergyAfterRefill());

        int EnergyAfterRefill()
        {
            player.Wait(600);
            return player.Ask(Net_C_Raffle_Production, "1", "1014", "0").Get<RaffleState>().Energy;
        }
    }

    [Fact]
    public void A_raised_draw_multiplies_prizes_for_a_few_draws()
    {
        using var game = new TestGame(settings => settings with { RaffleWeights = [1, 0, 0, 0, 0, 0, 0, 0, 0, 0] });
        using var player = game.Login();
        // Skips the rule that the first prize is recipe pages, so that each draw here pays
        // diamonds.
        game.WithPlayer(me => me.Raffle.HasDrawn = true);
        // No offer is open yet. Action 4 with a last argument of 2 opens one for 120 seconds, 1
        // accepts it for diamonds and 0 accepts it with an ad.
        Assert.Equal(Refusal.NotReady, player.Ask(Net_C_Raffle_Production, "4", "1014", "1").Refusal);
        Assert.Equal(120, player.Ask(Net_C_Raffle_Production, "4", "1014", "2").Get<RaffleState>().OfferSeconds);
        var raised = player.Ask(Net_C_Raffle_Production, "4", "1014", "1");
        Assert.Equal("Balances RaffleState*", raised.Messages);
        Assert.Equal((5, 4), (raised.Get<RaffleState>().Multiplier, raised.Get<RaffleState>().RaisedDraws));
        for (var i = 0; i < 5; i++) player.Ask(Net_C_Raffle_Production, "2", "1014", "0");
        // Raising costs 25. Four of the five draws pay 5 * 2 and the fifth pays 2 again, so the
        // balance is 200 - 25 + 40 + 2 = 217.
        Assert.Equal(200 - 25 + 4 * 5 * 2 + 2, player.Balances.Diamonds);

        // An ad may end up to two minutes after the offer.
        player.Ask(Net_C_Raffle_Production, "4", "1014", "2");
        // 120 seconds of offer and 120 of grace end at 240, so 241 is the first second that is too
        // late.
        player.Wait(120 + 121);
        Assert.Equal(Refusal.NotReady, player.Ask(Net_C_Raffle_Production, "4", "1014", "0").Refusal);
    }

    [Fact]
    public void The_rocket_uses_fuel_refuels_and_can_be_recharged_for_diamonds()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal("", player.Ask(Net_C_Raffle_Production, "5", "1014", "0").Messages);
        player.Wait(30);
        player.Ask(Net_C_Raffle_Production, "6", "1014", "0");
        var state = player.Ask(Net_C_Raffle_Production, "1", "1014", "0").Get<RaffleState>();
        // 30 seconds of flight need 300 seconds of refuelling. On the ground this falls by one
        // each second, so 240 remain after a minute.
        Assert.Equal((300L, 10L), (state.SecondsToFullRocket, state.RechargePrice));
        player.Wait(60);
        Assert.Equal(240, player.Ask(Net_C_Raffle_Production, "1", "1014", "0").Get<RaffleState>().SecondsToFullRocket);
        Assert.Equal(0, player.Ask(Net_C_Raffle_Production, "7", "1014", "0").Get<RaffleState>().SecondsToFullRocket);
        // The recharge costs the 10 diamonds quoted earlier, although a minute of refuelling has
        // passed since.
        Assert.Equal(190, player.Balances.Diamonds);
    }

    /// <summary>
    /// The flag makes a recharge free only while the tutorial is unfinished. Once the saved chapter
    /// is TutorialOver the flag is ignored, and the third row pays the same 8 diamonds as the
    /// first.
    /// </summary>
    [Theory]
    [InlineData("0", 0, 10 - 3 + 1)]
    [InlineData("1", 0, 0)]
    [InlineData("1", Player.TutorialOver, 10 - 3 + 1)]
    public void A_recharge_is_priced_by_the_level_and_the_tutorial_flag_of_its_own_request(
        string isTutorial,
        int chapter,
        int price)
    {
        using var game = new TestGame();
        using var player = game.Login();
        player.Ask(Net_C_Raffle_Production, "5", "1014", "0");
        player.Wait(10);
        // This is the player's first draw, so it wins recipe pages and leaves the diamonds
        // untouched.
        player.Ask(Net_C_Raffle_Production, "2", "1014", "0");
        game.WithPlayer(me =>
        {
            me.SavePoint = chapter;
            me.Venue.GetArea(1014).SetLevel(me.Venue.GetArea(1014).Items[0].Id, 4);
        });

        // The request is sent twice, and the expected price is the total of both.
        player.Ask(Net_C_Raffle_Production, "7", "1014", isTutorial);
        player.Ask(Net_C_Raffle_Production, "7", "1014", isTutorial);

        Assert.Equal(200 - price, player.Balances.Diamonds);
    }

    [Fact]
    public void Each_cook_can_give_one_energy_ball_a_second()
    {
        using var game = new TestGame();
        using var player = game.Login();
        game.WithPlayer(me =>
        {
            me.RestoreEnergy();
            // Set after RestoreEnergy, so that nothing which that call adds is left in the
            // starting value.
            me.Raffle.Energy = 0;
            me.Venue.GetArea(1014).Staff = [1, 2];
        });

        // The query is lazy: the three requests are sent only when Assert.Equal enumerates it, all
        // in the same second. Two cooks allow two balls, so the third request leaves the energy at
        // 2.
        var held = Enumerable.Range(0, 3).Select(_ => player.Ask(Net_C_Raffle_Production, "8", "1014", "1").Get<Energy>().Held);
        Assert.Equal([1, 2, 2], held);
    }

    [Fact]
    public void Energy_balls_are_caught_one_a_second_and_gather_while_the_window_is_closed()
    {
        using var game = new TestGame();
        using var player = game.Login();
        game.WithPlayer(me => me.Raffle.Energy = 10);
        Assert.Equal(11, player.Ask(Net_C_Raffle_Production, "8", "1014", "1").Get<Energy>().Held);
        // A second ball in the same second is not counted, but the reply still reports the energy
        // held.
        Assert.Equal(11, player.Ask(Net_C_Raffle_Production, "8", "1014", "1").Get<Energy>().Held);
        player.Ask(Net_C_Raffle_Production, "9", "1014", "0");
        // Half an hour restores 30 energy and gathers one ball for each 600 seconds, which makes
        // three.
        player.Wait(1800);
        // The window asks for its state first.
        player.Ask(Net_C_Raffle_Production, "1", "1014", "0");
        var balls = player.Ask(Net_C_Raffle_Production, "3", "1014", "0");
        Assert.Equal("OfflineEnergy Energy*", balls.Messages);
        // Three balls, and the energy that time restored.
        Assert.Equal((3, 11 + 30 + 3), (balls.Get<OfflineEnergy>().Balls, balls.Get<Energy>().Held));
        player.Wait(3 * 3600);
        // At that rate three hours would give 18 balls, but no more than 10 are kept.
        Assert.Equal(10, player.Ask(Net_C_Raffle_Production, "3", "1014", "0").Get<OfflineEnergy>().Balls);
        Assert.Equal("Balances* Energy", player.Ask(Net_C_FlightBoxReward, "1").Messages);
        Assert.Equal(Refusal.NotReady, player.Ask(Net_C_FlightBoxReward, "1").Refusal);
    }
}

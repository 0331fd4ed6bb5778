/*
 * Plays the order board and its trucks through the real windows, from cooking a wanted dish to the
 * truck's return, and checks the slot arithmetic of OrderSlots on its own. Start sets up a player
 * with a fixed list of orders; an order's place in that list is the sendId that Ship and the
 * theories use. Trucks are numbered separately, in the order in which they are sent. Views are
 * compared with the TruckFleet model, and truck departures and returns with the events fired on
 * the bus.
 */
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel.Game.Tests;

public sealed class OrderTests
{
    const int SoupOrder = 1001, PancakeOrder = 1002, PieOrder = 1007;
    const int Soup = 2001, Timber = 5001;

    [Fact]
    public void Soup_is_cooked_for_an_order_and_shipped_for_timber()
    {
        using var game = Start(player => player.Rich().Goods(Timber, 1).PassLevel(10).Area("power_area", 8),
            SoupOrder, PancakeOrder, PieOrder);
        game.Tap("TrucksButton");
        Assert.Equal("Go", game.Text("SendButton"));

        game.Tap("Needs/orderItem");
        game.WaitFor("localProducts[0]/Wanted");
        QueueTests.Drop(game, "localProducts[0]/Dish", "localProducts[0]/Dish");
        game.Skip(45);
        game.Tap("Finished");
        game.Tap("GoodsProperty/Close", wait: 1);
        game.Tap("Production_New/Close", wait: 1);
        // Tapping the need led from the order to the kitchen; closing the windows must end that
        // jump, or later visits would still count as coming from an order.
        Assert.False(ServiceUpManage.instance!.CurOrderJumpToManufacture.isJumpTo);

        game.Tap("TrucksButton");
        // A double tap must still send one truck, which the single SendTruck event below confirms.
        game.DoubleTap("SendButton");
        game.Run(1);
        Assert.False(game.IsOpen<OrderInterface>());
        // The timber is paid on departure: the truck has been away for about a second here.
        Assert.Equal((0, 3), (QueueTests.Held(Soup), QueueTests.Held(Timber)));
        game.Skip(29);
        // The soup order takes 60 seconds. One second of running and 29 skipped make 30 / 60 =
        // 0.5, and the tolerance of 0.06 allows for 3.6 seconds.
        Assert.Equal(0.5, Fill(game, truck: 1), 0.06);

        // 30 + 32 = 62 seconds, just past the end of the trip.
        game.Skip(32);
        Assert.False(game.Shown("TruckBars"));
        Assert.Equal([(AIActionEventType.SendTruck, 1), (AIActionEventType.CallTruckBack, 1)], TruckEvents(game));
        Assert.Empty(game.Map.orderTransportDataLs);

        game.TapArea("double_room_1");
        game.Tap("BuildButton");
        Assert.Equal(0, QueueTests.Held(Timber));
        game.AssertBalancesMatchServer(includePending: true);
    }

    [Fact]
    public void Trucks_keep_their_progress_over_a_journey()
    {
        using var game = Start(player => player.Map(2).Map(1).Stars(3).Diamonds(3).Goods(Soup, 4).Goods(2004, 4),
            PancakeOrder, SoupOrder, PieOrder);
        game.Tap("TrucksButton");
        game.Tap("OrderBg/Delete");
        Assert.StartsWith("00:0", game.Text("Waiting/Time"));
        // Ending the wait costs all three diamonds, which is why the second deleted order further
        // down cannot be hurried.
        game.Tap("EndWait");
        Assert.Equal(0, game.Player.m_diamondNum);
        Assert.True(game.Shown("SendButton"));

        // The pie order goes first and so gets truck 1 with a trip of 180 seconds; the soup order
        // follows in truck 2 with 60 seconds.
        Ship(game, sendId: 2);
        game.Tap("TrucksButton");
        Ship(game, sendId: 1);
        game.Tap("TrucksButton");
        Assert.False(game.Usable("SendButton"));
        Assert.True(game.Shown("SendButton/TruckProgress"));
        game.Tap("OrderBg/Delete");
        Assert.False(game.Usable("EndWait"));
        game.Tap("OrderInterface/Close");

        game.Travel(2);
        Assert.False(game.Shown("TruckBars"));
        game.Skip(20);
        game.Travel(1);
        game.Run(0.5f);
        var fleet = new TruckFleet(game.Map);
        // finishTime is the time left, so 120 of 180 seconds left would fill a third of the bar.
        // The bar must match the model although it was hidden while time passed on the other map.
        Assert.Equal(1 - fleet.ShipmentOf(1)!.finishTime / 180, Fill(game, truck: 1), 0.03);
        Assert.Equal(1 - fleet.ShipmentOf(2)!.finishTime / 60, Fill(game, truck: 2), 0.03);

        // After a restart the view has nothing of its own to go by, so the fill must come from the
        // loaded shipment.
        game.Restart();
        game.Run(0.5f);
        Assert.Equal(1 - new TruckFleet(game.Map).ShipmentOf(1)!.finishTime / 180, Fill(game, truck: 1), 0.03);
    }

    [Fact]
    public void The_truck_leaves_although_the_window_was_closed_before_the_reply()
    {
        using var game = Start(player => player.Goods(Soup, 4), SoupOrder, PancakeOrder, PieOrder);
        game.Tap("TrucksButton");
        // Replies are held until the block ends, so the server's answer arrives after the window
        // has closed. The truck event must not depend on the window.
        using (game.HoldReplies())
        {
            game.Tap("SendButton", wait: 0.1f);
            game.Get<OrderInterface>().Close();
        }
        game.Run(1);

        Assert.Equal([(AIActionEventType.SendTruck, 1)], TruckEvents(game));
    }

    [Fact]
    public void The_tutorial_packs_a_gift_box_without_ads_and_ships_it()
    {
        using var game = Start(_ => { }, SoupOrder, PancakeOrder, PieOrder);
        // One step before the end of the tutorial on the server, matched by the client's flag
        // below.
        game.OnServer(player => player.SavePoint = Server.Player.TutorialOver - 1);
        TutorialManager.IsTutorial = true;
        ServiceUpManage.instance!.OrderInterfaceInit("");
        game.Run(0.5f);
        // Three orders were set up, but the tutorial shows a single one.
        Assert.Equal(1, game.Count("Board/Order"));

        game.Tap("OrderInterface/halfBottomData/OrderBg/SendButton", wait: 1.5f);
        game.Tap("Interface/bg/GiftBoxItemPage/giftBoxStateArea/AdUnlockOrProductionBtn");
        game.Tap("Interface/bg/GiftBoxItemPage/giftBoxStateArea/productionIngRt/adProductionBtn", wait: 1.5f);
        Assert.Equal(2, game.Fired(Msg.WeakTutorialNext).Count);
        game.Tap("Interface/LabelPage/exitBut", wait: 1);
        ServiceUpManage.instance.OrderInterfaceInit("");
        game.Run(0.5f);
        game.Tap("SendButton", wait: 1);

        Assert.Equal(3, QueueTests.Held(Timber));
        Assert.Equal(3, game.Fired(Msg.TutorialCloseUI).Count);
    }

    [Fact]
    public void New_orders_ask_only_for_goods_that_can_be_made()
    {
        using var game = Start(_ => { });

        // More orders than the board can fill without repeating one.
        game.OnServer(player =>
        {
            // The orders are added straight to the server's record, so the restart below is needed
            // for the client to load them.
            for (var i = 0; i < 20; i++) player.Venue.Orders.Add(player.Venue.DrawOrder());
        });
        game.Restart();

        var needs = OrderInfo.OnBoard().SelectMany(order => order.Needs);
        Assert.All(needs, need => Assert.Equal("", need.Goods.Recipe!.LockReason));
    }

    /// <summary>
    /// 5002 is paid first by the order at place 2, the pie. No order pays 6002, so the selection
    /// stays at 0 and a notice opens.
    /// </summary>
    [Theory]
    [InlineData("5002", 2, false)]
    [InlineData("6002", 0, true)]
    public void A_wanted_material_selects_the_first_order_that_pays_it(string material, int sendId, bool showsNotice)
    {
        using var game = Start(_ => { }, SoupOrder, PancakeOrder, PieOrder);

        ServiceUpManage.instance!.OrderInterfaceInit(material);
        game.Run(0.5f);

        Assert.Equal((sendId, showsNotice), (game.Get<OrderInterface>().CurSendId, game.IsOpen<CostConfirmationPage>()));
    }

    /// <summary>
    /// The cases are an empty text, one that names slot 1 twice and lacks 2, and one with too few
    /// slots. Sorting the result accepts whatever permutation was dealt.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("0|1|1|3|4")]
    [InlineData("2|0|1")]
    public void An_unusable_slot_order_is_dealt_anew(string saved) =>
        Assert.Equal([0, 1, 2, 3, 4], OrderSlots.Read(saved, 5, new Random(1)).Order());

    /// <summary>
    /// Orders 0 to 2 hold slots 4, 0 and 2. Shipping order 1 gives up slot 0, and the lowest slot
    /// that was free, 1, comes into use. The result lists the used slots 1, 2, 4 and then the free
    /// ones 0, 3.
    /// </summary>
    [Fact]
    public void A_shipped_order_frees_its_slot_for_the_first_free_one()
    {
        var slots = OrderSlots.Read("4|0|2|3|1", slotCount: 5, new Random());
        Assert.Equal("1|2|4|0|3", OrderSlots.Write(OrderSlots.RefreshOrder(slots, orderCount: 3, shipped: 1)));
    }

    static GameFixture Start(Action<PlayerSetup> player, params int[] orders)
    {
        var game = GameFixture.Start(setup =>
        {
            player(setup);
            // Runs after the caller's setup and replaces the orders altogether; without order ids
            // the board starts empty.
            setup.TasksThrough(110).With(record => record.Venue.Orders = [.. orders.Select(id => new OrderRecord { Id = id })]);
        });
        game.Run(1);
        return game;
    }

    /// <summary>
    /// Needs the order window to be open. Sending closes it, so callers open it again before the
    /// next shipment.
    /// </summary>
    static void Ship(GameFixture game, int sendId)
    {
        // orderIndex lists the slot of each order by its sendId, for the button to tap is found by
        // slot.
        var slot = UiDataManager.Instance.playerSaveData.orderIndex.Split('|')[sendId].ToInt();
        game.Tap(game.Get<OrderInterface>().orderTasksRt[slot].taskButton);
        game.Tap("SendButton", wait: 2);
    }

    static float Fill(GameFixture game, int truck) => game.Get<Image>($"Truck{truck}/Fill").FillAmount;

    /// <summary>
    /// Keeps the order of firing. The pattern checks the type of both arguments, so the casts below
    /// cannot fail.
    /// </summary>
    static IEnumerable<(AIActionEventType, int)> TruckEvents(GameFixture game) => game.Fired(Msg.AIActionEvent)
        .Where(args => args is [AIActionEventType.SendTruck or AIActionEventType.CallTruckBack, int])
        .Select(args => ((AIActionEventType)args[0], (int)args[1]));
}

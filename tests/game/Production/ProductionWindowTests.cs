/*
 * Drives the production window and its parts: the HUD around it, recipes and cooking slots, the
 * rocket boost, the wheel, room upgrades and the flying box. Most tests start a game through
 * KitchenGame, whose setup has the controls unlocked, then tap controls by path and compare what
 * is shown with the client's state, the server's figures or the requests sent. A few use
 * GameFixture directly when locked controls, another map or a screen size matters. RocketEngine
 * and ProductionFormat are tested without a game. Local functions at the end of a test hold its
 * repeated readings.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class ProductionWindowTests
{
    [Fact]
    public void A_map_opens_in_its_production_view_which_even_a_player_without_tasks_can_leave_and_enter_again()
    {
        using var game = GameFixture.Start(options: new() { KeepProductionView = true });
        string[] hudParts = ["RightLowerInterface", "LeftLowerInterface", "TimeBg", "dailyLogInBtn"];
        Assert.True(CameraController.Instance.IsProductionAreaCamera());
        Assert.DoesNotContain(hudParts, game.Shown);
        // These controls are unlocked by tasks, and this player has claimed none.
        Assert.DoesNotContain(["FabricateBtn", "RaffleJinDu", "StepUpBtn", "LeaveForWarehouse"], game.Shown);
        Assert.Equal([1001], game.Player.ProductionID);

        game.Tap("Controls/Close", wait: 1);
        Assert.False(CameraController.Instance.IsProductionAreaCamera());
        Assert.All(hudParts, part => Assert.True(game.Shown(part)));

        game.Tap("ProductionButton", wait: 2);
        // Opening asks for the state and the offline energy, and closing reports the leave. Coming
        // back asks for the state alone, so offline gains are not collected twice in one session.
        Assert.Equal(
            [RaffleRequest.State, RaffleRequest.CollectOffline, RaffleRequest.Leave, RaffleRequest.State], game.RaffleRequests);
        Assert.False(game.Shown("ViewCurtain"));
    }

    [Fact]
    public void A_control_appears_as_soon_as_its_task_is_claimed()
    {
        // Area level 2 fulfils the first task, so it can be claimed at once while the button is
        // still locked.
        using var game = GameFixture.Start(player => player.Area("restaurant", 2), new() { KeepProductionView = true });
        Assert.False(game.Shown("FabricateBtn"));

        game.Tap("TaskTips/Claim", wait: 1);

        Assert.True(game.Shown("FabricateBtn"));
    }

    [Fact]
    public void The_lower_hud_stays_hidden_after_the_area_page_has_closed()
    {
        using var game = KitchenGame.Start();

        game.Tap("BtnGroup/Employee", wait: 1);
        // Closing a page must not bring back the lower HUD, because the camera is still in the
        // production area.
        game.Get<GoodsProperty>().Dismiss();
        game.Run(1);

        Assert.False(game.Shown("RightLowerInterface"));
        Assert.True(game.Shown("TaskTips"));
        Assert.True(CameraController.Instance.IsProductionAreaCamera());
    }

    [Fact]
    public void Every_name_that_the_tutorial_looks_up_leads_to_the_right_object()
    {
        using var game = KitchenGame.Start();
        var window = game.Kitchen;
        game.Tap("FabricateBtn");

        // The tutorial finds its targets by name, so renaming or moving an object breaks it
        // without a compile error. Assert.Same demands the very object, not one that merely shares
        // its name.
        Assert.All(new (string Path, Component Expected)[]
        {
            ("FabricateBtn", window.fabricateBtn), ("Close", window.controls.closeTra), ("RaffleJinDu", window.energyButton),
            ("BtnGroup/Employee", window.controls.employeeButton), ("StepUpBtn", window.rocketsStepUpBtn),
            ("RecipeDetails/Group/Need/Btn/getBtn", window.recipeDetails.getBtn),
            ("RecipeDetails/GetUI/Text", window.recipeDetails.getUI_RecipeDetails.slides[^1].Object.Get<Label>()!),
            ("Raffle/ChouJiang", window.RaffleGroup.drawButton),
            ("StepUpUI/Image/DoubleGetBtton", window.rocketsStepUpUI.huifuZuanBtn),
            ("DiningRoomUpgradeBtn", window.diningRoomUpgradeBtn),
            ("DiningRoomUpgrade/Info/ShengJi/shengji", window.diningRoomUpgradeTra.upgradeBtn_Tra),
        }, entry => Assert.Same(entry.Expected.Transform, Find(entry.Path)));
        // The window has a Close of its own; the path through Raffle must reach the wheel's.
        Assert.Same(window.RaffleGroup.Transform, Find("Raffle/Close").Parent);
        Assert.Equal("2003", Find("Recipe/Viewport/Content").Child(2).Name);
        Assert.NotNull(Find("DiningRoomUpgrade/Info/ShuXin"));

        // Searches one name at a time, each below the object found before, so an earlier part of
        // the path narrows where a repeated name is looked for.
        Transform Find(string path) => path.Split('/').Aggregate(window.Transform, (parent, name) => parent.FindDeep(name)!);
    }

    [Fact]
    public void The_rocket_runs_dry_and_costs_the_price_shown_after_two_upgrades_that_change_the_room()
    {
        // 19 diamonds are one short of the first refill price of 20, and exactly enough once two
        // upgrades have lowered it to 19.
        using var game = KitchenGame.Start(player => player.Cash(100_000).Diamonds(19));
        var decorBefore = ShownDecor();

        game.Tap("StepUpBtn", wait: 1);
        Assert.True(game.Kitchen.isJiaSuEx);
        // The refill offer opens by itself when the charge is used up.
        game.WaitFor("StepUpUI", seconds: 35);
        Assert.Equal(("20", false), (game.Text("DoubleGetBtton/Price/Text"), game.Kitchen.IsRocketsStepUp()));
        game.Tap("StepUpUI/Close");

        for (var level = 1; level <= 2; level++)
        {
            game.Tap("DiningRoomUpgradeBtn");
            // Price and promised income are read before buying, since the panel moves on to the
            // next level afterwards.
            var cash = game.Map.CashNum - Figure("shengji/Text");
            var promised = Figure("ShuXin/Income/value") + Figure("ShuXin/Income/add");
            // The second tap must not buy another level: the cash may fall by one price only.
            game.DoubleTap("shengji");
            game.Run(3);
            // The income promised on the panel is checked against the server's own payment
            // formula, so a display that merely agrees with itself would fail.
            Assert.Equal(($"LV {level}", cash, promised), (game.Text("LevelText"), game.Map.CashNum, ServerPayment()));
        }
        Assert.True(ShownDecor() > decorBefore);

        // With an empty charge the button opens the refill offer instead of starting the rocket.
        game.Tap("StepUpBtn");
        game.WaitFor("StepUpUI");
        Assert.Equal("19", game.Text("DoubleGetBtton/Price/Text"));
        // 19 - 19 = 0: the double tap pays once and fills the charge.
        game.DoubleTap("DoubleGetBtton");
        game.Run(2.5f);
        Assert.Equal((0, "100%"), (game.Player.m_diamondNum, game.Text("StepUpBtn/Charge")));

        game.Tap("StepUpBtn");
        game.WaitFor("StepUpUI", seconds: 35);
        // No diamonds are left now, so the refill button leads to the shop.
        game.Tap("DoubleGetBtton", wait: 1);
        Assert.True(game.IsOpen<Shop>());

        // The labels group thousands with commas, which are removed before parsing.
        long Figure(string path) => long.Parse(game.Text(path).Replace(",", ""));
        long ServerPayment() => game.OnServer(player => player.Server.Economy.GuestPayment(player.Venue.GetArea(1014), player));
        // A decor counts as shown when its first child is active.
        int ShownDecor() => game.All<LevelDecor>().Count(decor => decor.Transform.Child(0).Object.ActiveSelf);
    }

    [Fact]
    public void The_upgrade_panel_sells_only_the_next_level_and_only_to_a_player_who_can_pay()
    {
        using var game = KitchenGame.Start(player => player.Area("restaurant", 3).Cash(0));

        game.Tap("DiningRoomUpgradeBtn");
        // The next level is offered, but without cash its button is locked and a tip gives the
        // reason.
        Assert.Equal((false, Format.Text("productText36")), (game.Usable("shengji"), game.Text("moneyTips")));
        // One level further on, the button is hidden altogether, because levels cannot be skipped.
        game.Tap("ShengJi/right");
        Assert.Equal((false, Format.Text("productText25")), (game.Shown("shengji"), game.Text("moneyTips")));
        // Level 1 has already been reached, and as the first one it has no arrow to the left.
        game.Tap("LevelState/1");
        Assert.Equal((true, false), (game.Shown("complete"), game.Shown("ShengJi/left")));
    }

    [Fact]
    public void The_wheel_and_leaving_both_stop_the_rocket()
    {
        using var game = KitchenGame.Start();

        game.Tap("StepUpBtn", wait: 1);
        game.Tap("RaffleJinDu");
        Assert.False(game.Kitchen.isJiaSu);
        game.Tap("Raffle/Close");
        game.Tap("StepUpBtn", wait: 1);
        game.Tap("Controls/Close");

        // Skips the State and CollectOffline requests sent when the view opened. On leaving, the
        // rocket must be stopped before the leave is reported.
        Assert.Equal(
            [
                RaffleRequest.StartRocket, RaffleRequest.StopRocket, RaffleRequest.StartRocket, RaffleRequest.StopRocket,
                RaffleRequest.Leave,
            ],
            game.RaffleRequests.Skip(2));
    }

    [Fact]
    public void An_empty_rocket_offers_no_refill_behind_an_open_page()
    {
        using var game = KitchenGame.Start();

        game.Tap("StepUpBtn", wait: 1);
        // The page is open when the charge runs out, so the offer that would otherwise appear must
        // stay away.
        game.Tap("BtnGroup/Employee");
        game.WaitUntil(() => !game.Kitchen.isJiaSu, seconds: 35);

        Assert.False(game.Shown("StepUpUI"));
    }

    [Fact]
    public void An_automatic_speed_up_takes_over_from_the_rocket_which_then_refills_and_runs_again()
    {
        // Ten seconds empty a full charge, so 5 seconds leave 0.5. During the automatic boost the
        // rocket is off and refills at 1 / 100 per second: 10 seconds add 0.1, which gives 0.6.
        var rocket = new RocketEngine(restoreCD: 100) { Charge = 1 };
        var engaged = 0;
        rocket.Engaged += () => engaged++;
        rocket.Start(jiaShuAllTime: 10);
        rocket.Advance(5);

        rocket.SetAutomatic(10);
        Assert.True(rocket.IsBoosting);
        rocket.Advance(10);
        Assert.False(rocket.IsOn);
        Assert.Equal(0.6, rocket.Charge, precision: 3);

        rocket.Start(jiaShuAllTime: 10);
        rocket.Advance(1);
        // Two manual starts, two events: the automatic boost between them adds none.
        Assert.Equal(2, engaged);
    }

    [Fact]
    public void The_flying_box_comes_after_its_delay_and_pays_once_after_an_ad()
    {
        using var game = KitchenGame.Start();
        var diamonds = game.Player.m_diamondNum;
        // 170 seconds are too few and 182 are enough, so the delay is bracketed without being
        // fixed to the second.
        game.Skip(170);
        Assert.False(game.Shown("FlyingBox"));
        game.Skip(12);
        var start = game.Find("FlyingBox").Transform.Position;
        game.Skip(5);
        Assert.True(Vector3.Distance(start, game.Find("FlyingBox").Transform.Position) > 100);

        game.Tap("FlyingBox");
        game.Tap("FlightBox/GetBtn");
        // An ad closed early sends no reward request, and the offer must stay open for another
        // try.
        game.CloseAdEarly();
        Assert.Empty(game.Sent(SocketMessage.Net_C_FlightBoxReward));
        game.Tap("FlightBox/GetBtn");
        game.WatchAd();
        game.Run(6);

        // One reward of 2 diamonds in total, although the offer was accepted twice.
        Assert.Equal(diamonds + 2, game.Player.m_diamondNum);
        Assert.DoesNotContain(["FlightBox", "FlyingBox"], game.Shown);
    }

    [Fact]
    public void The_slot_grid_cooks_announced_dishes_one_for_each_cook_and_hands_them_to_customers()
    {
        using var game = KitchenGame.Start(player => player.Staff("restaurant", 2));
        var grid = game.Kitchen.fabricateTra;
        var soup = game.Kitchen.production_Recipe["2001"];
        var staff = game.Kitchen.areaEmployeeCount;
        // Starts one soup more than there are cooks, so that one has to wait for a free cook.
        for (var i = 0; i <= staff; i++)
        {
            // The request is sent directly and not through the grid, so the slot is told its dish
            // first.
            grid.gridProductID[i] = "2001";
            StartSoup();
        }

        // After one cooking time each cook has finished a dish, and the extra one has just begun.
        game.Skip((float)soup.need_time + 1);
        Assert.Equal((staff, 1), (Count(SlotState.Finished), Count(SlotState.Running)));
        List<object> served = [];
        Bus.On(grid, Msg.AIActionEvent, args =>
        {
            if (args is [AIActionEventType.ProductFinishOrder, AIProductRole customer]) served.Add(customer);
        });
        // One tap collects the finished dishes of all slots. The running dish then moves up into
        // slot 0, and each dish goes to a different customer.
        game.Tap(grid.Slots[0].collectButton);
        Assert.Equal((0, SlotState.Running, staff), (Count(SlotState.Finished), grid.Slots[0].State, served.Distinct().Count()));

        // Started without an entry in gridProductID, this soup takes no slot, so the running one
        // is alone in the grid. FabricateUIInit then rebuilds the slots from the region's data,
        // and each production there shows as waiting.
        StartSoup();
        Assert.Equal(grid.Slots.Count - 1, Count(SlotState.Free));
        grid.FabricateUIInit();
        Assert.Equal(game.Player.GetRegion("restaurant")!.ProduceDatas.Count, Count(SlotState.Waiting));

        void StartSoup() => game.Send(SocketMessage.Net_StartMakingRecipes, "1", "1001", "1");
        int Count(SlotState state) => grid.Slots.Count(slot => slot.State == state);
    }

    [Fact]
    public void A_caught_energy_ball_does_not_block_input_while_its_reply_is_late()
    {
        using var game = KitchenGame.Start();

        // The tap falls while the reply is held back, so it would be lost if the request locked
        // input until its answer.
        using (game.HoldReplies())
        {
            game.Kitchen.LingQuLingGanQiu();
            game.Tap("FabricateBtn");
        }

        Assert.True(game.Kitchen.recipeList.IsOpen);
    }

    [Theory]
    [InlineData(1, "restaurant", "kitchen")]
    [InlineData(2, "local_store", "shop")]
    public void The_room_has_the_seats_that_the_upgrade_panel_promises(int map, string area, string room)
    {
        using var game = KitchenGame.Start(player => player.Map(map).Area(area, 9).Rich());

        // Area level 9 matches entry 8 of the room's levels. The loop checks entries 8, 9 and 10
        // and buys two upgrades; the break prevents a third.
        for (var level = 8; level <= 10; level++)
        {
            var seats = PointManager.GetAllMovePointTran(room, (int)NPCPointType.TableChairPoint)!;
            Assert.Equal(DiningRoomInfo.OfCurrentMap()[level].chair_num, seats.Count);
            if (level == 10) break;
            game.Tap("DiningRoomUpgradeBtn");
            game.Tap("shengji", wait: 4);
        }
    }

    [Fact]
    public void A_machine_of_the_workshop_runs_only_while_a_cook_works_at_it()
    {
        using var game = KitchenGame.Start(player => player.Map(2));
        // The list of effect parts is fixed here, but Running reads their active flags anew on
        // each call.
        var effects = game.All<Fixture>().SelectMany(machine => machine.Transform.Children)
            .Where(part => part.Name.StartsWith("EFF_")).ToList();

        Assert.Equal(0, Running());
        game.WaitUntil(() => Running() == 1, seconds: 40);
        game.WaitUntil(() => Running() == 0, seconds: 15);

        int Running() => effects.Count(effect => effect.Object.ActiveSelf);
    }

    [Theory]
    [InlineData(1, 1080, 2400)]
    [InlineData(2, 1080, 2400)]
    [InlineData(1, 1536, 2048)]
    public void Every_machine_and_seat_is_in_view_between_the_counters_and_the_task_tip(int map, int width, int height)
    {
        using var game = KitchenGame.Start(player => player.Map(map), new() { Screen = new Vector2(width, height) });
        var canvas = game.World.Service<Canvases>().Size;
        var places = game.Models(map == 1 ? "kitchen" : "shop").Select(model => model.Transform)
            .Concat(game.All<NavObstacle>().Where(table => table.Name == "Furniture").Select(table => table.Transform));

        // Positions are measured from the centre of the canvas. With a height of 2400, y must lie
        // between -760 and 880, which leaves room for the controls at both ends.
        Assert.All(places.Select(place => Utils.SceneHelper.Instance.WorldToUIPos(place.Position)), point =>
        {
            Assert.InRange(point.X, -canvas.X / 2 + 40, canvas.X / 2 - 40);
            Assert.InRange(point.Y, -canvas.Y / 2 + 440, canvas.Y / 2 - 320);
        });
    }

    /// <summary>
    /// Rounding comes before the split into units, so 59.9996 gives 01m00s and not 60s. 3725 is
    /// 3600 + 2 * 60 + 5.
    /// </summary>
    [Theory]
    [InlineData(0, "00s")]
    [InlineData(59.9996, "01m00s")]
    [InlineData(3599, "59m59s")]
    [InlineData(3725, "01h02m05s")]
    public void Durations_show_only_the_units_that_they_need(double seconds, string text) =>
        Assert.Equal(text, ProductionFormat.TimeStringFormat(seconds));

    [Fact]
    public void Amounts_are_rounded_and_shortened()
    {
        // Amounts below 10,000 are written out; from there on thousands are cut off, not rounded,
        // so 19,999 gives 19k.
        Assert.Equal(["9", "9,999", "10k", "19k"], new long[] { 9, 9999, 10_000, 19_999 }.Select(ProductionFormat.SetFormatOut));
        // Halves go away from zero. The default rounding of .NET goes to the even number and would
        // give 2 and -2, and 12% for the 12.5% below.
        Assert.Equal([3, -3, 1234], new[] { 2.5f, -2.5f, 1234.4f }.Select(value => ProductionFormat.Rounded(value, 0)));
        Assert.Equal("13%", ProductionFormat.Percent(0.125));
    }
}

/*
 * Tests the page of a finished area: buying and raising its facilities, the shortages that block
 * this, staff, products and opening hours. A test prepares a player, opens an area, selects a
 * facility by index and taps UpButton, often through PayShownPrice, which checks the charge. Two
 * views of the levels are compared: OwnedLevels, what the player has, and VenueLevels, what the
 * scene shows. HoldReplies and DropConnection put the server's answer late or lose it, to see
 * whether the two still agree.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;
using static Quarnel.Game.Tests.AreaSteps;
using static Quarnel.Game.Tests.CasinoSetup;

namespace Quarnel.Game.Tests;

public sealed class FacilityTests
{
    [Fact]
    public void Every_price_shown_is_charged_and_the_venue_follows_to_the_last_level_and_after_a_restart()
    {
        using var game = GameFixture.Start(player => player.Rich().Area("power_area", 12).Area("room_1"));
        game.TapArea("room_1");
        Assert.True(game.Shown("MasterData/Introduction/UpgradeHint"));
        Assert.False(game.Shown("SideTabs"));

        // The filter is evaluated as the loop goes on, so each facility is judged when its turn
        // comes, after those before it were bought.
        foreach (var facility in AreaEmployeeAttribute.Of("room_1").Facilities.Where(facility => !facility.IsBought))
        {
            game.SelectFacility(facility.Index);
            Assert.Equal("Buy", game.Text("UpButton"));
            PayShownPrice(game);
        }
        // Buys level after level until the button disappears at the highest one; each round checks
        // the price anew.
        game.SelectFacility(0);
        while (game.Shown("UpButton")) PayShownPrice(game);

        Assert.True(game.Shown("TopPanel/Complete"));
        Assert.Equal("MAX", game.Text("goodsattribute[0]/Level"));
        var levels = OwnedLevels("room_1");
        // A level of 0 would be a facility that was not bought.
        Assert.DoesNotContain(0, levels);
        Assert.Equal(levels, VenueLevels("room_1"));
        game.Restart();
        // After the restart the venue is built from the stored state, so this shows that the
        // levels were saved and not just displayed.
        Assert.Equal(levels, VenueLevels("room_1"));
        game.TapArea("power_area");
        Assert.True(game.Shown("MasterData/Introduction"));
        Assert.False(game.Shown("MasterData/Introduction/UpgradeHint"));
    }

    [Fact]
    public void The_camera_stays_on_a_facility_through_a_quick_series_of_upgrades()
    {
        using var game = GameFixture.Start(player => player.Rich().Area("power_area", 12).Area("room_1", 3));
        game.TapArea("room_1");
        game.Tap("goodsattribute[0]/Select", Settle);
        // Measured after the camera has come to rest on the facility, so that its own approach
        // does not count as drift.
        var before = CameraController.Instance.Transform.Position;
        // Three of the pauses are shorter than the camera's settling time, so those upgrades
        // interrupt one another; the last one lets it come to rest.
        foreach (var pause in (float[])[0.15f, 0.3f, 0.6f, 2])
        {
            game.Tap("UpButton", pause);
            Assert.InRange(Vector3.Distance(before, CameraController.Instance.Transform.Position), 0, 2);
        }
    }

    [Fact]
    public void A_thrifty_employee_lowers_the_price_and_the_list_price_stands_beside_it()
    {
        const int Piet = 24;
        using var game = GameFixture.Start(player => player.Cash(0).Area("power_area", 12).Area("rest_area", 6)
            .With(record => record.Venue.FindArea(1002)!.Hire(Piet)));
        game.OpenArea("rest_area");
        game.SelectFacility(0);
        var price = game.Number("UpButton/Price");
        // A discount of 2 percent in whole numbers, rounded down: a list price of 99 gives 9702 /
        // 100 = 97.
        Assert.Equal(game.Number("Discount/ListPrice") * 98 / 100, price);

        // Tops the cash up to exactly the reduced price, so the purchase works only if the reduced
        // price is what the game asks for.
        game.Command($"AddCash||{price - game.Map.CashNum}");
        PayShownPrice(game);
    }

    [Fact]
    public void Short_of_electricity_the_player_is_led_to_the_power_station_and_can_then_upgrade()
    {
        using var game = GameFixture.Start(player => player.Rich().AllAreas());
        // Looks for an area without production that needs no day staff, so that neither gets in
        // the way, and for a facility there that lacks nothing but electricity according to its
        // state. First throws if there is none.
        var offer = AreaEmployeeAttribute.Owned.Where(area => !area.IsProduction && area.needDayShiftMaxSum == 0)
            .SelectMany(area => area.Facilities.Select(facility => new UpgradeOffer(area, facility)))
            .First(offer => offer.curStateVal == UpgradeState.NeedsElectricity);
        game.TapArea(offer.Area.areaName);
        game.Run(Settle);
        game.SelectFacility(offer.goodsUpData.Index);
        Assert.Equal("Go", game.Text("UpButton"));
        game.Tap("UpButton", Settle);

        Assert.Equal("power_area", game.Get<GoodsProperty>().areaName);
        Assert.Equal(game.Map.MaxOxygenNum, Hud.OxygenRoomOxygenMax());
        game.Tap("PowerTabs/Rooms");
        Assert.Equal(game.Map.GetRoomNum(), game.All<PowerConsumptionIterm>().Count);
        Assert.Equal(game.Player.CalRegionConsumeByName("room_1"), game.Number("Consumers/room_1/Use"));
        game.Tap("PowerTabs/Station");
        // Raises the four generators in turn (0, 1, 2, 3, 0, ...) until the spare electricity
        // covers the upgrade chosen above.
        for (var generator = 0; Hud.GetResidueOxygenValue() < offer.addUpOxygenVal; generator = (generator + 1) % 4)
        {
            game.SelectFacility(generator);
            PayShownPrice(game);
        }
        game.Tap("PageLayout/Close", Settle);

        game.TapArea(offer.Area.areaName);
        game.Run(Settle);
        game.SelectFacility(offer.goodsUpData.Index);
        // The upgrade that was refused before must now go through at the price shown.
        PayShownPrice(game);
    }

    [Fact]
    public void A_level_that_needs_no_electricity_can_be_bought_while_more_is_used_than_supplied()
    {
        using var game = GameFixture.Start(player => player.Rich().AllAreas());
        // Confirms the starting point: with all areas owned, more is used than supplied, and the
        // balance is negative.
        Assert.True(Hud.GetResidueOxygenValue() < 0);
        var area = AreaEmployeeAttribute.Of("room_1");
        game.OpenArea("room_1");
        // Picks a facility whose next level adds no consumption; such a level makes the deficit no
        // worse and stays for sale.
        game.SelectFacility(area.Facilities.FindIndex(facility => new UpgradeOffer(area, facility).addUpOxygenVal == 0));
        PayShownPrice(game);
    }

    [Fact]
    public void Missing_cash_is_offered_as_a_price_difference_up_to_the_days_limit_but_not_in_the_power_station()
    {
        using var game = GameFixture.Start(player => player.Area("room_1", 3).Cash(0)
            .Today(day => day[DayKey.PriceDifferences(1)] = 4));
        game.OpenArea("power_area");
        game.SelectFacility(0);
        // In the power station the button stays unusable even though the day's limit is not
        // reached yet.
        Assert.False(game.Usable("UpButton"));
        game.Tap("PageLayout/Close", Settle);

        game.OpenArea("room_1");
        game.SelectFacility(0);
        game.Tap("UpButton", Settle);
        game.Tap("consumeButton", 4);
        game.Tap("UpButton");
        // The fifth price difference paid for the step from level 3 to 4. After it the limit is
        // reached and the button is unusable.
        Assert.Equal(4, OwnedLevels("room_1")[0]);
        Assert.False(game.Usable("UpButton"));
    }

    [Theory]
    [InlineData(null)]
    [InlineData("parking_area")]
    public void A_late_reply_raises_the_facility_that_was_paid_for_and_no_other(string? nextPage)
    {
        using var game = GameFixture.Start(player => player.Rich().Area("room_1"));
        var parking = VenueLevels("parking_area");
        game.OpenArea("room_1");
        game.SelectFacility(0);
        // The held replies are released when this block ends, after the page has changed.
        using (game.HoldReplies())
        {
            game.DoubleTap("UpButton");
            Hud.NextAreaOnClick();
            game.Run(Settle);
            if (nextPage != null) game.OpenArea(nextPage);
        }
        game.Run(Settle);
        // The second of the two taps must not send a second request.
        Assert.Single(game.Sent(SocketMessage.Net_upgrade));
        Assert.Equal(2, VenueLevels("room_1")[0]);
        Assert.Equal(parking, VenueLevels("parking_area"));
    }

    [Fact]
    public void A_task_points_at_its_facility_even_where_staff_is_missing()
    {
        using var game = GameFixture.Start(player => player.Rich());
        // The task names its facility by its Line, here that of the last one. The front desk has
        // no staff, yet the page must open on the facilities and not on the hiring.
        Hud.PositionAreaGoto("front_desk", AreaEmployeeAttribute.Of("front_desk").Facilities[^1].Line);
        game.Run(Settle);
        Assert.True(game.Shown("MasterData"));
        Assert.True(TutorialManager.Instance.IsShowingFinger);
        Hud.NextAreaOnClick();
        game.Run(Settle);
        Assert.False(TutorialManager.Instance.IsShowingFinger);
    }

    [Fact]
    public void Facilities_that_take_time_add_it_once_however_often_the_page_opens()
    {
        using var game = GameFixture.Start(player => player.Staff("front_desk", 1), new()
        {
            ChangeTables = tables =>
                tables.Row("SceneAreaItem", tables.Row("SceneAreaFacility", 100100).Int("itemId"))!.Add("profit_type", "3"),
        });
        var desk = AreaEmployeeAttribute.Of("front_desk");
        for (var opening = 0; opening < 2; opening++)
        {
            game.OpenArea("front_desk");
            // Read from the same objects at both openings. If opening the page added the profit to
            // a stored total, a time of 30 with a profit of 5 would show 35 and then 40.
            Assert.Equal((long)(desk.handleTime + desk.Facilities[0].profit), game.Number("factTime/Value"));
            game.Tap("PageLayout/Close", Settle);
        }
    }

    [Fact]
    public void A_production_area_has_no_facility_side_but_lists_its_products()
    {
        using var game = GameFixture.Start(player => player.Area("restaurant", 5));
        game.OpenArea("restaurant");
        Assert.False(game.Shown("SideTabs/Facilities"));
        game.Tap("SideTabs/Production");
        game.Tap("ProductionSide/Products", Settle);
        var listed = game.Texts("ProductItemInformation/Name");
        var recipes = ProductInformationPage.OfArea(game.Player.GetRegion("restaurant")!.RegionId);
        // Recipes without a lock reason must be listed; about locked ones the test says nothing.
        Assert.All(recipes.Where(recipe => recipe.LockReason == ""), recipe => Assert.Contains(recipe.name, listed));
        Assert.False(game.Shown("PageLayout"));
        game.Tap("ProductBrowser/Close", Settle);
        // The page is hidden while the product list covers it and must return to the side from
        // which the list was opened.
        Assert.True(game.Shown("ProductionSide"));
    }

    [Fact]
    public void The_shortcut_leads_from_a_production_areas_page_to_its_view_and_is_hidden_there()
    {
        using var game = GameFixture.Start(player => player.TasksThrough(110));
        game.OpenArea("restaurant");
        game.Tap("productionBtn", 2);
        Assert.False(game.IsOpen<GoodsProperty>());
        Assert.True(game.IsOpen<Production_New>());
        game.Tap("BtnGroup/Employee", Settle);
        // Here the page is opened from within the production view, so a shortcut to that view
        // would lead nowhere new.
        Assert.False(game.Shown("productionBtn"));
    }

    [Fact]
    public void The_zoo_shows_an_areas_hearts_in_its_own_block()
    {
        using var game = GameFixture.Start(player => player.Map(101).Area("grassland_fauna").Rich());
        game.TapArea("grassland_fauna");
        game.Tap("SideTabs/Facilities");
        var before = game.Number("areaInfo_Animal/Greenback/Text");
        game.SelectFacility(0);
        PayShownPrice(game);
        Assert.Equal(AreaEmployeeAttribute.Of("grassland_fauna").curRegularIncome, game.Number("areaInfo_Animal/Greenback/Text"));
        // Compared with the value from before the purchase, so the block must be refreshed while
        // the page stays open.
        Assert.True(game.Number("areaInfo_Animal/Greenback/Text") > before);
    }

    [Fact]
    public void On_the_activity_map_an_area_is_built_hurried_furnished_and_staffed_with_the_activitys_requests()
    {
        using var game = GameFixture.Start(player => player.Map(102).Area("power_area", 12).Rich(), DuringActivity);
        game.TapArea("roulette");
        game.Tap("BuildButton", Settle);
        game.Tap("DiamondButton", 3);
        game.TapArea("roulette");
        game.SelectFacility(0);
        PayShownPrice(game);
        PayShownPrice(game);
        game.Tap("PageLayout/Close", Settle);

        game.TapArea("front_desk");
        game.Tap("notHiring[0]", Settle);
        game.Tap("hireButton[0]", Settle);
        game.Tap("StatisticsButton", Settle);
        game.Tap("EmployeePageButton");
        game.Tap("StaffList/front_desk/Unfold", 0.5f);
        game.Tap("Hire");
        // One employee was hired from the area's page and one from the staff list; both ways must
        // count towards the same total.
        Assert.Equal(2, AreaEmployeeAttribute.Of("front_desk").haveDayShiftSum);
        game.Tap("Dismiss");
        Assert.Equal(1, AreaEmployeeAttribute.Of("front_desk").haveDayShiftSum);
        // The two purchases of the facility must go out as the activity's own request.
        Assert.Equal(2, game.Sent(SocketMessage.Net_activityUpgradeItem).Count);
        Assert.Empty(game.Fired(Msg.RequestRefused));
        game.AssertBalancesMatchServer();
    }

    [Fact]
    public void An_upgrade_during_a_cut_connection_is_paid_once_and_page_and_venue_agree_afterwards()
    {
        using var game = GameFixture.Start(player => player.Rich().Area("room_1"));
        game.TapArea("room_1");
        game.SelectFacility(0);
        // The upgrade is sent, but its reply does not arrive before the connection breaks.
        using (game.HoldReplies())
        {
            game.Tap("UpButton");
            game.DropConnection();
        }
        game.Run(10);
        // Level 2 and not 3: the reconnect may not repeat an upgrade that was already paid for.
        Assert.Equal(2, OwnedLevels("room_1")[0]);
        Assert.Equal(OwnedLevels("room_1"), VenueLevels("room_1"));
        Assert.Equal(2, game.Number("goodsattribute[0]/Level"));
        // A further purchase shows that the page works on with the right price and level after the
        // reconnect.
        PayShownPrice(game);
        Assert.Equal(OwnedLevels("room_1"), VenueLevels("room_1"));
    }

    [Fact]
    public void Missing_diamonds_for_a_facility_lead_to_the_shop()
    {
        using var game = GameFixture.Start(player => player.Diamonds(0).Staff("front_desk", 1));
        game.OpenArea("front_desk");
        game.SelectFacility(AreaEmployeeAttribute.Of("front_desk").Facilities.FindIndex(facility => facility.isDiamondGoods));
        // A facility sold for diamonds has a button of its own skin, which sets it apart from one
        // sold for cash.
        Assert.Equal("violetTallButton", game.Get<FacilityDetails>().levelUpButton.Get<Image>()!.Skin?.Name);
        game.Tap("UpButton", Settle);
        Assert.True(game.IsOpen<Shop>());
        // The lead to the shop replaces the purchase, so no upgrade may be requested.
        Assert.Empty(game.Sent(SocketMessage.Net_upgrade));
    }

    [Fact]
    public void A_hall_of_game_machines_counts_its_machines_and_not_its_lounge()
    {
        using var game = GameFixture.Start(player => player.Map(102).Area("slot_machine", 2), DuringActivity);
        game.OpenArea("slot_machine");
        Assert.Equal(5, game.Number("factMachines/Value"));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(101)]
    [InlineData(102)]
    public void The_page_of_every_area_opens_and_shows_every_facility(int map)
    {
        using var game = GameFixture.Start(player => player.Map(map).AllAreas().Rich(), DuringActivity);
        var areas = AreaEmployeeAttribute.Owned.Where(area => !area.IsProduction);
        // Tests one area of each kind, as rooms and the like would repeat the same page many
        // times.
        foreach (var area in areas.DistinctBy(area => AreaName.KindOf(area.areaName)))
        {
            Hud.GoodsPropertyInit(area.areaName);
            game.Get<GoodsProperty>().ServiceOnClick();
            game.Run(0.5f);
            // Cells without a sprite are spare and do not count; the others must match the
            // facilities one to one.
            Assert.Equal(area.Facilities.Count, game.All<GoodsAttribute>().Count(cell => cell.goodsIco.Sprite != null));
            // Reaching the last cell is the hardest case for a list. Areas without facilities are
            // skipped, since the index would be -1.
            if (area.Facilities.Count > 0) game.SelectFacility(area.Facilities.Count - 1);
            Hud.NextAreaOnClick();
            game.Run(0.5f);
        }
    }

    [Theory]
    [InlineData("24", 0, "Open all day")]
    [InlineData("0", 600, "")]
    [InlineData("7_00|22_30", 419, "Opens at <color=#147A33>07:00 AM</color>")]
    [InlineData("7_00|22_30", 420, "Closes at <color=#147A33>10:30 PM</color>")]
    [InlineData("7_00|22_30", 1351, "Opens at <color=#147A33>07:00 AM</color>")]
    public void Opening_hours_name_the_next_change(string cell, int minuteOfDay, string expected)
    {
        using var game = GameFixture.Start();
        Assert.Equal(expected, AreaHours.NextChange(cell, minuteOfDay));
    }

    [Fact]
    public void An_open_page_keeps_its_opening_hours_up_to_date()
    {
        using var game = GameFixture.StartWithHotel(player => player.Area("bar").Hour(23));
        game.TapArea("bar");
        // Read while the bar is open, at 23:00. The clock then runs until it has passed 23:30,
        // minute 1410, with the page open all the time.
        var before = game.Get<GoodsProperty>().businessHoursTex.Text;

        while (game.Player.MinuteOfDay <= 23 * 60 + 30) game.Player.UpdateTime();
        game.Run(0.1f);

        Assert.StartsWith("Closes at", before);
        Assert.StartsWith("Opens at", game.Get<GoodsProperty>().businessHoursTex.Text);
    }

    /// <summary>
    /// Buys the next level of the selected facility and checks that exactly the shown price is
    /// gone. The button must be visible and the player able to pay.
    /// </summary>
    static void PayShownPrice(GameFixture game)
    {
        // Price and balance are read first, because after the tap the button shows the price of
        // the next level.
        var price = game.Number("UpButton/Price");
        var before = Money(game);
        game.Tap("UpButton");
        Assert.Equal(before - price, Money(game));
    }

    /// <summary>Cash and diamonds, without the earnings and wages that may be booked at any moment.</summary>
    static long Money(GameFixture game)
    {
        // Adds up all that was booked since the start. In the first message args[2] gives the
        // direction, 1 for income and anything else for a payment; the second brings only income.
        // The casts need the amounts to be floats. The price of an upgrade must not come through
        // these messages, or it would cancel itself out.
        var booked = game.Fired(Msg.IncomeOrPaySuccess).Sum(args => (float)args[1] * (args[2] is 1 ? 1 : -1))
            + game.Fired(Msg.ImmediaIncomeSuccess).Sum(args => (float)args[1]);
        // Cash and diamonds are added so that a price in either currency shows up. With 1000 cash,
        // 50 earned and 20 paid in wages, the cash is 1030 and booked is 30, which gives 1000
        // again.
        return game.Map.CashNum + game.Player.m_diamondNum - (long)booked;
    }
}

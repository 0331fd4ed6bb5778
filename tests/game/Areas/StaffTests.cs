/*
 * Follows staff through hiring, replacement, dismissal and quitting, in the talent market, the
 * area page, the management window and the old employee page. Tests prepare a player, sometimes
 * change the game's tables before the start, tap through the windows and then compare cash, wages,
 * staff lists and the hire marker with the area's data. Several also break the connection or act
 * on the server, to see that the windows catch up. OpenMarket leads to the offers of an area and
 * HireFirst takes the first of them; WaitForFaceBehindDesk checks that the person hired really
 * appears in the venue.
 */
using System.Numerics;
using Manager;
using Quarnel.Rules;
using Tutorial;
using static Quarnel.Game.Tests.AreaSteps;
using static Quarnel.Game.Tests.CasinoSetup;

namespace Quarnel.Game.Tests;

public sealed class StaffTests
{
    /// <summary>
    /// Largest distance from the centre of the front desk at which a person still counts as
    /// standing there.
    /// </summary>
    const float DeskRadius = 6;

    [Fact]
    public void The_first_receptionist_is_hired_at_the_first_hire_price_and_the_marker_goes()
    {
        using var game = GameFixture.Start(player => player.Cash(1000));
        Assert.True(game.HasHireMarker("front_desk"));
        game.TapArea("front_desk");
        game.Tap("EmployeeItem[0]/notHiring", Settle);
        // Name and price are read now because a successful hire closes the market.
        var name = game.Text("talentMarketItem[1]/Name[0]");
        var price = game.Number("talentMarketItem[1]/hireButton/Price");
        // Tapped twice to show that one offer is paid for once and brings one person: the cash
        // falls by a single price and the staff list holds a single name.
        game.DoubleTap("talentMarketItem[1]/hireButton");
        game.Run(Settle);

        Assert.Equal(1000 - price, game.Map.CashNum);
        Assert.Equal([name], new StaffGroup([AreaEmployeeAttribute.Of("front_desk")]).People.Select(person => person.Name));
        Assert.False(game.HasHireMarker("front_desk"));
        Assert.True(Hud.GetPageStateNull());
        WaitForFaceBehindDesk(game);

        // Only the first hire is cheap.
        OpenMarket(game, "front_desk");
        var talent = Hud.jobMarketInterfacaData.talentsIdList[0];
        // The expected price comes from the role itself, without the reduction of the first hire.
        // The person taken before, at index 1, is still listed but marked as hired.
        Assert.Equal(new StaffMember(talent.Role).Price, game.Number("talentMarketItem[0]/hireButton/Price"));
        Assert.True(game.Shown("talentMarketItem[1]/Hired"));
    }

    /// <summary>
    /// With 0 the test fills an empty place; with 1 it replaces the person already there.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_hire_or_replacement_whose_reply_is_lost_shows_in_the_venue_after_the_reconnect(int staff)
    {
        using var game = GameFixture.Start(player => player.Rich().Staff("front_desk", staff));
        game.TapArea("front_desk");
        game.Tap("SideTabs/Staff");
        if (staff > 0) game.Tap("haveBeenHiring[0]");
        game.Tap(staff > 0 ? "Replace" : "notHiring[0]", Settle);
        // The connection has to drop while the replies are still held back. The server has then
        // carried out the hire, but its answer does not reach the game, which must learn of it
        // from the reconnect.
        using (game.HoldReplies())
        {
            game.Tap("hireButton[0]");
            game.DropConnection();
        }
        game.Run(10);

        Assert.False(game.IsOpen<TalentMarketPage>());
        Assert.False(game.HasHireMarker("front_desk"));
        game.Tap("PageLayout/Close", Settle);
        WaitForFaceBehindDesk(game);
        // The server has already taken the price, so the balances only agree if the reconnect
        // brought the new cash along with the new employee.
        game.AssertBalancesMatchServer();
    }

    [Fact]
    public void The_market_for_a_successor_closes_when_the_unpaid_employee_has_quit()
    {
        using var game = GameFixture.Start(player => player.Rich().Staff("front_desk", 2));
        game.OpenArea("front_desk");
        game.Tap("SideTabs/Staff");
        game.Tap("haveBeenHiring[1]");
        game.Tap("Replace", Settle);
        Assert.True(game.IsOpen<TalentMarketPage>());

        var area = AreaEmployeeAttribute.Of("front_desk");
        // A round empties the cash, moves the start of the pay period back by 60 and asks for the
        // wages. The loop ends as soon as one of the two has quit; the limit of three rounds keeps
        // a failure from running forever and leaves it to the check below.
        for (var wages = 0; wages < 3 && area.Staff.Count == 2; wages++)
        {
            game.OnServer(player =>
            {
                player.Venue.Cash = 0;
                player.Venue.GetArea(area.id).Pay.Since -= 60;
            });
            game.Send(SocketMessage.Net_pay, $"{area.id}");
        }
        game.Run(Settle);
        Assert.Single(area.Staff);
        // Only the market closes, because its purpose has gone. The area page beneath it stays
        // open.
        Assert.False(game.IsOpen<TalentMarketPage>());
        Assert.True(game.IsOpen<GoodsProperty>());
    }

    [Fact]
    public void The_page_of_the_kitchen_says_that_cooks_get_no_wage()
    {
        // Three cooks are employed, so the missing total cannot come from an empty kitchen.
        using var game = GameFixture.Start(player => player.Staff("restaurant", 3));
        game.OpenArea("restaurant");
        Assert.Equal(("None", "None"), (game.Text("factWage/Value"), game.Text("factWages/Value")));
    }

    [Fact]
    public void Replacing_the_first_cook_uses_up_the_price_of_the_first_hire()
    {
        using var game = GameFixture.Start(player => player.Rich());
        game.OpenArea("restaurant");
        // A replacement counts as the first hire: the market offers the initial price in the first
        // round and no longer in the second. The kitchen has a cook from the start, so there is
        // someone to replace.
        foreach (var isFirst in (bool[])[true, false])
        {
            game.Tap("haveBeenHiring[0]");
            game.Tap("Replace", Settle);
            Assert.Equal(isFirst, Hud.jobMarketInterfacaData.initialPrice);
            HireFirst(game);
        }
    }

    [Fact]
    public void A_full_kitchen_has_a_place_by_ad_a_replacement_and_a_dismissal_and_all_windows_agree_on_the_wages()
    {
        // Cooks normally get no wage, so the table is given a settlement price; without it there
        // would be no totals to compare. The five cooks fill the places that exist before the ad.
        using var game = GameFixture.Start(
            player => player.Rich().TasksThrough(110).Staff("restaurant", 5),
            new() { ChangeTables = tables => tables.Row("SceneAreaStaffSpecies", 1014)!.Add("settlement_price", "200") });
        var kitchen = AreaEmployeeAttribute.Of("restaurant");
        game.Tap("ProductionButton", 2);
        game.Tap("BtnGroup/Employee", Settle);
        game.Tap("ExtraPlace");
        game.WatchAd();
        game.Run(0.5f);
        Assert.False(game.Shown("ExtraPlace"));
        // Index 5 is the sixth place, the one that the ad has just opened.
        game.Tap("EmployeeItem[5]/notHiring", Settle);
        HireFirst(game);
        Assert.Equal(6, kitchen.haveDayShiftSum);

        game.Tap("BtnGroup/Employee", Settle);
        // Noted before the replacement, since the new person takes over the same index in the
        // list.
        var weakest = kitchen.Staff[0].roleId;
        game.Tap("EmployeeItem[0]/haveBeenHiring", 0.5f);
        game.Tap("Replace", Settle);
        HireFirst(game);
        Assert.NotEqual(weakest, kitchen.Staff[0].roleId);
        // The event names the area, the index of the place and the new role as text. Single also
        // demands that it was fired just once, for the replacement.
        Assert.Equal(["restaurant", 0, $"{kitchen.Staff[0].roleId}"], Assert.Single(game.Fired(Msg.ReplaceModelEvent)));
        Assert.Equal(new StaffMember(kitchen.Staff[0].roleId).Name, game.Text("Employee/Name"));
        Assert.Equal(6 * kitchen.daySettlementPrice, game.Number("factWages/Value"));
        game.Tap("PageLayout/Close", Settle);
        game.Tap("Controls/Close", 2);

        game.Tap("StatisticsButton", Settle);
        game.Tap("EmployeePageButton");
        game.Tap("StaffList/restaurant/Unfold", 0.5f);
        Assert.Equal("Fully staffed", game.Text("Hire/Reason"));
        game.Tap("Dismiss");
        // One dismissal leaves five wages: at 200 each the text is "1,000/day". It has to appear
        // twice here, and once more on the statistics page.
        var wages = $"{5 * kitchen.daySettlementPrice:#,0}/day";
        Assert.Equal([wages, wages], game.Texts("factWages/Value"));
        game.Tap("StatisticalDataPageButton", Settle);
        Assert.Equal(wages, game.Text("factWages/Value"));
    }

    [Fact]
    public void The_management_window_hires_until_the_open_places_are_taken_and_dismissing_all_brings_the_marker_back()
    {
        // Must pay for two hires and leave too little for a third: after the first dismissal a
        // place is free again, and Hire still has to be unusable.
        const int TwoHires = 2460;
        using var game = GameFixture.Start(player => player.Cash(TwoHires));
        game.Tap("StatisticsButton", Settle);
        game.Tap("EmployeePageButton");
        game.Tap("StaffList/front_desk/Unfold", 0.5f);
        // Worked out before the taps from the price then shown, so the second hire has to cost the
        // same as the first.
        var cash = game.Map.CashNum - 2 * game.Number("Hire/Price");
        game.Tap("Hire");
        game.Tap("Hire");
        Assert.Equal(cash, game.Map.CashNum);
        Assert.Equal("2/3", game.Text("EmployeePageManagementItem/factStaff/Value"));
        // Two of three places are taken, but the third is not open yet, so it is the place and not
        // the cash that the reason names.
        Assert.Equal("Open another place first", game.Text("Hire/Reason"));

        game.Tap("Dismiss");
        Assert.False(game.Usable("Hire"));
        game.Tap("Dismiss");
        Assert.False(game.Usable("Dismiss"));
        // The marker returns only when nobody is left at the desk, which is also when Dismiss
        // stops working.
        Assert.True(game.HasHireMarker("front_desk"));
        game.Tap("EmployeePageManagementItem/Go", Settle);
        Assert.Equal("front_desk", game.Get<GoodsProperty>().areaName);
    }

    [Fact]
    public void Missing_cash_for_a_hire_is_offered_as_a_price_difference_up_to_the_days_limit()
    {
        // Four price differences are already used today. The one bought below is the fifth and
        // reaches the limit.
        using var game = GameFixture.Start(player => player.Cash(0).Today(day => day[DayKey.PriceDifferences(1)] = 4));
        OpenMarket(game, "front_desk");
        // Without cash this tap hires nobody and brings up the offer of the difference.
        // consumeButton pays it, and the second tap on the same offer then makes the hire.
        HireFirst(game);
        game.Tap("consumeButton", 4);
        HireFirst(game);
        Assert.Equal(1, AreaEmployeeAttribute.Of("front_desk").haveDayShiftSum);
        OpenMarket(game, "front_desk");
        // With no cash and no price difference left for the day, the offer can no longer be
        // tapped.
        Assert.False(game.Usable("talentMarketItem[1]/hireButton"));
    }

    [Fact]
    public void The_market_is_renewed_by_an_ad_and_for_free_once_its_countdown_has_ended()
    {
        using var game = GameFixture.Start(player => player.Rich());
        OpenMarket(game, "front_desk");
        game.Tap("TalentMarketPage/Refresh");
        game.WatchAd();
        game.Run(0.5f);
        // The renewal must be asked for once and not be refused; a second request would make
        // Single fail.
        Assert.Single(game.Sent(SocketMessage.Net_JobMarket, "1001", "2"));
        Assert.Empty(game.Fired(Msg.RequestRefused));

        // Being away for all but 30 seconds of the countdown leaves it running on return: with 600
        // seconds to go, the player is away for 570. The ad is still needed then, and skipping the
        // last 30 makes the renewal free.
        game.Restart(awaySeconds: Hud.jobMarketInterfacaData.surplusTime - 30);
        game.CollectOfflineEarnings();
        OpenMarket(game, "front_desk");
        Assert.True(game.Shown("Refresh/Ad"));
        game.Skip(30);
        Assert.Equal("Free", game.Text("TalentMarketPage/Refresh"));
        game.Tap("TalentMarketPage/Refresh");
        // The free renewal starts a new countdown, so the next one costs an ad again.
        Assert.True(game.Shown("Refresh/Ad"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_reconnect_during_the_markets_ad_does_not_lose_the_ad(bool isBackBeforeItsEnd)
    {
        using var game = GameFixture.Start(player => player.Rich());
        OpenMarket(game, "front_desk");
        // This keeps the list itself and not a copy, so the comparison at the end relies on the
        // renewal putting a new list in its place.
        var offer = Hud.jobMarketInterfacaData.talentsIdList;
        game.Tap("TalentMarketPage/Refresh");
        // A dropped connection comes back by itself while the ad is running. A cut one stays away
        // until it is restored after the ad, so the reward is earned offline.
        if (isBackBeforeItsEnd) game.DropConnection();
        else game.CutConnection();
        game.WatchAd();
        if (!isBackBeforeItsEnd) game.RestoreConnection();
        game.Run(1);

        Assert.NotEqual(offer, Hud.jobMarketInterfacaData.talentsIdList);
        Assert.True(game.IsOpen<TalentMarketPage>());
    }

    [Fact]
    public void The_old_layout_with_table_staffing_hires_one_person_per_table_and_keeps_the_last()
    {
        using var game = GameFixture.Start(player => player.Rich().Map(2).Area("restaurant"), new()
        {
            ChangeTables = tables =>
            {
                // These changes switch the restaurant to staffing by tables: a level whose
                // description mentions a dining table is marked 1, the others 0.
                tables.Row("SceneArea", 2014)!.Add("staff_check", "1");
                foreach (var level in tables.Rows("SceneAreaItemLvModel"))
                    level.Add("table_dec", level.GetValue("des").Contains("dining_table") ? "1" : "0");
            },
        });
        var restaurant = AreaEmployeeAttribute.Of("restaurant");
        Hud.isOldEmployeePageManagInterface = true;
        game.OpenArea("restaurant");
        // The marker has to stay until the last place is filled, so it is checked before each
        // hire. The loop ends when Hire becomes unusable.
        while (game.Usable("EmployeePage/Hire"))
        {
            Assert.True(game.HasHireMarker("restaurant"));
            game.Tap("EmployeePage/Hire");
        }
        Assert.Equal(restaurant.clickMaxSum, restaurant.haveDayShiftSum);
        Assert.False(game.HasHireMarker("restaurant"));
        while (game.Usable("Dismiss")) game.Tap("Dismiss");
        // Dismiss stops at one person on this page, while the management window lets the last one
        // go too.
        Assert.Equal(1, restaurant.haveDayShiftSum);
    }

    [Fact]
    public void The_old_layout_points_once_at_the_hire_button_of_an_understaffed_chip_room()
    {
        using var game = GameFixture.Start(player => player.Rich().Map(102).Area("chip_room"), DuringActivity with
        {
            ChangeTables = tables =>
            {
                // The chip room gets the staff columns of another area's row, so that it has
                // places to fill and counts as understaffed.
                var (chipRoom, desk) = (tables.Row("SceneAreaNumber", 102009)!, tables.Row("SceneAreaNumber", 102001)!);
                foreach (var column in (string[])["staff_max", "staff_id"]) chipRoom.Add(column, desk.GetValue(column));
            },
        });
        Hud.isOldEmployeePageManagInterface = true;
        // The same visit is made twice. The finger may appear only the first time, and moving on
        // to the next area has to take it away.
        foreach (var isFirstVisit in (bool[])[true, false])
        {
            game.TapArea("chip_room");
            game.Run(Settle);
            Assert.Equal(isFirstVisit, TutorialManager.Instance.IsShowingFinger);
            Hud.NextAreaOnClick();
            game.Run(Settle);
            Assert.False(TutorialManager.Instance.IsShowingFinger);
        }
    }

    [Fact]
    public void Every_kind_of_staff_has_three_more_people_than_any_map_has_places()
    {
        using var game = GameFixture.Start();
        var tables = ExcelDataHelper.Instance.Data;
        // One clothes name for each person in the staff table; counting equal names tells how many
        // people there are of a kind.
        var clothes = tables.Rows("StaffList").Select(row => new StaffMember(row.Int("id")).Appearance!.GetValue("role_pic"));
        // Places are added up per map and kind, because areas that share a kind on one map draw on
        // the same people. Two such areas with 3 and 5 places need at least 3 + 5 + 3 = 11 people.
        var kinds = tables.Rows("SceneArea").Where(area => area.GetValue("staff_type") != "none")
            .GroupBy(area => (Map: area.Int("scene_id"), Kind: area.GetValue("staff_type")));
        Assert.All(kinds, kind => Assert.InRange(
            clothes.Count(name => name == $"{kind.Key.Kind}Clothes"),
            kind.Sum(area => tables.Row("SceneAreaNumber", area.Int("id")).Int("staff_max")) + 3, int.MaxValue));
    }

    /// <summary>
    /// Needs a free place in the area, since it taps the first one that is not filled.
    /// </summary>
    static void OpenMarket(GameFixture game, string area)
    {
        Hud.GoodsPropertyInit(area, isGotoEmployees: 1);
        game.Run(Settle);
        game.Tap("notHiring[0]", Settle);
    }

    static void WaitForFaceBehindDesk(GameFixture game)
    {
        // The head belongs to the role in the first place, so the list must not be empty. A figure
        // without a head part is passed over, and a name that merely begins with the role's head
        // counts as a match.
        var head = new StaffMember(AreaEmployeeAttribute.Of("front_desk").Staff[0].roleId).Appearance!.GetValue("role_head");
        var desk = game.Venue.GetRegionCentreByName("front_desk");
        game.WaitUntil(() => game.All<Appearance>().Any(person =>
            person.MoveTranHead?.Name.StartsWith(head) == true
            && Vector3.Distance(person.Transform.Position, desk) < DeskRadius), 30);
    }

    /// <summary>
    /// Works on an open market. When the cash is short the same tap leads to the price difference
    /// instead of a hire.
    /// </summary>
    static void HireFirst(GameFixture game) => game.Tap("hireButton[0]", Settle);
}

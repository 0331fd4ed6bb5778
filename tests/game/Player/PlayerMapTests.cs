/*
 * Checks the client's model of a map: building sites, rooms, staff, orders and the earnings of an
 * absence. Most tests send a request through PlayerPair, which applies the server's answer to the
 * player state, and then read that state or the recorded bus messages. Others apply a server
 * message directly to reach a case the test server would not produce by itself. Build prepares a
 * room under construction, which is finished after 600 seconds.
 */
using Manager;
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;
using static Quarnel.Server.Tests.TestTables;

namespace Quarnel.Game.Tests;

public sealed class PlayerMapTests : IDisposable
{
    readonly PlayerPair pair = new();

    public void Dispose() => pair.Dispose();

    [Fact]
    public void A_building_site_opens_when_its_time_is_over_and_is_announced_once()
    {
        Build();
        // The second argument is the remaining building time in seconds: 600 when the site is
        // started and 0 once the 601 seconds below have passed. BuildRegion fires only at the end.
        Assert.Equal(["room_1", 600.0], pair.ArgumentsOf(Msg.UnlockRegionSuccess).Single());
        Assert.Empty(pair.ArgumentsOf(Msg.BuildRegion));
        var room = pair.Player.GetRegion("room_1")!;
        Assert.Equal((false, 0), (room.IsReady, room.TotalIncome()));

        pair.Messages.Clear();
        pair.Pass(601);
        Assert.Equal(["room_1", 0.0], pair.ArgumentsOf(Msg.UnlockRegionSuccess).Single());
        Assert.Equal([$"{Room}", 1, "room_1"], pair.ArgumentsOf(Msg.BuildRegion).Single());
        // The room starts with one facility; unbought facilities do not count towards tasks.
        var items = pair.ArgumentsOf(Msg.UpdateTask).Where(args => args[0] is ConditionType.ItemAmount);
        Assert.Equal([ConditionType.ItemAmount, "1010301", 1], items.Single());
        Assert.True(room.IsReady);
        // The finished room must be part of the map's total as well, so the total is compared with
        // the sum over the regions.
        Assert.Equal(pair.Map.RegionDatas.Sum(region => region.TotalIncome()), pair.Map.TotalIncome);
    }

    [Fact]
    public void Occupied_and_dirty_rooms_are_announced_on_the_bus()
    {
        pair.Server.Tables.Row("SceneArea", Room)!.Add("room_capacity", "2");
        Build();
        pair.Pass(601);
        var map = pair.Map;
        // The room holds two, so a party of three gets an empty name and a party of two gets
        // room_1. With checkIn the call also occupies the room, which is why the same question on
        // the next line finds nothing.
        Assert.Equal(("", "room_1"), (map.GetReadyRoomName(3, checkIn: true), map.GetReadyRoomName(2, checkIn: true)));
        Assert.Equal("", map.GetReadyRoomName(2, checkIn: true));
        map.CheckOut("room_1");
        map.DirtyRoom("room_1");
        Assert.Empty(map.GetReadyRoomDatas());
        // Checking out is not enough while the room is dirty. It becomes ready again only after
        // the cleaning has been both started and finished.
        map.ClearRoom("room_1");
        map.ClearRoomFinish("room_1");
        Assert.Single(map.GetReadyRoomDatas());
        Assert.Equal([1, 0, 0], pair.ArgumentsOf(Msg.UpdateUsedRoomNum).Select(args => args[0]));
        Assert.Equal([true, false], pair.ArgumentsOf(Msg.ShowCleanEvent).Select(args => args[0]));

        // A map update from the server does not check guests out.
        map.CheckIn("room_1");
        // Asking for the map the player is already on brings a fresh map update, and the room
        // occupied just before must stay occupied.
        pair.Ask(Net_changeMap, "1");
        Assert.Empty(pair.Map.GetReadyRoomDatas());
    }

    [Fact]
    public void An_update_for_another_map_leaves_the_current_one_alone()
    {
        pair.Ask(Net_GetOrderData, "1", "1");
        var orders = pair.Map.orderData.Count;
        ServerMessages.Apply(new KeyedUpdates([new OrdersChanged(new OrderListRecord { Map = 2 })]).ToFields());
        // This change names position 0 of map 2. Applied without regard to the map, it would
        // overwrite the first order of the current one with id 7.
        ServerMessages.Apply(new KeyedUpdates([new OrderChanged(2, 0, 7, 0)]).ToFields());
        Assert.Equal(orders, pair.Map.orderData.Count);
        Assert.NotEqual("7", pair.Map.orderData[0].orderId);
    }

    [Fact]
    public void A_missing_production_area_has_level_0()
    {
        Assert.Equal(0, pair.Player.GetProductionAreaMaxLevel());
        pair.Ask(Net_testerCommand, "AddCash||5000");
        pair.Ask(Net_upgrade, $"{Restaurant}", "0");
        Assert.Equal(1, pair.Player.GetProductionAreaMaxLevel());
        // The empty map record takes the restaurant away again, so the level must fall back from 1
        // to 0 instead of keeping the last value.
        ServerMessages.Apply(new MapChanged(new MapRecord { Id = 1 }, new RecipesRecord()).ToFields());
        Assert.Equal(0, pair.Player.GetProductionAreaMaxLevel());
    }

    [Fact]
    public void Staff_counts_can_be_raised_without_the_server()
    {
        pair.Server.Tables.Row("SceneAreaNumber", Restaurant)!.Add("customer_num", "4");
        pair.Map.UpdateEmployNum($"{Restaurant}", 2, 1);
        var restaurant = pair.Player.GetRegion("restaurant")!;
        // The capacity of 8 is the two day employees times customer_num 4; the night employee does
        // not count at this time of day.
        Assert.Equal((2, 1, 8), (restaurant.m_dayEmployeeNum, restaurant.m_nightEmployeeNum, pair.Map.CurrentCapacity));
    }

    [Fact]
    public void The_tables_may_load_after_login()
    {
        var tables = ExcelDataHelper.Instance.Data;
        ExcelDataHelper.Instance.Data = new ExcelData();
        pair.Disconnect();
        // Dropping the player state makes the login build it anew with empty tables. Once the
        // tables are set, the same state must find the restaurant without another login.
        GlobalDataManater.Drop();
        pair.Connect();
        Assert.Null(pair.Player.GetRegion("restaurant"));
        ExcelDataHelper.Instance.Data = tables;
        Assert.Equal($"{Restaurant}", pair.Player.GetRegion("restaurant")?.RegionId);
        Assert.True(pair.Map.TotalIncome > 0);
    }

    [Fact]
    public void An_absence_reports_its_earnings_and_dismissed_staff()
    {
        pair.Ask(Net_SaveToturial, "0", "13");
        pair.Ask(Net_employ, "0", "1015");
        pair.Disconnect();
        pair.PassIdle(7200);
        pair.Connect();
        var away = pair.Map.OfflineDatas.Single();
        Assert.Equal((7200, true), (away.OfflineSeconds, pair.Map.IsShowOffline));
        // The cash is income less pay, times 10 and cut to a whole number; the pay is reported
        // separately with the same factor.
        Assert.Equal((long)((pair.Map.TotalIncome - pair.Map.EmployeePay) * 10), away.offlineCashNum);
        Assert.Equal((pair.Map.EmployeePay * 10, 2), (away.offlinePay, pair.Map.OfflineTimeHour));
        // The record stays unclaimed; receiving it again does not dismiss staff twice.
        pair.Disconnect();
        pair.Connect();
        Assert.Equal((1, 1), (pair.Map.OfflineDatas.Count, pair.Map.TotalEmployNum()));
    }

    [Fact]
    public void Switching_accounts_clears_the_previous_state()
    {
        // The first account leaves room_1 behind in the client state. The second account never
        // built it, so finding it after the login would mean that state had leaked.
        Build();
        pair.Disconnect();
        pair.Connect("another-account-of-theirs");
        Assert.Null(pair.Player.GetRegion("room_1"));
    }

    /// <summary>
    /// Leaves room_1 as a building site, not as a finished room; callers that need it ready must
    /// let more than 600 seconds pass. The power room has to come before the unlock request.
    /// </summary>
    void Build()
    {
        pair.Server.WithPlayer(me => me.Materials[6001] = 2);
        // Building requires electricity.
        pair.Ask(Net_upgrade, $"{PowerRoom}", "100200");
        pair.Ask(Net_unlockRegion, $"{Room}");
    }
}

/*
 * Plays upgrades, previews, id lookups and facility animations in a started game and checks the
 * outcome twice: in the layout lists, which hold levels and positions, and in the scene models
 * built from them. Each test starts and disposes its own GameFixture, and calls to singletons such
 * as DataManager.Instance come after that start. Assertions between two game.Run calls look at one
 * moment of an animation, so the run lengths belong to what is tested. Levels passed to the
 * upgrade calls are one below the ModelLevel that results: 8 gives 9.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class MapFacilityTests
{
    [Fact]
    public void An_upgraded_facility_lands_with_all_its_parts_in_place()
    {
        using var game = GameFixture.Start();
        var item = game.Item("restaurant", "DiningTable");
        // The model is matched to its layout entry by position, since a region can hold several
        // models of one kind. Single also proves that exactly one model stands there.
        var old = game.Models("restaurant").Single(model => model.StartPosition == item.StartPosition[0]);
        // With upgrade false and level 99 the result is an empty id; the real upgrade below must
        // return an id.
        Assert.Equal("", DataManager.Instance.GetModelUpgradeID(item, upgrade: false, 99, doAnim: false));
        Assert.NotEqual("", DataManager.Instance.GetModelUpgradeID(item, upgrade: true, 8, doAnim: false));
        game.Run(0.05f);

        Assert.False(old.IsAlive());
        Assert.Equal(9, game.Layout.MapItemDetails["restaurant"][0].ModelLevel);
        var created = game.Models("restaurant").Single(model => model.StartPosition == item.StartPosition[0]);
        // The resting places are recorded 0.05 seconds after the upgrade, before the parts have
        // moved, and serve as the expected end state.
        var (rest, chair) = (Places(), created.Transform.FindDeep("seat_1")!);
        game.Run(0.2f);
        // At 0.25 seconds the seat hangs below another parent than its model, so the animation
        // really is under way when the end state is compared later.
        Assert.NotEqual(created.Transform, chair.Parent);
        Assert.NotNull(created.yanwu);
        game.Run(2.2f);
        // At 2.45 seconds the places must match exactly. Because the path is part of the
        // comparison, a part that returns to its position but not to its parent fails too.
        Assert.Equal(rest, Places());
        Assert.Null(created.yanwu);
        Assert.True(created.Get<MeshCollider>()!.Enabled);

        // Inactive parts are included, so the list has the same members whether or not the
        // animation hides some of them.
        List<(string, Vector3)> Places() => [.. created.Object.GetAllBelow<MeshRenderer>(includeInactive: true)
            .Select(part => (part.Transform.Path, part.Transform.Position))];
    }

    [Fact]
    public void A_facility_can_be_previewed_and_adds_its_move_points_when_bought()
    {
        using var game = GameFixture.Start(player => player.Area("room_1", 1));
        var item = game.Item("front_desk", "LobbySofa");
        // With upgrade false and a level that exists, the call shows a see-through preview and
        // leaves the bought level at 0.
        DataManager.Instance.GetModelUpgradeID(item, upgrade: false, 1, doAnim: false);
        Assert.Contains("LobbySofa", game.Kinds("front_desk"));
        var ghost = game.Models("front_desk").Single(model => model.Kind == "LobbySofa");
        Assert.True(ghost.Get<MeshRenderer>()!.SharedMaterials[0].Color.A < 1);
        // Ending the highlight also removes the preview model, so the purchase below starts from a
        // region without a sofa.
        Utils.SceneHelper.Instance.DisableHightLight();
        Assert.DoesNotContain("LobbySofa", game.Kinds("front_desk"));
        Assert.Equal(0, game.Item("front_desk", "LobbySofa").ModelLevel);

        // Counted after the preview is gone, so that the increase can only come from the purchase.
        var points = game.Layout.MovePointDetails["front_desk"].Count;
        DataManager.Instance.GetModelUpgradeID(item, upgrade: true, 1, doAnim: true);
        Assert.Contains("LobbySofa", game.Kinds("front_desk"));
        Assert.True(game.Layout.MovePointDetails["front_desk"].Count > points);
    }

    [Fact]
    public void Related_items_appear_at_the_level_of_their_facility()
    {
        using var game = GameFixture.Start();
        var region = DataManager.Instance.mapInfo.SaveRegionInfo.Find(region => region.RegionName == "restaurant")!;
        var (table, stool) = (region.MapItemData[0], game.Item("bar", "VQ1_G_gaojiaodeng"));
        // The table gets level 5 while the stools below keep level 1. The model created for the
        // stools then shows whose level was used.
        table.ModelLevel = 5;
        // The key is made from the table's position and is what ties a related item to its owner.
        var key = LayoutText.RelationKey(LayoutText.Vector(table.StartPosition));
        // The second stool stands 0.05 from the first and the third a whole unit away, which tests
        // how close two move points may be.
        foreach (var x in (float[])[20, 20.05f, 21])
            region.MapItemData.Add(new()
            {
                ModelType = stool.ModelType,
                ItemID = stool.ItemID,
                ModelKeyID = stool.ModelKeyID,
                ModelLevel = 1,
                StartPosition = LayoutText.FormatPosition(new(x, 0, 40)),
                RelationID = key,
                RegionName = "restaurant",
            });
        DataManager.Instance.GetRelationItem(table, addMovePoint: true, isLock: false, doAnim: true);
        var seats = game.Models("restaurant").Where(model => model.RelationID == key);
        // One distinct name, the 02 model, means that the stools took the table's level and not
        // their own level 1.
        Assert.Equal(["VQ1_G_gaojiaodeng02(Clone)"], seats.Select(model => model.Name).Distinct());
        // Move points are stored with the map's shift subtracted, while the layout text above
        // holds unshifted positions.
        var shift = ModelManager.GetMapShiftPos();
        var points = game.Layout.MovePointDetails["restaurant"]
            .Where(point => point.ModelType == (int)NPCPointType.BarChairPoint && point.RelationID == key);
        Assert.Contains(points, point => point.StartPosition[0] == new Vector3(20, 0, 40) - shift);
        Assert.Contains(points, point => point.StartPosition[0] == new Vector3(21, 0, 40) - shift);
        // The stool at 20.05 gets no point of its own, because the one at 20 is too near.
        Assert.DoesNotContain(points, point => point.StartPosition[0] == new Vector3(20.05f, 0, 40) - shift);
    }

    [Fact]
    public void Facilities_are_found_by_each_kind_of_id()
    {
        using var game = GameFixture.Start(player => player.Area("room_1", 1));
        var place = game.Layout.MapItemDetails["room_1"].IndexOf(game.Item("room_1", "Desk"));
        // A facility id is the area number times 100 plus the place in the area's list, so place 3
        // of area 1011 is 101103.
        var (id, item) = (1011 * 100 + place, game.Layout.MapItemDetails["room_1"][place]);
        var model = game.Venue.GetModelBySceneAreaFacilityID(id)!;
        Assert.Equal("Desk", model.Get<Model>()!.Kind);
        Assert.Equal(item.StartPosition[0], game.Venue.GetModelPosition(id));
        Assert.Equal(id, game.Venue.GetSceneAreaFacilityID(item));
        Assert.Equal(id, game.Venue.GetSceneAreaFacilityID(model.Transform, "room_1"));
        // The next point of a facility is the last child of its model, so the order of the
        // children matters.
        Assert.Same(model.Transform.Children[^1].Object, game.Venue.GetNextPointBySceneAreaFacilityID(id));
        // The two lookups by relation take a number, so they can be tried only when the model's
        // key is one.
        if (int.TryParse(model.Get<Model>()!.Key, out var relation))
        {
            Assert.Equal(id, game.Venue.GetSceneAreaFacilityID(relation, 1011));
            Assert.Equal(item.ItemID, game.Venue.GetModelItemID(relation));
        }

        // The kitchen and the restaurant share their facility ids.
        Assert.Equal(101403, game.Venue.GetSceneAreaFacilityID(game.Layout.MapItemDetails["kitchen"][3]));
        Assert.Null(game.Venue.GetModelBySceneAreaFacilityID(1022 * 100));
        Assert.Null(game.Venue.GetModelBySceneAreaFacilityID(5));
        // The place 99 only has to be survived without an exception. The next call buys place 2 at
        // level 2, which raises that entry to ModelLevel 3 in both areas.
        game.Venue.BuyOrderAreaModel(101499, 1);
        game.Venue.BuyOrderAreaModel(101402, 2);
        Assert.Equal([3, 3], new[] { "restaurant", "kitchen" }.Select(area => game.Layout.MapItemDetails[area][2].ModelLevel));
    }

    [Fact]
    public void The_order_area_upgrades_one_facility_at_a_time()
    {
        using var game = GameFixture.Start();
        var finished = 0;
        MsgDispatcher.GetInstance().Fired += (name, _) => finished += name == Msg.OrderAreaLevelChangeFinish ? 1 : 0;
        var kitchen = game.Layout.MapItemDetails["kitchen"];
        game.Venue.OrderAreaLevelChange(4, doAnim: true);
        game.Run(0.5f);
        // Half a second in, at least one kitchen facility is upgraded and at least one is not,
        // which rules out an upgrade of all at once.
        Assert.InRange(kitchen.Count(item => item.ModelLevel == 5), 1, kitchen.Count - 1);
        // The steps take 0.15 seconds per kitchen facility. With ten of them this run ends at 0.5
        // + 0.3 + 1.5 + 1.2 - 0.6 = 2.9 seconds, still before the finish message, and the next run
        // ends at 3.2, after it.
        game.Run(0.3f + 0.15f * kitchen.Count + 1.2f - 0.6f);
        Assert.Equal(0, finished);
        game.Run(0.3f);
        Assert.Equal(1, finished);
        Assert.All(kitchen.Concat(game.Layout.MapItemDetails["restaurant"]), item => Assert.Equal(5, item.ModelLevel));

        // While the production view is open, an upgrade on the server plays the same animation.
        game.Player.IsOpenProduct = true;
        SocketManager.instance.SendMsg([SocketMessage.Net_upgrade, "1014", "0"]);
        game.Run(0.3f + 0.15f * kitchen.Count + 1.4f);
        Assert.Equal(2, finished);
        // The server's upgrade decides the level, so the expected value is read from the player,
        // plus one as for the other upgrades.
        Assert.All(kitchen, item => Assert.Equal(game.Player.GetProductionAreaMaxLevel() + 1, item.ModelLevel));
    }

    [Fact]
    public void Facilities_animate_while_in_use()
    {
        using var game = GameFixture.Start(player => player.Area("parking_area", 1));
        var barrier = game.Models("parking_area").Single(model => model.Kind == "VQ1_TC_langani");
        var arm = barrier.Object.GetBelow<Animator>()!;
        var point = new SceneObject("point").Add<PointRecord>();
        point.regionName = "parking_area";
        // The relation id and region name lead from a point to its facility. The same point is
        // redirected to the stove later by changing these fields.
        point.relationID = barrier.Key;
        point.pointType = (int)NPCPointType.CarCheckInPoint;
        Bus.Fire(Msg.InteractWithModel, point, point.Transform, "3");
        game.Run(1.5f);
        Assert.Equal("VQ1_tingchegan", arm.Current.Name);
        Assert.Equal(0.3f, arm.Current.NormalizedTime, 0.05f);
        Bus.Fire(Msg.InteractWithModel, point, point.Transform, "3");
        // No time runs between the second message and this check. The clip jumps from 0.3 to 0.7,
        // which is 1 - 0.3, and does not start over.
        Assert.Equal(0.7f, arm.Current.NormalizedTime, 0.05f);

        var stove = game.Models("kitchen").First(model => model.Kind == "Stove");
        var steam = stove.Transform.Find("EFF_steam")!.Object;
        point.regionName = "kitchen";
        point.relationID = stove.Key;
        point.pointType = (int)NPCPointType.CookingPoint;
        // The text is either a switch, True or False, or a number of seconds after which the steam
        // stops by itself.
        Bus.Fire(Msg.InteractWithModel, point, point.Transform, "True");
        game.Run(1);
        Assert.True(steam.IsActive);
        Bus.Fire(Msg.InteractWithModel, point, point.Transform, "False");
        Assert.False(steam.IsActive);
        Bus.Fire(Msg.InteractWithModel, point, point.Transform, "4.5");
        // With 4.5 seconds requested, the steam is still on at 4.4 and off at 4.6.
        game.Run(4.4f);
        Assert.True(steam.IsActive);
        game.Run(0.2f);
        Assert.False(steam.IsActive);
    }

    [Fact]
    public void A_ride_carries_its_guest_and_restores_the_position_afterwards()
    {
        using var game = GameFixture.Start(player => player.Map(2).Area("luxury_double_room_1", 1));
        var ride = game.Models("luxury_double_room_1").Single(model => model.Kind == "Hammock");
        var seat = ride.Transform.Find("AnimationPoint")!;
        var (point, rest) = (new SceneObject("point").Add<PointRecord>(), seat.Position);
        point.regionName = ride.RegionName;
        point.relationID = ride.Key;
        point.pointType = (int)NPCPointType.HammockPoint;
        // A place away from the seat, so that both the move to the seat and the return can be told
        // apart.
        point.Transform.Position = new(1, 2, 3);
        Bus.Fire(Msg.InteractWithModel, point, point.Transform, "6");
        game.Run(0.8f);
        // During the ride the point is a child of the seat and sits exactly on it, so it follows
        // the swing.
        Assert.Equal((seat, seat.Position), (point.Transform.Parent, point.Transform.Position));
        Assert.NotEqual(rest, seat.Position);
        // 0.8 + 5.3 = 6.1 seconds, just past the 6 requested. By then the point has no parent
        // again and is back at its old position.
        game.Run(5.3f);
        Assert.Equal((null, new(1, 2, 3)), (point.Transform.Parent, point.Transform.Position));
    }
}

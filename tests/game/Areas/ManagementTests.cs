/*
 * Plays through the management, statistics, recruiting and offer windows in a simulated game and
 * compares what they show with the player's and the areas' own data. A test starts a GameFixture
 * with a prepared player, opens a window by taps or by a direct call on Hud, lets game time pass,
 * and then reads labels and buttons by their path. Values that a later tap will change or hide are
 * read before that tap. OpenRoomList is the shared way into the list of rooms.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.Game.Tests.AreaSteps;

namespace Quarnel.Game.Tests;

public sealed class ManagementTests
{
    [Fact]
    public void Promote_leads_to_the_weakest_room_and_the_statistics_follow_its_upgrade()
    {
        using var game = GameFixture.Start(player => player.Rich().Area("power_area", 12).Area("room_1", 6).Area("room_2", 1));
        OpenRoomList(game);
        // The room at level 1 comes before the one at level 6, so the list does not follow the
        // room numbers.
        Assert.Equal(["room_2", "room_1"], game.All<FacilityDataItem>().Select(row => row.Name));
        Assert.True(game.Shown("List/room_1/TopEarner"));
        Assert.Equal(game.Player.CalRegionConsumeByName("room_1"), game.Number("List/room_1/Power"));
        // Kept from before the upgrade, because the same row is read again at the end of the test.
        var before = game.Number("List/room_2/Income");

        game.Tap("Views/Summary");
        game.Tap("RoomIncome/Promote", Settle);
        Assert.Equal("room_2", game.Get<GoodsProperty>().areaName);
        game.SelectFacility(0);
        game.Tap("UpButton", 0.5f);
        // This is the income on the room's own page. It must have grown, and the reopened list
        // must later show exactly this number, so the two windows cannot drift apart.
        var after = game.Number("factIncome/Value");
        Assert.True(after > before);
        game.Tap("PageLayout/Close", Settle);

        OpenRoomList(game);
        Assert.Equal(after, game.Number("List/room_2/Income"));
    }

    [Fact]
    public void The_parking_line_shows_the_income_of_the_area_that_it_promotes()
    {
        using var game = GameFixture.Start(player => player.Area("swim_pool"));
        OpenRoomList(game);
        game.Tap("Views/Summary");
        // Read before Promote leaves the statistics. The expected income then comes from whichever
        // area the opened page holds, which ties the line to its own target without naming the
        // area here.
        var shown = game.Number("ParkingIncome/Income");
        game.Tap("ParkingIncome/Promote", Settle);
        Assert.Equal(game.Get<GoodsProperty>().curAreaData.TotalIncome, shown);
    }

    [Fact]
    public void The_car_park_can_be_promoted_as_soon_as_it_is_finished()
    {
        // The eight seconds must outlast Settle, or the button would already be usable at the
        // first check. The ten seconds that follow go past the end of the building time, and the
        // window stays open meanwhile, so the button has to change without being reopened.
        using var game = GameFixture.Start(player => player.Building(AreaName.Parking, secondsLeft: 8));
        Hud.FacilitiesManagementNewInit();
        game.Run(Settle);
        Assert.False(game.Usable("ParkingIncome/Promote"));
        game.Run(10);
        Assert.True(game.Usable("ParkingIncome/Promote"));
    }

    [Fact]
    public void The_amenities_line_promotes_the_weakest_amenity_but_never_the_car_park()
    {
        // With the areas all set to 5, a low level cannot be what decides for or against the car
        // park.
        using var game = GameFixture.Start(player => player.AllAreas(5).AllStaff());
        OpenRoomList(game);
        game.Tap("Views/Summary");
        game.Tap("AmenityIncome/Promote", Settle);
        var promoted = game.Get<GoodsProperty>().curAreaData;
        Assert.Equal(AreaGroup.Service, promoted.statisticsShowType);
        Assert.NotEqual(AreaName.Parking, promoted.areaName);
    }

    [Fact]
    public void In_the_overview_a_tap_on_an_area_opens_its_summary_which_leads_there()
    {
        using var game = GameFixture.Start(player => player.Staff("front_desk", 2));
        game.TapArea("manager_area");
        // Taps a point in the venue instead of a named control: the centre of the region is looked
        // up by the area's name.
        game.Tap(game.Venue.GetRegionCentreByName("front_desk"), Settle);
        // Two of the three places are filled, as set up above.
        Assert.Equal("2/3", game.Text("AreaParticularsPage/factStaff/Value"));
        Assert.Equal(game.Player.CalRegionConsumeByName("front_desk"), game.Number("AreaParticularsPage/factPower/Value"));
        game.Tap("AreaParticularsPage/Go", Settle);
        // Go has to leave both the window and the overview: no page remains open and the camera no
        // longer shows the full scene.
        Assert.True(Hud.GetPageStateNull());
        Assert.False(CameraController.Instance.IsFullScene);
    }

    [Fact]
    public void The_build_list_keeps_kinds_with_similar_names_apart_and_opens_the_next_area()
    {
        // The name "double_room" contains "room", so matching by part of a name would mix the two
        // kinds. Kept apart, the single rooms count 1 of 2, and the double rooms 2 of 3, because
        // the one still being built is counted too.
        using var game = GameFixture.Start(player => player
            .Rich().Area("power_area", 12).Area("room_1").Area("double_room_1").Building("double_room_2", 900));
        // The double room is visited first, so the outline on the "room" row checked below has to
        // come from the "room_2" argument and not from the last visit.
        game.TapArea("double_room_1");
        game.Tap("PageLayout/Close", Settle);
        Hud.FacilitiesManagementInit(isDefaultStatistics: false, "room_2");
        game.Run(Settle);

        var room = AreaEmployeeAttribute.Of("room_2");
        Assert.Equal(["1/2", "2/3"], new[] { game.Text("BuildList/room/Count"), game.Text("BuildList/double_room/Count") });
        Assert.Equal(room.buildPrice, game.Number("BuildList/room/Price"));
        // Single fails on no match as well as on two, so exactly one row may carry the outline.
        Assert.Equal("room", game.All<SingleFacilityItem>().Single(row => row.outlineBorderIco.IsActive).Name);
        Assert.True(game.All<SingleFacilityItem>()[^1].achieveImage.IsActive);

        // room_1 is already there, so building the kind "room" has to lead to room_2, and the list
        // must give way to the building page.
        game.Tap("BuildList/room/Build", Settle);
        Assert.Equal("room_2", game.Get<BuildingAreaPage>().curAreaName);
        Assert.False(game.IsOpen<FacilitiesManagement>());
    }

    [Fact]
    public void From_the_dock_the_player_unfolds_a_staff_row_and_goes_on_to_the_single_rooms()
    {
        using var game = GameFixture.Start(player => player.Rich().Area("power_area", 12).Area("room_1").Area("double_room_1"));
        game.TapArea("double_room_1");
        game.Tap("PageLayout/Close", Settle);
        game.Tap("StatisticsButton", Settle);
        var page = game.Get<FacilitiesManagement>();
        // The button of the page in view is the wider one. Both widths are kept so that the next
        // check can demand an exact swap after the change of page.
        var (open, closed) = (page.buildButton.Rect.Width, page.employeeButton.Rect.Width);
        Assert.True(open > closed);

        game.Tap("EmployeePageButton");
        Assert.Equal((closed, open), (page.buildButton.Rect.Width, page.employeeButton.Rect.Width));
        game.Tap("StaffList/rest_area/Unfold", 0.5f);
        Assert.Equal("Cleaner", game.Text("EmployeePageManagementItem/StaffKind"));

        game.Tap("BuildPageButton");
        // room_1 is owned, so room_2 supplies the expected name, price and power for the single
        // room row and for the page behind its Build button.
        var room = AreaEmployeeAttribute.Of("room_2");
        Assert.Equal(room.areaNameText, game.Text("BuildList/room/Name"));
        game.Tap("BuildList/room/Build", Settle);
        Assert.Equal((room.buildPrice, room.ElectricityUse), (game.Number("factPrice/Value"), game.Number("factPower/Value")));
    }

    [Fact]
    public void Lookups_by_kind_keep_similar_names_apart_and_find_nothing_for_an_unknown_one()
    {
        using var game = GameFixture.Start(player => player.Area("restaurant", 3));
        // Asking about the double room first makes sure that the lookups of "room" below neither
        // reuse that area nor match it by part of its name.
        Hud.CompareAreaEmployeeAttribute("double_room_1");
        Assert.Equal("area_1_room_1", Hud.GetAreaIcoText("room", isNameDirectly: false));
        Assert.Equal(AreaEmployeeAttribute.Of("room_1").areaNameText, Hud.GetAreaText("room", isNameDirectly: false));
        // "oom" is part of "room" but is no kind itself, so only a match on the whole kind may
        // count.
        Assert.Null(Hud.GetAreaText("oom", isNameDirectly: false));

        // The facility with the highest power is taken to keep its result apart from the 1 that
        // the same facility gives when asked for under the front desk.
        var stove = AreaEmployeeAttribute.Of("restaurant").Facilities.MaxBy(facility => facility.productPower)!;
        Assert.Equal(stove.productPower, MaterialInformationDetails.EstimateFacilityIsUnlock(stove.facilitiesId, "restaurant"));
        Assert.Equal(1, MaterialInformationDetails.EstimateFacilityIsUnlock(stove.facilitiesId, "front_desk"));
    }

    [Fact]
    public void Managers_slide_by_type_their_resume_and_stand_still_again_after_the_cheer()
    {
        // The first hire takes 400 of these, which leaves too little for the second attempt at the
        // end.
        using var game = GameFixture.Start(player => player.Diamonds(800));
        Hud.RecommendPlateInit();
        game.Run(Settle);
        game.Tap("rightButton", 0.5f);
        game.Tap("rightButton", 0.5f);
        // Two steps to the right reach the third manager, index 2, who is the last.
        Assert.False(game.Shown("rightButton"));
        Assert.DoesNotContain("|", game.Text("recruitingManagerPage/Effect"));

        var page = game.Get<RecruitingManagerPage>();
        var animator = page.managerControls[2].figure.Animator!;
        // The text is typed out bit by bit, so the test waits for the finished sentence instead of
        // reading it at once.
        game.WaitUntil(() => page.informationBoard.contentDescribeTex[2].Text == "Twenty years in a lighthouse", 20);
        // Hiring during the greeting shows that the cheer cuts in at once instead of waiting for
        // the running motion to end.
        game.WaitUntil(() => animator.Current.Name == Motion.Greet, 20);
        game.Tap("EmployButton");
        Assert.Equal(Motion.Cheer, animator.Current.Name);
        Assert.False(game.Shown("Resume"));
        game.WaitUntil(() => animator.Current.Name == Motion.Stand);
        game.Tap("leftButton");
        // The resume is hidden for the manager just hired and comes back for the neighbour who is
        // still to be had.
        Assert.True(game.Shown("Resume"));

        // The 400 diamonds that are left do not pay for another.
        game.Tap("EmployButton", Settle);
        Assert.True(game.IsOpen<Shop>());
    }

    [Fact]
    public void An_offer_card_sells_its_manager_once()
    {
        using var game = GameFixture.Start(player => player.Rich());
        Hud.HiringManagersItemInit(isTaskInterface: false, Hud.functionInterfaceTf);
        game.Run(0.5f);
        // The second tap arrives before the card has had time to change and must do no harm.
        game.DoubleTap("employButton");
        game.Run(0.5f);
        Assert.True(game.Player.HaveManagerOf(ManagerType.adType));
        Assert.Equal((true, false), (game.Shown("HiringManagersItem/Hired"), game.Shown("employButton")));
        // Once the manager is owned there is nothing left to offer, so the same call returns null
        // instead of a card.
        Assert.Null(Hud.HiringManagersItemInit(isTaskInterface: false, Hud.functionInterfaceTf));
    }

    [Fact]
    public void The_plate_the_cash_label_and_the_scaler_work_on_their_own()
    {
        using var game = GameFixture.Start(options: new() { Screen = ScreenShape.TallPhone });
        Windows.Open<RecommendPlate>(plate => plate.SetDataInti(Hud.GetCurSprite("film"), index: 0));
        var label = Templates.Create<SuperpositionEarnings>(name: null, Hud.Transform)!;
        // The label picks its messages by these two ids, so they are set before the first message
        // is fired. The 7 for facility 101501 must not reach it, which leaves "1,200" standing.
        label.areaId = "1015";
        label.curFacilityId = "101500";
        Bus.Fire(Msg.TempIncomeSuccess, "1015", "101500", 1200f);
        Bus.Fire(Msg.TempIncomeSuccess, "1015", "101501", 7f);
        game.Run(0.5f);

        Assert.Equal("Skip the ads!", game.Text("RecommendPlate/Name"));
        var closes = 0;
        game.Get<RecommendPlate>().CreateCloseOnClick(() => closes++);
        // Two quick taps may run the close handler only once.
        game.DoubleTap("RecommendPlate/Close");
        Assert.Equal(1, closes);
        Assert.Equal("1,200", label.sumText.Text);
        // The scale is 2340 / 1920 = 1.21875 on all three axes.
        Assert.Equal(new Vector3(2340 / 1920f), new SceneObject("Armature").Add<ArmatureAdaptation>().Transform.LocalScale);
    }

    /// <summary>
    /// Starts with a tap in the venue, so callers close an open page first.
    /// </summary>
    static void OpenRoomList(GameFixture game)
    {
        game.TapArea("manager_area");
        game.Tap("Views/Areas");
    }
}

/*
 * Checks where a tap on the venue leads: to a page, into production, to a waiting sponsor or
 * nowhere. Most tests turn the camera with LookAt, tap an area or a point in the world and read
 * the page that opened, or the production flag, since production is not a page. Between taps the
 * pages are closed and the view is reset, because an open page changes what the next tap does.
 * Others cover task navigation, the highlight marker and an area that finishes building during
 * play.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class MapTapTests
{
    /// <summary>
    /// Game time that passes after each tap of the floor survey, once its page and camera tween are
    /// gone, so that the next tap starts from a quiet state.
    /// </summary>
    const float PauseSeconds = 0.55f;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Every_area_opens_the_page_that_suits_its_state(int map)
    {
        using var game = GameFixture.Start(player => player.Map(map));
        // These are the areas the player has not built, which open the build page. The office and
        // the storehouse are left out because they have pages of their own.
        var areas = ModelManager.Instance.EquipParent.Children.Select(box => box.Object)
            .Where(box => box.Tag == "Region" && game.Player.GetRegion(box.Name) == null).Select(box => box.Name)
            .Except([AreaName.Office, AreaName.Storehouse]).ToList();
        // Without this guard an empty list would let the loop below pass without a single tap.
        Assert.True(areas.Count > 10);

        foreach (var area in areas) Assert.Equal(area, TapAndClose<BuildingAreaPage>(area).curAreaName);
        Assert.Equal("front_desk", TapAndClose<GoodsProperty>("front_desk").areaName);

        T TapAndClose<T>(string area) where T : Window
        {
            // The page is fetched before it is closed, and the caller reads its area name
            // afterwards. Closing and the extra second bring the view back before the next area is
            // tapped.
            LookAt(game, area);
            game.TapArea(area);
            var page = game.Get<T>();
            Hud.Pages.CloseAndResetView();
            game.Run(1);
            return page;
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(101)]
    [InlineData(102)]
    public void The_whole_floor_of_an_area_and_the_mark_over_it_lead_to_that_area(int map)
    {
        const float Inset = 0.3f;
        using var game = GameFixture.Start(
            player => player.TasksThrough(110).Map(map).AllAreas().AllStaff(), CasinoSetup.DuringActivity);
        var camera = CameraController.Instance;
        var wrong = new List<string>();
        // The list is a copy, so marks created and pages opened inside the loop cannot disturb the
        // enumeration.
        foreach (var area in ModelManager.Instance.EquipParent.Children.Select(box => box.Object).Where(IsArea).ToList())
        {
            ModelManager.Instance.CreatTips(area.Name, TipsType.Hire, show: true);
            var floor = area.Get<BoxCollider>()!.Bounds;
            var inset = new Vector3(Inset, 0, Inset);
            // Two opposite corners at floor height, drawn in from the edges. A box from (0, 0, 0)
            // to (10, 3, 6) gives (0.3, 0, 0.3) and (9.7, 0, 5.7), and exchanging their X values
            // yields the other two corners.
            var (near, far) = (floor.Min + inset, floor.Max with { Y = floor.Min.Y } - inset);
            var mark = area.Transform.Find("Tips")!.Position;
            Vector3[] points = [near, far, near with { X = far.X }, far with { X = near.X }, mark];
            // The taps happen while AddRange walks the query, so they are done before the mark is
            // hidden again. Misses are collected instead of asserted at once, so that one run
            // names each wrong point with its offset from the corner of the floor.
            wrong.AddRange(points.Select(point => (point, Reached: TapAt(point))).Where(tap => tap.Reached != Expected(area))
                .Select(tap => $"{area.Name} at {tap.point - floor.Min}: {tap.Reached}"));
            ModelManager.Instance.CreatTips(area.Name, TipsType.Hire, show: false);
        }
        Assert.Equal("", string.Join('\n', wrong));

        static bool IsArea(SceneObject box) => box.Tag is "Region" or MapTaps.ProductionBox;

        // A production box and the map's selling area lead into production. Any other area must
        // answer with its own name.
        static string Expected(SceneObject area) =>
            area.Tag == MapTaps.ProductionBox || area.Name == MapTraits.Current.SellingArea ? "production" : area.Name;

        string TapAt(Vector3 point)
        {
            // The camera is set directly instead of flown, which puts the point in the centre of
            // the view for the tap that follows.
            camera.Transform.Position = point + camera.centerOffset;
            game.Tap(point, wait: 0);
            // This is read before the clean-up below, which would take away the page it depends
            // on. A tap that opens nothing gives an empty text and so shows up as a miss.
            var reached = game.Player.IsOpenProduct ? "production" : Hud.Pages.OpenWindows.LastOrDefault() switch
            {
                GoodsProperty page => page.areaName,
                BuildingAreaPage page => page.curAreaName,
                WarehouseInterface => AreaName.Storehouse,
                StatisticalDataPage => AreaName.Office,
                var other => $"{other}",
            };
            Hud.CanvasRecover();
            Hud.DemoOffUnnecessaryPage();
            camera.ClearTween();
            game.Run(PauseSeconds);
            return reached;
        }
    }

    [Fact]
    public void A_construction_site_and_a_built_room_answer_taps()
    {
        using var game = GameFixture.Start(player => player.Building("bar", secondsLeft: 600));
        game.TapArea("bar");
        Assert.Equal("bar", game.Get<BuildingAreaPage>().curAreaName);
        Hud.Pages.CloseAndResetView();
        game.Run(1);

        // This point lies two units above the centre of the area, so the tap has to find the built
        // room from above its centre too.
        game.Tap(LookAt(game, "front_desk") + new Vector3(0, 2, 0));
        Assert.Equal("front_desk", game.Get<GoodsProperty>().areaName);
    }

    [Fact]
    public void The_foot_of_a_back_wall_leads_to_its_own_room_and_not_to_the_neighbour()
    {
        using var game = GameFixture.Start(player => player.TasksThrough(110));
        LookAt(game, AreaName.Office);
        var room = ModelManager.Instance.GetRegionColliderByName(AreaName.Office)!.Get<BoxCollider>()!.Bounds;
        // The back wall is the one farther from the camera: the Max.X side when the camera looks
        // towards growing X, otherwise the Min.X side. The tap goes half a unit above the floor on
        // that wall, where the neighbouring room is close.
        var isBehindMax = CameraController.Instance.CurCamera()!.Transform.Forward.X > 0;
        game.Tap(new Vector3(isBehindMax ? room.Max.X : room.Min.X, room.Min.Y + 0.5f, room.Min.Z + 1));
        Assert.True(game.IsOpen<StatisticalDataPage>());
    }

    [Fact]
    public void A_task_leads_to_the_build_page_which_is_a_page_like_any_other()
    {
        using var game = GameFixture.Start();
        Hud.TaskNavigation.GoTo("bar", -1, GotoKind.Area);
        game.Run(1);
        Assert.Equal(("bar", ServiceType.only), (game.Get<BuildingAreaPage>().curAreaName, Hud.serviceType));

        // The build page is still open here. Finding a single window afterwards proves that
        // navigation replaced it and did not stack a second page on top.
        Hud.TaskNavigation.GoTo("front_desk", -1, GotoKind.Area);
        game.Run(1);
        Assert.IsType<GoodsProperty>(Assert.Single(Hud.Pages.OpenWindows));
    }

    [Fact]
    public void A_tap_on_the_order_area_enters_production_and_a_drag_over_it_does_not()
    {
        using var game = GameFixture.Start(player => player.TasksThrough(104).Stars(3));
        var point = ScreenPoints.InVenue(LookAt(game, "kitchen"), "kitchen");

        // Twelve units sideways are already enough to make this a drag. The two seconds that
        // follow give production time to open if the gesture were mistaken for a tap.
        game.Drag(point, point + new Vector2(12, 0));
        game.Run(2);
        Assert.False(game.Player.IsOpenProduct);

        game.TapArea("kitchen");
        game.WaitUntil(() => game.Player.IsOpenProduct);

        game.Travel(2);
        Assert.False(game.Player.IsOpenProduct);
    }

    /// <summary>
    /// The two cases sit on either side of the limit: with tasks done through 108 the storehouse
    /// stays shut, and with 109 it opens.
    /// </summary>
    [Theory]
    [InlineData(108, false)]
    [InlineData(109, true)]
    public void The_storehouse_opens_once_orders_are_unlocked(int lastTask, bool opens)
    {
        using var game = GameFixture.Start(player => player.TasksThrough(lastTask));
        LookAt(game, AreaName.Storehouse);
        game.TapArea(AreaName.Storehouse);
        Assert.Equal(opens, game.IsOpen<WarehouseInterface>());
    }

    [Fact]
    public void A_waiting_sponsor_answers_a_tap_but_never_through_a_page()
    {
        using var game = GameFixture.Start();
        // The sponsor gets a collider two units wide at the centre of the front desk, so a tap
        // there could reach either of them.
        var person = new SceneObject("Sponsor") { Layer = Layers.Find("CarAndBoat") };
        person.Transform.Position = LookAt(game, "front_desk");
        person.Add<BoxCollider>().Size = new Vector3(2);
        var sponsor = person.Add<Sponsor>();
        var requests = 0;
        Bus.On(Hud, Msg.SponsorRequestOpenWindow, _ => requests++);
        Bus.Subscribe(Hud, Msg.SponsorRequestOpenWindow);
        sponsor.IsWaiting = true;

        // The page state is set without opening a window, so the state by itself must hold the tap
        // back. After CanvasRecover the same tap at the same point gets through.
        Hud.Pages.State = ServiceType.recommendPlate;
        game.Tap(person.Transform.Position);
        Assert.Equal(0, requests);

        Hud.CanvasRecover();
        game.Tap(person.Transform.Position);
        Assert.Equal(1, requests);
    }

    [Fact]
    public void An_area_appears_when_its_build_ends_during_play()
    {
        using var game = GameFixture.Start(player => player.Building("bar", secondsLeft: 30));
        Assert.False(IsInVenue());

        // One second more than the build needs. The area must then join the unlocked regions
        // without a restart.
        game.Skip(31);

        game.WaitUntil(IsInVenue);
        Assert.NotEmpty(game.Models("bar"));

        static bool IsInVenue() => DataManager.Instance.MapDetails.UnlockRegionInfo.Exists(region => region.RegionName == "bar");
    }

    [Theory]
    [InlineData(1, "front_desk")]
    [InlineData(1, "bar")]
    [InlineData(2, "front_desk")]
    public void Built_and_unbuilt_areas_can_be_highlighted(int map, string area)
    {
        using var game = GameFixture.Start(player => player.Map(map));
        var marker = game.World.Scenes.Find("SelectRegion", includeInactive: true)!;

        Hud.ToDesignatedArea(area);
        Assert.True(marker.IsActive);
        // The marker may lie up to three units from the centre of the area.
        Assert.InRange(Vector3.Distance(marker.Transform.Position, ModelManager.Instance.GetRegionCentreByName(area)), 0, 3);

        // The routine takes the highlight away after a delay, so the marker has to be gone after
        // 2.1 seconds.
        Hud.StartRoutine(Hud.TaskNavigation.EndHighlightLater());
        game.Run(2.1f);
        Assert.False(marker.IsActive);
    }

    /// <summary>
    /// Moves the camera to an area at its present zoom and returns the area's centre, so that
    /// callers can tap it. The two seconds let the flight end; a screen position worked out earlier
    /// would no longer fit the view.
    /// </summary>
    static Vector3 LookAt(GameFixture game, string area)
    {
        var center = ModelManager.Instance.GetRegionCentreByName(area);
        var camera = CameraController.Instance;
        camera.SetTargetPos(center, camera.CurCamera()!.Size);
        game.Run(2);
        return center;
    }

    /// <summary>
    /// The least a sponsor needs for these taps: the test itself decides when it is waiting.
    /// </summary>
    sealed class Sponsor : Component, ISponsor
    {
        public bool IsWaiting { get; set; }
    }
}

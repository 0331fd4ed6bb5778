/*
 * Tests how earnings reach the screen: the progress bar over a guest, the request it sends when it
 * fills, and the notes, counters and banners that report the result. ShowBar fires the event that
 * creates a bar for the area bar, and other tests fire the events themselves where they need
 * further arguments. Requests are read back from what the fixture has sent, and time moves only
 * through the fixture's calls, so the waits are matched to the durations of the bars and banners.
 */
using System.Numerics;
using Quarnel.Engine;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Game.Tests;

public sealed class EarningsTests
{
    [Fact]
    public void A_bar_stays_over_its_guest_and_shows_the_payment_that_the_server_booked()
    {
        using var game = GameFixture.StartWithHotel(player => player.Area("bar", 3).Staff("bar", 1));
        var guest = game.PlaceVisitor();
        var bar = ShowBar(game, guest, seconds: 2);
        var before = bar.Transform.Position;

        // Moves the camera, so the bar has to follow its guest on screen.
        game.Drag(new Vector2(540, 900), new Vector2(640, 1000));
        var camera = CameraController.Instance.CurCamera()!;
        // The bar hangs 2.5 units above the guest. That point is converted to canvas coordinates
        // and may differ from the bar by at most one unit.
        var head = game.World.Service<Canvases>().FromVenue(guest.Position + new Vector3(0, 2.5f, 0), camera);
        Assert.NotEqual(before, bar.Transform.Position);
        Assert.InRange(Vector2.Distance(head, bar.Transform.Position.AsVector2()), 0, 1);
        // The bar lasts 2 seconds and the drag used a part of them, so it is neither empty nor
        // full.
        Assert.InRange(bar.progressBarImg.FillAmount, 0.2f, 0.9f);

        game.WaitUntil(() => bar.display.sumTf.Object.IsActive);
        // Takes the second argument of the latest success message, which is the amount that the
        // server booked.
        var booked = (float)game.Fired(Msg.ImmediaIncomeSuccess)[^1][1];
        Assert.True(booked > 0);
        Assert.Equal($"{booked}", bar.display.sumTf.Text);
        game.WaitUntil(() => !bar.Object.IsActive, seconds: 1);
    }

    [Fact]
    public void Bars_end_without_a_payment_if_they_earn_nothing_or_lose_their_guest_or_their_reply()
    {
        using var game = GameFixture.StartWithHotel(player => player.Area("bar", 3).Staff("bar", 1));
        var leaver = game.PlaceVisitor();
        // One bar for each way to end without a payment: no earnings, a failed service, a guest
        // who goes away, and a reply that does not come in time.
        EventProgressBar[] bars =
        [
            ShowBar(game, game.PlaceVisitor(), 1, RegionEarnType.None),
            ShowBar(game, game.PlaceVisitor(), 1, condition: GuestService.Failed),
            ShowBar(game, leaver, 1),
            ShowBar(game, game.PlaceVisitor(), 1),
        ];
        leaver.Object.Destroy();

        using (game.HoldReplies())
        {
            // The bars last 1 second, so they are just over; the failed one shows its balloon now.
            game.Run(1.2f);
            Assert.True(bars[1].display.hintBalloons.Object.IsActive);
            game.Run(1.5f);
        }

        var area = game.Player.GetRegion("bar")!.RegionId;
        // Only the last bar got as far as a request. The others must end without one, and no bar
        // may be left over even though the reply was held back.
        Assert.Single(game.Sent(Net_immediateIncome, area));
        Assert.DoesNotContain(game.All<EventProgressBar>(), bar => bar.AreaId == area);
    }

    [Fact]
    public void An_entering_guest_pays_the_linked_area_and_gets_chips_in_the_chip_room()
    {
        const string BusStop = "1035", Reception = "1001";
        using var game = GameFixture.StartWithHotel(player => player.Staff("front_desk", 1));
        var areas = Manager.ExcelDataHelper.Instance;
        // Links the bus stop to the reception, and makes the reception count as the chip room.
        // Both rows must change before the event is fired.
        areas.GetRow("SceneArea", BusStop)!.Add("area_skip", Reception);
        areas.GetRow("SceneArea", Reception)!.Add("area_id", "chip_room");
        var guest = game.PlaceVisitor();

        Bus.Fire(Msg.CreateEventProgressBar,
            guest, 0.1f, RegionEarnType.Immediate, BusStop, GuestService.Succeeded, 0, 0, CustomType.normalGambler, 1);
        game.Run(2.4f);

        // The event names area 1035, but the request goes to the linked area 1001.
        Assert.Equal(["7025 1001 1 0 2"], game.Sent(Net_immediateIncome));
        Assert.Equal("icon_tips_zwzg", game.Get<Image>("DataBgRt/Balloon/Icon").Sprite!.Name);
    }

    [Theory]
    [InlineData(RegionEarnType.Accumulate, true)]
    [InlineData(RegionEarnType.SecurityCollectOne, true)]
    [InlineData(RegionEarnType.SecuritySettleDone, true)]
    [InlineData(RegionEarnType.FixTime, false)]
    public void The_other_kinds_of_service_request_nothing(RegionEarnType type, bool hasBar)
    {
        using var game = GameFixture.StartWithHotel();

        // A bar of half a second has long ended after the 2.2 seconds below, so a request would
        // have been sent by then.
        Bus.Fire(Msg.CreateEventProgressBar, game.PlaceVisitor(), 0.5f, type, 1001, 2, 7, 8);
        // The fixed time service gets no bar at all, while the others show one and still request
        // nothing.
        Assert.Equal(hasBar, game.IsOpen<EventProgressBar>());
        game.Run(2.2f);

        Assert.False(game.IsOpen<EventProgressBar>());
        Assert.Empty(game.Sent(Net_immediateIncome));
    }

    [Fact]
    public void Request_indexes_run_from_1_to_99()
    {
        using var game = GameFixture.StartWithHotel(player => player.Area("bar", 3).Staff("bar", 1));
        for (var i = 0; i < 100; i++) ShowBar(game, game.PlaceVisitor(), 0.1f);
        game.Run(0.3f);

        var sent = game.Sent(Net_immediateIncome, game.Player.GetRegion("bar")!.RegionId);
        // The index is the third part of the request. The hundredth bar starts again at 1, so 0
        // and 100 never occur.
        Assert.Equal([.. Enumerable.Range(1, 99), 1], sent.Select(request => int.Parse(request.Split(' ')[2])));
    }

    [Fact]
    public void A_rise_in_earnings_is_counted_up_before_the_HUD_shows_it()
    {
        using var game = GameFixture.StartWithHotel(player => player.Area("power_area", 12).Area("room_1", 3).Rich());
        var shownBefore = game.Text("PlayerInformation/Earnings");
        var before = game.Map.TotalIncome;
        game.OpenArea("room_1");
        game.SelectFacility(0);

        // The short wait stops while the rise is still on display, so the HUD must show the old
        // amount.
        game.Tap("UpButton", wait: 0.55f);
        Assert.Equal($"+{CounterBar.Text(game.Map.TotalIncome - before, true)}/day", game.Text("EarningsChange(Clone)/Rise"));
        Assert.Equal(shownBefore, game.Text("PlayerInformation/Earnings"));

        // The HUD takes over the new amount only when the display of the rise has finished.
        game.WaitForMessage(Msg.EarningsChangeFinish);
        game.Run(1);
        Assert.NotEqual(shownBefore, game.Text("PlayerInformation/Earnings"));
        Assert.False(game.IsOpen<EarningsChange>());
    }

    [Fact]
    public void Notes_that_do_not_fit_wait_for_a_free_slot()
    {
        using var game = GameFixture.StartWithHotel();
        // An amount of zero. It must not take one of the four places that the amounts below
        // compete for.
        Bus.Fire(Msg.IncomeOrPaySuccess, "-1", 0f, 1);
        Bus.Fire(Msg.IncomeOrPaySuccess, "-1", -250f, 0);
        for (var amount = 1001f; amount <= 1004; amount++) Bus.Fire(Msg.IncomeOrPaySuccess, "1035", amount, 1);
        game.Run(1);
        var notes = game.All<EverydayFinancialBalance>();
        // Five amounts differ from zero and four notes fit, each at its own height, so the last
        // one, 1004, has to wait.
        Assert.Equal(4, notes.Select(note => note.Transform.Position.Y).Distinct().Count());
        Assert.Contains("Roulette -250.0 Gold", notes[0].contentText.Text);

        game.Run(3);

        // The first note has expired and its object is used again for the amount that waited.
        Assert.Matches(@"Bus stop \+1,004\.0", notes[0].contentText.Text);
    }

    [Fact]
    public void Staff_whose_wages_fail_leave_and_are_named()
    {
        using var game = GameFixture.StartWithHotel(player => player.Staff("bar", 2));
        var area = game.Player.GetRegion("bar")!;
        game.OnServer(player =>
        {
            // The previous booking has left these wages unpaid.
            player.Venue.GetArea(int.Parse(area.RegionId)).Pay.Rest = 40;
            // With no cash the 40 owed cannot be paid, so the next payment fails.
            player.Venue.Cash = 0;
        });

        game.Send(Net_pay, area.RegionId);

        // One of the two employees leaves, which the window reports as ×1.
        Assert.Equal(1, area.m_dayEmployeeNum);
        Assert.Equal(AreaTitle.Of(area.RegionId), game.Text("OnlineDepartureInterface(Clone)/Area"));
        Assert.Equal("×1", game.Text("OnlineDepartureInterface(Clone)/Count"));
        game.Tap(new Vector2(540, 960));
        Assert.False(game.IsOpen<OnlineDepartureInterface>());
    }

    [Fact]
    public void The_banner_adds_up_materials_and_shows_them_two_at_a_time()
    {
        using var game = GameFixture.StartWithHotel();
        var banner = game.Get<GetMaterialTips>();
        foreach (var (material, amount) in new[] { (5001, 2), (5002, 1), (5003, 4), (5001, 5) })
            banner.GetNewMaterial(material, amount);

        game.Run(1);
        // Material 5001 came twice and is added up, 2 + 5 = 7. Two slots are shown at a time, so
        // 5003 waits for the next turn.
        Assert.Equal(["X7", "X1"], game.Texts("GetMaterialTips(Clone)/Count"));
        game.Run(2.3f);
        Assert.Equal(["X4"], game.Texts("GetMaterialTips(Clone)/Count"));
        game.Run(1.3f);
        Assert.Equal(Vector3.One, banner.slots[0].Transform.LocalScale);
        game.Run(0.4f);
        // Material 5002 comes again after its first showing. It must read X9 and not X10, so
        // amounts already shown do not count again.
        banner.GetNewMaterial(5002, 9);
        game.Run(1.5f);
        Assert.Equal(["X9"], game.Texts("GetMaterialTips(Clone)/Count"));
        game.Run(3);
        Assert.False(game.Shown("GetMaterialTips(Clone)/BG"));
    }

    /// <summary>
    /// Returns the first bar in the list, which the callers take to be the one just created. The
    /// guest must still exist, and the area bar must be open for the player.
    /// </summary>
    static EventProgressBar ShowBar(
        GameFixture game, Transform guest, float seconds, RegionEarnType type = RegionEarnType.Immediate,
        int condition = GuestService.NoCondition)
    {
        Bus.Fire(Msg.CreateEventProgressBar, guest, seconds, type, game.Player.GetRegion("bar")!.RegionId, condition);
        return game.All<EventProgressBar>()[0];
    }
}

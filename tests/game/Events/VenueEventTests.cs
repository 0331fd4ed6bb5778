/*
 * Follows venue events such as the VIP, the sponsor, the tourist bus, the clean-up and the night
 * from their start to their outcome. An event puts an icon in a column, a tap on the icon opens a
 * PromptDialogBox, and there LeftButton declines, RightButton accepts and consumeButton pays with
 * diamonds. A first event can be free, so tests that need an ad or a diamond payment for an icon's
 * event call UseUpFreeEvents beforehand. HoldReplies keeps the server's answers back, which lets a
 * test look at the client between a request and its confirmation.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.Rules.AIActionEventType;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Game.Tests;

public sealed class VenueEventTests
{
    /// <summary>
    /// How long an icon stays in the column while its time runs. Tests skip slightly more than this
    /// to see an icon expire, or to show that its time was standing still.
    /// </summary>
    const float IconSeconds = 60;

    [Fact]
    public void A_tap_on_the_car_of_a_VIP_starts_a_buff_that_survives_a_restart()
    {
        using var game = GameFixture.StartWithHotel();
        var car = game.PlaceVisitor();
        car.Object.Tag = "VipCar";
        // A layer is an index but Mask returns bits, so Log2 converts the single set bit: a mask
        // of 256 would give layer 8. Tag, layer and collider together let a tap at the car's
        // position find it.
        car.Object.Layer = BitOperations.Log2((uint)Layers.Mask("CarAndBoat"));
        car.Object.GetOrAdd<SphereCollider>().Radius = 2;
        game.Arrive(VIPCarArrive, car);

        game.Tap(car.Position);
        Assert.False(game.Shown("consumeButton"));
        // Two quick taps must start the event once, which the single messages and the single
        // CallVIP below confirm.
        game.DoubleTap("UiMainInterface/PromptDialogBox(Clone)/icobg/RightButton");

        Assert.Equal(["7052 0 1"], game.Sent(Net_RandomEvent));
        Assert.Equal(["702a 1"], game.Sent(Net_vip));
        Assert.Equal(1, game.CountFired(CallVIP));
        Assert.Empty(game.Icons);
        Assert.StartsWith("29:5", game.Text("Buff/Time"));
        // The buff keeps running while the game is closed: 29:58 less 35 seconds, for example,
        // leaves 29:23.
        game.Restart(awaySeconds: 35);
        Assert.StartsWith("29:2", game.Text("Buff/Time"));
        Assert.True(game.OnServer(player => player.Venue.Boosts.DoubleBuff));
    }

    [Fact]
    public void A_sponsor_is_asked_once_and_pays_even_if_the_reply_comes_after_the_prompt_has_gone()
    {
        using var game = GameFixture.StartWithHotel(player => player.Diamonds(0));
        game.UseUpFreeEvents();
        game.Arrive(SponsorArrive);
        // The amount has been requested but not answered, so the offer cannot be accepted yet.
        using (game.HoldReplies())
        {
            game.TapIcon(EventKind.Sponsor);
            Assert.False(game.Usable("RightButton"));
        }
        var offered = game.OnServer(player => player.Venue.SponsorReward);
        game.Tap("LeftButton");
        // Opening the prompt again after declining shows the same offer without a second request,
        // hence the single 702b 0 below.
        game.TapIcon(EventKind.Sponsor);
        Assert.Equal(Format.Number(offered), game.Text("Benefit/Value"));
        Assert.False(game.Usable("consumeButton"));

        game.Tap("RightButton");
        // Neither an ad closed early nor a callback for another event's ad may claim the reward.
        // Both leave the prompt open, so RightButton can be tapped again.
        game.CloseAdEarly();
        Bus.Fire(Msg.AdDoneCallback, AdEventId.Reward_vip, 0);
        game.Tap("RightButton");
        // The prompt closes as soon as the ad is done, but the sponsor stays until the server
        // confirms. The end of this block releases the reply, and the one departure is counted
        // after it.
        using (game.HoldReplies())
        {
            game.WatchAd();
            Assert.False(game.IsOpen<PromptDialogBox>());
            Assert.Equal(0, game.CountFired(SponsorLeave));
        }

        Assert.Equal(["702b 0", "702b 1"], game.Sent(Net_sponsor));
        Assert.Equal(1, game.CountFired(SponsorLeave));
        Assert.Contains($"{offered}", game.Texts("DataBgRt/Amount"));
        game.AssertBalancesMatchServer();
    }

    [Fact]
    public void The_next_sponsor_does_not_repeat_the_offer_that_was_declined()
    {
        using var game = GameFixture.StartWithHotel();
        game.Arrive(SponsorArrive);
        game.TapIcon(EventKind.Sponsor);
        var declined = game.Text("Benefit/Value");
        // Declining keeps the icon, so its time has to run out before the next sponsor comes.
        // Otherwise the tap below could open the old offer again.
        game.Tap("LeftButton");
        game.Skip(IconSeconds + 1);

        game.OnServer(player =>
        {
            // Higher item levels give the server a different amount to offer, so an unchanged text
            // would mean that the declined offer was reused. ToList takes a snapshot, which keeps
            // the loop independent of what SetLevel does to the items.
            foreach (var area in player.Venue.Areas)
                foreach (var item in area.Items.ToList())
                    area.SetLevel(item.Id, item.Level + 5);
        });
        game.Arrive(SponsorArrive);
        game.TapIcon(EventKind.Sponsor);
        Assert.NotEqual(declined, game.Text("Benefit/Value"));
        game.Tap("RightButton", wait: 1);
        game.AssertBalancesMatchServer();
    }

    /// <summary>
    /// Runs once with the reply merely delayed and once with it lost along with the connection. The
    /// outcome must be the same in both cases.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Diamonds_are_taken_once_and_the_event_follows_their_confirmation(bool isReplyLost)
    {
        using var game = GameFixture.StartWithHotel(player => player.Diamonds(25));
        game.UseUpFreeEvents();
        game.Arrive(VIPCarArrive);
        game.TapIcon(EventKind.Vip);

        using (game.HoldReplies())
        {
            // Until the payment is confirmed the whole prompt is locked, so the second tap cannot
            // pay again.
            game.DoubleTap("consumeButton");
            Assert.False(game.Usable("LeftButton") || game.Usable("RightButton") || game.Usable("consumeButton"));
            // Even with the prompt dismissed and four seconds gone, the VIP must not be requested
            // before the diamonds are confirmed.
            game.Get<PromptDialogBox>().Dismiss();
            game.Run(4);
            Assert.Empty(game.Sent(Net_vip));
            if (isReplyLost) game.DropConnection();
        }
        game.WaitUntil(() => game.Shown("Buff"));

        // One payment of 10 leaves 25 - 10 = 15. Messages beginning with 0 belong to free events
        // and ads, so a diamond payment sends none of them.
        Assert.Equal(15, game.Player.m_diamondNum);
        Assert.Empty(game.Sent(Net_RandomEvent, "0"));
        Assert.Single(game.Sent(Net_vip));
    }

    [Fact]
    public void A_sponsor_leaves_when_his_claim_is_refused_or_he_is_called_away()
    {
        using var game = GameFixture.StartWithHotel();
        game.Arrive(SponsorArrive);
        game.TapIcon(EventKind.Sponsor);
        using (game.HoldReplies())
        {
            game.Tap("RightButton");
            // The refusal is fired on the bus while real replies are held, so the server's own
            // answer to the claim cannot arrive first.
            Bus.Fire(Msg.RequestRefused, Net_sponsor);
            game.Run(0.1f);
            Assert.Equal(1, game.CountFired(SponsorLeave));
        }

        // Gives the released reply time to arrive before the second sponsor comes and the
        // departures are counted afresh.
        game.Run(1);
        game.Arrive(SponsorArrive);
        var leaves = game.CountFired(SponsorLeave);
        // The sponsor is called away without any action by the player. His icon must go and
        // exactly one more departure must be fired.
        Hud.eventManager.BusinessmanAppearPrompted(LuxuryType.leave, null);
        game.Run(0.5f);

        Assert.Empty(game.Icons);
        Assert.Equal(leaves + 1, game.CountFired(SponsorLeave));
    }

    [Fact]
    public void Diamonds_whose_confirmation_is_lost_are_taken_once_and_the_event_waits_for_the_reconnect()
    {
        using var game = GameFixture.StartWithHotel(player => player.Diamonds(25));
        game.UseUpFreeEvents();
        game.Arrive(VIPCarArrive);
        game.TapIcon(EventKind.Vip);
        // The prompt is kept in a variable so that it can be clicked and dismissed directly while
        // the connection is down.
        var prompt = game.Get<PromptDialogBox>();
        game.HoldReplies();
        game.Tap("consumeButton");

        // The connection breaks between payment and confirmation. The second click must not pay
        // again, and dismissing the prompt must not lose the event that was paid for.
        game.CutConnection();
        prompt.consumeButton.Click();
        prompt.Dismiss();
        game.RestoreConnection();

        game.WaitUntil(() => game.Shown("Buff"));
        // Read from the server, which holds the real balance: one payment leaves 15, two would
        // leave 5.
        Assert.Equal(15, game.OnServer(player => player.Diamonds));
        Assert.Single(game.Sent(Net_vip));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_event_that_ends_during_its_ad_waits_for_the_ad(bool isWatched)
    {
        using var game = GameFixture.StartWithHotel(player => player.Area("room_1"));
        game.UseUpFreeEvents();
        game.Map.DirtyRoom("room_1");
        game.TapIcon(EventKind.Clean);
        game.Tap("RightButton");
        // The room becomes clean while the ad is still running, so the reason for the event ends
        // before the ad does.
        game.Map.ClearRoomFinish("room_1");
        game.Run(1);

        if (isWatched) game.WatchAd();
        else game.CloseAdEarly();
        game.Run(1);

        // A watched ad is still honoured: it is reported and cleaning starts. An ad closed early
        // does neither, but in both cases the prompt and the icon are gone afterwards.
        Assert.Equal(isWatched ? ["7052 0 3"] : [], game.Sent(Net_RandomEvent));
        Assert.Equal(isWatched, game.Fired(Msg.StartClean).Count > 0);
        Assert.False(game.IsOpen<PromptDialogBox>());
        Assert.Empty(game.Icons);
    }

    [Fact]
    public void A_refused_payment_leaves_the_prompt_usable()
    {
        using var game = GameFixture.StartWithHotel();
        game.UseUpFreeEvents();
        game.Arrive(VIPCarArrive);
        game.TapIcon(EventKind.Vip);
        // Taking the diamonds away on the server alone leaves the client believing that it can
        // pay, so the refusal comes as a reply.
        game.OnServer(player => { player.Diamonds = 0; });

        game.Tap("consumeButton");
        // This tap works only if the refusal has unlocked the prompt. Declining then leaves the
        // icon in place and no VIP is called.
        game.Tap("LeftButton");

        Assert.Equal([EventKind.Vip], game.Icons);
        Assert.Equal(0, game.CountFired(CallVIP));
    }

    [Fact]
    public void The_column_holds_five_icons_whose_time_stands_still_during_a_prompt()
    {
        using var game = GameFixture.StartWithHotel();
        // Six arrivals meet a column of five places, so the last one adds no icon.
        foreach (var arrival in new[] { VIPCarArrive, SponsorArrive, SponsorArrive, SponsorArrive, SponsorArrive, VIPCarArrive })
            game.Arrive(arrival);
        var places = game.All<TriggerEvent>().Select(icon => icon.Transform.Position).ToList();
        Assert.Equal(5, places.Count);

        // The prompt stays open for longer than an icon lasts. If time ran on, the other four
        // icons would be gone when it closes.
        game.TapIcon(EventKind.Sponsor);
        game.Skip(IconSeconds + 5);
        game.Tap("RightButton", wait: 1);
        // The accepted sponsor's icon is removed, and the remaining four stand in the first four
        // places without a gap.
        Assert.Equal(places[..4], game.All<TriggerEvent>().Select(icon => icon.Transform.Position));

        // With the prompt closed, time runs again and the other icons expire. The four sponsor
        // departures are the accepted one and three that ran out.
        game.Skip(IconSeconds);
        Assert.Equal(1, game.CountFired(VIPCarLeave));
        Assert.Equal(4, game.CountFired(SponsorLeave));
    }

    [Fact]
    public void A_VIP_who_finds_the_column_full_drives_on()
    {
        using var game = GameFixture.StartWithHotel();
        // Sponsors take all five places, so the VIP gets no icon and leaves at once instead of
        // waiting for one.
        for (var i = 0; i < 5; i++) game.Arrive(SponsorArrive);

        game.Arrive(VIPCarArrive);

        Assert.Equal(1, game.CountFired(VIPCarLeave));
    }

    [Fact]
    public void The_bus_button_and_the_timer_work_again_after_a_declined_bus()
    {
        using var game = GameFixture.StartWithHotel(
            options: new() { ChangeTables = tables => tables.Row("Scene", 1)!.Add("bus_time", "20") });
        game.OpenFromTray("adButton");
        // The button is blocked while its own prompt is open, and declining frees it without a
        // rest.
        Assert.False(game.Usable("adButton"));
        game.Tap("LeftButton");
        Assert.True(game.Usable("adButton"));

        // 18 seconds after declining fall short of the bus_time of 20, while 18 + 3 = 21 are past
        // it.
        game.Skip(18);
        Assert.DoesNotContain(EventKind.Bus, game.Icons);
        game.Skip(3);
        Assert.False(game.Usable("adButton"));
        game.TapIcon(EventKind.Bus);
        // Read before accepting, because the number of guests promised here must be the one that
        // the CallBus event carries.
        var promised = int.Parse(game.Text("Benefit/Value"));
        // No waiting, so that the camera is still caught on its way to the bus.
        game.Tap("RightButton", wait: 0);

        Assert.True(CameraController.Instance.IsCameraMoving);
        Assert.InRange(promised, 6, 10);
        Assert.Contains(game.Fired(Msg.AIActionEvent), args => args is [CallBus, int count] && count == promised);
        game.Run(1);
        Assert.False(game.Usable("adButton"));
    }

    [Fact]
    public void The_bus_button_rests_after_an_accepted_bus_also_while_the_player_travels()
    {
        using var game = GameFixture.StartWithHotel(player => player.Stars(3));
        game.OpenFromTray("adButton");
        game.Tap("RightButton");
        Assert.False(game.Get<UiMainInterface>().adButton.Interactable);
        // The rest belongs to the map where the bus was accepted: the button is free on map 2 and
        // still blocked after the return to map 1.
        game.Travel(2);
        Assert.True(game.Get<UiMainInterface>().adButton.Interactable);
        game.Travel(1);
        // The rest is still on after 500 more seconds and over after 600.
        game.Skip(500);
        Assert.False(game.Get<UiMainInterface>().adButton.Interactable);
        game.Skip(100);
        Assert.DoesNotContain(EventKind.Bus, game.Icons);
        Assert.True(game.Get<UiMainInterface>().adButton.Interactable);
    }

    [Fact]
    public void No_bus_comes_at_night()
    {
        using var game = GameFixture.StartWithHotel(player => player.Hour(21),
            new() { ChangeTables = tables => tables.Row("Scene", 1)!.Add("bus_time", "20") });
        // At 21:00 the button answers with a tip instead of a prompt. The timer brings no bus
        // either, although 25 seconds exceed the bus_time of 20.
        game.OpenFromTray("adButton");
        Assert.Equal("Tourist buses come between 7 AM and 8 PM", game.Tips[^1]);
        game.Skip(25);
        Assert.DoesNotContain(EventKind.Bus, game.Icons);
    }

    [Fact]
    public void A_new_clean_up_icon_comes_after_one_has_run_out_and_cleans_all_rooms()
    {
        using var game = GameFixture.StartWithHotel(player => player.Area("room_1"));
        // A second report about the same room must not add a second icon.
        game.Map.DirtyRoom("room_1");
        game.Map.DirtyRoom("room_1");
        Assert.Equal([EventKind.Clean], game.Icons);
        game.Skip(IconSeconds + 1);
        Assert.DoesNotContain(EventKind.Clean, game.Icons);

        // The room was never cleaned, yet reporting it again after the first icon has expired
        // brings a new one.
        game.Map.DirtyRoom("room_1");
        game.TapIcon(EventKind.Clean);
        game.Tap("RightButton");

        Assert.Equal(RoomCleanState.Clean, game.Player.GetRegion("room_1")!.RoomCleanState);
        Assert.DoesNotContain(EventKind.Clean, game.Icons);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_moon_comes_at_midnight_and_is_gone_with_its_prompt_in_the_morning(bool isSkipped)
    {
        using var game = GameFixture.StartWithHotel(player => player.Hour(23));
        // A game hour lasts 30 seconds here, so midnight is at most 30 seconds away from 23:00 and
        // 31 leave a small margin.
        game.WaitUntil(() => game.Icons.Contains(EventKind.Night), seconds: 31);
        game.TapIcon(EventKind.Night);
        // Declining keeps the moon in the column, so its prompt can be opened a second time.
        game.Tap("LeftButton");
        game.TapIcon(EventKind.Night);

        // The morning comes either by accepting or by waiting through seven hours of 30 seconds,
        // 210 in all, plus 2 as a margin. In the second case the prompt is still open and has to
        // close by itself.
        if (isSkipped) game.Tap("RightButton");
        else game.Skip(7 * 30 + 2);

        Assert.Equal(7, game.Player.m_curHour);
        Assert.DoesNotContain(EventKind.Night, game.Icons);
        Assert.False(game.IsOpen<PromptDialogBox>());
    }

    [Theory]
    [InlineData(3, true)]
    [InlineData(9, false)]
    public void The_moon_check_offers_the_night_only_until_the_guests_get_up(int hour, bool isOffered)
    {
        using var game = GameFixture.StartWithHotel(player => player.Hour(hour));
        // Calls the check directly, without waiting for the clock to reach midnight: hour 3 still
        // counts as night, hour 9 does not.
        Hud.eventManager.SetMoonComeOutState();
        Assert.Equal(isOffered, game.Icons.Contains(EventKind.Night));
    }

    [Fact]
    public void An_icon_that_came_during_the_production_view_waits_in_its_slot()
    {
        using var game = GameFixture.StartWithHotel(options: new() { KeepProductionView = true });
        game.Arrive(VIPCarArrive);
        // Longer than an icon's life, but the open production view stops its time, so it can still
        // be tapped once the view is closed.
        game.Skip(IconSeconds + 5);

        game.Tap("Production_New(Clone)/Close", wait: 1);
        game.TapIcon(EventKind.Vip);

        Assert.True(game.IsOpen<PromptDialogBox>());
    }

    [Fact]
    public void In_manual_ad_mode_the_sponsor_brings_the_special_benefits_icon_to_the_top()
    {
        using var game = GameFixture.StartWithHotel(
            options: new() { Settings = new() { Tester = true, ShowAdMode = AdMode.Manual } });
        game.Arrive(VIPCarArrive);
        game.Arrive(SponsorArrive);

        // Sorting by height, highest first, shows that SpecialBenefits takes the sponsor's place
        // and stands above the VIP, who came earlier.
        Assert.Equal(
            [EventKind.SpecialBenefits, EventKind.Vip],
            game.All<TriggerEvent>().OrderByDescending(icon => icon.Transform.Position.Y).Select(icon => icon.Event.Kind));
    }

    [Fact]
    public void A_price_far_above_the_income_is_not_offered()
    {
        using var game = GameFixture.StartWithHotel(player => player.Area("power_area", 12).Area("room_1", 9).Cash(0));
        game.OpenArea("room_1");
        game.SelectFacility(0);
        // With no cash the upgrade button leads to the price difference prompt. The price exceeds
        // five times TotalIncome, so neither an ad nor diamonds may cover it.
        game.Tap("UpButton");

        Assert.Equal($"Pays at most {Format.Number(5 * game.Map.TotalIncome)}, the income of five days", game.Text("Footnote"));
        Assert.False(game.Usable("RightButton") || game.Usable("consumeButton"));
    }

    [Fact]
    public void The_price_difference_prompt_leads_to_a_full_drinks_machine()
    {
        using var game = GameFixture.StartWithHotel(player => player.Area("power_area", 12).Area("room_1", 3).Cash(0)
            .With(record => record.DrinksMachineAt = 1));
        game.OpenArea("room_1");
        game.SelectFacility(0);
        game.Tap("UpButton");

        // The shortcut has to close both the prompt and the facility's window and take the camera
        // to the production area.
        game.Tap("Canteen/gotoButton", wait: 2);

        Assert.True(CameraController.Instance.IsProductionAreaCamera());
        Assert.False(game.IsOpen<PromptDialogBox>() || game.IsOpen<GoodsProperty>());
        Assert.Equal("", game.Socket.Resend.sendType);
    }

    [Fact]
    public void The_last_price_difference_of_the_day_can_be_declined_and_taken_and_then_costs_no_diamonds()
    {
        using var game = GameFixture.StartWithHotel(player => player.Area("room_1", 3).Cash(0).Diamonds(50));
        // Four of the day's five uses are already spent on the server, which leaves one for this
        // test.
        game.OnServer(player => { player.Day[DayKey.PriceDifferences(1)] = 4; });
        var events = Hud.eventManager;
        var room = game.Player.GetRegion("room_1")!;

        Ask();
        // Declining must not spend the last use, so the next prompt still reports 1 of 5.
        game.Tap("LeftButton");
        Assert.True(events.IsMakeUpDifferenceHaveCount());
        Ask();
        Assert.Equal("1 of 5 left today", game.Text("Footnote"));
        // The server's quote is the reference: the prompt must show this amount, and the cash must
        // reach at least it after paying.
        var missing = game.OnServer(player => player.Quote!.Cash);
        Assert.Equal(Format.Number(missing), game.Text("Benefit/Value"));
        game.Tap("consumeButton", wait: 1);
        Assert.False(game.IsOpen<PromptDialogBox>());
        Assert.True(missing > 0 && game.Map.CashNum >= missing);
        Assert.False(events.IsMakeUpDifferenceHaveCount());

        // Empties the cash again so that there is a difference to ask for, now with no uses left.
        game.OnServer(player => { player.Venue.Cash = 0; });
        Ask();
        Assert.Equal("0 of 5 left today", game.Text("Footnote"));
        Assert.False(game.Usable("RightButton") || game.Usable("consumeButton"));
        // Sends the paid request directly, since the buttons are disabled. The server must refuse
        // it without charging, so the balance stays at 50 - 5 = 45 from the one accepted payment.
        game.Send(Net_RandomEvent, "1", "7");
        Assert.Equal(45, game.OnServer(player => player.Diamonds));

        void Ask()
        {
            // Opens the prompt for the room's first item directly, without going through the
            // facility window, and gives it half a second to appear.
            events.PriceSpreadPageInit(null, "2", room.RegionId, room.ItemDatas[0].ItemId);
            game.Run(0.5f);
        }
    }
}

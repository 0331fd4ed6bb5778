/*
 * Tests the pass page, where reached levels are claimed row by row, and what a claim sets off
 * elsewhere: higher earnings, announcements of unlocked functions and tutorial messages. A claim
 * takes two taps, one on the row and one on the OK button of the page that opens. Announcements
 * wait until the pass page, and the production view if it is open, have been closed. Rows count
 * from zero, so on the first map row 3 is level 4.
 */
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel.Game.Tests;

public sealed class LevelPassTests
{
    /// <summary>
    /// Distance from one row to the next in the list. The expected scroll position is this times
    /// the number of rows above the target.
    /// </summary>
    const float RowPitch = 203;

    [Fact]
    public void Claiming_thirteen_levels_raises_the_earnings_and_announces_what_they_unlock()
    {
        using var game = GameFixture.Start(player => player.PassLevel(13).Area("room_1", 3));
        // Measured before the first claim, as the base for the ratio at the end.
        var income = game.Player.GetRegion("room_1")!.TotalIncome();
        game.Tap("experienceLevelIcoBtn");

        for (var row = 0; row < 13; row++)
        {
            game.Tap($"TrafficPermitItem[{row}]/BgBtn/Claim");
            game.Tap("OkButton");
        }
        // Although levels with unlocks have been claimed, nothing may be announced while the pass
        // page is open.
        Assert.False(game.IsOpen<TrafficPermitAwardItem>());
        // The short wait catches the announcement while it is still on screen. A second later it
        // has to be gone.
        game.Tap("cloceBtn", wait: 0.1f);

        Assert.Equal("Gold vault", game.Get<TrafficPermitAwardItem>().twoDescriptionTex.Text);
        Assert.Equal(["12"], game.Fired(Msg.TutorialWeak).Select(args => args[0]));
        Assert.Contains(game.HostCalls(HostCall.TrackEvent), call => call.Contains("LVftue_07_LV7reward"));
        Assert.Equal(13, game.Sent(SocketMessage.Net_GetPassportAward).Count);
        // Claiming all thirteen levels raises the earnings of the room by a tenth, compared to two
        // decimals.
        Assert.Equal(1.1, game.Player.GetRegion("room_1")!.TotalIncome() / income, precision: 2);
        game.AssertBalancesMatchServer();
        game.Run(1);
        Assert.False(game.IsOpen<TrafficPermitAwardItem>());
        Assert.False(game.Shown("experienceLevelIcoBtn/Dot"));
    }

    [Fact]
    public void The_claim_page_closes_by_a_tap_on_its_rays_and_after_a_claim_whose_reply_was_lost()
    {
        using var game = GameFixture.Start(player => player.PassLevel(2));
        game.Tap("experienceLevelIcoBtn");
        game.Tap("TrafficPermitItem[0]/BgBtn/Claim");
        game.Tap(ScreenPoints.At(100, 500));
        Assert.False(game.Shown("SuccessReceivePage"));

        // The same row can be claimed again, which shows that closing the page by its rays did not
        // claim the level.
        game.Tap("TrafficPermitItem[0]/BgBtn/Claim");
        // Receiving is paused before the tap so that the request goes out but its answer is not
        // taken in. Dropping the connection then loses that answer, and the page must close all
        // the same.
        game.Socket.IsReceivingPaused = true;
        game.Tap("OkButton");
        game.DropConnection();
        game.Run(1);
        Assert.False(game.Shown("SuccessReceivePage"));
        game.AssertBalancesMatchServer();
    }

    /// <summary>
    /// The last number counts the rows above the level in that map's own list. On map 1, level 6
    /// has five rows above it; on map 2, level 25 has only four, because the list there starts at
    /// level 21.
    /// </summary>
    [Theory]
    [InlineData(1, 6, 5)]
    [InlineData(2, 25, 4)]
    public void The_list_opens_at_the_first_claimable_level(int map, int level, int rowsAbove)
    {
        // Levels below the tested one are already claimed and two above it are reached too. Three
        // levels can thus be claimed, and the list has to choose the lowest.
        using var game = GameFixture.Start(player =>
            player.Map(map).PassLevel(level + 2).With(record => record.PassLevels.AddRange(Enumerable.Range(1, level - 1))));
        game.Tap("experienceLevelIcoBtn");
        Assert.Equal(rowsAbove * RowPitch, game.Get<ScrollView>("ScrollView").Content.AnchoredPosition.Y, tolerance: 1);
    }

    [Fact]
    public void A_refusal_that_names_a_pass_function_leads_to_its_level_whose_reward_is_only_described()
    {
        // Adds a pass function to the refusal for missing stars. This is what gives the refusal a
        // "Go" that leads to the pass.
        using var game = GameFixture.Start(player => player.PassLevel(2), new()
        {
            ChangeTables = tables => tables.Rows("StringTips", "code", Refusal.StarShort)[0].Add("leveltask", "10012"),
        });
        game.Tap("SettingButton");
        game.Send(SocketMessage.Net_unlockMap, "2");

        game.Tap("TrafficPermitTs/Go");

        Assert.Null(Windows.Find<SettingsPage>());
        // Eight rows above means level 9, far beyond the player's level 2. Its reward can't be
        // claimed yet, so a tap on it only opens the description.
        Assert.Equal(8 * RowPitch, game.Get<ScrollView>("ScrollView").Content.AnchoredPosition.Y, tolerance: 1);
        game.Tap("TrafficPermitItem[8]/Function1/Button");
        Assert.Equal("Stars open the next map. Tap Maps to see how many it needs.", game.Text("AwardAttributePage/Text"));
        game.Tap("Baffle");
        game.Tap("cloceBtn");
        Assert.True(game.Shown("TaskButton"));
    }

    [Fact]
    public void The_vault_icon_waits_until_the_production_view_closes()
    {
        using var game = GameFixture.Start(player => player.PassLevel(4).TasksThrough(104), new() { KeepProductionView = true });
        game.Tap("experienceLevelIcoBtn");
        game.Tap("TrafficPermitItem[3]/BgBtn/Claim");
        game.Tap("OkButton");
        Assert.Equal([new PassportData(4)], game.Player.PassportDataDic);

        // Closing the pass page is not enough here, because the production view is still open
        // underneath and holds the announcement back.
        game.Tap("cloceBtn", wait: 0.1f);
        Assert.False(game.IsOpen<TrafficPermitAwardItem>());
        game.Run(1);
        // No wait, so the announcement has to open with the closing itself and not some time
        // later.
        game.Tap(Production_New.Instance!.controls.closeTra, wait: 0);
        Assert.True(game.IsOpen<TrafficPermitAwardItem>());
    }

    [Fact]
    public void The_tutorial_finds_its_controls_and_is_told_of_each_step()
    {
        using var game = GameFixture.Start(player => player.PassLevel(1));
        TutorialManager.IsTutorial = true;

        game.Tap("experienceLevelIcoBtn");
        // A default rectangle would mean that the control was not found. Renaming the class, the
        // field or an object on the path below breaks these lookups.
        Assert.NotEqual(default, UIHelper.GetUIRectByClass(nameof(TrafficPermitItem), 0, "awardOneIco"));
        Assert.NotNull(UIHelper.GetUIRT("FunctionInterface/TrafficPermitInterface(Clone)/TopContent/roleIco"));
        game.Tap("TrafficPermitItem[0]/BgBtn");
        game.Tap("OtherPage/SuccessReceivePage/Page/OkButton");
        game.Tap("TopContent/cloceBtn");

        // One message for each of the four taps: opening the page, claiming, confirming and
        // closing.
        Assert.Equal(4, game.Fired(Msg.WeakTutorialNext).Count);
    }

    [Fact]
    public void Finished_totals_are_never_more_or_less_than_there_is_to_reach()
    {
        // 25,000 experience is more than the 19,790 there is to reach, so the total shown has to
        // be capped.
        using var game = GameFixture.Start(player =>
            player.Map(101).Map(1).Stars(5).PassLevel(78).With(record => record.PassExperience = 25000));
        game.Tap("experienceLevelIcoBtn");
        Assert.Equal("19790/19790", game.Get<TrafficPermitInterface>().experienceTex.Text);
        game.Tap("TopContent/cloceBtn");

        game.Tap("SelectMapButton");
        Assert.Equal("5/5", game.Get<SelectMapProperty>().starRatioText.Text);
    }

    [Fact]
    public void A_map_without_levels_shows_only_the_header()
    {
        // Assigns all levels to scene 2, which leaves none for the player's map. The header still
        // has to show the level that was reached.
        using var game = GameFixture.Start(player => player.PassLevel(13),
            new() { ChangeTables = tables => tables.Find("Level")!.rowList.ForEach(row => row.Add("scene", "2")) });
        game.Tap("experienceLevelIcoBtn");
        Assert.Equal("LV13", game.Text("Header/Level"));
        Assert.False(game.IsOpen<TrafficPermitItem>());
    }
}

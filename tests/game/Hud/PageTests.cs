/*
 * Checks the rules for opening, stacking, closing and recovering pages over the HUD, and that one
 * failing message receiver does not stop the others. xUnit creates a new instance for each test,
 * so the game in the field is fresh for each one and Dispose ends it. The tests open pages through
 * Hud or Hud.Pages, advance the closing animation by fractions of a second, and then look at the
 * page state and the opacity of the layer that holds the pages.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Game.Tests;

public sealed class PageTests : IDisposable
{
    readonly GameFixture game = GameFixture.Start();

    static CanvasGroup Layer => Hud.functionInterfaceTf.Object.Get<CanvasGroup>()!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_page_blocks_other_pages_and_hud_buttons_but_not_stacked_windows()
    {
        game.Tap("SettingButton");
        // While the settings are open, the other settings page and the star page are refused, but
        // the portrait window may stack on top. The service type stays that of the page
        // underneath, and one close removes both.
        Hud.IOSSettingPlanePageInit();
        Hud.uiMainInterface.CreateUiInterfaceOnClick("Stars");
        Hud.SettingChangePlayerHeadOpen();

        Assert.Equal([typeof(AndroidSettingPlanePage), typeof(UISelectHead)],
            Hud.Pages.OpenWindows.Select(each => each.GetType()));
        Assert.Equal(ServiceType.settingPage, Hud.serviceType);

        Hud.CloseInterfaceAnimation();
        game.Run(0.4f);
        Assert.True(Hud.GetPageStateNull());
    }

    [Fact]
    public void A_press_on_the_venue_slides_an_area_page_away_and_its_release_opens_nothing()
    {
        var page = Hud.Pages.Open<ProsperityInterface>(ServiceType.multielement)!;
        // With its backdrop switched off, the page lets a press beside it fall on the venue.
        page.Transform.Find("Behind")!.Object.SetActive(false);
        game.Run(0.5f);
        var input = game.World.Service<Input>();
        var besideThePage = new Vector2(8, 900);

        input.Down(0, besideThePage);
        game.Run(0.15f);
        // After 0.15 seconds the page must be caught midway, partly faded and below its resting
        // place.
        Assert.InRange(Layer.Alpha, 0.2f, 0.8f);
        Assert.True(page.Transform.LocalPosition.Y < 0);

        // The finger stays down until the page is gone. Its release then meets a bare venue and
        // must not count as a new tap.
        game.Run(1);
        input.Up(0, besideThePage);
        game.Run(0.5f);
        Assert.Equal((false, true, 1), (page.IsAlive(), Hud.GetPageStateNull(), Layer.Alpha));
        Assert.Empty(game.Tips);
    }

    [Fact]
    public void The_task_and_recruiting_pages_can_be_closed_by_name_but_no_other_page()
    {
        Hud.TaskManagementInit();
        // A name that does not match the open page is ignored, so the task page stays.
        Hud.EscTaskManagement("recruitingManagerPage");
        Assert.Equal(ServiceType.taskManagement, Hud.serviceType);

        Hud.EscTaskManagement("taskManagement");
        Hud.RecommendPlateInit();
        Assert.Equal(ServiceType.recommendPlate, Hud.serviceType);

        Hud.EscTaskManagement("recruitingManagerPage");
        game.Run(0.5f);
        Assert.True(Hud.GetPageStateNull());
    }

    [Theory]
    [InlineData("destroyed")]
    [InlineData("destroyed while fading")]
    [InlineData("recovered while fading")]
    [InlineData("replaced while fading")]
    public void The_hud_recovers_however_a_page_ends(string ending)
    {
        var page = Hud.Pages.Open<ProsperityInterface>(ServiceType.only)!;
        // The HUD is hidden first, so that the buttons seen at the end prove it was brought back
        // by the ending and were not simply left visible.
        Hud.SetUiActive(false);
        game.Run(0.2f);
        // Three of the four cases begin the closing animation here and are interrupted 0.1 seconds
        // into it. The plain "destroyed" case loses its page while it is fully open.
        if (ending.EndsWith("fading")) Hud.CloseInterfaceAnimation();
        game.Run(0.1f);

        if (ending.StartsWith("destroyed")) page.Object.Destroy();
        else if (ending.StartsWith("recovered")) Hud.CanvasRecover();
        else Hud.Pages.Replace<AndroidSettingPlanePage>(ServiceType.settingPage)!.Close();
        game.Run(0.5f);

        Assert.Equal((false, true, 1), (page.IsAlive(), Hud.GetPageStateNull(), Layer.Alpha));
        Assert.True(game.Shown("StoreButton") && game.Shown("FunctionSelect"));
        // A page must open normally afterwards, which a leftover page state would prevent.
        game.Tap("SettingButton");
        Assert.True(game.Usable("musicOnOff"));
    }

    [Fact]
    public void A_failing_route_is_logged_and_the_message_still_reaches_other_receivers()
    {
        var wasDelivered = false;
        // Hud is taken off the message and subscribed again with a handler that sets the flag, so
        // the flag shows whether delivery went on past the failure.
        MsgDispatcher.GetInstance().UnSubscribe(Msg.UpdateUsedRoomNum, Hud);
        Bus.On(Hud, Msg.UpdateUsedRoomNum, _ => wasDelivered = true);
        Bus.Subscribe(Hud, Msg.UpdateUsedRoomNum);
        game.ExpectError("GuestCounter.SetCurRoomPeopleSum");

        // A text in place of a number makes the guest counter fail, which has to end in the
        // expected error and not in an exception here.
        Bus.Fire(Msg.UpdateUsedRoomNum, "many");

        Assert.True(wasDelivered);
    }
}

/*
 * Checks what ties the area windows to the tutorial: the paths of their controls, the messages
 * that they fire, and how Hud.NextAreaOnClick treats an event prompt. Both tests set the static
 * TutorialManager.IsTutorial after the game has started.
 */
using Tutorial;
using static Quarnel.Game.Tests.AreaSteps;

namespace Quarnel.Game.Tests;

public sealed class AreaTutorialTests
{
    [Fact]
    public void The_area_windows_have_the_names_and_fire_the_messages_that_the_tutorial_waits_for()
    {
        using var game = GameFixture.Start(player => player.Rich().Staff("front_desk", 1));
        TutorialManager.IsTutorial = true;
        game.OpenArea("front_desk");
        game.SelectFacility(0);
        Assert.True(game.Shown("GoodsProperty/PageLayout/bg"));
        game.Tap("GoodsProperty/PageLayout/MasterData/TopPanel/UpButton");
        game.Tap("SideTabs/Staff");
        game.Tap("PageLayout/Close", Settle);

        Hud.CreateBuildingOrBuildPage("room_2");
        game.Run(Settle);
        game.Tap("BuildingAreaPage/DataItem/BuildArea/BuildButton/buildIco", Settle);
        Assert.False(game.IsOpen<BuildingAreaPage>());

        string[] once = [Msg.TutorialSelectItem, Msg.TutorialClickUpgradeBtn, Msg.TutorialClickStaffeBtn, Msg.TutorialOpenUI];
        Assert.All(once, message => Assert.Single(game.Fired(message)));
        // Two windows close: the front desk's page by its button, and the build page by itself
        // when the construction starts.
        Assert.Equal(2, game.Fired(Msg.TutorialCloseUI).Count);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_the_tutorial_closes_an_event_prompt_with_the_close_action_of_the_areas(bool isTutorial)
    {
        using var game = GameFixture.StartWithHotel(player => player.Hour(23));
        // The icon needs time to appear, hence the wait of up to 31 seconds.
        game.WaitUntil(() => game.Icons.Contains(EventKind.Night), seconds: 31);
        game.TapIcon(EventKind.Night);
        TutorialManager.IsTutorial = isTutorial;
        Hud.NextAreaOnClick();
        game.Run(Settle);
        // The same call closes the prompt during the tutorial and leaves it open otherwise.
        Assert.Equal(!isTutorial, game.IsOpen<PromptDialogBox>());
    }
}

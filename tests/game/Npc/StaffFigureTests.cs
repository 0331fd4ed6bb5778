/*
 * Checks the figures that stand for hired staff and managers: that they appear, look right and go
 * away again. The tests act through the hiring screens, a server request or a drag of the view,
 * and then read the person's looks, their point or the place of their bubble.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.Game.Tests.AreaSteps;

namespace Quarnel.Game.Tests;

public sealed class StaffFigureTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(4)]
    public void The_hired_person_stands_behind_the_desk_and_goes_when_dismissed(int map)
    {
        using var game = GameFixture.Start(player => player.Map(map).Rich());
        game.OpenArea("front_desk");
        game.Tap("EmployeeItem[0]/notHiring", Settle);
        // The name is read before hiring, because the figure's head is later expected to be called
        // "head" plus this name.
        var name = game.Text("talentMarketItem[1]/Name[0]");
        game.Tap("talentMarketItem[1]/hireButton", Settle);

        var receptionist = Assert.Single(game.PeopleOn("receptionist."));
        Assert.Equal("head" + name, receptionist.Looks.MoveTranHead!.Name);
        Assert.Equal((int)NPCPointType.StaffPoint, receptionist.Walker.Point!.pointType);

        game.Send(SocketMessage.Net_employ, "1", game.AreaId("front_desk"));
        game.SkipUntil(() => receptionist.Object.IsDestroyed, 60, "the receptionist to leave");
        // The point must be free again, or the next person hired could find it taken.
        Assert.Equal(0, PointManager.GetOccupiedPointNum("front_desk", (int)NPCPointType.StaffPoint));
    }

    [Fact]
    public void A_manager_s_words_stay_on_the_screen_when_the_office_is_at_its_edge()
    {
        using var game = GameFixture.Start();
        game.WaitFor("BubbleExpressionItem/Body", seconds: 120);
        game.Frame();
        var item = game.Get<BubbleExpressionItem>();
        var edge = game.World.Service<Canvases>().Size.X / 2;

        // The item must be less than half a bubble from the edge, or the test would prove nothing.
        // With an edge of 540 and a width of 200, an item at 500 would push a centred bubble out
        // to 600.
        Assert.InRange(item.Transform.Position.X, edge - item.contentRt.Width / 2, edge);
        Assert.InRange(item.contentRt.Corners.C.X, 0, edge);

        game.Drag(new Vector2(300, 1100), new Vector2(900, 1100));
        Assert.True(game.Shown("BubbleExpressionItem"));
        Assert.False(game.Shown("BubbleExpressionItem/Body"), "the office has left the screen");
    }

    [Fact]
    public void Each_general_manager_has_a_look_of_their_own()
    {
        using var game = GameFixture.Start(player => player.Managers(1, 2, 3));
        // Three managers are set up, but four different heads are expected among those on a
        // "manager." step.
        Assert.Equal(4, game.PeopleOn("manager.").Select(manager => manager.Looks.MoveTranHead!.Name).Distinct().Count());
    }
}

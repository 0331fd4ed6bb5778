/*
 * Shows and removes the marks that float above areas, and the figure that offers a mini game, in a
 * game with one room open. A mark holds its variants as children and shows one by activating it,
 * so the tests identify a mark by its active child.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Game.Tests;

public sealed class MapMarkTests : IDisposable
{
    readonly GameFixture game = GameFixture.Start(player => player.Area("room_1", 1));

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Single throws unless exactly one child is active, so this also checks that variants do not
    /// overlap.
    /// </summary>
    static Transform ShownBelow(Transform holder) => holder.Children.Single(child => child.Object.ActiveSelf);

    SceneObject Region(string name) => game.Venue.GetRegionColliderByName(name)!;

    [Fact]
    public void An_area_carries_one_mark_at_a_time()
    {
        // Clears marks that may already be there, and the frame after it lets the removal take
        // effect.
        game.Venue.CreatTips("rest_area", TipsType.Hire, false);
        game.Venue.CreatTips("restaurant", TipsType.Hire, false);
        game.Frame();
        game.Venue.CreatTips("rest_area", TipsType.Clean, true);
        game.Venue.CreatTips("rest_area", TipsType.Hire, true);
        // The cleaning mark came first and stays; the hiring mark does not replace it.
        Assert.Equal("VQ_UI_qingsao", Shown("rest_area"));
        // Removal works whichever type is named: this call names Hire but takes away the cleaning
        // mark.
        game.Venue.CreatTips("rest_area", TipsType.Hire, false);
        game.Venue.CreatTips("rest_area", TipsType.Hire, true);
        Assert.Equal("VQ_UI_zhaoping", Shown("rest_area"));
        Assert.Equal(new(0, 3, 0), Region("rest_area").Transform.Find("Tips")!.LocalPosition);

        game.Venue.CreatTips("restaurant", TipsType.Drinks, true);
        game.Venue.CreatTips("nowhere", TipsType.Hire, true);
        Assert.Null(Region("restaurant").Transform.Find("Tips"));

        string Shown(string region) => ShownBelow(Region(region).Transform.Find("Tips")!).Name;
    }

    [Fact]
    public void A_mini_game_is_offered_by_a_figure_that_names_it()
    {
        var mark = game.Venue.CreatTips(new(100, 0, -200), TipsType.Play, "restaurant", "2")!;
        var figure = ShownBelow(mark.Transform.Find("XY_youxi")!).Object;
        // The figure's name joins the area and the game's number, and the layer and collider make
        // it possible to hit.
        Assert.Equal(("restaurant|2", Layers.Find("SmallGame")), (figure.Name, figure.Layer));
        Assert.NotNull(figure.Get<Collider>());
        Assert.Equal("restaurant|2", mark.Transform.Find("XY_youxi")!.Children[0].Name);

        game.Venue.ShowSmallGameInScene();
        var first = game.Venue.LastGameTip!;
        game.Venue.ShowSmallGameInScene();
        // Offering a game again destroys the earlier offer, so at most one stands in the scene.
        Assert.False(first.IsAlive());
        var area = ShownBelow(game.Venue.LastGameTip!.Transform.Find("XY_youxi")!).Name.Split('|')[0];
        Assert.True(Vector3.Distance(Region(area).Transform.Position, game.Venue.LastGameTip!.Transform.Position) < 12);
        game.Venue.SmallGameFinish();
        Assert.Null(game.Venue.LastGameTip);
    }
}

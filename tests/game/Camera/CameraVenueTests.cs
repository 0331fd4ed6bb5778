/*
 * Runs the camera controller in a fully started game, where facilities, upgrades and staff come
 * from the game's own data. Each test starts its own game, issues a look or a tap and lets the
 * game run before it compares positions. The controller is reached through its static instance, so
 * a game must have been started before it is used.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Game.Tests;

/// <summary>The camera among the facilities and people of the real hotel.</summary>
public sealed class CameraVenueTests
{
    static CameraController Controller => CameraController.Instance;

    [Fact]
    public void The_camera_centers_on_a_facility_and_on_each_parking_space()
    {
        using var game = GameFixture.Start(player => player.Rich());
        var camera = Controller.CurCamera()!;
        // Only an item with a level above 0 is taken.
        var desk = game.Venue.GetSceneAreaFacilityID(game.Layout.MapItemDetails["front_desk"].First(item => item.ModelLevel > 0));
        Controller.LookModel(desk, enter: true);
        game.Run(0.6f);
        Assert.False(Controller.m_movingToTarget);
        Assert.Equal(540, camera.ToScreen(game.Venue.GetModelBySceneAreaFacilityID(desk)!.Transform.Position).X, 60f);

        var spaces = game.Layout.MapItemDetails["parking_area"].Single(item => item.ModelKeyID == 10201);
        var id = game.Venue.GetSceneAreaFacilityID(spaces);
        // Read before the purchase, because the upgrade below changes which space is next; the old
        // position is what both checks compare with.
        var forSale = game.Venue.GetNextPointBySceneAreaFacilityID(id)!.Transform.Position;
        Controller.LookModel(id, enter: false);
        game.Run(0.6f);
        // Subtracting the offset from the camera's position gives the ground point that it looks
        // at.
        Assert.Equal(0, Vector3.Distance(forSale, Controller.Transform.Position - Controller.offset), 0.01f);
        Assert.Equal(12, camera.Size);

        // After a purchase the camera stays on the space that was bought.
        DataManager.Instance.GetModelUpgradeID(spaces, upgrade: true, addLevel: 1, doAnim: true);
        Controller.LookModel(id, enter: false, upgradSuccess: true);
        game.Run(0.6f);
        Assert.Equal(0, Vector3.Distance(forSale, Controller.Transform.Position - Controller.offset), 0.01f);

        // Returning from the car park also moves towards the building.
        var before = Controller.Transform.Position;
        Controller.ResetPos();
        game.Run(0.6f);
        Assert.Equal(before + new Vector3(20, 0, 20), Controller.Transform.Position);
    }

    [Fact]
    public void Money_in_front_of_an_energy_ball_shields_it()
    {
        using var game = GameFixture.Start(player => player.TasksThrough(102).Energy(0));
        Controller.OpenProduct();
        // The game has to produce a ball by itself first, so the production view is known to be
        // running before the test adds its own.
        game.SkipUntil(() => game.Count("ProductEnergyBall") > 0, 60, "an energy ball");
        var cook = game.All<AIProductRole>().Single(role => role.Name == "restaurant_employer0");
        var ball = new SceneObject("ball", cook.Transform) { Layer = Layers.Find("ProductEnergyBall") }.Add<BoxCollider>();
        var money = new SceneObject("money") { Layer = Layers.Find("ProductDropMoney") };
        // Ten units against the viewing direction put the money on the line between the camera and
        // the ball, so a tap on the ball meets the money first.
        money.Transform.Position = ball.Transform.Position - Controller.CurCamera()!.Transform.Forward * 10;
        money.Add<BoxCollider>().Size = new(5);
        // Counted after the test's own ball was added, so that adding it cannot disturb the
        // comparison.
        var count = game.Count("ProductEnergyBall");

        TapBall();
        Assert.Equal(count, game.Count("ProductEnergyBall"));
        money.DestroyNow();
        TapBall();
        Assert.Equal(count - 1, game.Count("ProductEnergyBall"));

        // The screen point is worked out anew for each tap, since the ball is a child of the cook
        // and goes where the cook goes.
        void TapBall() => game.Tap(Controller.CurCamera()!.ToScreen(ball.Bounds.Center).AsVector2());
    }
}

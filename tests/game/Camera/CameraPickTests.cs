using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Game.Tests;

public sealed class CameraPickTests : IDisposable
{
    static readonly Vector2 finger = new(540, 960);

    readonly CameraFixture level = new();
    readonly Requests sent = new();

    public CameraPickTests() => level.World.SetService<IRequestSender>(sent);

    public void Dispose() => level.Dispose();

    /// <summary>Records requests instead of sending them.</summary>
    sealed class Requests : IRequestSender
    {
        public string Last { get; private set; } = "";

        public void SendMsg(string[] datas) => Last = string.Join(' ', datas);
    }

    sealed class Person : Component, ISponsor, IEnergyBalls
    {
        public int Balls { get; private set; }

        public bool IsWaiting { get; set; }

        public void ClickEnergyBall() => Balls++;
    }

    [Theory]
    [InlineData("Water", "Sponsor", "body", "Msg_SponsorRequestOpenWindow", "")]
    [InlineData("Water", "StoreHouse", "storehouse", "", "")]
    [InlineData("Water", "", "somebody", "", "")]
    [InlineData("SmallGame", "", "bar|3", "", "7093 0 3")]
    [InlineData("SmallGame", "", "bar", "", "")]
    [InlineData("NeedBuy", "", "table", "Msg_ProductClickAddItem", "")]
    [InlineData("Region", "Region", "bar", "", "")]
    public void A_tap_triggers_the_action_of_the_tapped_object(
        string layer, string tag, string name, string messages, string request)
    {
        level.Put(name, level.Ground(finger), layer, tag);
        level.Input.Down(0, finger);
        level.Run(CameraFixture.Frame);
        Assert.Equal((messages, request), (string.Concat(level.Messages), sent.Last));
    }

    [Fact]
    public void A_sponsor_responds_only_while_waiting_and_blocks_objects_behind()
    {
        level.Put("bar|3", level.Ground(finger), "SmallGame");
        var person = new SceneObject("sponsor").Add<Person>();
        var body = level.Put("body", level.Ground(finger) + new Vector3(-10, 8.5f, -10), "Water");
        body.Transform.SetParent(person.Transform);
        Assert.False(level.Controller.MouseClick());
        Tap();
        Assert.Equal(("", ""), (string.Concat(level.Messages), sent.Last));
        person.IsWaiting = true;
        Tap();
        Assert.Equal(("Msg_SponsorRequestOpenWindow", ""), (string.Concat(level.Messages), sent.Last));

        // Picking is off in the full-map view.
        level.Controller.LookFullScene();
        level.Run(1);
        Assert.False(level.Controller.MouseClick());

        void Tap()
        {
            level.Input.Down(0, finger);
            level.Input.Up(0, finger);
            level.Run(0.1f);
        }
    }

    [Fact]
    public void A_held_finger_collects_energy_balls_unless_money_is_in_front()
    {
        var cook = new SceneObject("cook").Add<Person>();
        level.Put("ball", level.Ground(finger), "ProductEnergyBall").Transform.SetParent(cook.Transform);
        level.Input.Down(0, finger);
        level.Run(CameraFixture.Frame);
        Assert.Equal(0, cook.Balls);
        level.Run(CameraFixture.Frame);
        Assert.Equal(1, cook.Balls);
        level.Put("money", level.Ground(finger) + new Vector3(-10, 8.5f, -10), "ProductDropMoney");
        level.Run(0.1f);
        Assert.Equal(1, cook.Balls);
    }
}

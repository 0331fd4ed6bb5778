/*
 * Checks what the camera controller picks under a finger in the middle of the screen. Objects are
 * placed on the ground point seen there, and the outcome is read from the fixture's bus messages,
 * from the recorded request or from the result of MouseClick.
 */
using System.Numerics;

namespace Quarnel.Game.Tests;

public sealed class CameraPickTests : IDisposable
{
    static readonly Vector2 finger = new(540, 960);

    readonly CameraFixture level = new();
    readonly Requests sent = new();

    /// <summary>
    /// Field initializers run before this body, so the level already exists and its request sender
    /// can be replaced before a test touches anything.
    /// </summary>
    public CameraPickTests() => level.World.SetService<IRequestSender>(sent);

    public void Dispose() => level.Dispose();

    /// <summary>Records requests instead of sending them.</summary>
    sealed class Requests : IRequestSender
    {
        public string Last { get; private set; } = "";

        public void SendMsg(string[] datas) => Last = string.Join(' ', datas);
    }

    /// <summary>
    /// A name such as "bar|3" passes the part after the bar on as the last value of the request;
    /// without that part nothing is sent.
    /// </summary>
    [Theory]
    [InlineData("Water", "", "somebody", "", "")]
    [InlineData("SmallGame", "", "bar|3", "", "7093 0 3")]
    [InlineData("SmallGame", "", "bar", "", "")]
    [InlineData("NeedBuy", "", "table", Msg.ProductClickAddItem, "")]
    [InlineData("Region", "Region", "bar", "", "")]
    public void A_tap_triggers_the_action_of_the_tapped_object(
        string layer, string tag, string name, string messages, string request)
    {
        level.Put(name, level.Ground(finger), layer, tag);
        level.Input.Down(0, finger);
        // The press alone triggers the action; the finger is never lifted.
        level.Run(CameraFixture.Frame);
        Assert.Equal((messages, request), (string.Concat(level.Messages), sent.Last));
    }

    [Fact]
    public void A_person_blocks_objects_behind_and_the_overview_picks_nothing()
    {
        level.Put("bar|3", level.Ground(finger), "SmallGame");
        // Ten units back along x and z are 14.14 over the ground, and at a pitch of 30.94 degrees
        // the line of sight rises 8.5 on that way. The body therefore lies on the same ray, nearer
        // to the camera.
        var body = level.Put("body", level.Ground(finger) + new Vector3(-10, 8.5f, -10), "Water");
        level.Input.Move(0, finger);
        level.Run(CameraFixture.Frame);
        Assert.False(level.Controller.MouseClick());

        // No frame runs before the next pick, so the body has to be gone immediately.
        body.DestroyNow();
        Assert.True(level.Controller.MouseClick());

        level.Controller.LookFullScene();
        level.Run(1);
        Assert.False(level.Controller.MouseClick());
    }
}

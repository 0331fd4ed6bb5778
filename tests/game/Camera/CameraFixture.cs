using System.Numerics;
using System.Runtime.CompilerServices;
using Manager;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

/// <summary>A minimal level with cameras and a few objects, for testing the camera controller with simulated touches.</summary>
sealed class CameraFixture : IDisposable, IMsgReceiver
{
    public const float Frame = 1 / 60f;

    static CameraFixture() => RuntimeHelpers.RunClassConstructor(typeof(GameClient).TypeHandle);

    public CameraFixture(string map = "1")
    {
        World = new World(new SilentHost(), seed: 1);
        ExcelDataHelper.Instance.Data = new ExcelData();
        if (map != "1") ServerMessages.Apply([SocketMessage.Net_updateGameValue, "0", map, "scene", map]);
        _ = new SceneObject("AllItem");
        new SceneObject("ModelManager").Add<ModelManager>().Enabled = false;
        ModelManager.Instance.InitItemManager();
        string[] messages = [Msg.ProductEnter, Msg.ProductQuit, Msg.SponsorRequestOpenWindow, Msg.ProductClickAddItem];
        foreach (var message in messages)
            MsgDispatcher.GetInstance().Subscribe(message, this);
        var production = new SceneObject("Camera_product", new SceneObject("GameManager").Transform);
        production.Add<Camera>();
        Controller = World.Build(() =>
        {
            var controller = new SceneObject("Main Camera");
            controller.Add<Camera>();
            controller.Add<CameraController>();
            _ = new SceneObject("audioListener", controller.Transform);
            controller.Transform.LocalPosition = new(16.7f, 100, -335);
            controller.Transform.LocalAngles = new(30.94f, 45, 0);
            return controller;
        }).Get<CameraController>()!;
        World.Frame(Frame);
    }

    public World World { get; }

    public CameraController Controller { get; }

    public Camera Camera => Controller.Get<Camera>()!;

    public Input Input => World.Service<Input>();

    /// <summary>The bus messages that the camera has fired, oldest first.</summary>
    public List<string> Messages { get; } = [];

    /// <summary>The greatest distance that the camera has moved in one frame since this was last reset.</summary>
    public float MaxStep { get; set; }

    public Vector3 Position => Controller.Transform.Position;

    public void Dispose() => World.Dispose();

    public bool OnMsgHandler(string msgName, object[] args)
    {
        Messages.Add(msgName);
        return false;
    }

    /// <summary>Puts a box on the ground of the venue.</summary>
    public SceneObject Put(string name, Vector3 place, string layer, string tag = "", float size = 6)
    {
        var thing = new SceneObject(name) { Layer = Layers.Find(layer), Tag = tag };
        thing.Transform.Position = place;
        thing.Add<BoxCollider>().Size = new(size, 1, size);
        return thing;
    }

    /// <summary>Adds a region of 6 by 6 cells to the venue.</summary>
    public void PutRegion(string name, Vector3 center)
    {
        ModelManager.Instance.CreatRegion(new() { RegionName = name, AreaMeshData = [new(), new() { x = 5, z = 5 }] });
        ModelManager.Instance.GetRegionColliderByName(name)!.Transform.Position = center;
    }

    public void Run(float seconds, float frame = Frame)
    {
        for (var left = seconds; left > frame / 2; left -= frame)
        {
            var before = Position;
            World.Frame(frame);
            MaxStep = MathF.Max(MaxStep, Vector3.Distance(before, Position));
        }
    }

    /// <summary>Moves a held finger at constant speed.</summary>
    public void Slide(Vector2 from, Vector2 to, float seconds, float frame = Frame, int finger = 0)
    {
        var steps = (int)MathF.Round(seconds / frame);
        for (var i = 1; i <= steps; i++)
        {
            Input.Move(finger, Vector2.Lerp(from, to, (float)i / steps));
            Run(frame, frame);
        }
    }

    /// <summary>The ground position under a screen point.</summary>
    public Vector3 Ground(Vector2 point) => Camera.ToRay(point).AtHeight(0);
}

/*
 * Builds a small world with a main and a production camera, and plays fingers and time on it for
 * the camera tests. Put creates objects and also enters them in a table by name, which the nested
 * Places class offers to the game as its venue, so the controller finds regions and facilities
 * there. Time passes through Run, which Slide uses as well and which records the longest camera
 * step. Messages from the bus are collected in Told. Dispose ends the world.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Manager;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

/// <summary>A level with cameras and a few things to look at, on which the player's fingers are played.</summary>
sealed class CameraFixture : IDisposable, IMsgReceiver
{
    public const float Frame = 1 / 60f;

    readonly Places places = new();

    /// <summary>
    /// Runs the static constructor of GameClient before the first fixture is built; the runtime
    /// does this only once per process.
    /// </summary>
    static CameraFixture() => RuntimeHelpers.RunClassConstructor(typeof(GameClient).TypeHandle);

    public CameraFixture(string map = "1")
    {
        World = new World(new SilentHost(), seed: 1);
        ExcelDataHelper.Instance.Data = new ExcelData();
        // The map is set before the controller is built, so that it starts on the right one. Map
        // "1" needs no message.
        if (map != "1") ServerMessages.Apply([SocketMessage.Net_updateGameValue, "0", map, "scene", map]);
        // The controller looks places up through this service. The table is still empty here, and
        // later calls of Put fill the same instance.
        World.SetService<IVenuePlaces>(places);
        string[] messages = ["Msg_ProductEnter", "Msg_ProductQuit", "Msg_SponsorRequestOpenWindow", "Msg_ProductClickAddItem"];
        foreach (var message in messages)
            MsgDispatcher.GetInstance().Subscribe(message, this);
        var production = new SceneObject("Camera_product", new SceneObject("GameManager").Transform);
        production.Add<Camera>();
        Eye = World.Build(() =>
        {
            var eye = new SceneObject("Main Camera");
            eye.Add<Camera>();
            eye.Add<CameraController>();
            _ = new SceneObject("audioListener", eye.Transform);
            // From height 100 at this pitch the view meets the ground 118 units further along x
            // and z, at about (134.7, 0, -217).
            eye.Transform.LocalPosition = new(16.7f, 100, -335);
            eye.Transform.LocalAngles = new(30.94f, 45, 0);
            return eye;
        }).Get<CameraController>()!;
        World.Frame(Frame);
    }

    public World World { get; }

    public CameraController Eye { get; }

    public Camera Camera => Eye.Get<Camera>()!;

    public Input Input => World.Service<Input>();

    /// <summary>The messages of the venue, oldest first.</summary>
    public List<string> Told { get; } = [];

    /// <summary>The longest way of the camera in one frame since this was last set to 0.</summary>
    public float LongestStep { get; set; }

    public Vector3 Place => Eye.Transform.Position;

    public void Dispose() => World.Dispose();

    public bool OnMsgHandler(string msgName, object[] args)
    {
        Told.Add(msgName);
        return false;
    }

    /// <summary>Puts a box on the ground of the venue.</summary>
    public SceneObject Put(string name, Vector3 place, string layer, string tag = "", float size = 6)
    {
        // A facility is entered under its id as text, such as "1001". Using a name twice replaces
        // the entry, but the earlier object stays in the world.
        var thing = places.Things[name] = new SceneObject(name) { Layer = Layers.Find(layer), Tag = tag };
        thing.Transform.Position = place;
        thing.Add<BoxCollider>().Size = new(size, 1, size);
        return thing;
    }

    public void Run(float seconds, float frame = Frame)
    {
        // Stopping at half a frame absorbs rounding errors: 0.1 s at 1/60 s gives six frames, and
        // one frame's length gives exactly one.
        for (var left = seconds; left > frame / 2; left -= frame)
        {
            var before = Place;
            World.Frame(frame);
            LongestStep = MathF.Max(LongestStep, Vector3.Distance(before, Place));
        }
    }

    /// <summary>Moves a finger that is down, as evenly as the frames allow.</summary>
    public void Slide(Vector2 from, Vector2 to, float seconds, float frame = Frame, int finger = 0)
    {
        var steps = (int)MathF.Round(seconds / frame);
        // Counting from 1 moves the finger in the first frame already and ends exactly on the
        // target. A time below half a frame gives no steps, and the finger stays put.
        for (var i = 1; i <= steps; i++)
        {
            Input.Move(finger, Vector2.Lerp(from, to, (float)i / steps));
            Run(frame, frame);
        }
    }

    /// <summary>The ground of the venue that is seen at a point of the screen.</summary>
    public Vector3 Ground(Vector2 point) => Camera.ToRay(point) is var ray ? ray.At(-ray.Origin.Y / ray.Way.Y) : default;

    sealed class Places : IVenuePlaces
    {
        public Dictionary<string, SceneObject> Things { get; } = [];

        public SceneObject? GetRegionColliderByName(string regionName) => Things.GetValueOrDefault(regionName);

        /// <summary>
        /// An unknown name gives the zero vector, which cannot be told from a region at the origin;
        /// GetRegionColliderByName gives null instead.
        /// </summary>
        public Vector3 GetRegionCentreByName(string regionName) =>
            GetRegionColliderByName(regionName)?.Transform.Position ?? default;

        public SceneObject? GetModelBySceneAreaFacilityID(int sceneAreaFacilityID) =>
            Things.GetValueOrDefault($"{sceneAreaFacilityID}");

        /// <summary>
        /// The next point is the child added last, so adding another one moves it. A known facility
        /// needs at least one child, or the index throws.
        /// </summary>
        public SceneObject? GetNextPointBySceneAreaFacilityID(int sceneAreaFacilityID) =>
            GetModelBySceneAreaFacilityID(sceneAreaFacilityID)?.Transform.Children[^1].Object;
    }
}

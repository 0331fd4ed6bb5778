/*
 * Builds a handful of scene objects by hand and checks how ModelManager, CheckGravity and
 * MobileShadow act on them. The names and nesting of these objects matter, because ModelManager
 * finds its parts by them; a test therefore creates them before it calls InitItemManager. After
 * that a test sends a message or lets time pass in the world, and reads the objects again. The
 * world is created anew for each test and disposed after it.
 */
using Manager;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

/// <summary>Behaviours of a map's scene, tested in scenes of a few objects.</summary>
public sealed class MapSceneTests : IDisposable
{
    readonly World world = new(new SilentHost(), seed: 1);

    public void Dispose() => world.Dispose();

    [Fact]
    public void Lamps_shine_at_night_and_water_grows_dark()
    {
        var scene = new SceneObject("AllItem");
        var lamp = new SceneObject("DG_garden", new SceneObject("path", scene.Transform).Transform);
        var water = new SceneObject("lake", scene.Transform).Add<MeshRenderer>();
        // The test keeps the shared material itself, since the water's colour and light are
        // written to it and not to a copy.
        var shared = new Material("water");
        water.SharedMaterials = [shared];
        water.Object.Add<WaterColor>();
        var venue = new SceneObject("ModelManager").Add<ModelManager>();
        venue.InitItemManager();
        MsgDispatcher.GetInstance().Subscribe(Msg.DayNightChange, venue);

        // The lamp starts switched off, so that only the night message can explain that it shines.
        // The frame of zero length runs before the first message without moving time on.
        lamp.SetActive(false);
        world.Frame(0);
        Bus.Fire(Msg.DayNightChange, WorkType.night);
        Assert.True(lamp.IsActive);
        Assert.Equal(0.25f, shared.Numbers["_LightIntense"]);
        Assert.True(shared.Color.R < 0.7f);
        Bus.Fire(Msg.DayNightChange, WorkType.daytime);
        Assert.False(lamp.IsActive);
        // Day must restore the exact starting values; a colour that was only multiplied back could
        // drift from white.
        Assert.Equal((1, Color.White), (shared.Numbers["_LightIntense"], shared.Color));
    }

    [Fact]
    public void The_great_cleaning_changes_the_ground()
    {
        var scene = new SceneObject("AllItem");
        var hotel = new SceneObject("VQ1_dizuo", scene.Transform).Transform;
        var ground = new SceneObject("Mater", hotel).Add<MeshRenderer>();
        var dirt = new SceneObject("Old", new SceneObject("VQ1_wuding", hotel).Transform);
        var (old, clean, grass) = (new Material("old"), new Material("clean"), new Material("grass"));
        // Two slots, of which only the one holding the old material may change. The grass shows
        // that the others are kept.
        ground.SharedMaterials = [old, grass];
        var venue = new SceneObject("ModelManager").Add<ModelManager>();
        venue.TextureOld = old;
        venue.TextureNew = clean;
        venue.InitItemManager();
        // The argument 0 means cleaned and 1 means old again, and the second call must undo the
        // first completely.
        venue.OnMsgHandler(Msg.ChangeSceneMaterial, [0]);
        Assert.Equal([clean, grass], ground.SharedMaterials);
        Assert.False(dirt.IsActive);
        venue.OnMsgHandler(Msg.ChangeSceneMaterial, [1]);
        Assert.Equal([old, grass], ground.SharedMaterials);
        Assert.True(dirt.IsActive);
    }

    [Fact]
    public void A_released_object_falls_straight_down_and_stays()
    {
        var ground = new SceneObject("ground").Add<BoxCollider>();
        // The ground's top is at 0.5, and half the height of the chair's box is another 0.5, so
        // the chair comes to rest at 1.
        ground.Size = new(20, 1, 20);
        var thing = new SceneObject("chair");
        thing.Add<BoxCollider>();
        var fall = thing.Add<CheckGravity>();
        thing.Transform.Position = new(3, CheckGravity.DropHeight, -2);
        // Until Release is called the object hangs at its drop height, even while the world runs.
        world.RunFor(1);
        Assert.Equal(CheckGravity.DropHeight, thing.Transform.Position.Y);
        fall.Release();
        // Frames shorter than the physics step must not pass for a landing.
        world.RunFor(1.2f, 0.005f);
        // A sideways push of 0.4 after the release must be undone, so that the object ends at the
        // x and z where it was let go.
        thing.Transform.Position += new System.Numerics.Vector3(0.4f, 0, 0);
        world.RunFor(3);
        Assert.Equal((3, -2), (thing.Transform.Position.X, thing.Transform.Position.Z));
        Assert.Equal(1, thing.Transform.Position.Y, 0.05f);
        // Once landed the body is kinematic, so later collisions no longer move it.
        Assert.True(thing.Get<RigidBody>()!.IsKinematic);
    }

    [Fact]
    public void The_third_map_has_its_own_shift_heights_and_racecourse_and_no_dirty_rooms()
    {
        ExcelDataHelper.Instance.Data = new ExcelData();
        // The map number has to arrive before InitItemManager, which sets up the manager for that
        // map.
        ServerMessages.Apply([SocketMessage.Net_updateGameValue, "0", "3", "scene", "3"]);
        var map = new SceneObject("VQDWY_G_dizuo", new SceneObject("AllItem").Transform);
        var roofs = new SceneObject("VQ101_G_wuding", map.Transform);
        // A building site is told from the room's dirt only by the suffix after the bar in its
        // name.
        var (site, dirt) = (new SceneObject("nroom_8|Building", roofs.Transform), new SceneObject("nroom_8", roofs.Transform));
        var venue = new SceneObject("ModelManager").Add<ModelManager>();
        venue.InitItemManager();

        // The heights differ by kind of region, and the racecourse also has a width of its own, 8,
        // although its cells are the same.
        foreach (var (name, height, width) in (ReadOnlySpan<(string, float, float)>)
            [("nroom_8", 3.7f, 5), ("viproom_1", 3.7f, 5), ("game_area", 4.28f, 5), ("racecourse", 0.5f, 8)])
        {
            venue.CreatRegion(new() { RegionName = name, AreaMeshData = [new() { x = 2, z = 1 }, new() { x = 6, z = 3 }] });
            // The cells span x 2 to 6 and z 1 to 3, so the middle is 4 and 2 before the shift is
            // taken off. That puts the centre at x -71.7.
            Assert.Equal(new(4 - 75.7f, height, 2 - 123.4f), venue.GetRegionCentreByName(name));
            // Both end cells count: 6 - 2 + 1 = 5 wide and 3 - 1 + 1 = 3 deep.
            Assert.Equal(new(width, 1, 3), venue.GetRegionColliderByName(name)!.Get<BoxCollider>()!.Size);
        }
        venue.ChangeRegionBuildType("nroom_8", RegionBuildType.CanBuild);
        Assert.False(site.IsActive);
        // On this map the call reports false and leaves the object as it was.
        Assert.False(venue.ChangeRegionCleanType("nroom_8", isDirty: false));
        Assert.True(dirt.IsActive);
    }

    /// <summary>
    /// The length is twice the size divided by the sine of the light's angle: 8 / sin 30° = 16. The
    /// offset is the car's height divided by the tangent: 3 / tan 30° = 5.196, and 0 for a light
    /// straight above.
    /// </summary>
    [Theory]
    [InlineData(90, 8, 0)]
    [InlineData(30, 16, 5.196f)]
    public void A_lower_light_casts_a_longer_shadow(float height, float length, float away)
    {
        var shadow = new SceneObject("shadow");
        var (light, car) = (new SceneObject("light").Transform, new SceneObject("car").Transform);
        light.LocalAngles = new(height, 0, 0);
        car.Position = new(3, 3, 7);
        var plane = new SceneObject("plane").Add<PictureRenderer>();
        // The object is inactive while the fields are filled, so the component first becomes
        // active with all of them set.
        shadow.SetActive(false);
        var caster = shadow.Add<MobileShadow>();
        caster.root = car;
        caster.direction = light;
        caster.plane = plane;
        caster.size = 4;
        shadow.SetActive(true);
        world.Frame(0);
        Assert.Equal((8, length), (MathF.Round(plane.Size.X, 2), MathF.Round(plane.Size.Y, 2)));
        // The plane lies 0.01 above the ground however high the car is.
        var (at, wanted) = (plane.Transform.Position, new System.Numerics.Vector3(3, 0.01f, 7 + away));
        Assert.True(System.Numerics.Vector3.Distance(at, wanted) < 0.01f, $"{at}");
    }
}

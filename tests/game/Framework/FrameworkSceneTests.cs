/*
 * Checks the scene helpers and the sound manager against a World built on a SilentHost, with time
 * moved on by the tests themselves through Frame and RunFor. xUnit creates the class anew for each
 * test case, so the constructor gives every case its own world and Dispose ends it. The helpers
 * are reached through a static Instance, so the world has to exist before a test touches them.
 * What the helpers do is then read back from scene objects, materials and audio sources.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Utils;

namespace Quarnel.Game.Tests;

public sealed class FrameworkSceneTests : IDisposable
{
    readonly SilentHost host = new();
    readonly World world;

    /// <summary>
    /// The world is built here because a field initializer can't refer to another instance field
    /// such as host.
    /// </summary>
    public FrameworkSceneTests() => world = new World(host, seed: 1);

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Height over width picks the class: 1920/1080 is 1.78 and 1500/1000 is 1.5, both Phone;
    /// 2048/1536 is 1.33, Pad; 1190/1000 is 1.19, DoubleScreen. The canvas width follows the class,
    /// not the pixels, so a 1000 pixel screen still gets 1080.
    /// </summary>
    [Theory]
    [InlineData(1080, 1920, ScreenClass.Phone, 1080)]
    [InlineData(1000, 1500, ScreenClass.Phone, 1080)]
    [InlineData(1536, 2048, ScreenClass.Pad, 1440)]
    [InlineData(1000, 1190, ScreenClass.DoubleScreen, 1700)]
    public void The_canvas_width_depends_on_the_aspect_ratio(int width, int height, ScreenClass kind, int canvas)
    {
        host.ScreenSize = new(width, height);
        Assert.Equal((kind, canvas), (SceneHelper.Instance.IsPad, SceneHelper.Instance.ScreenWidth));
    }

    [Fact]
    public void A_world_position_converts_to_the_matching_canvas_position()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Transform.Position = new(-10, 10, -10);
        camera.Transform.LookAt(default);
        var canvas = new SceneObject("Canvas", transform: new RectTransform());
        canvas.Add<Canvas>();
        var bubble = new SceneObject("bubble", canvas.Transform, new RectTransform()).Transform;
        world.Frame(0);

        var thing = new Vector3(1, 2, -3);
        bubble.Position = SceneHelper.Instance.WorldToUIPos(thing);
        // Two routes to the screen must agree: the camera's own projection, and the bubble's
        // canvas position converted back.
        var seen = camera.ToScreen(thing);
        Assert.Equal(seen.X, world.Service<Canvases>().ToScreen(((RectTransform)bubble).Center).X, 0.01f);
        Assert.Equal(seen.Y, world.Service<Canvases>().ToScreen(((RectTransform)bubble).Center).Y, 0.01f);
        Assert.Equal(Vector3.Zero, SceneHelper.Instance.ScreenToUIPos(host.ScreenSize / 2));
    }

    [Fact]
    public void A_highlight_glows_while_paused_and_restores_the_materials()
    {
        Material[] shared = [new("wood") { Color = Color.Parse("8A5A2B") }];
        // The chair and the ghost hold the same material array, so a highlight that wrote into it
        // would show up on the other.
        var (chair, plain, ghost) = (Thing(shared), Thing([]), Thing(shared));
        world.Time.Scale = 0;
        // A null entry and an object without a renderer have to be passed over without ending the
        // loop.
        SceneHelper.Instance.EnableHighLight([chair.Object, null, plain.Object, new SceneObject("without a renderer")], 7);
        world.RunFor(0.8f);
        Assert.All([chair, plain], thing => Assert.True(thing.SharedMaterials[0].Emission.R > 0.6f));
        Assert.Equal(shared[0].Color, chair.SharedMaterials[0].Color);
        Assert.Equal(Color.Black, shared[0].Emission);

        SceneHelper.Instance.EnableAlphaHighLight([ghost.Object], 8);
        // Starting the second highlight ends the first: the chair gets the very same array back,
        // and the plain thing, which had glowed with a material of its own, is empty again.
        Assert.Same(shared, chair.SharedMaterials);
        Assert.Empty(plain.SharedMaterials);
        Assert.True(ghost.SharedMaterials[0].Color.A < 1);
        SceneHelper.Instance.DisableHightLight();
        SceneHelper.Instance.DisableHightLight();
        Assert.False(ghost.IsAlive());
        world.Frame(0.1f);
        Assert.Equal(0, world.Service<Tweens>().Count);

        static MeshRenderer Thing(Material[] materials)
        {
            var renderer = new SceneObject("thing").Add<MeshRenderer>();
            renderer.SharedMaterials = materials;
            return renderer;
        }
    }

    [Fact]
    public void A_region_is_marked_by_its_box()
    {
        var marker = new SceneObject("SelectRegion");
        marker.SetActive(false);
        // A decoy without the Region tag comes first, so a lookup by name alone would find the
        // wrong object.
        _ = new SceneObject("bar");
        var region = new SceneObject("bar") { Tag = "Region" };
        region.Transform.Position = new(5, 0, 5);
        region.Add<BoxCollider>().Size = new(4, 2, 6);
        SceneHelper.Instance.SetRegionHighLight("bar", true);
        Assert.True(marker.IsActive);
        // X and Z come from the region's position and box, while height is fixed: Y is -1 and the
        // scale 1, although the box is 2 high.
        Assert.Equal((new Vector3(5, -1, 5), new Vector3(4, 1, 6)), (marker.Transform.Position, marker.Transform.LocalScale));
        SceneHelper.Instance.SetRegionHighLight("", false);
        Assert.False(marker.IsActive);
        SceneHelper.Instance.SetRegionHighLight("pool", true);
        Assert.False(marker.IsActive);
    }

    [Fact]
    public void The_shortest_path_avoids_longer_and_missing_edges()
    {
        const int None = 10000;
        Assert.Empty(SceneHelper.Instance.GetShortestPath(0, 2));
        SceneHelper.Instance.ShortestPath_Floyd(new[,]
        {
            { 0, 1, 9, None, None },
            { 1, 0, 2, None, None },
            { 9, 2, 0, 3, None },
            { None, None, 3, 0, None },
            { None, None, None, None, 0 },
        }, 5);
        // Going 0-1-2-3 costs 1+2+3 = 6, the direct edge to 2 would make it 9+3 = 12. The start is
        // left out of the path and the end is kept.
        Assert.Equal([1, 2, 3], SceneHelper.Instance.GetShortestPath(0, 3));
        // An unreachable target still yields itself, so a path of one entry doesn't prove that
        // there is a connection.
        Assert.Equal([4], SceneHelper.Instance.GetShortestPath(0, 4));
    }

    [Fact]
    public void Loops_can_be_stopped_while_a_little_game_mutes_the_rest()
    {
        var audio = AudioMannager.Instance;
        var (beat, click) = (new AudioClip("beat", 1, new short[32000]), new AudioClip("click", 1, new short[32000]));
        audio.PlayLoopSound(beat, isLoop: true, isPlay: true);
        world.RunFor(3);
        Assert.True(IsHeard(beat));
        GlobalDataManater.Instance.IsOpenLittleGame = true;
        audio._PlaySound(click, isMainGame: true);
        Assert.False(IsHeard(click));
        audio._PlaySound(click, isMainGame: false);
        Assert.True(IsHeard(click));
        audio.PlayLoopSound(beat, isLoop: true, isPlay: false);
        Assert.False(IsHeard(beat));

        // One click is already playing and no time passes, so thirteen are asked for and ten play
        // at once.
        for (var i = 0; i < 12; i++) audio._PlaySound(click, isMainGame: false);
        Assert.Equal(10, Sources().Count(source => source.IsPlaying));

        bool IsHeard(AudioClip clip) => Sources().Any(source => source.IsPlaying && source.Clip == clip);

        IEnumerable<AudioSource> Sources() => audio.Object.Components.OfType<AudioSource>();
    }
}

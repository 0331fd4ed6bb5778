/*
 * Tests the animation classes on small templates written in the tests, so that expected values can
 * be worked out by hand. The constructor equips a reader with bakers, Clips and Outfit turn text
 * into assets, and Animated builds an object with one movable child. The tests then start a clip,
 * advance the world in fixed steps and compare positions, scales, tints or meshes.
 */
using System.Numerics;

namespace Quarnel.Engine.Tests;

public sealed class AnimationTests : IDisposable
{
    readonly World world = new(new SilentHost(), seed: 1);
    readonly TemplateReader reader = new();

    public AnimationTests()
    {
        // The outfit baker gets the same ShapeBaker, so the palette entry added below is known to
        // outfits too.
        var shapes = new ShapeBaker();
        reader.Add(shapes);
        reader.Add(new OutfitBaker(shapes));
        reader.Add(new ClipBaker());
        // Ties the color name "skin" to the tint slot that the outfit test reads from the
        // renderer.
        shapes.Palette.Add("skin", "FFFFFF", (byte)TintSlot.Skin);
    }

    public void Dispose() => world.Dispose();

    ClipSet Clips(string text) => (ClipSet)reader.Read(text, "moves.xml").Baked!;

    Outfit Outfit(string text) => (Outfit)reader.Read(text, "clothes.xml").Baked!;

    static bool Near(Vector3 a, Vector3 b) => Vector3.Distance(a, b) < 1e-3f;

    Animator Animated(string clips, out Transform part)
    {
        var thing = new SceneObject("thing");
        part = new SceneObject("arm", thing.Transform).Transform;
        // Clip positions are added to this rest position: a move of 0 4 0 ends at y = 5.
        part.LocalPosition = new(0, 1, 0);
        var animator = thing.Add<Animator>();
        animator.Clips = Clips(clips);
        return animator;
    }

    /// <summary>
    /// In the third case .75 is halfway between the last key at .5 and the first one, reached again
    /// at 1, so 4 has fallen to 2. The fourth gives 270, so angles are interpolated as plain
    /// numbers and not by the shortest turn.
    /// </summary>
    [Theory]
    [InlineData("0: 0 0 0; .5: 4 0 0; 1: 0 0 0", Flow.Even, .25f, 2)]
    [InlineData("0: 0 0 0; .5: 4 0 0; 1: 0 0 0", Flow.Held, .45f, 0)]
    [InlineData("0: 0 0 0; .5: 4 0 0", Flow.Even, .75f, 2)]
    [InlineData("0: 0 0 0; 1: 360 0 0", Flow.Even, .75f, 270)]
    [InlineData("7", Flow.Smooth, .3f, 7)]
    public void A_curve_interpolates_its_keys_and_wraps_around(string keys, Flow flow, float time, float value) =>
        Assert.Equal(value, new Curve(keys, flow, loops: true)[time].X, 1e-4f);

    [Fact]
    public void A_smooth_curve_never_overshoots_its_keys()
    {
        // The flat stretch at 3 between steep flanks is where an unrestrained spline would swing
        // past its keys.
        var curve = new Curve("0: 0 0 0; .1: 3 0 0; .6: 3 0 0; .7: -1 0 0", Flow.Smooth, loops: true);
        var values = Enumerable.Range(0, 200).Select(i => curve[i / 200f].X).ToList();
        Assert.InRange(values.Min(), -1.0001f, -0.95f);
        Assert.InRange(values.Max(), 2.95f, 3.0001f);
        // The steepest flank falls by 4 over 20 samples, 0.2 each on average, so 0.4 allows for
        // easing but not for a jump.
        Assert.All(values.Zip(values.Skip(1)), step => Assert.True(MathF.Abs(step.First - step.Second) < 0.4f));
    }

    [Fact]
    public void A_state_starts_at_the_given_time_counts_loops_and_pauses_while_disabled()
    {
        var barrier = Animated("""
            <clips>
              <clip name="closed" seconds="1"/>
              <clip name="open" seconds="2" loop="no"><move part="arm" at="0: 0 0 0; 1: 0 4 0" flow="even"/></clip>
              <clip name="round" seconds="2"><move part="arm" at="0: 0 0 0; 1: 0 4 0" flow="even"/></clip>
            </clips>
            """, out var arm);
        // The start is a fraction of the clip, and the pose is set without waiting for a frame: 1
        // + 4 * 0.25 = 2.
        barrier.Play("open", 0.25f);
        Assert.Equal(new(0, 2, 0), arm.LocalPosition, Near);
        // One second of a two second clip adds 0.5, hence 0.75 and y = 4.
        world.RunFor(1, 0.1f);
        Assert.Equal(0.75f, barrier.Current.NormalizedTime, 1e-3f);
        Assert.Equal(new(0, 4, 0), arm.LocalPosition, Near);
        world.RunFor(1, 0.1f);
        Assert.Equal(("open", true), (barrier.Current.Name, barrier.Current.NormalizedTime >= 1));
        // The time has run on to 1.25, but a clip that does not loop holds its last key.
        Assert.Equal(new(0, 5, 0), arm.LocalPosition, Near);

        barrier.Play("round", 0.99f);
        barrier.Speed = 2;
        world.RunFor(0.5f, 0.1f);
        // Half a second at speed 2 is half of the clip: 0.99 + 0.5 = 1.49. The whole part counts
        // loops and 0.49 selects the pose.
        Assert.Equal(1.49f, barrier.Current.NormalizedTime, 1e-3f);
        barrier.Enabled = false;
        world.RunFor(0.5f, 0.1f);
        Assert.Equal(new(0, 1 + 4 * 0.49f, 0), arm.LocalPosition, Near);
    }

    [Fact]
    public void A_cross_fade_blends_from_the_current_pose_to_the_new_state()
    {
        var fan = Animated("""
            <clips>
              <clip name="low" seconds="1"/>
              <clip name="high" seconds="1"><move part="arm" at="0 8 0" size="3"/></clip>
              <clip name="back" seconds="1"><move part="arm" at="0 0 0" size="1"/></clip>
            </clips>
            """, out var arm);
        fan.Play("high");
        fan.CrossFade("back", 0.4f);
        world.RunFor(0.1f, 0.05f);
        // A quarter of the fade has passed, so y has gone from 9 a quarter of the way to 1, and
        // the size from 3 a quarter of the way to 1.
        Assert.Equal(new(0, 7, 0), arm.LocalPosition, Near);
        Assert.Equal(new(2.5f), arm.LocalScale, Near);
        world.RunFor(0.4f, 0.05f);
        Assert.Equal(new(0, 1, 0), arm.LocalPosition, Near);
    }

    [Fact]
    public void Wheels_turn_as_far_as_the_car_drives()
    {
        var car = Animated("""
            <clips>
              <clip name="drive" pace="2" rolls="yes"><move part="arm" turn="0: 0 0 0; 1: 360 0 0" flow="even"/></clip>
            </clips>
            """, out _);
        // Time alone must not advance a rolling clip while the car stands.
        world.RunFor(1, 0.1f);
        Assert.Equal(0, car.Current.NormalizedTime);
        for (var i = 0; i < 30; i++)
        {
            // Uneven steps of 0, 0.1 and 0.2 add up to 3 over 30 frames; at a pace of 2 that is
            // 1.5 rounds.
            car.Transform.Position += new Vector3(0, 0, i % 3 * 0.1f);
            world.Frame(0.05f);
        }
        Assert.Equal(3 / 2f, car.Current.NormalizedTime, 1e-3f);
    }

    [Fact]
    public void Clips_are_played_by_name_and_end()
    {
        var thing = new SceneObject("lion");
        var animation = thing.Add<Animation>();
        // A move without a part applies to the object itself.
        animation.Clips = Clips("<clips><clip name='roar' seconds='1' loop='no'><move size='0: 1; .5: 2; 1: 1'/></clip></clips>");
        Assert.False(animation.Play("sing"));
        Assert.True(animation.Play("roar"));
        world.RunFor(0.5f, 0.1f);
        Assert.Equal(new(2), thing.Transform.LocalScale, Near);
        world.RunFor(0.6f, 0.1f);
        Assert.False(animation.IsPlaying);
    }

    [Fact]
    public void A_figure_wears_sibling_outfits_while_they_are_active()
    {
        var person = new SceneObject("guest").Transform;
        var body = new SceneObject("body", person);
        var mesh = new SceneObject("Mesh", body.Transform).Add<Worn>();
        mesh.Outfit = Outfit("<outfit top='FF0000 00FF00'><box size='.1'/></outfit>");
        body.Add<Figure>();
        // Without a parent it is no sibling of the body yet, so the figure must not wear it.
        var head = new SceneObject("head").Add<Worn>();
        head.Outfit = Outfit("<outfit skin='804020'><ball bone='head' color='skin' size='.2'/></outfit>");
        world.Frame(0.1f);
        var drawn = body.Get<FigureRenderer>()!;
        Assert.Equal([mesh.Outfit.Mesh], drawn.Meshes);

        head.Transform.SetParent(person, keepWorld: false);
        world.Frame(0.1f);
        Assert.Equal([mesh.Outfit.Mesh, head.Outfit.Mesh], drawn.Meshes);
        Assert.Equal(Color.Parse("804020"), drawn.Tints[(int)TintSlot.Skin]);

        // Kept to check below that the same outfit text, baked again, gets the same top color
        // although it lists two.
        var top = drawn.Tints[(int)TintSlot.Top];
        mesh.Outfit = Outfit("<outfit top='0000FF'><box size='.2'/></outfit>");
        world.Frame(0.1f);
        Assert.Equal(Color.Parse("0000FF"), drawn.Tints[(int)TintSlot.Top]);
        mesh.Outfit = Outfit("<outfit top='FF0000 00FF00'><box size='.1'/></outfit>");
        head.Object.SetActive(false);
        world.Frame(0.1f);
        Assert.Equal([mesh.Outfit.Mesh], drawn.Meshes);
        Assert.Equal(top, drawn.Tints[(int)TintSlot.Top]);
    }

    [Fact]
    public void Mirrored_shapes_go_to_the_bones_of_the_other_side()
    {
        const string Shapes = "<box on='rightHand' size='.1'/><box bone='rightFoot' mirror='x' at='.1 0 0' size='.1'/>";
        var mesh = Outfit($"<outfit>{Shapes}</outfit>").Mesh;
        var bones = Skeleton.Person.Bones;
        // The second box and its mirror image are both low, so the sign of X tells the feet apart.
        // The limit of 0.2 shows that "on" moves the first box to the hand.
        Assert.All(mesh.Vertices, corner =>
        {
            var bone = bones[corner.Bone];
            Assert.Equal(corner.Position.Y > 0.3f ? "rightHand" : corner.Position.X > 0 ? "rightFoot" : "leftFoot", bone.Name);
            Assert.True(Vector3.Distance(corner.Position, bone.Rest) < 0.2f);
        });
    }

    [Fact]
    public void An_anchor_follows_its_bone_only_while_it_has_children()
    {
        var body = new SceneObject("body");
        var figure = body.Add<Figure>();
        figure.Size = 0.5f;
        body.Add<Animator>().Clips = Clips("""
            <clips skeleton="person"><clip name="reach" seconds="1"><move part="rightHand" at=".3 1.1 .2"/></clip></clips>
            """);
        body.Get<Animator>()!.Play("reach");
        var anchor = new SceneObject("rightHand", body.Transform).Add<BoneAnchor>();
        body.Transform.Position = new(7, 0, 0);
        world.Frame(0.1f);
        // Without children the anchor stays put, although the clip moves the hand.
        Assert.Equal(Vector3.Zero, anchor.Transform.LocalPosition);
        var cup = new SceneObject("cup", anchor.Transform).Transform;
        world.Frame(0.1f);
        // The hand's place (0.3, 1.1, 0.2) times the size 0.5, plus the body's x of 7.
        Assert.Equal(new(7.15f, 0.55f, 0.1f), cup.Position, Near);
    }

    /// <summary>
    /// Reading itself must throw, so a mistake surfaces before anything plays, and the message must
    /// name the cause, such as the missing clip "c".
    /// </summary>
    [Theory]
    [InlineData("<clips><clip seconds='1'/></clips>", "needs a name")]
    [InlineData("<clips skeleton='person'><clip name='a'><move part='wing' turn='0 1 0'/></clip></clips>", "no bone \"wing\"")]
    [InlineData("<clips skeleton='person'><clip name='a'><move part='head' turn='0: 1; x: 2'/></clip></clips>",
        "not a list of keys")]
    [InlineData("<clips><clip name='a'/><state name='b' clips='a c'/></clips>", "no clip \"c\"")]
    public void Invalid_clips_are_reported_with_the_cause(string text, string expectedMessage) =>
        Assert.Contains(expectedMessage, Assert.Throws<TemplateException>(() => Clips(text)).Message);
}

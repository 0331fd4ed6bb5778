/*
 * Checks what images, texts, groups, tweens, particles and copied objects look like once drawn.
 * Each test shows a piece of markup through the fixture, may change components or let time pass,
 * and then compares the recorded draw lines or the component state. Canvas coordinates have their
 * origin in the centre with y pointing up, so an element without a position is drawn at 0,0. The
 * static constructor registers this assembly's components, which lets markup name the nested Stack
 * class.
 */
using System.Numerics;

namespace Quarnel.Engine.Tests;

public sealed class WindowsGraphicTests : IDisposable
{
    readonly WindowsFixture game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// A coin is 60x40 and keeps its 3:2 shape by default, so a size of 120x300 yields 120x80.
    /// Filling cuts the rectangle: a quarter towards the left leaves 15 units from x = 15 to 30,
    /// whose centre 22.5 is recorded as 23. The skin filled to 0.1 is expected to be 40 wide, not
    /// the 20 that the fraction alone would give.
    /// </summary>
    [Theory]
    [InlineData("sprite='coin'", "coin 60x40 at 0,0")]
    [InlineData("sprite='coin' height='80'", "coin 120x80 at 0,0")]
    [InlineData("sprite='coin' size='120 300'", "coin 120x80 at 0,0")]
    [InlineData("sprite='coin' size='120 300' keepAspect='no'", "coin 120x300 at 0,0")]
    [InlineData("sprite='frame' size='120 300'", "frame 120x300 at 0,0")]
    [InlineData("sprite='coin' kind='tiled' size='150 100'", "coin 150x100 at 0,0")]
    [InlineData("sprite='coin' kind='filled' fillAmount='0.25' fillDirection='left'", "coin 15x40 at 23,0")]
    [InlineData("sprite='coin' kind='filled' fillAmount='0.5' fillDirection='up'", "coin 60x20 at 0,-10")]
    [InlineData("sprite='coin' kind='filled' fillAmount='0.25' fillDirection='round'", "coin 30x20 at 15,10")]
    [InlineData("skin='green' size='200 40' kind='filled' fillAmount='0.1'", "green 40x40 at -80,0")]
    [InlineData("", null)]
    public void An_image_fills_its_rectangle_according_to_its_kind(string attributes, string? drawn)
    {
        // Single quotes in the test data spare it from escapes and become double quotes here.
        game.Show($"<image {attributes.Replace('\'', '"')}/>");
        // An image without a sprite or skin must draw nothing, which gives null; more than one
        // line would throw.
        Assert.Equal(drawn, game.Drawn().SingleOrDefault());
    }

    /// <summary>
    /// The cases rely on letter widths: at size 20 "one two" just fits a width of 70, so the third
    /// word wraps. Without wrapping, all three words fit 70 only at a size of about 10.7. The
    /// Chinese text has no spaces yet takes three lines in a width of 40, so lines may break
    /// between its characters.
    /// </summary>
    [Theory]
    [InlineData("text='one two three' width='70' fontSize='20'", "one two three", 2, 20)]
    [InlineData("text='one two three' width='70' fontSize='20' wrap='no'", "one two three", 1, 20)]
    [InlineData("text='one two three' size='70 20' fontSize='20' minFontSize='4' wrap='no'", "one two three", 1, 10.7f)]
    [InlineData("text='one two three' size='60 20' fontSize='20' cut='yes' wrap='no'", "one t…", 1, 20)]
    [InlineData("text='one two three' size='80 24' fontSize='20' cut='yes'", "one two…", 1, 20)]
    [InlineData("text='one two three' size='70 48' fontSize='20' minFontSize='4'", "one two three", 2, 20)]
    [InlineData("text='厨房和餐厅' width='40' fontSize='20'", "厨房和餐厅", 3, 20)]
    [InlineData("text='a&lt;b &lt;color=#FF0000&gt;red&lt;/color&gt;' fontSize='20'", "a<b red", 1, 20)]
    public void Text_wraps_shrinks_or_is_truncated_to_fit(string attributes, string letters, int lines, float size)
    {
        var canvas = game.Show($"<text {attributes.Replace('\'', '"')}/>");
        var glyphs = canvas.Object.GetBelow<Label>()!.Run.Glyphs;
        // Spaces are removed from both sides, so the result does not depend on whether a space has
        // a glyph of its own.
        Assert.Equal(letters.Replace(" ", ""),
            string.Concat(glyphs.Select(glyph => char.ConvertFromUtf32(glyph.Rune))).Replace(" ", ""));
        // Glyphs of one line share a Y, so the number of distinct values is the number of lines.
        Assert.Equal(lines, glyphs.Select(glyph => glyph.Position.Y).Distinct().Count());
        Assert.Equal(size, glyphs[0].Size, 0.1f);
    }

    [Fact]
    public void Tags_change_colour_size_and_weight_of_the_letters_between_them()
    {
        var canvas = game.Show("""<text fontSize="20" color="0000FF"/>""");
        var label = canvas.Object.GetBelow<Label>()!;
        // The tag names are in mixed case on purpose: they must work like lower-case ones. The
        // size tag nests inside the colour tag, so "c" has both changes and "d" returns to the
        // label's own colour and size.
        label.Text = "a<Color=#FF0000>b<size=40>c</size></Color><b>d</b>";
        Assert.Equal(
            [("0000FF", 20, 600), ("FF0000", 20, 600), ("FF0000", 40, 600), ("0000FF", 20, 700)],
            label.Run.Glyphs.Select(glyph => (glyph.Color.ToString(), glyph.Size, glyph.Weight)));
        Assert.Equal(4, label.Run.Glyphs.Count);
        label.LettersShown = 2;
        // LettersShown limits what is drawn, here to "ab".
        Assert.Equal("\"ab\" at 0,0", game.Drawn().Single());
        label.IsRich = false;
        // With rich text off, tags are ordinary characters, so there is one glyph for each
        // character of the markup.
        Assert.Equal(label.Text.Length, label.Run.Glyphs.Count);
    }

    [Fact]
    public void A_group_fades_and_a_mask_clips_their_descendants()
    {
        var canvas = game.Show("""
            <rect size="100"><CanvasGroup alpha="0.5"/>
              <mask anchor="fill" radius="50"><icon sprite="coin"/><icon sprite="coin" at="400 0"/></mask>
            </rect>
            """);
        // The second icon spans x from 370 to 430, outside the mask's -50 to 50, so it is skipped
        // altogether and leaves no line.
        Assert.Equal(["clip 100x100", "coin 60x40 at 0,0", "end of clip"], game.Drawn());
        canvas.Object.GetBelow<CanvasGroup>()!.Alpha = 0;
        // At zero alpha even the clip lines must be gone.
        Assert.Empty(game.Drawn());
    }

    [Fact]
    public void The_opening_animation_does_not_affect_layout()
    {
        // The rectangle starts inactive so that the animation begins when the test activates it,
        // not during the frame that Show runs.
        var canvas =
            game.Show("""<rect active="no"><Opening scale="0.5" seconds="1"/><button sprite="coin" at="100 0"/></rect>""");
        canvas.Child(0).Object.SetActive(true);
        Assert.Empty(game.Drawn());
        game.World.RunFor(0.1f);
        // Splitting "coin 60x40 at 87,0" at spaces and commas leaves the x value second from the
        // end. At half scale the button would appear at 50 and at full scale at 100, so a value
        // between 55 and 95 means the animation is under way, while the layout still reports 100.
        var x = int.Parse(game.Drawn().Single().Split(' ', ',')[^2]);
        Assert.InRange(x, 55, 95);
        Assert.Equal(100, canvas.Object.GetBelow<Button>()!.Rect.Center.X);
        game.World.RunFor(1);
        Assert.Equal("coin 60x40 at 100,0", game.Drawn().Single());
    }

    [Fact]
    public void Tweens_fade_colour_fill_and_move_canvas_elements()
    {
        // The last two digits of the colour are its alpha, so the image starts as fully
        // transparent red; the fade must raise alpha and leave red at 1.
        var canvas =
            game.Show("""<rect><CanvasGroup/><image sprite="coin" kind="filled" color="FF000000" fillAmount="0"/></rect>""");
        var (image, group) = (canvas.Object.GetBelow<Image>()!, canvas.Object.GetBelow<CanvasGroup>()!);
        image.FadeTo(1, 1);
        image.FillTo(0.5f, 1);
        image.Rect.MoveAnchored(new(0, 100), 1).Delay(1);
        group.FadeTo(0, 2).Ease(Eases.Linear).Unscaled();
        // After 1.05 seconds the one-second tweens are finished, and the linear two-second fade
        // stands near 1 - 1.05 / 2 = 0.475. The move waits one second and ends at two, within the
        // next run.
        game.World.RunFor(1.05f);
        Assert.Equal((1, 0.5f, 1), (image.Color.A, image.FillAmount, image.Color.R));
        Assert.InRange(group.Alpha, 0.4f, 0.5f);
        game.World.RunFor(1);
        Assert.Equal((new Vector2(0, 100), 0), (image.Rect.AnchoredPosition, group.Alpha));
    }

    [Fact]
    public void Canvases_and_particles_draw_by_their_order()
    {
        var canvas = game.Show("""
            <rect>
              <object name="stars"><ParticleSystem burst="1" life="9" speed="0" size="30" sortingOrder="2"/></object>
              <canvas order="2" size="10"><text text="counter"/></canvas>
              <canvas order="3" size="10"><text text="finger"/></canvas>
              <canvas order="-1" size="10"><text text="HUD"/></canvas>
              <text text="window"/>
            </rect>
            """);
        game.World.RunFor(0.1f);
        // Order decides before position in the markup: the canvas at -1 comes first although it is
        // written late. The particles share order 2 with the counter and are expected after it.
        string[] order = ["\"HUD\" at 0,0", "\"window\" at 0,0", "\"counter\" at 0,0", "plain 30x30 at 0,0", "\"finger\" at 0,0"];
        Assert.Equal(order, game.Drawn());
        // Particles below a canvas must go through the canvas painter and leave the world's
        // billboard lists empty.
        Assert.All(game.World.Service<DrawList>().Billboards, ofVenue => Assert.True(ofVenue.Billboards.IsEmpty));
        canvas.FindDeep("stars")!.Object.Get<ParticleSystem>()!.SortingOrder = 0;
        // At order 0 the particles move between the HUD and the window's own text.
        Assert.Equal(order[3], game.Drawn()[1]);
    }

    [Fact]
    public void A_copy_has_the_current_state_of_the_original_and_is_independent_of_it()
    {
        var canvas = game.Show("""
            <rect>
              <panel name="Chip" skin="green" class="Stack" size="120 80" active="no">
                <text name="Sum" field="sum all[0]" text="?"/><icon name="Mark" sprite="coin" field="all[1]"/>
              </panel>
            </rect>
            """);
        var chip = canvas.FindDeep("Chip")!.Object;
        // The text and the hidden icon are changed after creation, so a copy made from the
        // template instead of the live object would fail.
        chip.Get<Stack>()!.sum!.Text = "1000";
        chip.Transform.Find("Mark")!.Object.SetActive(false);
        var copy = chip.Copy(canvas);
        copy.SetActive(true);
        var stack = copy.Get<Stack>()!;
        Assert.Equal(("Chip(Clone)", "1000", new Vector2(120, 80)),
            (copy.Name, stack.sum!.Text, ((RectTransform)copy.Transform).Size));
        // References inside the copied subtree must point to the copy's own parts; otherwise the
        // write to stack.sum below would change the original as well.
        Assert.Same(copy.Transform.Find("Sum")!.Object.Get<Label>(), stack.sum);
        Assert.Equal(["Sum", "Mark"], stack.all.Select(part => part!.Name));
        Assert.All(stack.all, part => Assert.True(part!.Transform.IsBelow(copy.Transform)));
        Assert.False(copy.Transform.Find("Mark")!.Object.ActiveSelf);
        stack.sum.Text = "5";
        Assert.Equal("1000", chip.Get<Stack>()!.sum!.Text);
    }

    /// <summary>
    /// Must run before any markup with class="Stack" is read; a static constructor runs before the
    /// first test instance is created.
    /// </summary>
    static WindowsGraphicTests() => ElementKinds.AddComponents(typeof(WindowsGraphicTests).Assembly);

    /// <summary>
    /// Filled from the field attributes in the markup: "sum all[0]" sets both the label and the
    /// first list entry, and "all[1]" the second, though the list starts empty.
    /// </summary>
    public sealed class Stack : Component
    {
        public Label? sum;
        public List<SceneObject?> all = [];
    }
}

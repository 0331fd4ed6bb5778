/*
 * Checks the geometry that anchors, rows, columns, grids and screen sizes give to rectangles. Most
 * tests compare hand-computed numbers on the default 1080x1920 canvas, whose edges lie at x = ±540
 * and y = ±960. Several change a property and read the result without running a frame, because
 * layout must be up to date whenever it is queried. The last test applies random changes instead
 * and compares the live tree with a fresh copy of itself.
 */
using System.Numerics;

namespace Quarnel.Engine.Tests;

public sealed class WindowsLayoutTests : IDisposable
{
    readonly WindowsFixture game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// For the first case the right edge is 540 - 20 = 520 and the top 960 - 30 = 930, so the
    /// centre of a 100x50 box is (470, 905). Margins run left, bottom, right, top: 10 20 30 40
    /// leaves 1040x1860 with its centre at (-10, -10). The pivot of 0 0 does not shift the box,
    /// which still sits centred on the bottom edge.
    /// </summary>
    [Theory]
    [InlineData("anchor='right top' at='-20 -30' size='100 50'", 470, 905, 100, 50)]
    [InlineData("anchor='bottom' size='100 50' pivot='0 0'", 0, -935, 100, 50)]
    [InlineData("anchor='wide top' margin='40 0 60 0' height='80'", -10, 920, 980, 80)]
    [InlineData("anchor='fill' margin='10 20 30 40'", -10, -10, 1040, 1860)]
    [InlineData("anchor='0 0 0.5 1'", -270, 0, 540, 1920)]
    public void A_rectangle_follows_its_anchors(string attributes, float x, float y, float width, float height)
    {
        var rect = (RectTransform)game.Show($"<rect {attributes.Replace('\'', '"')}/>").Child(0);
        Assert.Equal((new Vector2(x, y), new Vector2(width, height)), (rect.Center, rect.Size));
        // The taller screen moves the canvas edges from 960 to 1170. Rectangles anchored to the
        // top must therefore rise by 210, those at the bottom sink by 210, and those spanning the
        // height keep their centre.
        game.Host.ScreenSize = new(1080, 2340);
        game.World.Frame(0.02f);
        var (lowerLeft, _, upperRight, _) = rect.Corners;
        Assert.Equal(rect.Size, upperRight - lowerLeft);
        Assert.Equal(rect.Anchor.Min.Y == 1 ? 210 : rect.Anchor.Max.Y == 0 ? -210 : 0, rect.Center.Y - y);
    }

    /// <summary>
    /// Tall screens get a width of 1080, and squarer ones a wider canvas. The height follows from
    /// the aspect ratio: 1000x1400 becomes 1440 wide and 1440 * 1.4 = 2016 high.
    /// </summary>
    [Theory]
    [InlineData(1080, 1920, 1080, 1920)]
    [InlineData(540, 1170, 1080, 2340)]
    [InlineData(1000, 1400, 1440, 2016)]
    [InlineData(1000, 1100, 1700, 1870)]
    public void The_canvas_width_depends_on_the_aspect_ratio(float x, float y, float width, float height)
    {
        game.Host.ScreenSize = new(x, y);
        Assert.Equal(new Vector2(width, height), game.Show("<rect/>").Size);
        // Screen coordinates start at the lower left and canvas coordinates in the centre, so the
        // upper right screen corner maps to half the canvas size.
        Assert.Equal(new Vector2(width, height) / 2, game.Canvases.FromScreen(new(x, y)));
        Assert.Equal(new Vector2(0, y), game.Canvases.ToScreen(new(-width / 2, height / 2)));
    }

    /// <summary>
    /// At 1600x900 the picture is 900 * 3 / 4 = 675 wide. The space to its left, (1600 - 675) / 2 =
    /// 462.5, is expected as the whole number 462.
    /// </summary>
    [Theory]
    [InlineData(540, 960, 0, 540)]
    [InlineData(1600, 900, 462, 675)]
    public void The_game_fills_a_window_or_the_center_of_a_wide_one(float width, float height, float left, float pictureWidth)
    {
        var picture = Canvases.ViewportIn(new(width, height));
        Assert.Equal((left, pictureWidth, height), (picture.Min.X, picture.Size.X, picture.Size.Y));
    }

    [Fact]
    public void An_unsized_rectangle_fits_its_content_and_updates_immediately()
    {
        var canvas = game.Show("""
            <column name="Card" anchor="top" padding="10" gap="5 4">
              <text name="Title" text="Hello" fontSize="20" lineHeight="1"/>
              <row name="Price" gap="6"><icon sprite="coin" height="20"/><text name="Sum" text="12" fontSize="20" lineHeight="1"/></row>
            </column>
            """);
        var card = (RectTransform)canvas.Find("Card")!;
        var sum = (RectTransform)canvas.Find("Card/Price/Sum")!;
        // The price row is 30 for the icon, 6 for the gap and 20 for the text, and padding makes
        // 56 + 20 = 76. The height is two lines of 20, the vertical gap of 4 and 20 of padding.
        Assert.Equal(new Vector2(76, 64), card.Size);
        Assert.Equal(new Vector2(20, 20), sum.Size);

        sum.Object.Get<Label>()!.Text = "1200000";
        // Seven letters of 10 units make the row 30 + 6 + 70 = 106 wide, and the card 126. No
        // frame runs in between: reading Size must bring the layout up to date.
        Assert.Equal(new Vector2(126, 64), card.Size);
        Assert.Equal(960 - 32, card.Position.Y);
        canvas.Find("Card/Title")!.Object.SetActive(false);
        // A hidden child loses its gap as well as its height: 20 for the row plus 20 of padding.
        Assert.Equal(40, card.Height);
        canvas.Find("Card/Price")!.Object.Destroy();
        // No frame has run since Destroy, yet the row must no longer count, which leaves only the
        // padding.
        Assert.Equal(20, card.Height);
        card.Height = 300;
        // An explicitly set height overrides fitting the content.
        Assert.Equal(300, card.Height);
    }

    [Fact]
    public void Rows_distribute_spare_width_and_shrink_texts()
    {
        var canvas = game.Show("""
            <row name="Row" size="300 100" gap="10" padding="10 0">
              <rect name="a" size="50 20"/>
              <rect name="b" grow="1"/>
              <rect name="hidden" size="50" active="no"/>
              <rect name="badge" floating="yes" anchor="right top" size="30"/>
              <rect name="c" width="60" grow="2"/>
            </row>
            """);
        var row = canvas.Child(0);
        var (a, b, c) = (Rect("a"), Rect("b"), Rect("c"));
        // Padding leaves 280, and two gaps and the fixed 50 leave 210, shared 1:2 as 70 and 140.
        // The width of 60 on c plays no part while it grows, and the hidden and floating children
        // take neither space nor gaps.
        Assert.Equal([50, 70, 140], new[] { a, b, c }.Select(rect => rect.Width));
        Assert.Equal([20, 100, 100], new[] { a, b, c }.Select(rect => rect.Height));
        Assert.Equal([-115, -45, 70], new[] { a, b, c }.Select(rect => rect.Center.X));
        // A floating child follows its own anchor in the whole row, ignoring the padding: 150 - 15
        // and 50 - 15.
        Assert.Equal(new Vector2(135, 35), Rect("badge").Center);

        b.Object.Add<Label>().Text = new string('x', 40);
        c.Grow = 0;
        // With Grow at 0, c returns to its own width of 60, and b gets 280 - 20 - 50 - 60 = 150
        // however long its text is.
        Assert.Equal([50, 150, 60], new[] { a, b, c }.Select(rect => rect.Width));

        row.Object.Get<Row>()!.Enabled = false;
        a.AnchoredPosition += new Vector2(0, 7);
        b.Object.SetActive(false);
        // A disabled row no longer places its children, so the manual offset stays and hiding b
        // moves nothing.
        Assert.Equal(new Vector2(-115, 7), a.Center);

        RectTransform Rect(string name) => (RectTransform)row.Find(name)!;
    }

    /// <summary>
    /// Zero columns means as many as fit: three cells and two gaps need 320 of the 330, and a
    /// fourth would need 430. Five cells then take two rows, 2 * 100 + 10 = 210, or three rows in
    /// two columns, 320.
    /// </summary>
    [Theory]
    [InlineData("width='330' columns='0'", 3, 210)]
    [InlineData("width='330' columns='2'", 2, 320)]
    public void A_grid_fills_its_rows_and_grows_with_them(string attributes, int perRow, float height)
    {
        var cells = string.Concat(Enumerable.Repeat("<rect/>", 5));
        var grid =
            (RectTransform)game.Show($"<grid {attributes.Replace('\'', '"')} cell='100' gap='10 10'>{cells}</grid>").Child(0);
        Assert.Equal(height, grid.Height);
        Assert.Equal(new Vector2(0, 0), ((RectTransform)grid.Child(0)).AnchoredPosition);
        Assert.Equal(new Vector2((perRow - 1) * 110, 0), ((RectTransform)grid.Child(perRow - 1)).AnchoredPosition);
        Assert.Equal(new Vector2(0, -110), ((RectTransform)grid.Child(perRow)).AnchoredPosition);
    }

    [Fact]
    public void A_child_taken_out_of_a_group_keeps_its_size_and_position()
    {
        var canvas = game.Show("""
            <row name="Row" anchor="left top" size="400 100"><icon name="Cup" sprite="coin"/><icon sprite="coin"/></row>
            """);
        var cup = (RectTransform)canvas.Find("Row/Cup")!;
        var (place, size) = (cup.Position, cup.Size);
        cup.SetParent(canvas);
        Assert.Equal((place, size), (cup.Position, cup.Size));
        // The remaining icon moves up into the first place, so its centre is half its width from
        // the left edge.
        Assert.Equal(-540 + 30, ((RectTransform)canvas.Find("Row/icon")!).Center.X);
        cup.Position = new(12, 34, 0);
        Assert.Equal(new Vector2(12, 34), cup.Center);
    }

    /// <summary>After any sequence of changes, the layout equals that of a fresh copy of the window.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Incremental_layout_matches_a_full_layout(int seed)
    {
        // The seed makes a failing sequence repeatable, as long as the order of the random calls
        // stays the same.
        var random = new Random(seed);
        var canvas = game.Show("<column name=\"root\" width=\"500\" gap=\"5\" padding=\"7\"/>");
        var root = (RectTransform)canvas.Child(0);
        var rects = new List<RectTransform> { root };
        for (var step = 0; step < 300; step++)
        {
            var rect = rects[random.Next(rects.Count)];
            Change(rect);
            // Query half of the positions before the next change, to cover mixes of stale and up-to-date layout.
            foreach (var any in rects)
                if (random.Next(2) == 0)
                    _ = any.Center;
            if (step % 10 == 0) Compare();
        }

        void Change(RectTransform rect)
        {
            // A case whose guard fails changes nothing, so some steps only query the layout.
            switch (random.Next(12))
            {
                case 0 or 1 or 2 when rects.Count < 40: Add(rect); break;
                case 3: rect.Size = new(random.Next(10, 200), random.Next(10, 200)); break;
                case 4: rect.FitContent(); break;
                // The root stays active; hiding it would make every comparison return at once and
                // prove nothing.
                case 5: rect.Object.SetActive(!rect.Object.ActiveSelf || rect == root); break;
                case 6: rect.SetAsFirstSibling(); break;
                case 7: rect.Grow = random.Next(3); break;
                case 8 when rect.Object.Get<LineGroup>() is { } group: group.Gap = new(random.Next(20)); break;
                case 9 when rect.Object.Get<Label>() is { } label: label.Text = new string('x', random.Next(60)); break;
                case 10: rect.Floating = random.Next(3) == 0; break;
                case 11 when rect != root && rects.Count > 20:
                    // Descendants leave the list before the subtree is destroyed, so that later
                    // steps do not pick them.
                    rects.RemoveAll(other => other.IsBelow(rect));
                    rect.Object.Destroy();
                    break;
            }
        }

        void Add(RectTransform parent)
        {
            // Only rows and columns take children; on a label this step does nothing.
            if (parent.Object.Get<LineGroup>() == null) return;
            var made = new SceneObject("part", parent, new RectTransform());
            // The two draws give rows, columns and labels a third each: 1/3, then half of the
            // remaining 2/3.
            if (random.Next(3) == 0) made.Add<Row>();
            else if (random.Next(2) == 0) made.Add<Column>().Stretch = random.Next(2) == 0;
            else made.Add<Label>().Text = "some words to wrap";
            rects.Add((RectTransform)made.Transform);
        }

        void Compare()
        {
            // A copy is laid out from scratch, so it serves as the expected result. It is
            // destroyed at once because the loop runs no frames.
            var copy = (RectTransform)root.Object.Copy(canvas).Transform;
            Same(root, copy);
            copy.Object.DestroyNow();
        }

        static void Same(RectTransform first, RectTransform second)
        {
            // Inactive subtrees are not compared.
            if (!first.Object.ActiveSelf) return;
            var isSame = Vector2.Distance(first.Size, second.Size) < 0.01f
                && Vector2.Distance(first.Center, second.Center) < 0.01f;
            Assert.True(isSame, $"{first.Path}: {first.Size} at {first.Center} instead of {second.Size} at {second.Center}");
            // Destroyed children may still be listed in the live tree but have no counterpart in
            // the copy, so they are dropped before children are paired by index.
            var children = first.Children.Where(child => !child.Object.IsDestroyed).ToArray();
            for (var i = 0; i < children.Length; i++) Same((RectTransform)children[i], (RectTransform)second.Child(i));
        }
    }
}

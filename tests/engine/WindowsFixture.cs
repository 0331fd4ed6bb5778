/*
 * Runs the engine without a display for window tests and turns what it draws into text.
 * WindowsFixture builds a World on a SilentHost and registers its own picture store as the asset
 * finder; Show makes a live canvas from markup, while Tap and Drag feed Input in screen
 * coordinates and advance time. Drawn hands a fresh RecordingPainter to Canvases and returns the
 * lines it collected. Tests compare those lines literally, so changing the recorder's wording or
 * rounding changes their expected values.
 */
using System.Numerics;

namespace Quarnel.Engine.Tests;

/// <summary>A headless world that shows a test's window and simulates taps, drags and typing.</summary>
sealed class WindowsFixture : IDisposable
{
    readonly TemplateReader reader = new();
    readonly Pictures pictures = new();

    public WindowsFixture(float width = 1080, float height = 1920)
    {
        Host = new SilentHost { ScreenSize = new(width, height) };
        World = new World(Host, seed: 1);
        World.SetService<IAssetFinder>(pictures);
        Add(new Sprite("coin", new(60, 40), default, []));
        Add(new Sprite("frame", new(40, 40), new(10), []));
        Add(new Skin("green", TemplateReader.Parse("<skin/>", "styles"), new(300, 100))
        {
            Pressed = new("green pressed", TemplateReader.Parse("<skin/>", "styles")),
            Disabled = new("grey", TemplateReader.Parse("<skin/>", "styles")),
            Sink = 9,
        });
    }

    public World World { get; }

    public SilentHost Host { get; }

    public Input Input => World.Service<Input>();

    public Canvases Canvases => World.Service<Canvases>();

    /// <summary>Instantiates a window on a new canvas and runs one frame.</summary>
    public RectTransform Show(string xml)
    {
        // The wrapping canvas element lets a test pass several sibling elements. Show returns the
        // canvas itself, so the test's first element is its Child(0).
        var root = new Template("canvas", reader.Read($"<canvas>{xml}</canvas>", "window.xml"));
        // Template errors stop the test before anything is created, and selecting the messages
        // puts them in the failure output.
        Assert.Empty(root.Check().Select(error => error.Message));
        var canvas = root.Create();
        World.Frame(0.02f);
        return (RectTransform)canvas.Transform;
    }

    public void Add(Picture picture) => pictures.ByName[picture.Name] = picture;

    /// <summary>Returns the draw calls of the current frame, one line each.</summary>
    public List<string> Drawn()
    {
        var painter = new RecordingPainter();
        Canvases.Draw(painter);
        return painter.Lines;
    }

    public void Tap(Vector2 point)
    {
        // Press and release arrive with no frame between them; the time run afterwards lets the
        // world react.
        Input.Down(0, Canvases.ToScreen(point));
        Input.Up(0, Canvases.ToScreen(point));
        World.RunFor(0.1f);
    }

    public void Tap(RectTransform rect) => Tap(rect.Center);

    /// <summary>Presses at one point, moves to the other and releases.</summary>
    public void Drag(Vector2 from, Vector2 to, float seconds = 0.2f, int finger = 0)
    {
        Input.Down(finger, Canvases.ToScreen(from));
        for (var i = 1; i <= 10; i++)
        {
            // The frame runs before the move, so the first one sees the finger resting at the
            // start. At i = 10 the move lands on the end point, and a further short frame passes
            // before the release.
            World.Frame(seconds / 10);
            Input.Move(finger, Canvases.ToScreen(Vector2.Lerp(from, to, i / 10f)));
        }
        World.Frame(0.01f);
        Input.Up(finger, Canvases.ToScreen(to));
        World.Frame(0.01f);
    }

    public void Dispose() => World.Dispose();

    sealed class Pictures : IAssetFinder
    {
        public Dictionary<string, Picture> ByName { get; } = [];

        /// <summary>
        /// An unknown name and a picture of the wrong type both give null, so asking for a Skin
        /// named "coin" finds nothing.
        /// </summary>
        public object? Find(Type type, string name) =>
            ByName.TryGetValue(name, out var picture) && type.IsInstanceOfType(picture) ? picture : null;
    }
}

/// <summary>Records draw calls as text.</summary>
sealed class RecordingPainter : ICanvasPainter
{
    public List<string> Lines { get; } = [];

    /// <summary>The material of each drawn picture.</summary>
    public List<Material?> Materials { get; } = [];

    public void Draw(Picture? picture, ReadOnlySpan<CanvasVertex> corners, in Matrix3x2 place, Material? material = null)
    {
        // Finds the bounding box of the corners, starting from the first one, so the span must not
        // be empty.
        var (min, max) = (corners[0].Position, corners[0].Position);
        foreach (var corner in corners) (min, max) = (Vector2.Min(min, corner.Position), Vector2.Max(max, corner.Position));
        // The size is measured before the transform and only the centre goes through it, so a
        // scale in place moves the reported point but leaves the reported size alone.
        Lines.Add($"{picture?.Name ?? "plain"} {max.X - min.X:0}x{max.Y - min.Y:0} at {At(place, (min + max) / 2)}");
        Materials.Add(material);
    }

    public void DrawShadow(Picture picture, ReadOnlySpan<CanvasVertex> corners, in Matrix3x2 place, float softness) { }

    public void Draw(TextRun text, in Matrix3x2 place, Color tint, Material? material = null)
    {
        var letters = text.Glyphs.Take(text.Shown).Select(glyph => char.ConvertFromUtf32(glyph.Rune));
        Lines.Add($"\"{string.Concat(letters)}\" at {At(place)}");
    }

    public void Draw(Skin skin, Vector2 size, in Matrix3x2 place, Color tint, Material? material = null) =>
        Lines.Add($"{skin.Name} {size.X:0}x{size.Y:0} at {At(place)}");

    public void DrawBackdrop(Color upper, Color lower, float blur, float strength) => Lines.Add("backdrop");

    public void PushClip(Vector2 size, in Matrix3x2 place, float radius = 0) => Lines.Add($"clip {size.X:0}x{size.Y:0}");

    public void PopClip() => Lines.Add("end of clip");

    /// <summary>
    /// Without a point this reports where the transform puts its origin, which is how texts and
    /// skins get their position.
    /// </summary>
    static string At(in Matrix3x2 place, Vector2 point = default)
    {
        var at = Vector2.Transform(point, place);
        return $"{at.X:0},{at.Y:0}";
    }
}

using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Desktop.Windows;

/// <summary>
/// Draws the windows over the venue. Everything is drawn once at the size that the screen shows, kept in an atlas, and put
/// together from there in a few calls a frame.
/// </summary>
sealed class CanvasPainter : ICanvasPainter, IDisposable
{
    readonly World world;
    readonly Atlas atlas;
    readonly QuadBatch batch;
    readonly Typefaces typefaces;
    readonly Backdrop backdrop = new();
    readonly PicturePainter pictures;
    readonly SkinPainter skins;
    readonly TextPainter texts;
    readonly Stack<Clip> clips = new();
    Matrix3x2 toPixels;
    Clip clip;
    bool isWarm;

    public CanvasPainter(World world)
    {
        this.world = world;
        atlas = new Atlas(world.Host.ScreenSize.Y);
        atlas.MakeTextures();
        batch = new QuadBatch(atlas);
        typefaces = new Typefaces(world);
        pictures = new PicturePainter(atlas, batch);
        skins = new SkinPainter(atlas, batch);
        texts = new TextPainter(atlas, batch, typefaces);
    }

    /// <param name="picture">Where the game is in the window.</param>
    public void Draw(PixelBox picture)
    {
        var canvases = world.Service<Canvases>();
        atlas.BeginFrame();
        backdrop.Fit(picture);
        batch.Picture = picture;
        clip = new Clip(new(0, 0, picture.Width, picture.Height));
        toPixels = Matrix3x2.CreateScale(picture.Width / canvases.Size.X);
        toPixels.Translation = new Vector2(picture.Width, picture.Height) / 2;
        if (!isWarm) WarmUp();
        canvases.Draw(this);
        batch.Draw();
    }

    /// <summary>Graphics drivers finish a program when it is first used: better now than when the first window opens.</summary>
    void WarmUp()
    {
        isWarm = true;
        backdrop.Blur(batch.Picture, 1);
        foreach (var radius in new[] { 0, 1 })
            batch.Add(atlas.White, clip.Cut(Vector2.One, Matrix3x2.CreateTranslation(Vector2.One), radius)).Clear();
        batch.Draw();
    }

    public void Draw(Picture? picture, ReadOnlySpan<CanvasVertex> corners, in Matrix3x2 place, Material? material = null) =>
        pictures.Draw(picture, corners, At(place, material));

    public void DrawShadow(Picture picture, ReadOnlySpan<CanvasVertex> corners, in Matrix3x2 place, float softness) =>
        pictures.DrawShadow(picture, corners, At(place, null), softness);

    public void Draw(TextRun text, in Matrix3x2 place, Color tint, Material? material = null) =>
        texts.Draw(text, At(place, material), tint);

    public void Draw(Skin skin, Vector2 size, in Matrix3x2 place, Color tint, Material? material = null) =>
        skins.Draw(skin, size, At(place, material), tint);

    public void DrawBackdrop(Color upper, Color lower, float blur, float strength)
    {
        batch.Draw();
        var blurred = backdrop.Blur(batch.Picture, blur * toPixels.M11);
        var size = new Vector2(batch.Picture.Width, batch.Picture.Height);
        var white = Color.White.WithAlpha(strength).Packed;
        Fill(batch.Add(blurred, clip), white, white);
        Fill(batch.Add(atlas.White, clip), Faded(upper), Faded(lower));

        uint Faded(Color color) => color.WithAlpha(color.A * strength).Packed;

        void Fill(Span<Corner> quad, uint high, uint low)
        {
            quad[0] = new(Vector2.Zero, Vector2.Zero, low, 0);
            quad[1] = new(size with { Y = 0 }, Vector2.UnitX, low, 0);
            quad[2] = new(size, Vector2.One, high, 0);
            quad[3] = new(size with { X = 0 }, Vector2.UnitY, high, 0);
        }
    }

    public void PushClip(Vector2 size, in Matrix3x2 place, float radius = 0)
    {
        clips.Push(clip);
        clip = clip.Cut(size / 2, place * toPixels, radius);
    }

    public void PopClip() => clip = clips.Pop();

    public void Dispose()
    {
        batch.Dispose();
        atlas.Dispose();
        backdrop.Dispose();
        typefaces.Dispose();
    }

    Spot At(in Matrix3x2 place, Material? material)
    {
        var manner = material?.Shader switch { Material.Gray => 1, Material.Light => -1, _ => 0 };
        return Spot.Of(place, toPixels, clip, manner);
    }
}

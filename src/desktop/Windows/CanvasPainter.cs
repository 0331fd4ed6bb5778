using System.Numerics;
using Quarnel.Desktop.Venue;
using Quarnel.Engine;

namespace Quarnel.Desktop.Windows;

/// <summary>
/// Draws the user interface over the venue. Each sprite, skin and glyph is rasterized once at its on-screen size, cached in an
/// atlas and composed from there in a few draw calls per frame.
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
    readonly BackdropSurvey survey = new();

    /// <summary>How many backdrops the last blur lay on top of, itself included; 0 if it did not hide everything below.</summary>
    int coveringBackdrops;

    /// <summary>While positive, the frame is still below the frozen backdrop and nothing is drawn.</summary>
    int backdropsToSkip;

    int backdropsDrawn;
    Matrix3x2 toPixels;
    Clip clip;
    bool isWarmedUp;

    public CanvasPainter(World world, VenuePainter venue)
    {
        this.world = world;
        atlas = new Atlas(world.Host.ScreenSize.Y);
        atlas.CreateTextures();
        batch = new QuadBatch(atlas);
        typefaces = new Typefaces(world);
        pictures = new PicturePainter(atlas, batch, venue);
        skins = new SkinPainter(atlas, batch);
        texts = new TextPainter(atlas, batch, typefaces);
    }

    /// <summary>
    /// Makes the next <see cref="Draw(PixelBox, bool)"/> reuse the last blurred image, if the same backdrop still hides
    /// everything below it. Returns true if so; the venue then need not be drawn.
    /// </summary>
    public bool TryFreezeBackdrop(PixelBox viewport)
    {
        var canFreeze = coveringBackdrops > 0 && viewport == batch.Viewport
            && survey.CountIfCovering(world.Service<Canvases>()) == coveringBackdrops;
        backdropsToSkip = canFreeze ? coveringBackdrops : 0;
        return canFreeze;
    }

    /// <param name="viewport">The game's area within the window.</param>
    /// <param name="isFinal">Takes no shortcut that a later frame would correct.</param>
    public void Draw(PixelBox viewport, bool isFinal = false)
    {
        var canvases = world.Service<Canvases>();
        atlas.IsExact = isFinal;
        atlas.BeginFrame();
        backdrop.Fit(viewport);
        batch.Viewport = viewport;
        clip = new Clip(new(0, 0, viewport.Width, viewport.Height));
        toPixels = Matrix3x2.CreateScale(viewport.Width / canvases.Size.X);
        toPixels.Translation = new Vector2(viewport.Width, viewport.Height) / 2;
        if (!isWarmedUp) WarmUp();
        if (backdropsToSkip == 0) coveringBackdrops = backdropsDrawn = 0;
        canvases.Draw(this);
        batch.Draw();
    }

    /// <summary>
    /// Drivers finish compiling a shader on first use. Trigger that now rather than when the first window opens.
    /// </summary>
    void WarmUp()
    {
        isWarmedUp = true;
        backdrop.Blur(batch.Viewport, 1);
        foreach (var radius in new[] { 0, 1 })
            batch.Add(atlas.White, clip.Cut(Vector2.One, Matrix3x2.CreateTranslation(Vector2.One), radius)).Clear();
        batch.Draw();
    }

    public void Draw(Picture? picture, ReadOnlySpan<CanvasVertex> corners, in Matrix3x2 place, Material? material = null)
    {
        if (backdropsToSkip == 0) pictures.Draw(picture, corners, At(place, material));
    }

    public void DrawShadow(Picture picture, ReadOnlySpan<CanvasVertex> corners, in Matrix3x2 place, float softness)
    {
        if (backdropsToSkip == 0) pictures.DrawShadow(picture, corners, At(place, null), softness);
    }

    public void Draw(TextRun text, in Matrix3x2 place, Color tint, Material? material = null)
    {
        if (backdropsToSkip == 0) texts.Draw(text, At(place, material), tint);
    }

    public void Draw(Skin skin, Vector2 size, in Matrix3x2 place, Color tint, Material? material = null)
    {
        if (backdropsToSkip == 0) skins.Draw(skin, size, At(place, material), tint);
    }

    public void DrawBackdrop(Color upper, Color lower, float blur, float strength)
    {
        if (backdropsToSkip == 0)
        {
            batch.Draw();
            backdrop.Blur(batch.Viewport, blur * toPixels.M11);
            backdropsDrawn++;
            coveringBackdrops = strength >= 1 ? backdropsDrawn : 0;
        }
        else if (--backdropsToSkip > 0)
        {
            return;
        }
        var size = new Vector2(batch.Viewport.Width, batch.Viewport.Height);
        var white = Color.White.WithAlpha(strength).Packed;
        Fill(batch.Add(backdrop.Texture, clip), white, white);
        Fill(batch.Add(atlas.White, clip), Faded(upper), Faded(lower));

        uint Faded(Color color) => color.WithAlpha(color.A * strength).Packed;

        void Fill(Span<QuadVertex> quad, uint high, uint low)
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

    Placement At(in Matrix3x2 place, Material? material)
    {
        var effect = material?.Shader switch { Material.Gray => 1, Material.Light => -1, _ => 0 };
        return Placement.Of(place, toPixels, clip, effect);
    }
}

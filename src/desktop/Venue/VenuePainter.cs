using Quarnel.Engine;
using Raylib_cs;
using SkiaSharp;
using Camera = Quarnel.Engine.Camera;

namespace Quarnel.Desktop.Venue;

/// <summary>Renders everything 3D in a world: its cameras, the stages in its windows and its model sprites.</summary>
sealed class VenuePainter : IDisposable
{
    readonly Canvases canvases;
    readonly SharedPasses passes;
    readonly Scenery scenery;
    readonly Snapshots snapshots;
    readonly QualityPicker picker;
    readonly Dictionary<Camera, CameraRenderer> renderers = [];
    bool hasDrawnVenue;

    static VenuePainter() => AllocatorSettings.KeepFreedMemory();

    public VenuePainter(World world)
    {
        canvases = world.Service<Canvases>();
        passes = new SharedPasses(FindDrawing);
        scenery = new Scenery(world.Service<DrawList>(), world.Time, passes);
        snapshots = new Snapshots(passes);
        picker = new QualityPicker(world.Host.Settings, NativeWindow.IsSoftwareRendered);
        Stages = new LiveStages(passes);
    }

    public LiveStages Stages { get; }

    /// <summary>Whether the last frame lacked a stage or a sprite that the next one will have.</summary>
    public bool HasPending => Stages.HasPending || snapshots.HasPending;

    /// <summary>Whether a camera of the venue draws into a texture, which a window may show above a backdrop.</summary>
    public bool IsShownInWindow
    {
        get
        {
            foreach (var camera in scenery.List.Cameras)
                if (camera.Target != null)
                    return true;
            return false;
        }
    }

    /// <summary>A sprite's drawing, which the caller owns. Null for a model sprite that has not been rendered yet.</summary>
    public SKPicture? FindDrawing(Sprite sprite) =>
        sprite is ModelSprite model ? snapshots.Find(model) : SKPicture.Deserialize(sprite.Drawing);

    /// <summary>Locks the quality to the named preset. Null selects it from the frame rate.</summary>
    public void LockQuality(string? quality) => picker.Lock(quality);

    /// <summary>Reports how long the last frame took, without the wait for the next one.</summary>
    public void RecordFrame(float seconds)
    {
        // A frame without the venue says nothing about the quality that the machine can afford.
        if (hasDrawnVenue) picker.RecordFrame(seconds);
    }

    /// <param name="viewport">The game's area within the window.</param>
    /// <param name="isFinal">Draws everything at full quality, however long it takes.</param>
    /// <param name="isHidden">Skips the venue and renders only what the windows show.</param>
    public void Draw(PixelBox viewport, bool isFinal, bool isHidden)
    {
        passes.Moving.Begin();
        snapshots.RenderPending(picker.Current, viewport.Width / canvases.Size.X, isFinal);
        Stages.Render(picker.Current);
        isHidden |= scenery.List.IsCovered;
        hasDrawnVenue = !isHidden && scenery.List.Cameras.Count > 0;
        if (!isHidden) DrawVenue(viewport, isFinal);

        // The last camera may have drawn into a texture.
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(viewport.X, viewport.Y, viewport.Width, viewport.Height);
    }

    public void Dispose()
    {
        foreach (var renderer in renderers.Values) renderer.Dispose();
        Stages.Dispose();
        snapshots.Dispose();
        scenery.Dispose();
        passes.Dispose();
        ShaderProgram.UnloadAll();
        FullScreenTriangle.Unload();
    }

    void DrawVenue(PixelBox viewport, bool isFinal)
    {
        scenery.Update(picker.Current);
        DropLost();
        foreach (var camera in scenery.List.Cameras) RendererOf(camera).Draw(camera, scenery, viewport, isFinal);
    }

    CameraRenderer RendererOf(Camera camera)
    {
        var size = camera.PixelSize;
        if (renderers.TryGetValue(camera, out var renderer) && renderer.Fits(picker.Current, size)) return renderer;
        renderer?.Dispose();
        return renderers[camera] = new CameraRenderer(picker.Current, (int)size.X, (int)size.Y);
    }

    void DropLost()
    {
        foreach (var (camera, renderer) in renderers)
        {
            if (!camera.IsDestroyed) continue;
            renderer.Dispose();
            renderers.Remove(camera);
        }
    }
}

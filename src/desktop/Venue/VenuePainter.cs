using Quarnel.Engine;
using Raylib_cs;
using Camera = Quarnel.Engine.Camera;

namespace Quarnel.Desktop.Venue;

/// <summary>Renders all cameras of a world.</summary>
sealed class VenuePainter(World world) : IDisposable
{
    readonly Scenery scenery = new(world);
    readonly QualityPicker picker = new(world.Host.Settings);
    readonly Dictionary<Camera, CameraRenderer> renderers = [];

    static VenuePainter() => AllocatorSettings.KeepFreedMemory();

    /// <summary>Locks the quality to the named preset. Null selects it from the frame rate.</summary>
    public void LockQuality(string? quality) => picker.Lock(quality);

    /// <summary>Reports how long the last frame took, without the wait for the next one.</summary>
    public void RecordFrame(float seconds) => picker.RecordFrame(seconds);

    /// <param name="viewport">The game's area within the window.</param>
    /// <param name="isFinal">Draws everything at full quality, however long it takes.</param>
    public void Draw(PixelBox viewport, bool isFinal = false)
    {
        scenery.Update(picker.Current);
        DropLost();
        foreach (var camera in scenery.List.Cameras) RendererOf(camera).Draw(camera, scenery, viewport, isFinal);

        // The last camera may have drawn into a texture.
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(viewport.X, viewport.Y, viewport.Width, viewport.Height);
    }

    public void Dispose()
    {
        foreach (var renderer in renderers.Values) renderer.Dispose();
        scenery.Dispose();
        ShaderProgram.UnloadAll();
        FullScreenTriangle.Unload();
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

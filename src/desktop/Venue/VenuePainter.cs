using Quarnel.Engine;
using Raylib_cs;
using Camera = Quarnel.Engine.Camera;

namespace Quarnel.Desktop.Venue;

/// <summary>Draws the venue: what the cameras of a world see.</summary>
sealed class VenuePainter(World world) : IDisposable
{
    readonly Scenery scenery = new(world);
    readonly QualityPicker picker = new(world.Host.Settings);
    readonly Dictionary<Camera, CameraPicture> pictures = [];

    static VenuePainter() => MemoryHabits.KeepFreedMemory();

    /// <summary>Stays at the quality of that name; without one it is chosen by how fast the frames come.</summary>
    public void Keep(string? quality) => picker.Keep(quality);

    /// <param name="place">Where the game's picture is in the window.</param>
    /// <param name="isFinal">Takes the time to draw everything as fine as it gets.</param>
    public void Draw(PixelBox place, bool isFinal = false)
    {
        picker.Count(Raylib.GetFrameTime());
        scenery.Update(picker.Current);
        DropLost();
        foreach (var camera in scenery.List.Cameras) PictureOf(camera).Draw(camera, scenery, place, isFinal);

        // The last camera may have drawn into a texture.
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(place.X, place.Y, place.Width, place.Height);
    }

    public void Dispose()
    {
        foreach (var picture in pictures.Values) picture.Dispose();
        scenery.Dispose();
        ShaderProgram.UnloadAll();
        FullPicture.Unload();
        FullPicture.Release();
    }

    CameraPicture PictureOf(Camera camera)
    {
        var size = camera.PixelSize;
        if (pictures.TryGetValue(camera, out var picture) && picture.Fits(picker.Current, size)) return picture;
        picture?.Dispose();
        return pictures[camera] = new CameraPicture(picker.Current, (int)size.X, (int)size.Y);
    }

    void DropLost()
    {
        foreach (var (camera, picture) in pictures)
        {
            if (!camera.IsDestroyed) continue;
            picture.Dispose();
            pictures.Remove(camera);
        }
    }
}

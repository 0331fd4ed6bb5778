using System.Numerics;
using Quarnel.Engine;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>Draws the venue: what the cameras of a world see.</summary>
sealed class VenuePainter(World world) : IDisposable
{
    readonly Scenery scenery = new(world);
    readonly Dictionary<Camera, CameraPicture> pictures = [];

    public Quality Quality { get; set; } = Quality.Steps[^1];

    /// <param name="place">Where the game's picture is in the window.</param>
    public void Draw(PixelBox place)
    {
        scenery.Still.IsLight = Quality.IsLight;
        scenery.Update();
        foreach (var camera in scenery.List.Cameras)
        {
            var size = camera.PixelSize;
            if (!pictures.TryGetValue(camera, out var picture) || !picture.Fits(Quality, size))
            {
                picture?.Dispose();
                pictures[camera] = picture = new CameraPicture(Quality, (int)size.X, (int)size.Y);
            }
            picture.Draw(camera, scenery, () =>
            {
                Rlgl.DisableFramebuffer();
                Rlgl.Viewport(place.X, place.Y, place.Width, place.Height);
            });
        }
    }

    public void Dispose()
    {
        foreach (var picture in pictures.Values) picture.Dispose();
        scenery.Dispose();
    }
}

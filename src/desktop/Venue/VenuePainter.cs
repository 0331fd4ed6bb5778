using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>Draws the venue: what the cameras of a world see.</summary>
sealed class VenuePainter(World world)
{
    public void Draw() => _ = world.Service<DrawList>();
}

using Quarnel.Engine;

namespace Quarnel.Desktop.Windows;

/// <summary>Draws the windows over the venue.</summary>
sealed class CanvasPainter(World world)
{
    public void Draw() => _ = world;
}

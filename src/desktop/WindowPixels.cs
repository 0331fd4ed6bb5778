using System.Numerics;
using Raylib_cs;

namespace Quarnel.Desktop;

/// <summary>
/// Converts the coordinates of the native window to the pixels that the game draws. They are the same everywhere but on a Retina
/// screen, where a unit of the window is two pixels wide.
/// </summary>
/// <param name="Window">The size in window coordinates.</param>
readonly record struct WindowPixels(Vector2 Window, float Scale)
{
    public static WindowPixels Current =>
        new(new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight()), OperatingSystem.IsMacOS() ? Raylib.GetWindowScaleDPI().Y : 1);

    public Vector2 Size => Window * Scale;

    /// <param name="pointer">The pointer's position, measured from the upper left corner of the window.</param>
    /// <returns>The pixel, counted from the lower left corner.</returns>
    public Vector2 At(Vector2 pointer) => new Vector2(pointer.X, Window.Y - pointer.Y) * Scale;
}

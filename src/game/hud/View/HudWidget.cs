using Quarnel.Engine;

namespace Quarnel;

/// <summary>A part of the HUD template that draws itself from the player state.</summary>
public abstract class HudWidget : Component
{
    protected static UiMainInterface View => Hud.uiMainInterface;

    /// <summary>Runs once before the first <see cref="Refresh"/>, even if the widget is hidden.</summary>
    public virtual void SetUp() { }

    /// <summary>Runs a few times per second and after every routed message, even while the widget is hidden.</summary>
    public virtual void Refresh() { }

    /// <summary>Stores a value and returns whether it is new, so that a text is formatted only when it changes.</summary>
    protected static bool Changes<T>(ref T shown, T value) where T : IEquatable<T>
    {
        if (shown.Equals(value)) return false;
        shown = value;
        return true;
    }
}

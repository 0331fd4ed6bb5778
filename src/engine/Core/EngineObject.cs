using System.Diagnostics.CodeAnalysis;

namespace Quarnel.Engine;

/// <summary>
/// Base class of scene objects and components. A destroyed object leaves the scene at the end of the frame, but references to it
/// count as null immediately; test them with <see cref="Lifetime.IsAlive"/>.
/// </summary>
public abstract class EngineObject
{
    public bool IsDestroyed { get; private protected set; }

    /// <summary>Removes this from the scene at the end of the frame. Safe to call twice.</summary>
    public abstract void Destroy();
}

public static class Lifetime
{
    /// <summary>True if the reference is neither null nor destroyed.</summary>
    public static bool IsAlive([NotNullWhen(true)] this EngineObject? target) => target is { IsDestroyed: false };

    /// <summary>The object itself, or null once it is destroyed: <c>page.OrNull()?.Close()</c>.</summary>
    public static T? OrNull<T>(this T? target) where T : EngineObject => target is { IsDestroyed: false } ? target : null;
}

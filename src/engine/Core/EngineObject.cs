using System.Diagnostics.CodeAnalysis;

namespace Quarnel.Engine;

/// <summary>
/// What can be destroyed: scene objects and their components. A destroyed one leaves the scene after the frame's work;
/// from the moment it is destroyed a reference to it counts as empty. Ask with <see cref="Life.IsAlive"/>.
/// </summary>
public abstract class EngineObject
{
    public bool IsDestroyed { get; private protected set; }

    /// <summary>Takes this out of the scene once the frame's work is done. Safe to call twice.</summary>
    public abstract void Destroy();
}

public static class Life
{
    /// <summary>True for a reference that holds something which has not been destroyed.</summary>
    public static bool IsAlive([NotNullWhen(true)] this EngineObject? thing) => thing is { IsDestroyed: false };

    /// <summary>The thing itself, or null once it is destroyed: <c>page.OrNull()?.Close()</c>.</summary>
    public static T? OrNull<T>(this T? thing) where T : EngineObject => thing is { IsDestroyed: false } ? thing : null;
}

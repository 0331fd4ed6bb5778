namespace Quarnel;

// Features join the HUD by marking methods with these attributes. Any marked method may take the ServiceUpManage as its first
// parameter. Its other parameters receive the leading arguments of the event, converted to their types.

/// <summary>Marks the static method that runs when the HUD button with this object name is tapped.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class HudActionAttribute(string button) : Attribute
{
    public string Button => button;
}

/// <summary>Marks the static method that runs when a venue object with this tag is tapped. The argument is the object.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class MapTapAttribute(string tag) : Attribute
{
    public string Tag => tag;
}

/// <summary>
/// Marks a static method that returns whether the HUD button with this object name needs its red dot. The HUD calls it after
/// every server reply and every few seconds, and shows the dot if any such method returns true.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class HudDotAttribute(string button) : Attribute
{
    public string Button => button;
}

/// <summary>
/// Marks a method that handles a bus message while a level is open. A static method always runs. An instance method runs on every
/// live component of its class below the HUD controller, shown or hidden: windows, their panels and HUD widgets.
/// </summary>
/// <param name="keys">If given, the message's first argument must be one of these: request codes or ad ids.</param>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class HudRouteAttribute(string message, params object[] keys) : Attribute
{
    public string Message => message;

    /// <summary>An enumeration value matches its number too.</summary>
    public bool Accepts(object[] args)
    {
        foreach (var key in keys)
            if (args is [var first, ..] && Matches(key, first))
                return true;
        return keys.Length == 0;
    }

    static bool Matches(object key, object? value) =>
        key.Equals(value) || key is Enum && value is int number && (int)key == number;
}

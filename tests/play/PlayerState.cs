using System.Globalization;
using System.Reflection;

namespace Quarnel.Play;

/// <summary>Reads the player state by the names of its members.</summary>
static class PlayerState
{
    /// <summary>
    /// A field or property of the player, or of his current map when he has none of that name. A point leads on into what it
    /// holds.
    /// </summary>
    public static string Read(string path)
    {
        object? value = null;
        throw new PlayException($"{path} {value}");
    }
}

using System.Diagnostics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The log of the game: one line an event, with its level in front.</summary>
public static class LogUtil_qbt
{
    /// <summary>The launcher's switch for all logging.</summary>
    public static bool IsOn
    {
        get => Log.IsOn;
        set => Log.IsOn = value;
    }

    public static void LogInfo(string text) => Log.Info("I-----" + text);

    /// <summary>What the player does.</summary>
    public static void LogUser(string text) => Log.User("U-----" + text);

    public static void LogWarning(string text) => Log.Warning("W-----" + text);

    public static void LogError(string text) => Log.Error("E-----" + text);

    /// <summary>The traffic with the server. Written only by a build with this symbol.</summary>
    [Conditional("LOG_SOCKET")]
    public static void LogSocket(string text) => LogInfo(text);

    /// <summary>Written only by a build with this symbol.</summary>
    [Conditional("LOG_DEBUG")]
    public static void LogDebug(string text) => LogInfo(text);
}

using System.Diagnostics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The game log: one line per event, prefixed with its level.</summary>
public static class LogUtil_qbt
{
    public static void LogInfo(string text) => Log.Info("I-----" + text);

    /// <summary>Logs a player action. The game does not use it.</summary>
    public static void LogUser(string text) => Log.User("U-----" + text);

    public static void LogWarning(string text) => Log.Warning("W-----" + text);

    public static void LogError(string text) => Log.Error("E-----" + text);

    /// <summary>Logs server traffic. The game does not use it.</summary>
    [Conditional("LOG_SOCKET")]
    public static void LogSocket(string text) => LogInfo(text);

    [Conditional("LOG_DEBUG")]
    public static void LogDebug(string text) => LogInfo(text);
}

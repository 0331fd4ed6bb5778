namespace Quarnel.Engine;

public enum LogLevel
{
    Info,

    /// <summary>What the player does.</summary>
    User,
    Warning,
    Error,
}

/// <summary>Where the engine and everything above it writes its lines; the program decides where they go.</summary>
public static class Log
{
    /// <summary>Receives each line. By default errors go to the error stream, everything else to the output.</summary>
    public static Action<LogLevel, string> Sink { get; set; } = WriteToConsole;

    /// <summary>Switches every line of every level off or on.</summary>
    public static bool IsOn { get; set; } = true;

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void User(string text) => Write(LogLevel.User, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    static void Write(LogLevel level, string text)
    {
        if (IsOn) Sink(level, text);
    }

    static void WriteToConsole(LogLevel level, string text)
    {
        var isError = level == LogLevel.Error;
        var hasColors = !(isError ? Console.IsErrorRedirected : Console.IsOutputRedirected);
        (isError ? Console.Error : Console.Out).WriteLine(hasColors ? $"\e[{ColorOf(level)}m{text}\e[0m" : text);
    }

    static int ColorOf(LogLevel level) => level switch
    {
        LogLevel.User => 36,
        LogLevel.Warning => 33,
        LogLevel.Error => 31,
        _ => 37,
    };
}

namespace Quarnel.Engine;

public enum LogLevel
{
    Info,

    /// <summary>An action of the player.</summary>
    User,
    Warning,
    Error,
}

/// <summary>The log of the engine and the game. The host program decides where the lines go.</summary>
public static class Log
{
    static bool isOn = true;

    /// <summary>Receives the lines written outside any <see cref="LogScope"/>. By default they go to the console.</summary>
    public static Action<LogLevel, string> DefaultSink { get; set; } = WriteToConsole;

    /// <summary>Turns logging on or off for all levels, within the current <see cref="LogScope"/> if there is one.</summary>
    public static bool IsOn
    {
        get => LogScope.Current?.IsOn ?? isOn;
        set
        {
            if (LogScope.Current is { } scope) scope.IsOn = value;
            else isOn = value;
        }
    }

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void User(string text) => Write(LogLevel.User, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    static void Write(LogLevel level, string text)
    {
        if (IsOn) (LogScope.Current?.Sink ?? DefaultSink)(level, text);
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

namespace Quarnel.Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

/// <summary>Where the engine and everything above it writes its lines; the program decides where they go.</summary>
public static class Log
{
    /// <summary>Receives each line. By default errors go to the error stream, everything else to the output.</summary>
    public static Action<LogLevel, string> Sink { get; set; } = static (level, text) =>
        (level == LogLevel.Error ? Console.Error : Console.Out).WriteLine(text);

    public static void Info(string text) => Sink(LogLevel.Info, text);

    public static void Warning(string text) => Sink(LogLevel.Warning, text);

    public static void Error(string text) => Sink(LogLevel.Error, text);
}

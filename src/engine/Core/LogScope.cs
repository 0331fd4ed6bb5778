namespace Quarnel.Engine;

/// <summary>
/// Redirects the <see cref="Log"/> until it is disposed, so that each of several games in one process has its own. It applies to
/// the calling thread and to the tasks and threads started from it, so the sink must be thread-safe.
/// </summary>
public sealed class LogScope : IDisposable
{
    static readonly AsyncLocal<LogScope?> current = new();

    readonly LogScope? outer = current.Value;

    public LogScope(Action<LogLevel, string> sink)
    {
        Sink = sink;
        current.Value = this;
    }

    internal static LogScope? Current => current.Value;

    internal Action<LogLevel, string> Sink { get; }

    internal bool IsOn { get; set; } = true;

    public void Dispose() => current.Value = outer;
}

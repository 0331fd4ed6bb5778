using Quarnel.Engine;

namespace Quarnel.Play;

/// <summary>Collects the errors and exceptions of one log and matches them against the declared ones. Thread-safe.</summary>
sealed class LogWatcher(TextWriter? copy = null)
{
    readonly Lock gate = new();
    readonly Dictionary<string, bool> wasLogged = [];
    readonly List<string> unexpected = [];

    /// <summary>Declares that at least one error containing this text will be logged.</summary>
    public void Expect(string text)
    {
        lock (gate) wasLogged.TryAdd(text, false);
    }

    public void Write(LogLevel level, string text)
    {
        // The message bus logs an exception as a warning, and the server logs one as information.
        var isError = level == LogLevel.Error || text.Contains("Exception", StringComparison.Ordinal);
        lock (gate)
        {
            copy?.WriteLine(text);
            if (!isError) return;
            var declared = wasLogged.Keys.Where(text.Contains).ToList();
            foreach (var part in declared) wasLogged[part] = true;
            if (declared.Count == 0) unexpected.Add(text);
        }
    }

    /// <summary>Describes the undeclared errors since the last call; null if there are none.</summary>
    public string? TakeUnexpected()
    {
        lock (gate)
        {
            if (unexpected.Count == 0) return null;
            var more = unexpected.Count > 1 ? $" (and {unexpected.Count - 1} more)" : "";
            var failure = $"an error was logged{more}: {unexpected[0]}";
            unexpected.Clear();
            return failure;
        }
    }

    /// <summary>Describes a declared error that has not been logged; null if there is none.</summary>
    public string? FindMissing()
    {
        lock (gate)
            return wasLogged.FirstOrDefault(entry => !entry.Value).Key is { } text
                ? $"no error with \"{text}\" was logged"
                : null;
    }
}

using System.Collections.Concurrent;

namespace Quarnel;

/// <summary>
/// Parses each distinct cell of the action tables once; on a full map, some NPC starts a row in almost every frame. The arrays
/// are shared and must not be changed.
/// </summary>
static class ParsedCells
{
    static readonly ConcurrentDictionary<string, string[]> entries = [], conditionIds = [];
    static readonly ConcurrentDictionary<string, NextOption[]> nextOptions = [];

    /// <summary>The "#"-separated entries of a cell.</summary>
    public static string[] Entries(string cell) =>
        entries.GetOrAdd(cell, static cell => cell.Split('#', StringSplitOptions.RemoveEmptyEntries));

    /// <summary>The "&amp;"-separated ids of the conditions that must all hold.</summary>
    public static string[] ConditionIds(string conditions) => conditionIds.GetOrAdd(conditions, static text => text.Split('&'));

    /// <summary>The entries "CONDITIONS_ROW" of a "nextAction" cell.</summary>
    public static NextOption[] NextOptions(string cell) => nextOptions.GetOrAdd(cell, static cell =>
    [
        .. Entries(cell).Select(entry => entry.Split('_'))
            .Where(parts => parts.Length > 1)
            .Select(parts => new NextOption(parts[0], parts[1])),
    ]);
}

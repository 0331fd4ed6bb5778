/*
 * Reads a JSON dictionary of strings once, at construction, and then answers lookups from memory.
 * Setting a value only marks the store as changed; the disk is untouched until the next save.
 * Without a path the store lives in memory alone.
 */
using System.Text.Json;

namespace Quarnel.Engine;

/// <summary>
/// Strings and integers by key that persist between runs. <see cref="Save"/>, which the program calls periodically and on exit,
/// replaces the file atomically and keeps a second copy, which is read if the file is damaged.
/// </summary>
public sealed class SettingsStore
{
    const string BackupSuffix = ".old";

    readonly string? path;
    readonly Dictionary<string, string> values = [];
    bool isChanged;

    public SettingsStore(string? path = null)
    {
        this.path = path;
        if (path == null) return;
        var saved = Read(path);
        // An empty dictionary counts as unreadable, so a main file holding {} also falls through
        // to the backup.
        values = saved ?? Read(path + BackupSuffix) ?? [];
        // Values recovered from the backup count as a change, so the next save rewrites the main
        // file even if nothing is set.
        isChanged = saved == null && values.Count > 0;
    }

    public bool Has(string key) => values.ContainsKey(key);

    public string GetText(string key, string fallback = "") => values.GetValueOrDefault(key, fallback);

    /// <summary>
    /// Numbers are stored as text; "abc" or a number beyond the int range gives the fallback, like
    /// a missing key.
    /// </summary>
    public int GetInt(string key, int fallback = 0) =>
        values.TryGetValue(key, out var text) && int.TryParse(text, out var number) ? number : fallback;

    public void Set(string key, string value)
    {
        if (values.TryGetValue(key, out var old) && old == value) return;
        values[key] = value;
        isChanged = true;
    }

    public void Set(string key, int value) => Set(key, value.ToString());

    public void Save()
    {
        if (!isChanged || path == null) return;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            var json = JsonSerializer.SerializeToUtf8Bytes(values);
            WriteAtomically(path, json);
            // Written after the main file, so the two are never replaced at once. The flag is
            // cleared last, so a failure in either write leaves the save pending.
            WriteAtomically(path + BackupSuffix, json);
            isChanged = false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The settings cannot be written; the next save will retry: {error.Message}");
        }
    }

    static void WriteAtomically(string file, byte[] content)
    {
        // An interrupted write damages only this temporary file.
        var temporary = file + ".new";
        File.WriteAllBytes(temporary, content);
        File.Move(temporary, file, overwrite: true);
    }

    static Dictionary<string, string>? Read(string file)
    {
        if (!File.Exists(file)) return null;
        try
        {
            var saved = JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(file));
            return saved is { Count: > 0 } ? saved : null;
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The settings in {file} cannot be read: {error.Message}");
            return null;
        }
    }
}

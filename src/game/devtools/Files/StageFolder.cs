using System.Text.Json;
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The folder in which the editor keeps its layouts and region grids.</summary>
public static class StageFolder
{
    public static string Folder => Path.GetDirectoryName(PathOf("Map"))!;

    public static string PathOf(string name) =>
        FileSystemManager.GetInstance().GetPath(FileSystemManager.FileType.FILE_JSON, name);

    /// <summary>Writes the packed layout of every map that has no file yet.</summary>
    public static void AddMissingLayouts()
    {
        Directory.CreateDirectory(Folder);
        foreach (var name in GlobalDataManater.Tables.Rows("Scene").Select(map => "Map" + map.id))
            if (!File.Exists(PathOf(name)) && AssetManager.Instance.Find<TextAsset>(name) is { } packed)
                FileSystemManager.GetInstance().SerializeObjectToJson(MapInfo.Read(packed.Text), name);
    }

    /// <summary>Logs an error and returns null if the file is missing or malformed.</summary>
    public static T? TryRead<T>(string path, Func<string, T> read) where T : class
    {
        try
        {
            return read(path);
        }
        catch (Exception error) when (error is IOException or FormatException or JsonException)
        {
            Log.Error($"{path} cannot be opened: {error.Message}");
            return null;
        }
    }
}

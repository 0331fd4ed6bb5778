using System.Text.Json;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>A layout or a region grid that the editor can open.</summary>
/// <param name="Path">Null for the layout that a map's template gives.</param>
public sealed record StageFile(string Name, string? Path);

/// <summary>The folder in which the editor saves layouts and region grids.</summary>
public static class StageFolder
{
    public const string LayoutPrefix = "Map";

    static FileSystemManager Files => FileSystemManager.GetInstance();

    /// <summary>Every saved layout and every template's layout; a map's saved layout comes before its template.</summary>
    public static IEnumerable<StageFile> Layouts => SavedFiles.Where(IsLayout).Concat(TemplateLayouts)
        .OrderBy(file => file.Name[LayoutPrefix.Length..].ToInt());

    public static IEnumerable<StageFile> Grids => SavedFiles.Where(file => !IsLayout(file));

    static IEnumerable<StageFile> SavedFiles
    {
        get
        {
            var folder = new DirectoryInfo(Path.GetDirectoryName(PathOf(""))!);
            if (!folder.Exists) return [];
            return folder.GetFiles("*.json")
                .Select(file => new StageFile(Path.GetFileNameWithoutExtension(file.Name), file.FullName))
                .OrderBy(file => file.Name);
        }
    }

    static IEnumerable<StageFile> TemplateLayouts => Tables.Rows("Scene")
        .Select(map => new StageFile(LayoutPrefix + map.id, null)).Where(file => TemplateLayout(file.Name) != null);

    public static string PathOf(string name) => Files.GetFullPath(FileSystemManager.FileType.FILE_JSON, name);

    /// <summary>Logs an error and returns null if the file is missing or malformed.</summary>
    public static MapInfo? ReadLayout(StageFile file) => TryRead(file, () =>
    {
        if (file.Path == null) return MapInfo.Read(TemplateLayout(file.Name)!.Text);
        var layout = Files.GetMapData(file.Path);
        // The game's own reader finds malformed positions and repeated region names.
        new LayoutReader(DataManager.Instance, new MapDetails(), venue: null).Read(layout);
        return layout;
    });

    /// <inheritdoc cref="ReadLayout"/>
    public static SaveMeshData? ReadGrid(StageFile file) => TryRead(file, () => Files.DecodeStreamToObject(file.Path!));

    static bool IsLayout(StageFile file) => file.Name.StartsWith(LayoutPrefix);

    static TextAsset? TemplateLayout(string name) => DataManager.Instance.Find<TextAsset>(name);

    static T? TryRead<T>(StageFile file, Func<T> read) where T : class
    {
        try
        {
            return read();
        }
        catch (Exception error) when (error is IOException or FormatException or JsonException or ArgumentException)
        {
            Log.Error($"{file.Path} cannot be opened: {error.Message}");
            return null;
        }
    }
}

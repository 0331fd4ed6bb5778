namespace Quarnel;

/// <summary>Lists the model folders of the project that the game runs from.</summary>
public static class ReadResources
{
    /// <summary>Empty in a shipped game, which has no content folder.</summary>
    static string GeneralPath =>
        GameConfigs.Locations.ContentFolder is not "" and var content ? Path.Join(content, "models") : "";

    /// <summary>The names of a folder's direct sub-folders; "" is the model folder itself.</summary>
    public static string[] ReadGeneralFloder(string name) => Existing(name) is { } path
        ? [.. Directory.GetDirectories(path).Select(folder => Path.GetFileName(folder)).Order()]
        : [];

    /// <summary>The template name of each model file in a folder.</summary>
    public static string[] ReadFiles(string floder) => Existing(floder) is { } path
        ? [.. Directory.GetFiles(path, "*.xml").Select(file => Path.GetFileNameWithoutExtension(file)).Order()]
        : [];

    static string? Existing(string folder)
    {
        var path = Path.Join(GeneralPath, folder);
        if (GeneralPath != "" && Directory.Exists(path)) return path;
        LogUtil_qbt.LogInfo("not exit:" + path);
        return null;
    }
}

using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Lists the model folders of the project that the game runs from.</summary>
public static class ReadResources
{
    const string ClipFolder = "moves";

    /// <summary>Empty in a shipped game, which has no content folder.</summary>
    static string GeneralPath =>
        GameConfigs.Locations.ContentFolder is not "" and var content ? Path.Join(content, "models") : "";

    /// <summary>The names of a folder's direct sub-folders; "" is the model folder itself.</summary>
    public static string[] ReadGeneralFloder(string name) => Existing(name) is { } path
        ? [.. Directory.GetDirectories(path).Select(folder => Path.GetFileName(folder))
            .Where(folder => folder != ClipFolder).Order()]
        : [];

    /// <summary>One template for each model file in a folder.</summary>
    public static List<Template> ReadFiles(string floder) => Existing(floder) is { } path
        ? [.. Directory.GetFiles(path, "*.xml").Order()
            .Select(file => AssetManager.Instance.Find<Template>(Path.GetFileNameWithoutExtension(file))).OfType<Template>()]
        : [];

    static string? Existing(string folder)
    {
        var path = Path.Join(GeneralPath, folder);
        if (Directory.Exists(path)) return path;
        LogUtil_qbt.LogInfo("not exit:" + path);
        return null;
    }
}

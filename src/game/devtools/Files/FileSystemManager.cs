using System.Text;
using System.Text.Json;
using System.Xml.Serialization;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Reads and writes the files of the layout tools. They use only its JSON.</summary>
public sealed class FileSystemManager
{
    static readonly JsonSerializerOptions json = new() { IncludeFields = true };

    /// <summary>Created lazily: it takes 0.1 s, and loading a map does not need it.</summary>
    static XmlSerializer Xml => field ??= new(typeof(SaveMeshData));

    public enum FileType { FILE_XML, FILE_BINARY, FILE_JSON, FILE_STREAM }

    /// <summary>The project's folder, or the data folder of a shipped game, which has no project.</summary>
    public string Root
    {
        get => field ??= Path.GetDirectoryName(GameConfigs.Locations.ContentFolder) ?? World.Current.Host.DataFolder;
        set;
    }

    public static FileSystemManager GetInstance() => World.Current.Service<FileSystemManager>();

    /// <summary>A file's path relative to the <see cref="Root"/>.</summary>
    public static string GetPath(FileType Type, string ResName) => Type switch
    {
        FileType.FILE_XML => $"Assets/Resources/Config/XMLData/{ResName}.xml",
        FileType.FILE_BINARY => $"Assets/Resources/Config/BinaryData/{ResName}.dat",
        FileType.FILE_JSON => $"Assets/Resources/Stage/{ResName}.json",
        FileType.FILE_STREAM => $"Assets/Resources/Effects/configs/{ResName}.ccs",
        _ => "Assets/Resources/configs/skills/StreamData/",
    };

    public string GetFullPath(FileType type, string name) => Path.Join(Root, GetPath(type, name));

    /// <summary>
    /// Returns false if the file cannot be written, or if its name has characters other than letters, digits, "_" and "-".
    /// </summary>
    public bool SerializeObjectToJson(object Data, string FileName) =>
        Write(FileType.FILE_JSON, FileName, JsonSerializer.Serialize(Data, json));

    /// <summary>Reads a region grid from a file.</summary>
    public SaveMeshData DecodeStreamToObject(string Path) =>
        JsonSerializer.Deserialize<SaveMeshData>(File.ReadAllText(Path), json)
            ?? throw new FormatException($"{Path} holds no grid");

    /// <summary>
    /// Reads a layout by asset name ("Map1") or by file path. While the content is being edited, a layout saved by the editor
    /// takes the place of the packed one.
    /// </summary>
    public MapInfo GetMapData(string Path)
    {
        var saved = GameConfigs.LoadMode == AssetLoadMode.Editor ? StageFolder.PathOf(Path) : "";
        if (File.Exists(saved))
        {
            Log.Warning($"{saved} takes the place of the layout in content/layouts. Delete it to see changes to the template.");
            return MapInfo.Read(File.ReadAllText(saved));
        }
        return MapInfo.Read(DataManager.Instance.Find<TextAsset>(Path)?.Text ?? File.ReadAllText(Path));
    }

    public void SaveConfig(object Data, FileType Type, string FileName)
    {
        if (Type == FileType.FILE_BINARY) SerializeObjectToBinary(Data, FileName);
        else if (Type == FileType.FILE_XML) SerializeObjectToXML(Data, FileName);
    }

    public bool SerializeObjectToXML(object Data, string FileName)
    {
        using var text = new StringWriter();
        Xml.Serialize(text, Data);
        return Write(FileType.FILE_XML, FileName, text.ToString());
    }

    public object? DeserializeXMLToObject(string Path)
    {
        using var text = File.OpenText(Path);
        return Xml.Deserialize(text);
    }

    /// <summary>Writes JSON rather than a binary object graph, so that reading the file cannot execute code.</summary>
    public bool SerializeObjectToBinary(object Data, string FileName) =>
        Write(FileType.FILE_BINARY, FileName, JsonSerializer.Serialize(Data, json));

    public object DeserializeBinaryToObject(string Path) => DecodeStreamToObject(Path);

    bool Write(FileType type, string name, string text)
    {
        if (name == "" || !name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '_' or '-')) return false;
        try
        {
            var path = GetFullPath(type, name);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, text, Encoding.Unicode);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}

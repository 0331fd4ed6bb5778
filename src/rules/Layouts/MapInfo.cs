using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quarnel.Rules;

/// <summary>
/// The layout of one map: its regions, what stands in them, and the points that people and vehicles go to. The fields have
/// the names and the order that they have in the file.
/// </summary>
public sealed class MapInfo
{
    static readonly JsonSerializerOptions options = new() { IncludeFields = true };

    public List<RegionSaveInfo> SaveRegionInfo = [];
    public string? MapMeshLength;
    public string? MapMeshWidth;

    /// <summary>Reads the text of a layout file; <see cref="FormatException"/> when it is none.</summary>
    public static MapInfo Read(string text)
    {
        try
        {
            return JsonSerializer.Deserialize<MapInfo>(text, options) ?? new MapInfo();
        }
        catch (JsonException error)
        {
            throw new FormatException($"This is no layout: {error.Message}", error);
        }
    }

    public string Write() => JsonSerializer.Serialize(this, options);
}

/// <summary>A region, named as its area in the tables. The last region of a map, "other", holds what belongs to none.</summary>
public sealed class RegionSaveInfo
{
    public const string Other = "other";

    public string RegionName = "";
    public int RegionLevel = 1;
    public List<AreaMeshData> AreaMeshData = [];
    public List<ItemInfo> MapItemData = [];
    public List<ItemInfo> MovePointData = [];
    public List<ItemInfo> NpcPointData = [];

    /// <summary>Starts locked.</summary>
    public bool Look;

    public bool BeFullOf;
    public int ShowLevel;
}

/// <summary>A square of ground, one unit wide, that belongs to a region.</summary>
public struct AreaMeshData
{
    public int x;
    public int y;
    public int z;
    public string name;
}

/// <summary>A facility in its place, or a point that somebody goes to.</summary>
public sealed class ItemInfo
{
    /// <summary>What the type of a move point is raised by, so that it is no model.</summary>
    public const int MovePoint = 900000;

    public int ModelType;
    public int ItemID;
    public int ModelKeyID;

    /// <summary>0 for a facility that nobody has bought yet.</summary>
    public int ModelLevel;

    /// <summary>One place or several; see <see cref="LayoutText.Places"/>.</summary>
    public string StartPosition = "0,0,0";

    public string StartRotation = "0,0,0,1";
    public string StartScale = "1,1,1";
    public string? RelationID;
    public string? RegionName;

    /// <summary>What a move point is for.</summary>
    [JsonIgnore]
    public NPCPointType PointType => (NPCPointType)(ModelType - MovePoint);
}

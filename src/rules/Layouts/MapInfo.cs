using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quarnel.Rules;

/// <summary>
/// The layout of one map: its regions, their facilities and the move points for people and vehicles. Field names and order match
/// the file format.
/// </summary>
public sealed class MapInfo
{
    static readonly JsonSerializerOptions options = new() { IncludeFields = true };

    public List<RegionSaveInfo> SaveRegionInfo = [];
    public string? MapMeshLength;
    public string? MapMeshWidth;

    /// <summary>Parses a layout file; throws <see cref="FormatException"/> if it is invalid.</summary>
    public static MapInfo Read(string text)
    {
        try
        {
            return JsonSerializer.Deserialize<MapInfo>(text, options) ?? new MapInfo();
        }
        catch (JsonException error)
        {
            throw new FormatException($"Invalid layout: {error.Message}", error);
        }
    }

    public string Write() => JsonSerializer.Serialize(this, options);
}

/// <summary>
/// A region, named after its area in the tables. A map's last region, "other", holds the points outside all areas.
/// </summary>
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

/// <summary>A one-unit ground cell of a region.</summary>
public struct AreaMeshData
{
    public int x;
    public int y;
    public int z;
    public string name;
}

/// <summary>A placed facility or a move point.</summary>
public sealed record ItemInfo
{
    /// <summary>Added to a move point's type to distinguish it from model ids.</summary>
    public const int MovePoint = 900000;

    public int ModelType;
    public int ItemID;
    public int ModelKeyID;

    /// <summary>0 if the facility has not been bought.</summary>
    public int ModelLevel;

    /// <summary>One or more positions; see <see cref="LayoutText.ParsePositions"/>.</summary>
    public string StartPosition = "0,0,0";

    public string StartRotation = "0,0,0,1";
    public string StartScale = "1,1,1";
    public string? RelationID;
    public string? RegionName;

    [JsonIgnore]
    public NPCPointType PointType => (NPCPointType)(ModelType - MovePoint);
}

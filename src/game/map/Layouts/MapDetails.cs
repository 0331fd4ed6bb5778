using System.Numerics;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The regions, facilities and move points of the map in play, as they are now.</summary>
public sealed class MapDetails
{
    /// <summary>Regions that are not open yet. The HUD sorts them for its list.</summary>
    public List<RegionInfo> LockRegionInfo { get; } = [];

    public List<RegionInfo> UnlockRegionInfo { get; } = [];

    /// <summary>The facilities of each region; the server counts them by their place in the list.</summary>
    public Dictionary<string, List<ItemDetails>> MapItemDetails { get; } = [];

    /// <summary>Where people and vehicles go in each region.</summary>
    public Dictionary<string, List<ItemDetails>> MovePointDetails { get; } = [];

    public Dictionary<string, List<ItemDetails>> NpcPointDetails { get; } = [];
}

/// <summary>A region of the map in play.</summary>
public sealed class RegionInfo(RegionSaveInfo saved)
{
    public string RegionName { get; } = saved.RegionName;

    public int RegionLevel { get; } = saved.RegionLevel;

    /// <summary>Started locked.</summary>
    public bool Look { get; } = saved.Look;

    public float UnlockPrice { get; init; }

    /// <summary>All its move points are taken.</summary>
    public bool BeFullOf { get; set; } = saved.BeFullOf;

    /// <summary>Its place in the list of what can be built.</summary>
    public int ShowLevel { get; } = saved.ShowLevel;
}

/// <summary>A facility of a region, or one of its move points.</summary>
public sealed record ItemDetails
{
    /// <summary>The row of "Model"; of a move point its <see cref="NPCPointType"/>.</summary>
    public int ModelType { get; init; }

    /// <summary>The row of "SceneAreaItemLvModel" that it is at now.</summary>
    public int ItemID { get; init; }

    /// <summary>The line of its levels.</summary>
    public int ModelKeyID { get; init; }

    /// <summary>0 for a facility that is not bought.</summary>
    public int ModelLevel { get; init; }

    public int FullCount { get; init; }

    /// <summary>Facilities as the layout has them, points in the world.</summary>
    public IReadOnlyList<Vector3> StartPosition { get; init; } = [];

    public Quaternion StartRotation { get; init; } = Quaternion.Identity;

    public Vector3 StartScale { get; init; } = Vector3.One;

    public string RegionName { get; init; } = "";

    public bool isDirty { get; init; }

    /// <summary>The "type" of its model.</summary>
    public int FunctionType { get; init; }

    /// <summary>
    /// Names the facility that a point belongs to by where it stands; see <see cref="LayoutText.RelationKey"/>.
    /// </summary>
    public string RelationID { get; init; } = "";

    /// <summary>The part of the map and the storey of a move point.</summary>
    public IReadOnlyList<int> ZoneAndFloor { get; init; } = [];
}

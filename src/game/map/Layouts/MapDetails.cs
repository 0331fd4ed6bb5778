using System.Numerics;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The current state of the map's regions, facilities and move points.</summary>
public sealed class MapDetails
{
    /// <summary>Regions that are not open yet. The HUD sorts them for its list.</summary>
    public List<RegionInfo> LockRegionInfo { get; } = [];

    public List<RegionInfo> UnlockRegionInfo { get; } = [];

    /// <summary>The facilities of each region; the server identifies them by list index.</summary>
    public Dictionary<string, List<ItemDetails>> MapItemDetails { get; } = [];

    /// <summary>Where people and vehicles go in each region.</summary>
    public Dictionary<string, List<ItemDetails>> MovePointDetails { get; } = [];

    /// <summary>The regions whose points have changed or become usable, until <see cref="NPCManager"/> has caught up.</summary>
    public Queue<string> RegionsWithNewPoints { get; } = [];

    public Dictionary<string, List<ItemDetails>> NpcPointDetails { get; } = [];
}

/// <summary>A region of the current map.</summary>
public sealed class RegionInfo(RegionSaveInfo saved)
{
    public string RegionName { get; } = saved.RegionName;

    public int RegionLevel { get; } = saved.RegionLevel;

    /// <summary>Whether the region starts locked. The game does not read it.</summary>
    public bool Look { get; } = saved.Look;

    public float UnlockPrice { get; init; }

    /// <summary>All its move points are taken. The game does not read it.</summary>
    public bool BeFullOf { get; set; } = saved.BeFullOf;

    /// <summary>Sort order in the list of buildable regions.</summary>
    public int ShowLevel { get; } = saved.ShowLevel;
}

/// <summary>A facility of a region, or one of its move points.</summary>
public sealed record ItemDetails
{
    /// <summary>The row of "Model"; for a move point, its <see cref="NPCPointType"/>.</summary>
    public int ModelType { get; init; }

    /// <summary>The row of "SceneAreaItemLvModel" for the current level.</summary>
    public int ItemID { get; init; }

    /// <summary>The "list_id" shared by all levels of the facility.</summary>
    public int ModelKeyID { get; init; }

    /// <summary>0 for a facility that is not bought.</summary>
    public int ModelLevel { get; init; }

    public int FullCount { get; init; }

    /// <summary>Layout coordinates for facilities, world coordinates for points.</summary>
    public IReadOnlyList<Vector3> StartPosition { get; init; } = [];

    public Quaternion StartRotation { get; init; } = Quaternion.Identity;

    public Vector3 StartScale { get; init; } = Vector3.One;

    public string RegionName { get; init; } = "";

    public bool isDirty { get; init; }

    /// <summary>The "type" of its model.</summary>
    public int FunctionType { get; init; }

    /// <summary>The key of the facility that a point belongs to; see <see cref="LayoutText.RelationKey"/>.</summary>
    public string RelationID { get; init; } = "";

    /// <summary>The zone and the floor of a move point. The game does not read it.</summary>
    public IReadOnlyList<int> ZoneAndFloor { get; init; } = [];
}

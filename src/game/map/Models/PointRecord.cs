using Quarnel.Engine;

namespace Quarnel;

/// <summary>Describes a move point: a place that people and vehicles go to.</summary>
public sealed class PointRecord : Component
{
    /// <summary>Whether the point is occupied or reserved.</summary>
    public bool useing { get; set; }

    /// <summary>The number of people at this point or heading for it.</summary>
    public int Visitors { get; set; }

    public string regionName { get; set; } = "";

    public int modelType { get; set; }

    public int pathId { get; set; }

    /// <summary>A value of <see cref="Rules.NPCPointType"/>.</summary>
    public int pointType { get; set; }

    /// <summary>The <see cref="Model.Key"/> of the facility that it belongs to; "" for none.</summary>
    public string relationID { get; set; } = "";

    public bool isDirty { get; set; }
}

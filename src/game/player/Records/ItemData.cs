using System.Globalization;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>A facility of an area.</summary>
/// <param name="Id">The row id of "SceneAreaFacility": the area number × 100 plus the facility's position.</param>
/// <param name="ItemId">The row id of "SceneAreaItem".</param>
/// <param name="Level">0 if not yet bought.</param>
public readonly record struct ItemData(string Id, string ItemId, int Level)
{
    internal ItemData(ItemRecord record) : this(record.Id.ToString(), record.Item.ToString(), record.Level) { }

    internal Facility Facility => new(int.Parse(ItemId, CultureInfo.InvariantCulture), Level);
}

using System.Globalization;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>A facility of an area.</summary>
/// <param name="Id">The row id of "SceneAreaFacility": the area's number × 100 and the facility's place in it.</param>
/// <param name="ItemId">The row id of "SceneAreaItem".</param>
/// <param name="Level">0 when it is not bought.</param>
public readonly record struct ItemData(string Id, string ItemId, int Level)
{
    internal ItemData(ItemRecord record) : this(record.Id.ToString(), record.Item.ToString(), record.Level) { }

    internal Facility Facility => new(int.Parse(ItemId, CultureInfo.InvariantCulture), Level);
}

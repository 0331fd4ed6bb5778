using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>An area's kind of staff, and how many of them have left.</summary>
public sealed class DepartedStaffItem : Component
{
    /// <summary>As many as fit side by side.</summary>
    const int MaxAreas = 4;

    public RewardSlot staff = null!;
    public Label areaText = null!;

    /// <param name="departures">By row of "SceneArea": the number of staff who left.</param>
    public static void ShowAll(Transform list, IReadOnlyDictionary<string, int> departures) =>
        list.ShowRows(departures.Take(MaxAreas), (DepartedStaffItem item, KeyValuePair<string, int> area) =>
        {
            item.staff.Show(Tables.Row("SceneArea", area.Key).Text("staff_icon"), area.Value);
            item.areaText.Text = AreaTitle.Of(area.Key);
        });
}

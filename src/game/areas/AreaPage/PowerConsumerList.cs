using Quarnel.Engine;

namespace Quarnel;

/// <summary>The power station's list of the areas of one statistics group, with the electricity that each uses.</summary>
public sealed class PowerConsumerList : Component
{
    public ScrollView scroll = null!;
    public SceneObject emptyNote = null!;

    public void Show(int group)
    {
        // Areas draw electricity from the start of their construction.
        var rows = scroll.Content.ShowRows(AreaEmployeeAttribute.Owned.Where(area => area.statisticsShowType == group),
            (PowerConsumptionIterm row, AreaEmployeeAttribute area) => row.Init(area, Format.Text($"areaGroup{group}")));
        emptyNote.SetActive(rows.Count == 0);
        scroll.NormalizedPosition = new(0, 1);
    }
}

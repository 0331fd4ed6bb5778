using Quarnel.Engine;

namespace Quarnel;

/// <summary>The power station's list of the areas of one statistics group, with the electricity that each uses.</summary>
public sealed class PowerConsumerList : Component
{
    public ScrollView scroll = null!;
    public SceneObject emptyNote = null!;

    public void FacilitiesInit(AreaGroup group)
    {
        // Areas draw electricity from the start of their construction.
        var consumers = AreaEmployeeAttribute.Owned.Where(area => TabOf(area) == group && area.ElectricityUse > 0);
        var rows = scroll.Content.ShowRows(consumers, (PowerConsumptionIterm row, AreaEmployeeAttribute area) =>
            row.Init(area, Format.Text($"areaGroup{(int)area.statisticsShowType}")));
        emptyNote.SetActive(rows.Count == 0);
        scroll.Restart();
    }

    /// <summary>Manufacturing has no tab of its own, but the lists must add up to the electricity in use.</summary>
    static AreaGroup TabOf(AreaEmployeeAttribute area) =>
        area.statisticsShowType == AreaGroup.Manufacturing ? AreaGroup.Service : area.statisticsShowType;
}

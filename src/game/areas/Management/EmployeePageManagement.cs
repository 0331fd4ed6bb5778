/*
 * Fills one staff panel from a StaffGroup and leads from it to the area's own page. SetRenderData
 * has to run first: it stores the group, sets the icon and names, and ends in EmployeeSumUpdate.
 * That method can then be called alone to redraw the facts and the head count from the stored
 * group.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The staff panel of one kind of area, in the management window or as the area page's old staff layout.</summary>
public sealed class EmployeePageManagement : Component
{
    public Image regionalIcon = null!;
    public Label areaNameText = null!, employeeName = null!;
    public RectTransform facts = null!;
    public Button goToManagementBtn = null!;
    public EmployeePage employeePage = null!;

    StaffGroup? group;

    public static EmployeePageManagement Create(Transform parent)
    {
        var panel = Templates.Create<EmployeePageManagement>("employeePageManagementItem", parent)!;
        panel.Object.Name = "EmployeePageManagementItem";
        return panel;
    }

    public void SetRenderData(StaffGroup group, bool canGoToArea)
    {
        this.group = group;
        regionalIcon.ShowSprite(group.Last.areaIcon);
        areaNameText.Text = group.Last.areaNameText;
        employeeName.Text = group.Last.staffName;
        goToManagementBtn.Object.SetActive(canGoToArea);
        // The lambda reads group.Last at the tap, not when the panel is filled.
        goToManagementBtn.Clicked = () => GoToArea(group.Last);
        EmployeeSumUpdate();
    }

    public void EmployeeSumUpdate()
    {
        // Without a group there is nothing to count, so a call before SetRenderData does nothing.
        if (group == null) return;
        FactCard.ShowAll(facts, group.Facts);
        employeePage.SetNumberOfEmployees(group);
    }

    void GoToArea(AreaEmployeeAttribute area)
    {
        Object.GetAbove<Window>()!.Close();
        if (area.IsProduction) Hud.GotoProductionArea(area.areaName);
        else Hud.GoodsPropertyInit(area.areaName);
    }
}

/*
 * Switches between a description of the area and the details of one employee.
 * NewEmployeePageManagement.Refresh calls OpenInit while no place is selected and RoleInit
 * otherwise; the texts are filled only then, so a change in staff needs another call.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The panel under the staff cards. It describes the area until an employee is selected.</summary>
public sealed class EmployeeReplacementInterface : Component
{
    /// <summary>
    /// NewEmployeePageManagement assigns both tap actions; the one for replacing indexes the staff
    /// by the selected place, so it needs a selection.
    /// </summary>
    public Button replaceButton = null!, informationBarBtn = null!;
    public SceneObject eareStateRt = null!, employeeRt = null!;
    public Image areaIco = null!, roleBg = null!, roleIco = null!;
    public Label areaDescribeTex = null!, hintText = null!, nameText = null!;
    public RectTransform starRt = null!;
    public TraitList traits = null!;

    public void OpenInit(AreaEmployeeAttribute area)
    {
        SefaultAttributeInit(false);
        areaIco.ShowSprite(area.areaIcon);
        areaDescribeTex.Text = area.areaDescribe;
        // Without staff there is no employee card to select, so the hint is about hiring instead.
        hintText.Text = Format.Text(area.Staff.Count == 0 ? "staffHireHint" : "staffSelectHint");
    }

    public void RoleInit(StaffMember person)
    {
        SefaultAttributeInit(true);
        roleBg.Skin = FindSkin(person.Backdrop);
        roleIco.ShowSprite(person.Portrait);
        nameText.Text = person.Name;
        starRt.ShowFirst(person.starLv);
        traits.Show(person);
    }

    void SefaultAttributeInit(bool isShown)
    {
        employeeRt.SetActive(isShown);
        eareStateRt.SetActive(!isShown);
    }
}

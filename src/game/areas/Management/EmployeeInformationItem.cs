/*
 * Fills one row with the totals of a staff group and hands the tap to the caller. StaffGroup.Of
 * gathers the figures when SetDataInit runs, so the row needs another call to show later changes.
 */
using Quarnel.Engine;
using static Quarnel.AreaContext;

namespace Quarnel;

/// <summary>The folded row of one kind of area in the management window's staff tab.</summary>
public sealed class EmployeeInformationItem : Component
{
    public Button informationItem = null!;
    public Image ico = null!, staffIco = null!;
    public Label titleText = null!, sumText = null!, receptionSumText = null!, dailyWageText = null!;
    public SceneObject hireDot = null!;

    public void SetDataInit(PageData kind, Action onTap)
    {
        var group = StaffGroup.Of(kind);
        Object.Name = kind.areaName;
        informationItem.Clicked = onTap;
        ico.ShowSprite(group.Last.areaIcon);
        staffIco.ShowSprite(group.Last.staff_icon);
        // Name and icons come from the group's last area, while the figures cover the group.
        titleText.Text = group.Last.areaNameText;
        sumText.Text = $"{group.curHaveSum}/{group.curAskSum}";
        receptionSumText.Text = $"{group.GuestCapacity}";
        dailyWageText.Text = WagePerDay(group.TotalPay);
        // One area open for hiring is enough to show the dot.
        hireDot.SetActive(group.Areas.Any(area => area.isOpenHire));
    }
}

/*
 * Shows one place through one of two buttons, an employee's card or a vacancy.
 * NewEmployeePageManagement chooses by index: with 2 employees, places 0 and 1 go to ShowEmployee
 * and place 2 to ShowVacancy. It also passes in the tap action, so the card itself keeps no record
 * of its place or selection.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The card of one staff place: an employee, or an invitation to hire one.</summary>
public sealed class EmployeeItem : Component
{
    public Button notHiring = null!, haveBeenHiring = null!;
    public Image vacancyIco = null!;
    public StaffFigure figure = null!;
    public Label nameTex = null!;
    public RectTransform starIco = null!, attributeIco = null!;
    public SceneObject selectionRing = null!;

    public void ShowEmployee(StaffMember person, bool isSelected, Action onTap)
    {
        EmployOrReplace(true);
        haveBeenHiring.Clicked = onTap;
        // The backdrop image sits on the button's own object and follows the stars: 2 gives
        // "staffCommon", 3 "staffRare", 4 "staffEpic".
        haveBeenHiring.Get<Image>()!.Skin = FindSkin(person.Backdrop);
        selectionRing.SetActive(isSelected);
        figure.Show(person.Appearance);
        nameTex.Text = person.Name;
        starIco.ShowFirst(person.starLv);
        attributeIco.ShowIcons(person.Traits.Select(trait => trait.GetValue("attributes_icon")));
    }

    public void ShowVacancy(string staffIcon, Action onTap)
    {
        EmployOrReplace(false);
        notHiring.Clicked = onTap;
        vacancyIco.ShowSprite(staffIcon);
    }

    /// <summary>
    /// Both buttons are set from one flag, so exactly one is active whichever was shown before.
    /// </summary>
    void EmployOrReplace(bool isHired)
    {
        haveBeenHiring.Object.SetActive(isHired);
        notHiring.Object.SetActive(!isHired);
    }
}

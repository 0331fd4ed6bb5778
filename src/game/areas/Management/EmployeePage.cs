/*
 * Draws a staff group's places and turns taps on two buttons into hire and dismissal requests.
 * SetNumberOfEmployees must come first: it stores the group that the button state and both tap
 * handlers read. Requests go through the window above this object, and the sounds and tutorial
 * steps follow only once a request is accepted. The chip room hint is a separate path, steered by
 * saved flags.
 */
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>Shows the staff places of a group as portraits, and hires or dismisses one person per tap.</summary>
public sealed class EmployeePage : Component
{
    const float HintDelaySeconds = 0.5f;

    public Button employButton = null!, relieveButton = null!;
    public RectTransform employeeParent = null!;
    public SceneObject priceRt = null!;
    public Image priceIco = null!;
    public Label employPriceText = null!;

    readonly TapCooldown cooldown = new();
    StaffGroup group = null!;
    bool isFingersOpen;

    Window Host => Object.GetAbove<Window>()!;

    public void SetNumberOfEmployees(StaffGroup group)
    {
        this.group = group;
        var people = group.People;
        // There is one slot for each place asked for, with people first: 2 people in 5 places give
        // two portraits and three gray icons.
        employeeParent.ShowRows(Enumerable.Range(0, group.curAskSum), (StaffSlot slot, int place) =>
            slot.RoleIcoReplace(place < people.Count ? people[place] : null, group.Last.staff_icon));
        employButton.Clicked = OnClickAddEmployee;
        relieveButton.Clicked = OnClickRelieveEmployee;
        RetrieveMatching();
    }

    /// <summary>Points at the hire button the first time that the page of an understaffed chip room opens.</summary>
    public void FirstChipRoomRecruitHint(AreaEmployeeAttribute area)
    {
        // The saved flag lets this run once. It is cleared and stored before the staffing check
        // returns, so a staffed room uses up the hint too.
        if (area.areaName != AreaName.ChipRoom || !Saved.isChipRoomRecruitHint) return;
        // Staffed means at least two on the day shift. With one, the finger appears and
        // isFirstChipRoomHint stays set; with two, that flag is cleared as well and no finger
        // appears.
        var isStaffed = area.haveDayShiftSum > 1;
        Saved.isChipRoomRecruitHint = false;
        if (isStaffed) Saved.isFirstChipRoomHint = false;
        UiDataManager.Instance.SaveDataToPlayerPrefs();
        if (isStaffed) return;

        // The HUD's hint has put a marker over a room that works with one person.
        if (!area.isOpenHire) ModelManager.Instance.CreatTips(AreaName.ChipRoom, TipsType.Hire, show: false);
        Host.After(HintDelaySeconds, DelayHint);
    }

    protected override void OnDestroy()
    {
        // The finger belongs to the tutorial manager, not to this page, so it would otherwise
        // outlast the button that it points at.
        if (isFingersOpen) TutorialManager.Instance.HideFinger();
    }

    void DelayHint()
    {
        // Things may have changed during the delay: the page may be hidden, or another finger may
        // be showing, which is left alone.
        if (!Object.IsActive || TutorialManager.Instance.IsShowingFinger) return;
        isFingersOpen = true;
        TutorialManager.Instance.ShowFinger(employButton.Rect);
    }

    /// <summary>Sets the state of both buttons.</summary>
    void RetrieveMatching()
    {
        var target = group.HireTarget;
        // The reason covers only the lack of a place to hire for. If just cash is short, the
        // button is disabled with an empty reason, and the gray price tells why.
        employButton.Reason = target == null ? Format.Text(group.HireObstacle) : "";
        employButton.Interactable = target != null && Map.CashNum >= target.employPrice;
        relieveButton.Interactable = group.DismissTarget != null;
        priceRt.SetActive(target != null);
        if (target != null) SetEmployPrice(target.employPrice);
    }

    void SetEmployPrice(int price)
    {
        var isShort = Map.CashNum < price;
        priceRt.Get<Image>()!.Skin = FindSkin(isShort ? "priceGray" : "priceGreen");
        priceIco.ShowSprite(CashIcon);
        employPriceText.Text = AreaColors.Price(price, isShort);
    }

    void OnClickAddEmployee()
    {
        // The target is read at the tap and kept for the callback, so OnHired gets the area that
        // the request named even if the group's target changes meanwhile. The cooldown is asked
        // only when there is a target.
        if (group.HireTarget is { } area && cooldown.IsKeyDownUpButton())
            Host.Send(StaffGroup.Request(Operation_Type.hire, area), onAccepted: () => OnHired(area));
    }

    void OnClickRelieveEmployee()
    {
        if (group.DismissTarget is { } area && cooldown.IsKeyDownUpButton())
            Host.Send(StaffGroup.Request(Operation_Type.dismissal, area), onAccepted: () => Cues.Play("uiDelete"));
    }

    static void OnHired(AreaEmployeeAttribute area)
    {
        Cues.Play("staffHired");
        TutorialManager.Notify(Msg.TutorialClickEmployBtn);
        // A chip room with more than one person on the day shift no longer needs the first hint;
        // other hires leave the saved flags alone.
        if (area is not { areaName: AreaName.ChipRoom, haveDayShiftSum: > 1 }) return;
        Saved.isFirstChipRoomHint = false;
        UiDataManager.Instance.SaveDataToPlayerPrefs();
    }
}

/// <summary>One staff place: the employee's portrait, or the gray icon of the kind of staff.</summary>
public sealed class StaffSlot : Component
{
    public Image portrait = null!;

    /// <summary>
    /// A null person marks an empty place, which gets the locked card and the faded staff icon.
    /// </summary>
    public void RoleIcoReplace(StaffMember? person, string staffIconName)
    {
        Get<Image>()!.Skin = FindSkin(person?.Backdrop ?? "lockedCard");
        portrait.ShowSprite(person?.Portrait ?? staffIconName);
        portrait.SetFaded(person == null);
    }
}

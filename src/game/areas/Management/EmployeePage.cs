using Quarnel.Engine;
using Tutorial;
using static Quarnel.AreaContext;

namespace Quarnel;

/// <summary>Shows the staff places of a group as portraits, and hires or dismisses one person per tap.</summary>
public sealed class EmployeePage : Component
{
    const string ChipRoom = "chip_room";
    const float HintDelaySeconds = 0.5f;

    public Button employButton = null!, relieveButton = null!;
    public RectTransform employeeParent = null!;
    public SceneObject priceRt = null!;
    public Image priceIco = null!;
    public Label employPriceText = null!;

    readonly TapCooldown cooldown = new();

    public void SetNumberOfEmployees(StaffGroup group)
    {
        var people = group.People;
        employeeParent.ShowRows(Enumerable.Range(0, group.curAskSum), (StaffSlot slot, int place) =>
            slot.RoleIcoReplace(place < people.Count ? people[place] : null, group.Last.staff_icon));

        var target = group.HireTarget;
        employButton.Reason = target == null ? Format.Text(group.HireObstacle) : "";
        employButton.Interactable = target != null && Map.CashNum >= target.employPrice;
        employButton.Clicked = () => Send(isHire: true, group.HireTarget);
        priceRt.SetActive(target != null);
        priceIco.Sprite = FindSprite(CashIcon);
        employPriceText.Text = Format.Number(target?.employPrice ?? 0);
        relieveButton.Interactable = group.DismissTarget != null;
        relieveButton.Clicked = () => Send(isHire: false, group.DismissTarget);
    }

    /// <summary>Points at the hire button the first time that the page of an understaffed chip room opens.</summary>
    public void FirstChipRoomRecruitHint(AreaEmployeeAttribute area)
    {
        var saved = UiDataManager.Instance;
        if (area.areaName != ChipRoom || !saved.playerSaveData.isChipRoomRecruitHint) return;
        saved.playerSaveData.isChipRoomRecruitHint = false;
        saved.SaveDataToPlayerPrefs();
        if (area.haveDayShiftSum > 1) return;
        Object.GetAbove<Window>()!.After(HintDelaySeconds, () =>
        {
            if (Object.IsActive && !TutorialManager.Instance.IsShowingFinger)
                TutorialManager.Instance.ShowFinger(employButton.Rect);
        });
    }

    static void AddOrRelieveEmployee(AreaEmployeeAttribute area)
    {
        FireInTutorial(Msg.TutorialClickEmployBtn);
        if (area is not { areaName: ChipRoom, haveDayShiftSum: > 1 }) return;
        UiDataManager.Instance.playerSaveData.isFirstChipRoomHint = false;
        UiDataManager.Instance.SaveDataToPlayerPrefs();
    }

    void Send(bool isHire, AreaEmployeeAttribute? area)
    {
        if (area == null || !cooldown.IsKeyDownUpButton()) return;
        Object.GetAbove<Window>()!.Send(StaffGroup.Request(isHire, area), onAccepted: isHire ? () => AddOrRelieveEmployee(area) : null);
    }
}

/// <summary>One staff place: the employee's portrait, or the gray icon of the kind of staff.</summary>
public sealed class StaffSlot : Component
{
    public Image portrait = null!;

    public void RoleIcoReplace(StaffMember? person, string staffIcon)
    {
        Get<Image>()!.Skin = FindSkin(person?.Backdrop ?? "lockedCard");
        portrait.Sprite = FindSprite(person?.Portrait ?? staffIcon);
        portrait.Color = Color.White.WithAlpha(person == null ? 0.4f : 1);
        portrait.Object.SetGray(person == null);
    }
}

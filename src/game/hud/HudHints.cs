using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>Counts that the venue shares with the HUD.</summary>
public static class Parameters
{
    /// <summary>The number of guests who wait at the chip exchange.</summary>
    public static int EXCHANGE_WAIT_SUM
    {
        get => World.Current.Service<Counts>().Waiting;
        set => World.Current.Service<Counts>().Waiting = value;
    }

    sealed class Counts
    {
        public int Waiting { get; set; }
    }
}

/// <summary>Hints that point the player at an area that lacks staff, or at the task button.</summary>
public sealed class HudHints(ServiceUpManage hud)
{
    const string ChipCounter = "DCX_G_duihuantai01(Clone)";
    const int MinWaitingGuests = 2;
    const float FingerDelaySeconds = 0.4f;

    /// <summary>The finger stays on the chip exchange until the player taps the room.</summary>
    bool isChipRoomPending;

    static TutorialManager Finger => TutorialManager.Instance;

    bool CanShowFinger => hud.isKeyDown && !TutorialManager.IsTutorial && !Finger.IsShowingFinger;

    /// <summary>Points at the task button, once per device, when a task can be claimed. The game does not use it.</summary>
    public void FirstTaskHint()
    {
        var view = hud.uiMainInterface;
        if (!CanShowFinger || !Saved.isFirstTaskHint || !view.Dots.IsShown(view.taskButton) || !view.selectItem.IsActive) return;
        Saved.isFirstTaskHint = false;
        UiDataManager.Instance.SaveDataToPlayerPrefs();
        view.Fingers.Show(HudFinger.Task);
        view.TaskHintBox(isActive: true, hintType: 0);
    }

    internal void JettonRoomHint()
    {
        if (Player.m_mapId != Define.HotelMapID || !Saved.isFirstChipRoomHint) return;
        if (Parameters.EXCHANGE_WAIT_SUM < MinWaitingGuests) return;
        if (!CanShowFinger || !hud.IsNullPage() || CameraController.Instance.IsFollowing()) return;
        if (Map.CurEmployNum(AreaName.ChipRoom, WorkType.daytime) > 1) return;
        Saved.isFirstChipRoomHint = false;
        UiDataManager.Instance.SaveDataToPlayerPrefs();
        CameraController.Instance.LookRegion(AreaName.ChipRoom, showUI: false);
        ModelManager.Instance.CreatTips(AreaName.ChipRoom, TipsType.Hire, show: true);
        hud.After(FingerDelaySeconds, DelayHint);
    }

    /// <summary>Shows a pending hint again after a page has closed.</summary>
    internal void Resume()
    {
        if (isChipRoomPending && !Finger.IsShowingFinger) DelayHint();
    }

    internal void OnRegionTapped(string region)
    {
        if (region != AreaName.ChipRoom || !isChipRoomPending) return;
        isChipRoomPending = false;
        Finger.HideFinger();
    }

    void DelayHint()
    {
        Finger.HideFinger();
        if (ModelManager.Instance.EquipParent.Find(ChipCounter) is not { } counter) return;
        isChipRoomPending = true;
        Finger.ShowFingerOnModel(counter, order: -1, upodateCamera: true, mask: true);
    }
}

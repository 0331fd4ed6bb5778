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
    const string ChipRoom = "chip_room", ChipCounter = "DCX_G_duihuantai01(Clone)", ServiceTable = "service_table";
    const int MinWaitingGuests = 2;
    const float FingerDelaySeconds = 0.4f;

    /// <summary>The "staff_check" of areas that need one employee for each desk.</summary>
    const int StaffPerDesk = 1;

    /// <summary>The finger stays on the chip exchange until the player taps the room.</summary>
    bool isChipRoomPending;

    static GlobalDataManater Player => GlobalDataManater.Instance;

    static PlayerSaveData Saved => UiDataManager.Instance.playerSaveData;

    static TutorialManager Finger => TutorialManager.Instance;

    bool CanShowFinger => hud.isKeyDown && !TutorialManager.IsTutorial && !Finger.IsShowingFinger;

    /// <summary>Points at the task button, once per device, when a task can be claimed.</summary>
    public void FirstTaskHint()
    {
        var view = hud.uiMainInterface;
        if (!CanShowFinger || !Saved.isFirstTaskHint || !view.Dots.IsShown(view.taskButton) || !view.selectItem.IsActive) return;
        Saved.isFirstTaskHint = false;
        UiDataManager.Instance.SaveDataToPlayerPrefs();
        view.Fingers.Show(HudFinger.Task);
        view.TaskHintBox(true, 0);
    }

    internal void Update()
    {
        if (Parameters.EXCHANGE_WAIT_SUM < MinWaitingGuests || !Saved.isFirstChipRoomHint || Player.m_mapId != "1") return;
        if (!CanShowFinger || !hud.IsNullPage() || CameraController.Instance.IsFollowing()) return;
        if (Player.GetCurMapData().CurEmployNum(ChipRoom, WorkType.daytime) > 1) return;
        Saved.isFirstChipRoomHint = false;
        UiDataManager.Instance.SaveDataToPlayerPrefs();
        CameraController.Instance.LookRegion(ChipRoom, showUI: false);
        ModelManager.Instance.CreatTips(ChipRoom, TipsType.Hire, true);
        hud.After(FingerDelaySeconds, PointAtChipCounter);
    }

    /// <summary>Shows a pending hint again after a page has closed.</summary>
    internal void Resume()
    {
        if (isChipRoomPending && !Finger.IsShowingFinger) PointAtChipCounter();
    }

    internal void OnRegionTapped(string region)
    {
        if (region != ChipRoom || !isChipRoomPending) return;
        isChipRoomPending = false;
        Finger.HideFinger();
    }

    [HudRoute(Msg.LoadingMapFinish)]
    static void IsAppearStaffRecruitmentHint()
    {
        foreach (var region in Player.GetCurMapData().RegionDatas.Where(region => region.IsBuilded))
        {
            var maxStaff = GlobalDataManater.Tables.Row("SceneAreaNumber", region.RegionId).Int("staff_max");
            if (maxStaff < 1) continue;
            var needed = region.Row.Int("staff_check") == StaffPerDesk ? CountDesks(region.RegionName) : 1;
            if (Math.Max(region.m_dayEmployeeNum, region.m_nightEmployeeNum) < needed)
                ModelManager.Instance.CreatTips(region.RegionName, TipsType.Hire, true);
            if (region.RegionName == ServiceTable) Bus.Fire(Msg.BunnyGirlState, region.m_dayEmployeeNum >= maxStaff / 2 ? 1 : 0);
        }
    }

    static int CountDesks(string region) => DataManager.Instance.MapDetails.MapItemDetails.GetValueOrDefault(region)?.Count(item =>
        item.ModelLevel > 0 && GlobalDataManater.Tables.Row("SceneAreaItemLvModel", item.ItemID).Int("table_dec") == 1) ?? 0;

    void PointAtChipCounter()
    {
        Finger.HideFinger();
        if (ModelManager.Instance.EquipParent.Find(ChipCounter) is not { } counter) return;
        isChipRoomPending = true;
        Finger.ShowFingerOnModel(counter, order: -1, upodateCamera: true, mask: true);
    }
}

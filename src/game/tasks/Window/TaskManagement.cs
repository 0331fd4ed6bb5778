/*
 * Switches between task panes and keeps their red dots current. OnOpen chooses the panes by what
 * is unlocked, wires each to its tab button and selects the first tab; from then on taps go
 * through LabelPageOnClick, and server messages through Refresh, which updates hidden panes too.
 * The HUD button leads here except in an activity scene, where it opens the gamble rank instead.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The tabs of the task window, in their order on screen.</summary>
public enum TaskTab { Main, Daily, Achievements }

/// <summary>The task window. It owns the tabs; each <see cref="TaskPane"/> fills one of them.</summary>
public sealed class TaskManagement : Window
{
    const float UnfoldSeconds = 0.2f;

    static readonly string[] titles = ["mainTask", "dailyTask", "achievementTask"];

    public Label titleTex = null!;
    public SceneObject tabBar = null!;
    public Toggle[] labelPageBut = [];
    public SceneObject[] redIcoRt = [];
    public MainTaskPane mainTaskPane = null!;
    public EveryDataTaskPane everyDataTaskPane = null!;
    public AccomplishTaskPage accomplishTask = null!;

    TaskPane[] panes = [];
    Tween? iTween;

    public TaskTab? curIndex { get; private set; }

    /// <summary>
    /// Skips panes whose objects are gone, so that loops do not touch them.
    /// </summary>
    IEnumerable<TaskPane> Panes => panes.Where(pane => pane.IsAlive());

    /// <summary>Until the pass unlocks the other two tabs, the window shows only the daily tasks.</summary>
    static bool HasAllTabs => ServiceUpManage.instance?.MainTaskEnterOrTaskTsSorting() ?? false;

    public override void Refresh()
    {
        foreach (var pane in Panes)
        {
            pane.Refresh();
            // Indexed by tab, not by place in panes: when only the daily pane is present it is
            // panes[0], but its dot is still number 1.
            redIcoRt[(int)pane.Tab].SetActive(pane.HasReward);
        }
    }

    public void LabelPageOnClick(TaskTab tab)
    {
        // A repeated tap on the open tab does not replay the unfolding. The index starts as null,
        // so the first call after creation always passes.
        if (tab == curIndex) return;
        curIndex = tab;
        labelPageBut[(int)tab].IsOn = true;
        GetTaskName(tab);
        foreach (var pane in Panes) pane.Object.SetActive(pane.Tab == tab);
        Unfold(panes.First(pane => pane.Tab == tab).Transform);
    }

    protected override void OnOpen()
    {
        this.CoverHud();
        TrackFirstVisit();
        tabBar.SetActive(HasAllTabs);
        panes = HasAllTabs ? [mainTaskPane, everyDataTaskPane, accomplishTask] : [everyDataTaskPane];
        foreach (var pane in Panes)
        {
            pane.SetDataInit(this);
            labelPageBut[(int)pane.Tab].Clicked = () => LabelPageOnClick(pane.Tab);
        }
        // Must follow the filling of panes, from which the chosen tab's pane is taken.
        LabelPageOnClick(HasAllTabs ? TaskTab.Achievements : TaskTab.Daily);
        // Counters, claims and the new day all arrive as server messages.
        RefreshOn(Msg.ServerReturn, Msg.UpdateTaskUI, Msg.UpdateAchieveData, Msg.Reconnect);
    }

    [HudAction("TaskButton")]
    static void OpenFromHud(ServiceUpManage hud)
    {
        hud.uiMainInterface.TaskHintBox(isActive: false, hintType: 0);
        hud.uiMainInterface.Fingers.Hide(HudFinger.Task);
        if (Map.IsActivityScene) hud.LimitGambleRankOpen();
        else hud.TaskManagementInit();
    }

    /// <summary>
    /// Works without an open window. Daily rewards count at any time, achievements only once all
    /// tabs are unlocked; a main task's reward does not light this dot.
    /// </summary>
    [HudDot("TaskButton")]
    static bool HasReward() => !Map.IsActivityScene
        && (DailyTasks.HasReward || HasAllTabs && AccomplishTaskPage.IsCanGetAchievementAward());

    static void TrackFirstVisit()
    {
        // The flag is cleared and saved before the event is sent, so later visits return here.
        if (!Saved.isFirstOpenTaskPage) return;
        Saved.isFirstOpenTaskPage = false;
        UiDataManager.Instance.SaveDataToPlayerPrefs();
        AdManager.Instance.TrackEvent("ftue_30_Gotask", "");
    }

    void GetTaskName(TaskTab tab) => titleTex.Text = LocalizationManager.GetUIText(titles[(int)tab]);

    void Unfold(Transform pane)
    {
        // Finishes an unfolding still under way, so that a quick change of tabs does not leave the
        // previous pane partly folded.
        iTween?.Complete();
        // Only the height starts at zero, so the pane opens vertically at full width.
        pane.LocalScale = new Vector3(1, 0, 1);
        iTween = pane.ScaleTo(1, UnfoldSeconds).Unscaled();
    }
}

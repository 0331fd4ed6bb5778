using Quarnel.Engine;
using Tutorial;

namespace Quarnel;

/// <summary>The HUD items that a hint finger can wait on.</summary>
public enum HudFinger { None = -1, Task, Overview, Stars, NewMap }

/// <summary>Keeps a hint finger on a HUD button until the player taps that button, also across open pages.</summary>
public sealed class HudFingers(UiMainInterface view)
{
    const float BubbleSeconds = 4;

    /// <summary>The item that the finger waits on.</summary>
    HudFinger curFingersOpenState = HudFinger.None;
    Routine? bubbleTimer;

    static TutorialManager Finger => TutorialManager.Instance;

    public void Show(HudFinger item)
    {
        curFingersOpenState = item;
        Resume();
    }

    public void Hide(HudFinger item)
    {
        if (item != curFingersOpenState) return;
        curFingersOpenState = HudFinger.None;
        Finger.HideFinger();
    }

    /// <summary>Shows the pending finger again, unless another finger is showing.</summary>
    public void Resume()
    {
        if (curFingersOpenState == HudFinger.None || Finger.IsShowingFinger) return;
        var button = curFingersOpenState switch
        {
            HudFinger.Task => view.taskButton,
            HudFinger.Stars => view.starsButton,
            _ => view.facilitiesButton,
        };
        Finger.ShowFinger(button.Rect, button.Rect, autoHide: false);
    }

    /// <summary>Points at the map button, once per device, after a pass reward has unlocked a map.</summary>
    public void PointAtNewMap()
    {
        if (!Saved.isFirstUnlockMap || Finger.IsShowingFinger || Player.m_mapId != Define.HotelMapID) return;
        Saved.isFirstUnlockMap = false;
        UiDataManager.Instance.SaveDataToPlayerPrefs();
        Show(HudFinger.NewMap);
    }

    /// <summary>Shows a UI text over the task button for a few seconds, or hides it.</summary>
    public void ShowTaskBubble(bool isShown, string textName)
    {
        bubbleTimer?.Stop();
        view.taskHintImage.SetActive(isShown);
        if (!isShown) return;
        view.newTask.Text = LocalizationManager.GetUIText(textName);
        bubbleTimer = view.After(BubbleSeconds, () => view.taskHintImage.SetActive(false));
    }

    [HudRoute(Msg.TutorialTaskTips)]
    static void RemindOfTask(ServiceUpManage hud) => hud.uiMainInterface.TaskHintBox(true, 1);
}

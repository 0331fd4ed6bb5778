namespace Quarnel;

// Messages about the main tasks.
public static partial class Msg
{
    /// <summary>The progress of the main tasks may have changed.</summary>
    public const string UpdateTaskUI = "Msg_UpdateTaskUI";

    /// <summary>[TTask task] A task was claimed from the HUD's tip.</summary>
    public const string ShowTaskReward = "Msg_ShowTaskReward";

    /// <summary>
    /// [TTask task] when the finished-task banner is tapped or cut short; no arguments once it has left. The game does not listen
    /// to it.
    /// </summary>
    public const string TaskRewardFinish = "Msg_TaskRewardFinish";
}

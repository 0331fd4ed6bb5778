namespace Quarnel;

/// <summary>Event handlers that write task events to the log. The game does not use it.</summary>
public sealed class Notification : SceneSingleton<Notification>
{
    public void GetPrintInfoGetEvent(object? sender, TaskEventArgs e) => Print("GetEvent", e);

    public void GetPrintInfoFinishEvent(object? sender, TaskEventArgs e) => Print("FinishEvent", e);

    public void GetPrintInfoRewardEvent(object? sender, TaskEventArgs e) => Print("RewardEvent", e, $"   {e.coin}");

    public void GetPrintInfoCancelEvent(object? sender, TaskEventArgs e) => Print("CancelEvent", e);

    static void Print(string tag, TaskEventArgs e, string suffix = "") =>
        LogUtil_qbt.LogInfo($"{tag}:   {e.taskID}  {e.id}  {e.amount}{suffix}");
}

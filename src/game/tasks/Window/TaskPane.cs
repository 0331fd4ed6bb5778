using Quarnel.Engine;

namespace Quarnel;

/// <summary>One tab of the task window.</summary>
public abstract class TaskPane : Component
{
    public RectTransform contentTf = null!;

    public abstract TaskTab Tab { get; }

    /// <summary>Whether the tab shows its red dot.</summary>
    public abstract bool HasReward { get; }

    protected TaskManagement taskManagement { get; private set; } = null!;

    public void SetDataInit(TaskManagement window)
    {
        taskManagement = window;
        OnOpen();
    }

    /// <summary>Draws the tab from the player state, also while another tab is selected.</summary>
    public abstract void Refresh();

    protected abstract void OnOpen();

    protected void ShowRows<T>(IEnumerable<T> tasks, Action<TaskMessageItem, T> show) =>
        contentTf.ShowRows(tasks, show, "taskMessageItem");
}

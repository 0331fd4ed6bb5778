using Quarnel.Engine;

namespace Quarnel;

/// <summary>The event icons, stacked from the top. When one leaves, those below it move up.</summary>
public sealed class EventColumn(Transform root)
{
    const int Max_Sum = 5;

    /// <summary>In the order of their slots, including those that are sliding out.</summary>
    readonly List<TriggerEvent> curList = [];

    Window? openedByIcon;

    public bool IsFull => curList.Count >= Max_Sum;

    /// <summary>Whether the icons' time runs. It stands still while a window that an icon has opened is open.</summary>
    public bool isCountTime => openedByIcon is not { IsOpen: true };

    /// <summary>The oldest icon of that kind that is not leaving, or null.</summary>
    public TriggerEvent? Find(EventKind kind)
    {
        foreach (var icon in curList)
            if (icon.Event.Kind == kind && !icon.IsLeaving)
                return icon;
        return null;
    }

    /// <param name="onTop">Takes the first slot instead of the last.</param>
    public void CreatTriggerEvent(IVenueEvent shown, bool onTop = false)
    {
        if (Templates.Create<TriggerEvent>(null, root) is not { } icon) return;
        var slot = onTop ? 0 : curList.Count;
        curList.Insert(slot, icon);
        icon.SetDataInit(shown, this, slot);
        Restack();
    }

    /// <summary>Withdraws the oldest icon of that kind.</summary>
    public void DelKeyModelEvent(EventKind kind) => Find(kind)?.Withdraw();

    /// <summary>Opens an event's window, unless a page or a prompt is open.</summary>
    internal void Open(IVenueEvent tapped)
    {
        if (isCountTime && PromptDialogBox.CanOpenAsPage) openedByIcon = tapped.Open();
    }

    internal void DestroyEvent(TriggerEvent icon)
    {
        curList.Remove(icon);
        icon.Object.Destroy();
        Restack();
    }

    void Restack()
    {
        foreach (var (slot, icon) in curList.Index()) icon.MoveToSlot(slot);
    }
}

namespace Quarnel;

/// <summary>An event whose icon opens a prompt.</summary>
public abstract class PromptedEvent(EventColumn column) : EventOffer, IVenueEvent
{
    public abstract EventIcon Icon { get; }

    public bool HasIcon => column.Find(Kind) != null;

    /// <summary>This event's open prompt, or null.</summary>
    protected PromptDialogBox? promptDialogBox => Windows.Find<PromptDialogBox>() is { } open && open.Offer == this ? open : null;

    protected EventColumn Column => column;

    public virtual Window? Open() => PromptDialogBox.OpenAsPage(this);

    public virtual void Expire() { }

    public sealed override void Accept(PromptDialogBox prompt)
    {
        prompt.Close();
        column.DelKeyModelEvent(Kind);
        Begin();
        if (!IsFirstFree) return;
        Saved.eventFirstFree[(int)Kind] = false;
        UiDataManager.Instance.SaveDataToPlayerPrefs();
    }

    /// <summary>Shows the icon of an event that exists at most once, or ends the event because its cause is gone.</summary>
    public void SetPending(bool isPending)
    {
        if (!isPending)
        {
            promptDialogBox?.Dismiss();
            column.DelKeyModelEvent(Kind);
        }
        else if (!HasIcon)
        {
            column.CreatTriggerEvent(this);
        }
    }

    /// <summary>Carries out the accepted event.</summary>
    protected abstract void Begin();
}

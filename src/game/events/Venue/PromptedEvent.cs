namespace Quarnel;

/// <summary>An event whose icon opens a prompt.</summary>
public abstract class PromptedEvent(EventColumn column) : EventOffer, IVenueEvent
{
    /// <summary>Whether the event's cause is gone.</summary>
    bool isOver;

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
        isOver = !isPending;
        if (isOver) EndIfOver();
        else if (!HasIcon) column.CreatTriggerEvent(this);
    }

    /// <summary>Ends the event if its cause is gone, but not before a running ad or payment for it has finished.</summary>
    public void EndIfOver()
    {
        if (!isOver || promptDialogBox is { IsBeingPaid: true }) return;
        isOver = false;
        promptDialogBox?.Dismiss();
        column.DelKeyModelEvent(Kind);
    }

    /// <summary>Carries out the accepted event.</summary>
    protected abstract void Begin();
}

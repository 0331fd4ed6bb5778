/*
 * Runs one icon from arrival to removal. SetDataInit has to come first, as it supplies the event
 * and the column that the countdown and the taps rely on. Update then adds up the time on show
 * and, once it runs out, withdraws the icon and tells the event. Withdraw raises IsLeaving, which
 * ends countdown and taps while the icon slides out, and only then does the column destroy it.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>The icon of a venue event. It slides into the column, and leaves again if it is not accepted in time.</summary>
public sealed class TriggerEvent : Component, IUpdate
{
    const float SlideSeconds = 0.3f, heightOffSet = 160;

    /// <summary>How far to the right the icon is out of sight.</summary>
    const float HiddenOffset = 240;

    public RectTransform figureParent = null!;
    public Label typeName = null!;

    EventColumn column = null!;
    /// <summary>
    /// The resting place of slot 0, taken before any offset is added; slot heights and the hidden
    /// position are computed from it.
    /// </summary>
    Vector3 initialPoint;
    float fResidenceTimeCount;

    public IVenueEvent Event { get; private set; } = null!;

    public bool IsLeaving { get; private set; }

    /// <summary>In seconds. An icon stays as long as the wheel's offer does.</summary>
    static int eventResidenceTime => Tables.Cost(CostRow.MultiplierOfferSeconds);

    public void Update()
    {
        if (IsLeaving || !column.isCountTime) return;
        fResidenceTimeCount += World.Time.Delta;
        if (fResidenceTimeCount < eventResidenceTime) return;
        Withdraw();
        Event.Expire();
    }

    public void TriggerOnClick()
    {
        if (IsLeaving) return;
        AudioMannager.Instance.ButtonClick();
        column.Open(Event);
    }

    internal void SetDataInit(IVenueEvent shown, EventColumn owner, int slot)
    {
        Event = shown;
        column = owner;
        Get<Button>()!.Clicked = TriggerOnClick;
        typeName.Text = Format.Text(shown.Icon.Caption);
        Templates.Create(shown.Icon.Figure, figureParent);
        if (Object.IsActive) Cues.Play(shown.Icon.Cue);
        initialPoint = Transform.LocalPosition;
        // Slot 2 starts 240 to the right of its resting place and 320 below slot 0.
        Transform.LocalPosition += new Vector3(HiddenOffset, -slot * heightOffSet, 0);
        Transform.MoveLocalX(initialPoint.X, SlideSeconds).Ease(Eases.OutBack).OnComplete(ShowFirstEnterHint);
    }

    /// <summary>
    /// Moves only Y, so a sideways slide keeps its own target.
    /// </summary>
    internal void MoveToSlot(int slot) => Transform.MoveLocalY(initialPoint.Y - slot * heightOffSet, SlideSeconds);

    internal void Withdraw()
    {
        IsLeaving = true;
        Transform.MoveLocalX(initialPoint.X + HiddenOffset, SlideSeconds).Ease(Eases.InQuad)
            .OnComplete(() => column.DestroyEvent(this));
    }

    void ShowFirstEnterHint()
    {
        var isDue = Saved.eventFirstEnter;
        // A kind beyond the end of the saved list counts as not due, which also keeps the write
        // below in range.
        if (!isDue.ElementAtOrDefault((int)Event.Kind) || TutorialManager.IsTutorial) return;
        // Returning here leaves the flag set, so a later icon of this kind can still show the
        // hint.
        if (TutorialManager.Instance.IsShowingFinger || !PromptDialogBox.CanOpenAsPage) return;
        TutorialManager.Instance.ShowFinger((RectTransform)Transform, Transform);
        isDue[(int)Event.Kind] = false;
        UiDataManager.Instance.SaveDataToPlayerPrefs();
    }
}

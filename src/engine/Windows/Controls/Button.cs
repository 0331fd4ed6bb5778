using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// A tappable control. It sinks while pressed and shakes when tapped while disabled. Neither animation affects layout.
/// </summary>
public class Button : Control, IPointerDown, IPointerUp, IPointerEnter, IPointerExit, IPointerClick
{
    const float DownSeconds = 0.05f, UpSeconds = 0.12f;
    const float ShakeSeconds = 0.24f, ShakeWidth = 8;

    /// <summary>A button without a skin shrinks to this scale instead of sinking.</summary>
    const float PressedScale = 0.92f;

    double changedAt = double.NegativeInfinity, refusedAt = double.NegativeInfinity;
    float downBefore;
    bool isHeld, isOver;

    public Action? Clicked { get; set; }

    /// <summary>
    /// Whether the second click of a double click does nothing. Switch it off for buttons that are meant to be clicked fast, such
    /// as plus and minus. The first click decides: a button that changes this ignores the rest of a series of quick clicks.
    /// </summary>
    public bool SingleClick { get; set; } = true;

    /// <summary>
    /// Whether even steady clicks count only once, until there is a pause. Switch it on for buttons that spend, sell or give up
    /// something, and that stay where they are.
    /// </summary>
    public bool NeedsPause { get; set; }

    /// <summary>
    /// Whether the button also takes quick clicks that began on something else, after a moment. Switch it on for pages that an
    /// impatient player clicks away.
    /// </summary>
    public bool TakesOngoingClicks { get; set; }

    /// <summary>
    /// Why the button is disabled, such as "4 missing"; empty enables it. Shown in the descendant named "Reason".
    /// </summary>
    public string Reason
    {
        get;
        set
        {
            field = value;
            Interactable = value == "";
            Transform.FindDeep("Reason")?.Object.SetActive(value != "");
            if (ReasonLabel is { } label) label.Text = value;
        }
    } = "";

    /// <summary>Whether the pointer is down and over the button.</summary>
    public bool IsPressed => isHeld && isOver;

    /// <summary>Acts as if the button had been tapped.</summary>
    public void Click()
    {
        if (IsLocked) return;
        if (!IsUsable)
        {
            refusedAt = World.Time.RealNow;
            if (ReasonLabel is { IsActiveAndEnabled: true } label)
                Tweens.Start(label, 2 * ShakeSeconds,
                    part => label.Color = label.Color.WithAlpha(MathF.Abs(MathF.Cos(part * MathF.Tau)))).Unscaled();
            return;
        }
        Object.GetAbove<IButtonObserver>()?.OnButtonClick(this);
        OnClick();
        Clicked?.Invoke();
    }

    public void OnPointerDown(Pointer pointer) => Change(IsUsable && !IsLocked, over: true);

    public void OnPointerUp(Pointer pointer) => Change(held: false, isOver);

    public void OnPointerEnter(Pointer pointer) => Change(isHeld, over: true);

    public void OnPointerExit(Pointer pointer) => Change(isHeld, over: false);

    public void OnPointerClick(Pointer pointer) => Click();

    /// <summary>The control's own reaction to a tap. Runs before <see cref="Clicked"/>.</summary>
    protected virtual void OnClick() { }

    protected override void OnEnable() => Rect.Button = this;

    protected override void OnDisable()
    {
        Rect.Button = null;
        isHeld = false;
        isOver = false;
        downBefore = 0;
    }

    /// <summary>The variant of a skin for the button's current state.</summary>
    internal Skin SkinForState(Skin skin) => !IsUsable ? skin.Disabled ?? skin : Down > 0.5f ? skin.Pressed ?? skin : skin;

    /// <summary>The visual transform of the press and shake animations.</summary>
    internal Matrix3x2 Motion(in Matrix3x2 matrix)
    {
        var motion = Matrix3x2.Identity;
        if (Down is > 0 and var down && Object.Get<Image>()?.Sprite is not Skin)
            motion = Matrix3x2.CreateScale(1 - (1 - PressedScale) * down, matrix.Translation);
        var shaken = (float)(World.Time.RealNow - refusedAt) / ShakeSeconds;
        if (shaken < 1) motion.M31 += ShakeWidth * (1 - shaken) * MathF.Sin(shaken * 3 * MathF.Tau);
        return motion;
    }

    /// <summary>How far the button's content is currently lowered, in canvas units.</summary>
    internal float Sunk => Down is > 0 and var down && Object.Get<Image>()?.Skin is { } skin ? skin.Sink * down : 0;

    Label? ReasonLabel => Transform.FindDeep("Reason")?.Object.GetBelow<Label>(includeInactive: true);

    /// <summary>Press animation progress: 0 is up, 1 is down.</summary>
    float Down
    {
        get
        {
            var since = (float)(World.Time.RealNow - changedAt);
            return IsPressed ? Math.Min(1, downBefore + since / DownSeconds) : Math.Max(0, downBefore - since / UpSeconds);
        }
    }

    void Change(bool held, bool over)
    {
        if (held == isHeld && over == isOver) return;
        downBefore = Down;
        changedAt = World.Time.RealNow;
        isHeld = held;
        isOver = over;
    }
}

/// <summary>The nearest component above a button that implements this is notified before the button's action runs.</summary>
public interface IButtonObserver
{
    void OnButtonClick(Button button);
}

using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Something to tap. While a finger holds it, its face and everything on it go down; one that cannot be used shakes its head
/// when it is tapped. The motion is for the eye only: nothing is laid out anew.
/// </summary>
public class Button : Control, IPointerDown, IPointerUp, IPointerEnter, IPointerExit, IPointerClick
{
    const float DownTime = 0.05f, UpTime = 0.12f;
    const float ShakeTime = 0.24f, ShakeWidth = 8;

    /// <summary>What a button without a face does instead of sinking.</summary>
    const float ShrinksTo = 0.92f;

    double changedAt = double.NegativeInfinity, refusedAt = double.NegativeInfinity;
    float downBefore;
    bool isHeld, isOver;

    /// <summary>What a tap does. Add a step with <c>+=</c>, or set the only one.</summary>
    public Action? Clicked { get; set; }

    /// <summary>
    /// Why the button cannot be used, such as "4 missing"; empty when it can. It is shown by the text named "Reason" in the button.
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

    /// <summary>Held down by a finger that is over it.</summary>
    public bool IsPressed => isHeld && isOver;

    /// <summary>Does what a tap does.</summary>
    public void Click()
    {
        if (!IsUsable)
        {
            refusedAt = World.Time.RealNow;
            if (ReasonLabel is { IsWorking: true } label)
                Tweens.Start(label, 2 * ShakeTime, part => label.Color = label.Color.WithAlpha(MathF.Abs(MathF.Cos(part * MathF.Tau)))).Unscaled();
            return;
        }
        OnClick();
        Clicked?.Invoke();
    }

    public void OnPointerDown(Pointer pointer) => Change(IsUsable, true);

    public void OnPointerUp(Pointer pointer) => Change(false, isOver);

    public void OnPointerEnter(Pointer pointer) => Change(isHeld, true);

    public void OnPointerExit(Pointer pointer) => Change(isHeld, false);

    public void OnPointerClick(Pointer pointer) => Click();

    /// <summary>What a tap does to the control itself, before <see cref="Clicked"/>.</summary>
    protected virtual void OnClick() { }

    protected override void OnEnable() => Rect.Button = this;

    protected override void OnDisable()
    {
        Rect.Button = null;
        (isHeld, isOver, downBefore) = (false, false, 0);
    }

    /// <summary>The face that a skin shows at the moment.</summary>
    internal Skin FaceOf(Skin skin) => !IsUsable ? skin.Disabled ?? skin : Down > 0.5f ? skin.Pressed ?? skin : skin;

    /// <summary>What the button does for the eye to itself and everything on it.</summary>
    internal Matrix3x2 Motion(in Matrix3x2 place)
    {
        var motion = Matrix3x2.Identity;
        if (Down is > 0 and var down && Object.Get<Image>()?.Sprite is not Skin)
            motion = Matrix3x2.CreateScale(1 - (1 - ShrinksTo) * down, place.Translation);
        var shaken = (float)(World.Time.RealNow - refusedAt) / ShakeTime;
        if (shaken < 1) motion.M31 += ShakeWidth * (1 - shaken) * MathF.Sin(shaken * 3 * MathF.Tau);
        return motion;
    }

    /// <summary>How far the words on the face have gone down with it, in canvas units.</summary>
    internal float Sunk => Down is > 0 and var down && Object.Get<Image>()?.Skin is { } skin ? skin.Sink * down : 0;

    Label? ReasonLabel => Transform.FindDeep("Reason")?.Object.GetBelow<Label>(includeInactive: true);

    /// <summary>From 0, up, to 1, down.</summary>
    float Down
    {
        get
        {
            var since = (float)(World.Time.RealNow - changedAt);
            return IsPressed ? Math.Min(1, downBefore + since / DownTime) : Math.Max(0, downBefore - since / UpTime);
        }
    }

    void Change(bool held, bool over)
    {
        if (held == isHeld && over == isOver) return;
        downBefore = Down;
        changedAt = World.Time.RealNow;
        (isHeld, isOver) = (held, over);
    }
}

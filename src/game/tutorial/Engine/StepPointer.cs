using System.Numerics;
using Quarnel.Engine;

namespace Tutorial;

/// <summary>Keeps a step's mask and finger on their targets, and blocks every tap except those on the pointed control.</summary>
public sealed class StepPointer : Component, ILateUpdate
{
    const float NormalFingerDelay = 0.2f;

    /// <summary>The room between a lit element and the frame of the hole.</summary>
    const float HoleMargin = 12;

    const int RaisedOrder = 100;

    public TutorialFinger m_finger = null!;

    /// <summary>The transparent input blocker. Its hole is the only place that takes taps.</summary>
    public FingerMask m_maskPanel = null!;

    Spot? lit;
    Action? lowerItem;
    ScrollView? lockedList;

    /// <summary>What the player is asked to tap, or null.</summary>
    public Spot? Target { get; private set; }

    /// <summary>The hole in the input blocker: the target, or a larger spot around it or around a drag.</summary>
    public Spot? Tappable { get; private set; }

    /// <summary>Darkens everything except a spot.</summary>
    public void Light(Spot spot, float alpha, bool isAnimated)
    {
        lit = spot.Grown(2 * HoleMargin, 2 * HoleMargin);
        m_finger.mask.Show(lit.Measure(), alpha, isAnimated);
    }

    /// <summary>Shows the finger on a spot and lets taps through there.</summary>
    /// <param name="tappable">A larger spot that takes the taps.</param>
    public void ShowFinger(Spot spot, float angle, Spot? tappable = null)
    {
        Target = spot;
        Tappable = tappable ?? spot;
        Lock(spot.List);
        m_finger.ShowFinger(new Vector3(spot.Center, 0), angle, isMove: false, NormalFingerDelay);
    }

    /// <summary>Like <see cref="ShowFinger"/>, with an arrow in place of the hand.</summary>
    public void ShowArrow(Spot spot)
    {
        ShowFinger(spot, angle: 0);
        m_finger.finger.ShowArrowOnly();
    }

    /// <summary>Demonstrates a drag between two places within a spot, and lets the player do it.</summary>
    public void ShowDrag(Spot from, Spot to, Spot within)
    {
        Tappable = within;
        m_finger.ShowFinger(new Vector3(from.Center, 0), angel: 0, isMove: false, NormalFingerDelay);
        m_finger.finger.ShowFingerMove(new Vector3(to.Center - from.Center, 0));
    }

    /// <summary>Draws a control over the mask until <see cref="ResetItemCanvas"/>.</summary>
    public void Raise(RectTransform item)
    {
        var own = item.Object.Get<Canvas>();
        var canvas = own ?? item.Object.Add<Canvas>();
        var order = canvas.Order;
        canvas.Order = RaisedOrder;
        lowerItem = () =>
        {
            if (!canvas.IsAlive()) return;
            if (own == null) canvas.Destroy();
            else canvas.Order = order;
        };
    }

    public void ResetItemCanvas()
    {
        lowerItem?.Invoke();
        lowerItem = null;
    }

    /// <summary>Hides the finger and blocks all taps.</summary>
    public void Block(bool keepsMask)
    {
        Target = Tappable = null;
        Lock(null);
        ResetItemCanvas();
        m_maskPanel.Show(hole: default, alpha: 0, isAnimated: false);
        m_finger.HideFinger();
        if (keepsMask) return;
        lit = null;
        m_finger.HideMask();
    }

    public void LateUpdate()
    {
        if (lit?.IsShown() == true) m_finger.mask.MoveHole(lit.Measure());
        if (Tappable?.IsShown() == true) m_maskPanel.MoveHole(Tappable.Measure());
        if (Target?.IsShown() == true) m_finger.finger.Transform.Position = new Vector3(Target.Center, 0);
    }

    protected override void OnDestroy()
    {
        ResetItemCanvas();
        Lock(null);
    }

    /// <summary>A drag or the wheel in the hole would scroll the target out of reach. Null unlocks the list.</summary>
    void Lock(ScrollView? list)
    {
        lockedList.OrNull()?.Enabled = true;
        lockedList = list;
        lockedList?.Enabled = false;
    }
}

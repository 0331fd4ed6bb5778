using System.Collections;
using System.Numerics;
using Quarnel.Engine;

namespace Tutorial;

/// <summary>The finger and mask of the step tutorial. Rectangles are center x and y, width and height, in canvas units.</summary>
public sealed class TutorialFinger : Component
{
    public FingerMask mask = null!;
    public PointingFinger finger = null!;

    /// <param name="isMove">Whether the finger swipes instead of tapping.</param>
    public void Show(
        Vector4 rect, float angel, bool showMask, bool showFinger, float showDelay, bool isMove,
        float maskAlpha, bool maskAnimate)
    {
        if (showMask) mask.Show(rect, maskAlpha, maskAnimate);
        else HideMask();
        if (showFinger) ShowFinger(new Vector3(rect.X, rect.Y, 0), angel, isMove, showDelay);
        else HideFinger();
    }

    /// <summary>Points at the rectangle with an arrow instead of the hand. The game does not use it.</summary>
    public void ShowArrow(Vector4 rect, bool showMask, float showDelay, float maskAlpha)
    {
        Show(rect, 0, showMask, showFinger: true, showDelay, isMove: false, maskAlpha, maskAnimate: true);
        finger.ShowArrowOnly();
    }

    /// <param name="delay">Real seconds until a hidden finger appears.</param>
    public void ShowFinger(Vector3 pos, float angel, bool isMove, float delay)
    {
        StartRoutine(ShowFingerDelay(delay));
        finger.Place(new Vector2(pos.X, pos.Y), angel);
        if (isMove) finger.ShowFingerMove();
        else finger.ShowFingerClick();
    }

    /// <summary>Moves the tapping finger and keeps the mask. The game does not use it.</summary>
    public void SetFingerPos(Vector3 pos, float delay) => ShowFinger(pos, finger.hand.LocalAngles.Z, isMove: false, delay);

    public void ShowMask(float left, float right, float up, float down, Vector3 pos, float alpha, bool maskAnimate) =>
        mask.ShowMargins(new Vector4(left, right, up, down), new Vector2(pos.X, pos.Y), alpha, maskAnimate);

    public void HideFinger()
    {
        StopRoutines();
        finger.Stop();
        finger.Object.SetActive(false);
    }

    public void HideMask() => mask.Hide();

    public void Hide()
    {
        HideFinger();
        HideMask();
    }

    IEnumerator ShowFingerDelay(float delay)
    {
        yield return Wait.RealSeconds(delay);
        finger.Object.SetActive(true);
    }
}

using System.Collections;
using System.Numerics;
using Quarnel;
using Quarnel.Engine;

namespace Tutorial;

/// <summary>Draws the hints of <see cref="TutorialManager"/>: one finger, optionally inside a mask.</summary>
public sealed class HintWindow : Component, ILateUpdate
{
    /// <summary>The press that caused a hint must not hide it again.</summary>
    const float AutoHideDelaySeconds = 0.3f;

    public FingerMask mask = null!;
    public PointingFinger finger = null!;
    public Canvas fingerCanvas = null!;

    /// <summary>Swallows taps while the mask closes in.</summary>
    public SceneObject clickMask = null!;

    Transform? m_fingerParent;
    double autoHideFrom = double.PositiveInfinity;

    public bool IsShowing { get; private set; }

    /// <summary>The element that the finger follows, or null.</summary>
    public RectTransform? Target { get; private set; }

    public static HintWindow Create() =>
        Templates.Create<HintWindow>("tutorialmanager", World.Current.Scenes.Find("Canvas")?.Transform)
            ?? throw new InvalidOperationException("The hint window cannot be created");

    /// <summary>Shows the finger on an element and keeps it there.</summary>
    /// <param name="parent">
    /// The finger is hidden while this element is, and is drawn in its canvas unless it has an order.
    /// </param>
    public void Follow(RectTransform element, Transform? parent, int? order, float angle, bool autoHide)
    {
        ShowAt(element.Center, order ?? parent?.Object.GetAbove<Canvas>()?.Order, angle);
        Target = element;
        m_fingerParent = parent;
        if (autoHide) HideOnNextPress();
    }

    public void HideOnNextPress() => autoHideFrom = World.Time.RealNow + AutoHideDelaySeconds;

    public void ShowAt(Vector2 point, int? order = null, float angle = 0)
    {
        Hide();
        IsShowing = true;

        // A canvas that is enabled later draws over the others of its order.
        fingerCanvas.Order = order ?? Get<Canvas>()!.Order;
        finger.Object.SetActive(true);
        finger.Place(point, angle);
        finger.ShowFingerClick();
    }

    /// <param name="hole">Center x and y, width and height, in canvas units.</param>
    /// <param name="fingerPoint">Null shows the mask alone.</param>
    /// <param name="drag">The offset by which the finger drags; null makes it tap.</param>
    public void ShowWithMask(Vector4 hole, Vector2? fingerPoint, float alpha, Vector3? drag = null)
    {
        Hide();
        IsShowing = true;
        mask.Show(hole, alpha, isAnimated: alpha > 0);
        if (fingerPoint is not { } point) return;
        clickMask.SetActive(true);
        StartRoutine(ShowFingerDelay());

        IEnumerator ShowFingerDelay()
        {
            yield return Wait.RealSeconds(FingerMask.CloseInSeconds);
            clickMask.SetActive(false);
            fingerCanvas.Order = Get<Canvas>()!.Order;
            finger.Object.SetActive(true);
            finger.Place(point, angle: 0);
            if (drag is { } offset) finger.ShowFingerMove(offset);
            else finger.ShowFingerClick();
        }
    }

    public void Hide()
    {
        StopRoutines();
        IsShowing = false;
        Target = null;
        m_fingerParent = null;
        autoHideFrom = double.PositiveInfinity;
        finger.Stop();
        finger.Object.SetActive(false);
        mask.Hide();
        clickMask.SetActive(false);
    }

    public void LateUpdate()
    {
        var isPressed = World.Service<Input>().HasNewTouch;
        if (Target is { Object.IsDestroyed: true } || isPressed && World.Time.RealNow >= autoHideFrom) Hide();
        if (Target == null) return;
        finger.Object.SetActive(m_fingerParent?.Object.IsActive ?? true);
        finger.Transform.Position = new Vector3(Target.Center, 0);
    }
}

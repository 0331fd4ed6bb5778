/*
 * Shows a face and a text above a person for a limited time, then returns itself to the object
 * pool. ExpressionInit sets up each use and relies on the anchor that Awake fetched; Update then
 * handles visibility, the countdown and the repeated shake.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A pooled HUD bubble with a face and a line of text that follows a person.</summary>
public sealed class BubbleExpressionItem : Component, IUpdate
{
    const float offsetUp = 2.5f, PunchInterval = 2;

    public Image expressionIco = null!;
    public Label contentTex = null!;
    public SceneObject bubbleExpression = null!;
    public RectTransform contentRt = null!;

    VenueAnchor anchor = null!;
    float timeCount, secondsLeft;

    /// <param name="imageName">An unknown name shows the text alone.</param>
    public void ExpressionInit(Transform role, string imageName, string text, float seconds)
    {
        expressionIco.ShowSprite(imageName);
        expressionIco.Object.SetActive(expressionIco.Sprite != null);
        contentTex.Text = text;
        secondsLeft = seconds;
        anchor.Follow(role, Vector3.UnitY * offsetUp);
        Play();
    }

    public void Update()
    {
        var isCovered = ServiceUpManage.instance?.serviceType == ServiceType.fullViewManagementPage;
        // Hides only the bubble; the countdown below does not depend on it.
        bubbleExpression.SetActive(anchor.IsOnScreen && !isCovered && !CameraController.Instance.IsProductionAreaCamera());
        timeCount += World.Time.Delta;
        secondsLeft -= World.Time.Delta;
        // Expiry is tested first, so a bubble that is due to go is not shaken again.
        if (secondsLeft <= 0 || anchor.IsTargetGone) Recycle();
        else if (timeCount > PunchInterval) Play();
    }

    public void Recycle() => ObjectPoolManager.Instance.Recycle(Object);

    protected override void Awake()
    {
        anchor = Object.GetOrAdd<VenueAnchor>();
        anchor.Body = contentRt;
    }

    void Play()
    {
        timeCount = 0;
        // A pooled bubble may have been recycled in mid-shake, and the new shake would start from
        // that tilt.
        expressionIco.Transform.LocalRotation = Quaternion.Identity;
        expressionIco.Transform.PunchAngles(new(0, 0, 20), 0.4f, vibrato: 4).Loops(2);
    }
}

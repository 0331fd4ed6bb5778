/*
 * Draws one track point each time RefreshGridData runs. The star, target and bar are set for every
 * point, but the reward's picture, claim state and tap and hold handlers only for a point with an
 * award, because the method returns before them otherwise. IconShake then keeps the reward
 * swinging for as long as it can be claimed.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A point of the track. A tap claims its reward; holding it describes the reward.</summary>
public sealed class UILimitGambleTaskGrid : Component
{
    const float ShakeDegrees = 14, ShakeSeconds = 0.6f, ShakePauseSeconds = 0.5f;

    public Image awardImg = null!, rightImg = null!, pointImg = null!;
    public SceneObject rightBgImg = null!, startImg = null!, isGet = null!;
    public Label targetTxt = null!, countTxt = null!;
    public Button isClickBtn = null!;
    public LongPress longPress = null!;
    public Skin? dimBar, litBar, waitingSkin, readySkin, claimedSkin;

    Tween? shakeAnim;

    public void RefreshGridData(TrackPoint point, Action<TrackPoint> onClaim)
    {
        Object.Name = $"task{point.gridID}";
        targetTxt.Text = Format.Abbreviated(point.targetNum);
        pointImg.ShowSprite(point.StarSprite);
        rightBgImg.SetActive(point.nextNum != null);
        rightImg.Skin = point.IsReached ? litBar : dimBar;
        rightImg.FillAmount = point.finalProcessValue;
        startImg.SetActive(point.Award == null);
        isClickBtn.Object.SetActive(point.Award != null);
        if (point.Award is not { } award) return;

        awardImg.ShowSprite(award.Picture);
        // A single item shows no count: 1 gives an empty text, 5 gives ×5.
        countTxt.Text = award.Count > 1 ? $"×{award.Count}" : "";
        isGet.SetActive(point.IsClaimed);
        // Claimed is tested first, and a reward that is neither claimed nor claimable gets the
        // waiting skin.
        isClickBtn.Get<Image>()!.Skin = point.IsClaimed ? claimedSkin : point.CanClaim ? readySkin : waitingSkin;
        isClickBtn.Clicked = () => onClaim(point);
        longPress.Held = () => Hud.LimitGambleItemInfoOpen(point);
        IconShake(point.CanClaim);
    }

    void IconShake(bool isShaking)
    {
        if (isShaking)
        {
            // The tween loops until it is stopped, so a refresh during the shaking must keep the
            // running one instead of adding a second.
            shakeAnim ??= Tweens.Sequence(this).Append(awardImg.Transform.PunchAngles(new(0, 0, ShakeDegrees), ShakeSeconds))
                .Wait(ShakePauseSeconds).Loops(Tween.Forever);
            return;
        }
        // Clearing the field lets a later shake build a new tween, and the reset levels an icon
        // that was stopped in mid-swing.
        shakeAnim?.Stop();
        shakeAnim = null;
        awardImg.Transform.LocalRotation = Quaternion.Identity;
    }
}

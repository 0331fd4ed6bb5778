/*
 * Places itself on the disc by its prize's number and turns its icon against the disc. Show must
 * come first, since KeepUpright needs the angle that it stores.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The icon, label and highlight of one segment of the wheel.</summary>
public sealed class WheelSegment : Component
{
    public Image icon = null!;
    public Label rewardText = null!;

    /// <summary>The highlight of the won segment.</summary>
    public SceneObject raffleXuanZhong = null!;

    float angleOnDisc;

    public void Show(WonPrize prize)
    {
        Object.Name = $"{prize.Segment}";
        angleOnDisc = -(int)prize.Segment * WheelDisc.SegmentDegrees;
        Transform.LocalAngles = new Vector3(0, 0, angleOnDisc);
        icon.ShowSprite(prize.Sprite);
        rewardText.Text = prize.Segment is RaffleSegment.Diamonds or RaffleSegment.Cash
            ? ProductionFormat.SetFormatOut(prize.Amount)
            : prize.Name;
    }

    /// <summary>
    /// Disc, segment and icon angles cancel out: for segment 2 with the disc at 90°, 90 - 72 - 18 =
    /// 0.
    /// </summary>
    public void KeepUpright(float discAngle) => icon.Transform.LocalAngles = new Vector3(0, 0, -discAngle - angleOnDisc);
}

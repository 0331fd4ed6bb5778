using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The turning disc. At an angle of 36° times a segment's number, that segment is under the pointer.</summary>
public sealed class WheelDisc : ProductionPart
{
    public const float SegmentDegrees = 36;

    const float SpinSeconds = 2.1f;
    const int SpinTurns = 4;

    /// <summary>How far from the center of its segment the pointer may come to rest.</summary>
    const int MaxStopOffsetDegrees = 11;

    const float PointerKickDegrees = 18;

    public RectTransform pan = null!, segmentParent = null!, pointer = null!;

    readonly RepeatingSound spinSound = new("vq2_zhizao_choujiang");
    List<WheelSegment> segments = [];
    Tween? spin;

    public float Angle { get; private set; }

    public WheelSegment this[RaffleSegment segment] => segments[(int)segment];

    public void Reset()
    {
        TurnTo(0);
        ShowPrizes();
    }

    /// <summary>Spins clockwise and stops on the segment.</summary>
    public void Spin(RaffleSegment segment, Action onStopped)
    {
        var stop = (int)segment * SegmentDegrees + World.Random.Next(-MaxStopOffsetDegrees, MaxStopOffsetDegrees + 1);
        var start = Angle + SpinTurns * 360;
        spin = Tweens.Number(this, start, stop, SpinSeconds, TurnTo).Ease(WindUpAndCoast).OnUpdate(_ => spinSound.Play());
        spin.OnComplete(() =>
        {
            Cues.PlayClip("vq2_zhizao_xuanzhong");
            onStopped();
        });
    }

    public void Stop() => spin?.Stop();

    public void ClearHighlight()
    {
        foreach (var segment in segments) segment.raffleXuanZhong.SetActive(false);
    }

    public override void Refresh()
    {
        if (!Owner.RaffleStatus.IsDrawing) ShowPrizes();
    }

    protected override void SetUp() => Owner.RaffleStatus.Changed += Refresh;

    /// <summary>Reaches full speed early and slows down for most of the time.</summary>
    static float WindUpAndCoast(float time) => Eases.OutCubic(MathF.Pow(time, 1.4f));

    void ShowPrizes()
    {
        if (!Object.IsActive) return;
        segments = segmentParent.ShowRows(Enum.GetValues<RaffleSegment>(), (WheelSegment view, RaffleSegment segment) =>
            view.Show(WonPrize.Of(segment, Owner.RaffleStatus)));
        TurnTo(Angle);
    }

    void TurnTo(float angle)
    {
        Angle = angle;
        pan.LocalAngles = new Vector3(0, 0, angle);
        foreach (var segment in segments) segment.KeepUpright(angle);

        // The pointer is pushed aside by the peg between two segments.
        var toPeg = Math.Abs(MathF.IEEERemainder(angle - SegmentDegrees / 2, SegmentDegrees));
        pointer.LocalAngles = new Vector3(0, 0, PointerKickDegrees * Math.Max(0, 1 - toPeg / (SegmentDegrees / 6)));
    }
}

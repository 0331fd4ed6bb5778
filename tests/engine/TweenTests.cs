/*
 * Checks tweens and sequences, which change values over time. A test starts a tween on a transform
 * or on a plain number, advances the world by a chosen time and compares the value reached and the
 * callbacks made. Most comparisons in mid-course use a tolerance because the time moves in frames,
 * while end values are compared exactly.
 */
using System.Numerics;

namespace Quarnel.Engine.Tests;

public sealed class TweenTests : IDisposable
{
    readonly World world = new(new SilentHost(), seed: 1);

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_delayed_tween_reads_its_start_value_late_and_completes_once()
    {
        var box = new SceneObject("box").Transform;
        var ends = 0;
        box.MoveLocalX(10, 1).Delay(1).Ease(Eases.Linear).OnComplete(() => ends++);
        // Set after the tween was created but before its delay is over. At 1.5 seconds half of the
        // pass is done: 2 + (10 - 2) / 2 = 6. Y stays at 5, as the tween only touches X.
        box.LocalPosition = new(2, 5, 0);
        world.RunFor(1.5f);
        Assert.Equal(6, box.LocalPosition.X, 0.2f);
        world.RunFor(3);
        Assert.Equal((new Vector3(10, 5, 0), 1), (box.LocalPosition, ends));
    }

    [Theory]
    [InlineData(1, false, 1)]
    [InlineData(2, true, 0)]
    [InlineData(3, true, 1)]
    public void A_looping_tween_ends_at_the_end_of_its_last_pass(int loops, bool backAndForth, float end)
    {
        // The value starts at -1, which no tween reaches, so a tween that never ran would fail.
        var (value, turns) = (-1f, 0);
        Tweens.Number(null, 0, 1, 0.5f, x => value = x).Loops(loops, backAndForth).OnLoop(() => turns++);
        world.RunFor(3);
        // Going back and forth, two passes end at the start and three at the end. OnLoop fires
        // between passes, one time less than there are passes.
        Assert.Equal((end, loops - 1), (value, turns));
    }

    [Fact]
    public void Time_scale_pauses_only_scaled_tweens_and_tweens_end_with_their_owner()
    {
        var (game, real, lost) = (0f, 0f, 0f);
        var owner = new SceneObject("owner");
        Tweens.Number(null, 0, 1, 0.5f, x => game = x);
        Tweens.Number(null, 0, 1, 0.5f, x => real = x).Unscaled().Loops(-1, backAndForth: true);
        // Unscaled, so the time scale of 0 would not hold this tween back; only the end of its
        // owner keeps the value at 0.
        Tweens.Number(owner, 0, 1, 0.5f, x => lost = x).Unscaled();
        owner.Destroy();
        world.Time.Scale = 0;
        world.RunFor(0.25f);
        Assert.Equal((0, 0), (game, lost));
        // Half of the first pass has run. The range allows an ease that is ahead of linear there.
        Assert.InRange(real, 0.5f, 0.9f);
    }

    [Fact]
    public void A_punch_restores_the_scale_and_overshoot_peaks_at_the_given_amount()
    {
        var box = new SceneObject("box").Transform;
        box.PunchScale(new(0.5f), 0.4f);
        world.Frame(0.05f);
        Assert.NotEqual(Vector3.One, box.LocalScale);
        world.RunFor(1);
        // Compared exactly, since a remainder would add up over repeated punches.
        Assert.Equal(Vector3.One, box.LocalScale);
        var ease = Eases.Overshoot(0.03f);
        Assert.Equal(1.03f, Enumerable.Range(0, 1001).Max(i => ease(i / 1000f)), 0.001f);
    }

    [Theory]
    [InlineData(0.02f)]
    [InlineData(5)]
    public void A_sequence_plays_its_steps_in_order_at_any_frame_rate(float frameSeconds)
    {
        var box = new SceneObject("box").Transform;
        var seen = new List<string>();
        // Join runs beside the step before it, so the call waits for the longer move of 0.2
        // seconds and sees both ends, 10 and 4. One pass takes 0.4 seconds. A frame of 5 seconds
        // spans both passes and must still make the calls in order, with the values of their
        // moment.
        Tweens.Sequence(box.Object)
            .Append(box.MoveLocalX(10, 0.1f))
            .Join(box.MoveLocalY(4, 0.2f))
            .Call(() => seen.Add($"{box.LocalPosition.X} {box.LocalPosition.Y}"))
            .Wait(0.1f)
            .Append(box.MoveLocalX(2, 0.1f))
            .Loops(2)
            .OnComplete(() => seen.Add($"end {box.LocalPosition.X}"));
        world.RunFor(20, frameSeconds);
        Assert.Equal(["10 4", "10 4", "end 2"], seen);
    }

    [Fact]
    public void Stopping_a_sequence_stops_its_steps()
    {
        var box = new SceneObject("box").Transform;
        // The call comes after the move and fails the test if the sequence goes on after Stop.
        var sequence = Tweens.Sequence(box.Object).Append(box.MoveLocalX(10, 1).Ease(Eases.Linear)).Call(() => Assert.Fail());
        world.RunFor(0.5f);
        sequence.Stop();
        world.RunFor(2);
        // X stays where the stop caught it, about halfway to 10.
        Assert.Equal(5, box.LocalPosition.X, 0.4f);
    }

    [Fact]
    public void A_shake_stays_within_its_distance_and_ends_where_it_started()
    {
        var box = new SceneObject("box").Transform;
        var farthest = 0f;
        box.Shake(8, 0.5f).OnUpdate(_ => farthest = Math.Max(farthest, Math.Abs(box.LocalPosition.X)));
        world.RunFor(1);
        // The lower bound proves that the box moved at all, the upper one is the distance given to
        // Shake.
        Assert.InRange(farthest, 2, 8);
        Assert.Equal(Vector3.Zero, box.LocalPosition);
    }
}

/*
 * Builds tweens that write to a transform, mostly from two closures around a shared start
 * variable. Tweens.Start registers the tween at once with the transform's object as owner, so
 * destroying that object stops it. The begin closure runs once, after the delay and before the
 * first apply, and stores the start value. The apply closure then computes each frame from that
 * stored value and not from the last frame's result, so errors do not add up and repeated loops
 * share one start. Vector, Axis and Punch hold the common arithmetic.
 */
using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Tweens of position, rotation and scale. Each reads its start value after its delay.</summary>
public static class TransformTweens
{
    extension(Transform transform)
    {
        public Tween Move(Vector3 to, float seconds) =>
            Vector(transform, seconds, to, static t => t.Position, static (t, value) => t.Position = value);

        public Tween MoveLocal(Vector3 to, float seconds) =>
            Vector(transform, seconds, to, static t => t.LocalPosition, static (t, value) => t.LocalPosition = value);

        // Writes only the x component, so it can run together with MoveLocalY on the same
        // transform.
        public Tween MoveLocalX(float to, float seconds) => Axis(transform, seconds, to, 0);

        public Tween MoveLocalY(float to, float seconds) => Axis(transform, seconds, to, 1);

        public Tween ScaleTo(Vector3 to, float seconds) =>
            Vector(transform, seconds, to, static t => t.LocalScale, static (t, value) => t.LocalScale = value);

        public Tween ScaleTo(float to, float seconds) => transform.ScaleTo(new Vector3(to), seconds);

        /// <summary>Rotates to these angles along the shortest arc.</summary>
        public Tween RotateTo(Vector3 angles, float seconds)
        {
            // The identity is only a placeholder until begin stores the real start. Because the
            // target becomes a quaternion, a full turn equals no turn and causes no movement;
            // RotateBy handles those.
            var (from, to) = (Quaternion.Identity, Angles.ToRotation(angles));
            return Tweens.Start(transform.Object, seconds,
                progress => transform.LocalRotation = Quaternion.Slerp(from, to, progress),
                () => from = transform.LocalRotation);
        }

        /// <summary>Rotates by these angles, including full turns.</summary>
        public Tween RotateBy(Vector3 angles, float seconds)
        {
            // Angles are added per component without going through a quaternion, which keeps full
            // turns: a turn of 720 about one axis stands at 360 when progress is 0.5.
            var from = default(Vector3);
            return Tweens.Start(transform.Object, seconds, progress => transform.LocalAngles = from + angles * progress,
                () => from = transform.LocalAngles);
        }

        /// <summary>Moves through the points at constant speed.</summary>
        public Tween MoveAlong(IReadOnlyList<Vector3> points, float seconds)
        {
            // Both lists stay empty until Begin fills them. Afterwards lengths[i] is the distance
            // travelled from the start to path[i], so the two always have equal counts.
            var path = new List<Vector3>();
            var lengths = new List<float>();
            return Tweens.Start(transform.Object, seconds, Walk, Begin);

            void Begin()
            {
                // The current position becomes the first path entry, so the walk starts without a
                // jump. The points are also read here, after the delay, and not when the tween is
                // created.
                path.Add(transform.Position);
                lengths.Add(0);
                foreach (var point in points)
                {
                    lengths.Add(lengths[^1] + Vector3.Distance(path[^1], point));
                    path.Add(point);
                }
            }

            void Walk(float progress)
            {
                // Progress becomes a distance, so uneven spacing of the points does not change the
                // speed. Starting at x = 0 with points at 3 and 10, lengths is 0, 3, 10; progress
                // 0.5 gives distance 5, which lies 2/7 into the second leg.
                var distance = progress * lengths[^1];
                // Distance 0 matches index 0, which has no previous point, so the lower bound of 1
                // selects the first leg. The path needs at least one given point for these bounds
                // to be valid.
                var next = Math.Clamp(lengths.FindIndex(length => length >= distance), 1, path.Count - 1);
                var leg = lengths[next] - lengths[next - 1];
                // A leg of zero length, as when the first point equals the start, jumps to its end
                // instead of dividing by zero.
                transform.Position = Vector3.Lerp(path[next - 1], path[next], leg > 0 ? (distance - lengths[next - 1]) / leg : 1);
            }
        }

        /// <summary>Springs the scale out and back to its start value.</summary>
        public Tween PunchScale(Vector3 by, float seconds, int vibrato = 10, float elasticity = 1) =>
            Punch(transform, seconds, vibrato, elasticity, by, static t => t.LocalScale,
                static (t, value) => t.LocalScale = value);

        public Tween PunchPosition(Vector3 by, float seconds, int vibrato = 10, float elasticity = 1) =>
            Punch(transform, seconds, vibrato, elasticity, by, static t => t.LocalPosition,
                static (t, value) => t.LocalPosition = value);

        public Tween PunchAngles(Vector3 by, float seconds, int vibrato = 10, float elasticity = 1) =>
            Punch(transform, seconds, vibrato, elasticity, by, static t => t.LocalAngles,
                static (t, value) => t.LocalAngles = value);

        /// <summary>Jitters in the xy plane, fading out, and ends where it started.</summary>
        /// <param name="vibrato">Direction changes per second.</param>
        public Tween Shake(float distance, float seconds, int vibrato = 20)
        {
            // An irrational ratio between the two axes keeps the path from repeating.
            const float AxisRatio = 1.618f;
            var start = default(Vector3);
            return Tweens.Start(transform.Object, seconds, Apply, () => start = transform.LocalPosition).Ease(Eases.Linear);

            void Apply(float progress)
            {
                // Each π of phase is one half wave, so x reverses its side vibrato times per
                // second: 0.5 seconds at 20 gives 10 half waves.
                var phase = progress * seconds * vibrato * MathF.PI;
                var direction = new Vector3(MathF.Sin(phase), MathF.Sin(phase * AxisRatio), 0);
                // The factor 1 - progress shrinks the offset to zero at the end. The whole local
                // position is overwritten, so a move of the same transform running alongside would
                // conflict.
                transform.LocalPosition = start + direction * distance * (1 - progress);
            }
        }
    }

    /// <summary>
    /// Progress is not clamped, so an overshooting ease passes the target: from 0 to 10, progress
    /// 1.1 gives 11.
    /// </summary>
    static Tween Vector(Transform transform, float seconds, Vector3 to, Func<Transform, Vector3> get,
        Action<Transform, Vector3> set)
    {
        var from = default(Vector3);
        return Tweens.Start(transform.Object, seconds, progress => set(transform, from + (to - from) * progress),
            () => from = get(transform));
    }

    static Tween Axis(Transform transform, float seconds, float to, int axis)
    {
        var from = 0f;
        return Tweens.Start(transform.Object, seconds, Apply, () => from = transform.LocalPosition[axis]);

        void Apply(float progress)
        {
            // The position is read again each frame so that changes to the other two axes survive.
            var position = transform.LocalPosition;
            position[axis] = from + (to - from) * progress;
            transform.LocalPosition = position;
        }
    }

    /// <summary>A damped oscillation around the start value. With elasticity 0 it never crosses to the other side.</summary>
    static Tween Punch(Transform transform, float seconds, int vibrato, float elasticity, Vector3 by,
        Func<Transform, Vector3> get, Action<Transform, Vector3> set)
    {
        var start = default(Vector3);
        // Counts full sine waves, two direction changes each, and never fewer than one. A vibrato
        // of 10 over 0.5 seconds gives 2.5 waves.
        var swings = MathF.Max(2, vibrato * seconds) / 2;
        return Tweens.Start(transform.Object, seconds, Apply, () => start = get(transform)).Ease(Eases.Linear);

        void Apply(float progress)
        {
            // The wave fades linearly; only its negative half is scaled by elasticity, so 0.5
            // makes the backswing half as strong.
            var swing = MathF.Sin(progress * swings * MathF.Tau) * (1 - progress);
            set(transform, progress >= 1 ? start : start + by * (swing < 0 ? swing * elasticity : swing));
        }
    }
}

using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Tweens of places, turns and sizes. Each starts from where things are when it begins, after its delay.</summary>
public static class TransformTweens
{
    extension(Transform transform)
    {
        public Tween Move(Vector3 to, float seconds) =>
            Vector(transform, seconds, to, static t => t.Position, static (t, value) => t.Position = value);

        public Tween MoveLocal(Vector3 to, float seconds) =>
            Vector(transform, seconds, to, static t => t.LocalPosition, static (t, value) => t.LocalPosition = value);

        public Tween MoveLocalX(float to, float seconds) => Axis(transform, seconds, to, 0);

        public Tween MoveLocalY(float to, float seconds) => Axis(transform, seconds, to, 1);

        public Tween MoveLocalZ(float to, float seconds) => Axis(transform, seconds, to, 2);

        public Tween ScaleTo(Vector3 to, float seconds) =>
            Vector(transform, seconds, to, static t => t.LocalScale, static (t, value) => t.LocalScale = value);

        public Tween ScaleTo(float to, float seconds) => transform.ScaleTo(new Vector3(to), seconds);

        /// <summary>Turns to these angles the shorter way round.</summary>
        public Tween TurnTo(Vector3 angles, float seconds)
        {
            var (from, to) = (Quaternion.Identity, Angles.ToRotation(angles));
            return Tweens.Start(transform.Object, seconds, part => transform.LocalRotation = Quaternion.Slerp(from, to, part),
                () => from = transform.LocalRotation);
        }

        /// <summary>Turns on by these angles, whole rounds included.</summary>
        public Tween TurnBy(Vector3 angles, float seconds)
        {
            var from = default(Vector3);
            return Tweens.Start(transform.Object, seconds, part => transform.LocalAngles = from + angles * part,
                () => from = transform.LocalAngles);
        }

        /// <summary>Walks along points, at one speed over the whole way.</summary>
        public Tween MoveAlong(IReadOnlyList<Vector3> points, float seconds)
        {
            var way = new List<Vector3>();
            var lengths = new List<float>();
            return Tweens.Start(transform.Object, seconds, Walk, Begin);

            void Begin()
            {
                way.Add(transform.Position);
                lengths.Add(0);
                foreach (var point in points)
                {
                    lengths.Add(lengths[^1] + Vector3.Distance(way[^1], point));
                    way.Add(point);
                }
            }

            void Walk(float part)
            {
                var gone = part * lengths[^1];
                var next = Math.Clamp(lengths.FindIndex(length => length >= gone), 1, way.Count - 1);
                var leg = lengths[next] - lengths[next - 1];
                transform.Position = Vector3.Lerp(way[next - 1], way[next], leg > 0 ? (gone - lengths[next - 1]) / leg : 1);
            }
        }

        /// <summary>Swells and shrinks like something that was hit, and ends as it was.</summary>
        public Tween PunchScale(Vector3 by, float seconds, int vibrato = 10, float elasticity = 1) =>
            Punch(transform, seconds, vibrato, elasticity, by, static t => t.LocalScale, static (t, value) => t.LocalScale = value);

        public Tween PunchPosition(Vector3 by, float seconds, int vibrato = 10, float elasticity = 1) =>
            Punch(transform, seconds, vibrato, elasticity, by, static t => t.LocalPosition, static (t, value) => t.LocalPosition = value);

        public Tween PunchAngles(Vector3 by, float seconds, int vibrato = 10, float elasticity = 1) =>
            Punch(transform, seconds, vibrato, elasticity, by, static t => t.LocalAngles, static (t, value) => t.LocalAngles = value);
    }

    static Tween Vector(Transform transform, float seconds, Vector3 to, Func<Transform, Vector3> get, Action<Transform, Vector3> set)
    {
        var from = default(Vector3);
        return Tweens.Start(transform.Object, seconds, part => set(transform, from + (to - from) * part), () => from = get(transform));
    }

    static Tween Axis(Transform transform, float seconds, float to, int axis)
    {
        var from = 0f;
        return Tweens.Start(transform.Object, seconds, Apply, () => from = transform.LocalPosition[axis]);

        void Apply(float part)
        {
            var position = transform.LocalPosition;
            position[axis] = from + (to - from) * part;
            transform.LocalPosition = position;
        }
    }

    /// <summary>Swings round the start value, weaker each time; elasticity 0 never swings to the other side.</summary>
    static Tween Punch(Transform transform, float seconds, int vibrato, float elasticity, Vector3 by, Func<Transform, Vector3> get,
        Action<Transform, Vector3> set)
    {
        var start = default(Vector3);
        var swings = MathF.Max(2, vibrato * seconds) / 2;
        return Tweens.Start(transform.Object, seconds, Apply, () => start = get(transform)).Ease(Eases.Linear);

        void Apply(float part)
        {
            var swing = MathF.Sin(part * swings * MathF.Tau) * (1 - part);
            set(transform, part >= 1 ? start : start + by * (swing < 0 ? swing * elasticity : swing));
        }
    }
}

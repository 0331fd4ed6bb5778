using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A short straight move with a turn and, optionally, a hop.</summary>
struct Glide(Transform start, Vector3 to, Quaternion toRotation, float seconds, float hopHeight)
{
    const float TurnSeconds = 0.25f;

    readonly Vector3 from = start.Position;
    readonly Quaternion fromRotation = start.Rotation;
    float elapsed;

    /// <summary>Returns true once the move is complete.</summary>
    public bool Advance(Transform transform, float deltaSeconds)
    {
        elapsed += deltaSeconds;
        var progress = MathF.Min(elapsed / seconds, 1);
        var arc = 4 * progress * (1 - progress);
        transform.Position = Vector3.Lerp(from, to, progress) + Vector3.UnitY * (arc * hopHeight);
        transform.Rotation = Quaternion.Slerp(fromRotation, toRotation, MathF.Min(elapsed / TurnSeconds, 1));
        return progress >= 1;
    }
}

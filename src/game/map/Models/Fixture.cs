using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A machine that belongs to a room and is not bought. Like a facility, it shows its effects while it is used.</summary>
public sealed class Fixture : Component
{
    /// <summary>The distance from its center within which its point lies.</summary>
    const float Reach = 1.1f;

    protected override void Awake() => Bus.On(this, Msg.InteractWithModel, args =>
    {
        if (!Object.IsActive || Vector3.Distance(((Transform)args[1]).Position, Transform.Position) > Reach) return;
        var value = $"{args[2]}";
        StartRoutine(ModelManager.Instance.MakeModelEff(Transform, value.ToFloat(), ModelManager.SwitchIn(value)));
    });
}

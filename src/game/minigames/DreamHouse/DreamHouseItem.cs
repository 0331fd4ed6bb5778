using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A trap, the gift or the exit. It needs a kinematic body, and falls by its own motion, also during a pause.</summary>
public sealed class DreamHouseItem : DreamHouseBody, IUpdate
{
    const float MaxDropSpeed = -5;

    float dropSpeed;

    public ItemType itemType { get; set; }

    public void Update()
    {
        if (!dropping) return;
        Transform.LocalPosition += Vector3.UnitY * dropSpeed * StepSeconds;
        if (dropSpeed > MaxDropSpeed) dropSpeed += Gravity * StepSeconds;
    }

    protected override void Drop()
    {
        dropSpeed = 0;
        dropping = true;
    }

    protected override void DropOnGround(Collider ground)
    {
        if (!dropping) return;
        dropping = false;
        RestOn(ground);
        Cues.PlayClip("dream_house_land");
        if (itemType != ItemType.Trap || ground.Get<DreamHouseNeedle>() != null) return;

        // A trap breaks on the floor, so that the character can pass.
        Level.Window.ShowPuff(Transform.Position);
        Object.Destroy();
    }
}

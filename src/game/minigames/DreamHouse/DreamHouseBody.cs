using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A role or item, with its origin at its base. It falls when no floor or pin supports it.</summary>
public abstract class DreamHouseBody : DreamHouseBase, IContactListener
{
    /// <summary>The gap to the surface after landing; small enough to count as a contact.</summary>
    const float RestGap = 0.01f;

    static readonly int groundLayers = Layers.Mask("DreamHouse_bg", DreamHouseNeedle.Layer);

    readonly HashSet<Collider> supports = [];

    public bool dropping { get; protected set; }

    public void OnContactBegin(Contact contact)
    {
        if (IsGround(contact.Other))
        {
            supports.Add(contact.Other);
            DropOnGround(contact.Other);
        }
        else if (contact.IsTrigger && contact.Other.Get<DreamHouseBase>() is { } other)
        {
            Touch(other);
        }
    }

    public void OnContactEnd(Contact contact)
    {
        if (supports.Remove(contact.Other) && supports.Count == 0) Drop();
    }

    protected abstract void Drop();

    protected abstract void DropOnGround(Collider ground);

    protected virtual void Touch(DreamHouseBase other) { }

    /// <summary>Lifts the body out of the ground. Physics lets a body that has sunk into a floor fall through it.</summary>
    protected void RestOn(Collider ground) =>
        Transform.Position += Vector3.UnitY * (ground.Bounds.Max.Y + RestGap - Transform.Position.Y);

    /// <summary>Upright pins are doors, and carry nothing.</summary>
    static bool IsGround(Collider collider) => !collider.IsTrigger && (groundLayers >> collider.Object.Layer & 1) != 0
        && collider.Get<DreamHouseNeedle>() is not { IsUpright: true };
}

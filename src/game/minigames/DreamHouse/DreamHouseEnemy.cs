using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Attacks when the character enters a zone that it watches, or when all the pins that it watches are open.</summary>
public sealed class DreamHouseEnemy : DreamHouseRole
{
    const float StrikeDistance = 1.2f, KnockedOutSeconds = 1;

    /// <summary>Shown for the blow.</summary>
    public SceneObject? weapon;

    /// <summary>The sign that marks this role as an enemy.</summary>
    public SceneObject warning = null!;

    /// <summary>The names of the watched pins, separated by spaces.</summary>
    public string checkUpdateNeeldes { get; set; } = "";

    /// <summary>The names of the watched zones, separated by spaces.</summary>
    public string checkArriveTrigger { get; set; } = "";

    /// <summary>The local position after a skip.</summary>
    public Vector3 EndPlace { get; set; }

    public bool attacking { get; private set; }

    public override void Dead()
    {
        base.Dead();
        warning.SetActive(false);
        Cues.PlayClip("game03-zhangaiwuyundao");
        SetAnimate("dead");
        After(KnockedOutSeconds, () =>
        {
            Level.Window.ShowPuff(Transform.Position);
            Object.SetActive(false);
        });
    }

    protected override void Start()
    {
        Bus.On(this, Msg.DreamHouseUpdateNeedle, _ =>
        {
            if (checkUpdateNeeldes != "" && Level.AreOpen(checkUpdateNeeldes)) Attack(Level.player);
        });
        Bus.On(this, Msg.DreamHouseArrive, args =>
        {
            if (args is [DreamHousePlayer player, DreamHouseTrigger zone] && checkArriveTrigger.Split(' ').Contains(zone.Name))
                Attack(player);
        });
    }

    /// <summary>An attack always ends in its blow, because only the blow ends the game for the frozen character.</summary>
    protected override void Touch(DreamHouseBase other)
    {
        if (other is DreamHouseItem { itemType: ItemType.Trap } && !isDead && !attacking) Dead();
    }

    protected override void Drop()
    {
        if (!attacking) base.Drop();
    }

    protected override void StopMove()
    {
        base.StopMove();
        SetAnimate("attack");
        weapon?.SetActive(true);
        Level.player.Fail();
    }

    void Attack(DreamHousePlayer player)
    {
        if (isDead || attacking || dropping) return;
        attacking = true;
        Get<BoxCollider>()!.IsTrigger = true;
        var offset = player.Transform.LocalPosition.X - Transform.LocalPosition.X;
        Move(MathF.Sign(offset), MathF.Max(0, MathF.Abs(offset) - StrikeDistance));
        player.Dead();
    }
}

/*
 * Leads the guest through a scene by what its body touches. A walking zone is kept in curItem
 * until its pins are open, a jumping zone starts a jump, and a trap, the gift or the exit takes
 * effect at once. A tap only opens a pin, whose message makes WalkOnIfOpen try the kept zone
 * again. Once IsOut is true, taps, touches and new walks are ignored.
 */
using System.Collections;
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The character. It follows the zones that it enters, and waits at a zone until that zone's pins are open.</summary>
public sealed class DreamHousePlayer : DreamHouseRole
{
    const float JumpSpeed = 2, JumpForwardSpeed = 1.5f, JumpDelaySeconds = 0.1f;
    const float FailStepSeconds = 0.5f, MaxRayDistance = 100;

    static readonly Vector3 facingViewer = new(0, 180, 0);

    /// <summary>The zone at which the character waits.</summary>
    DreamHouseTrigger? curItem;

    float curJumpSpeed;
    bool isFailing;

    public bool m_wined { get; private set; }

    protected override bool IsOut => isDead || m_wined;

    /// <summary>Pulls the pin that the ray hits. Pins can be pulled only while the character stands.</summary>
    public void CheckInput(Ray ray)
    {
        if (Level.Window.isPause || moving || jumping || IsOut) return;
        if (World.Service<Physics>().RayCast(ray, out var hit, MaxRayDistance, Layers.Mask(DreamHouseNeedle.Layer)))
            hit.Object.GetAbove<DreamHouseNeedle>()?.Click();
    }

    public override void Dead()
    {
        base.Dead();
        SetAnimate("idle");
    }

    public void Win(DreamHouseItem exit)
    {
        m_wined = true;
        moving = false;
        Cues.PlayClip("game03_chenggong");
        exit.SetAnimate("open");
        figure.LocalAngles = facingViewer;
        SetAnimate("win");
        Level.Window.ShowWin();
    }

    /// <summary>Ends a jump where the character is, without a landing. The game does not use it.</summary>
    public void StopJump()
    {
        LogUtil_qbt.LogInfo("StopJump");
        jumping = false;
        SetAnimate("idle");
    }

    /// <summary>Takes an enemy's blow.</summary>
    public void Fail()
    {
        // isDead cannot be the test here, because an attacking enemy calls Dead before it walks up
        // and strikes. isFailing keeps a second blow from starting the routine again.
        if (isFailing || m_wined) return;
        isFailing = true;
        StartRoutine(ShowFail());
    }

    protected override void Start() => Bus.On(this, Msg.DreamHouseUpdateNeedle, _ => WalkOnIfOpen());

    protected override void Touch(DreamHouseBase other)
    {
        if (IsOut) return;
        switch (other)
        {
            case DreamHouseTrigger zone: OnTrigger(zone); break;
            case DreamHouseItem { itemType: ItemType.Trap }: Dead(); break;
            case DreamHouseItem { itemType: ItemType.Gift } gift: GainGift(gift); break;
            case DreamHouseItem { itemType: ItemType.Exit } exit: Win(exit); break;
        }
    }

    protected override void JumpUpdate()
    {
        // The position uses the speed from before this step's gravity, so the first step rises by
        // 2 * StepSeconds and goes 1.5 * StepSeconds sideways.
        Transform.LocalPosition += new Vector3(moveDir * JumpForwardSpeed, curJumpSpeed, 0) * StepSeconds;
        curJumpSpeed += Gravity * StepSeconds;
    }

    protected override void DropOnGround(Collider ground)
    {
        // Ground contacts are ignored while the jump still rises, or the floor could end it at
        // take-off. Before any jump the speed is 0, so a plain fall lands.
        if (curJumpSpeed <= 0) base.DropOnGround(ground);
    }

    void OnTrigger(DreamHouseTrigger zone)
    {
        zone.Get<Collider>()!.Enabled = false;
        Bus.Fire(Msg.DreamHouseArrive, this, zone);
        switch (zone.triggerAction)
        {
            case TriggerAction.MoveLeft or TriggerAction.MoveRight:
                curItem = zone;
                WalkOnIfOpen();
                break;
            case TriggerAction.JumpLeft or TriggerAction.JumpRight:
                Jump(zone.triggerAction == TriggerAction.JumpRight ? 1 : -1);
                break;
        }
    }

    void WalkOnIfOpen()
    {
        if (IsOut || curItem is not { } zone || !zone.CheckMove()) return;
        // Cleared so that the next pin message does not start the same walk again.
        curItem = null;
        Move(zone.triggerAction == TriggerAction.MoveLeft ? -1 : 1, (int)zone.moveDistance * GridWidth);
    }

    void Jump(int direction)
    {
        // Update prefers walking to jumping, so the walk must end before the jump can move the
        // body.
        StopMove();
        SetAnimate("jump");
        moveDir = direction;
        curJumpSpeed = JumpSpeed;
        After(JumpDelaySeconds, () => jumping = true);
    }

    void GainGift(DreamHouseItem gift)
    {
        Level.Window.ShowPuff(gift.Transform.Position);
        gift.Object.Destroy();
        Cues.PlayClip("game03_huodelihe");
        Level.Window.SetDiamond();
    }

    IEnumerator ShowFail()
    {
        // The skip button goes first, so that it cannot be pressed during the ending. The panel
        // follows after two waits of 0.5 seconds, and the window leaves 3 seconds after that.
        Level.Window.HideAdBtn();
        yield return FailStepSeconds;
        Cues.PlayClip("game03_man_oh");
        SetAnimate("dead");
        yield return FailStepSeconds;
        Level.Window.ShowFail();
    }
}

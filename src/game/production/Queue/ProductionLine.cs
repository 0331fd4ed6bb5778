using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Animates the machine, the conveyors and the clamp of the queue panel. The boxes always show the current state; an advance only
/// moves their icons in from where they were, so no answer of the server can interrupt it.
/// </summary>
public sealed class ProductionLine : Component
{
    /// <summary>Slots before this one are on the top conveyor, those after it on the bottom one.</summary>
    const int ClampSlot = 4;

    const float SlideSeconds = 0.4f, ClampSeconds = 0.16f, PuffSeconds = 0.35f;

    /// <summary>How far a belt moves in one advance: a whole number of its tiles.</summary>
    const float BeltStep = 160;

    const float ClampDrop = 176;
    static readonly Vector3 puffScale = new(1.015f, 0.98f, 1);

    public ItemsBox[] itemsBoxList = [];
    public RectTransform machineArmature = null!, topConveyorArmature = null!, bottomConveyorArmature = null!, clampIcoRt = null!;
    public Turning[] gears = [];
    public SceneObject effShanDianTf = null!;

    Tween? puffing;
    Tween? clampMove;

    public bool IsWorking => puffing != null;

    public void SetWorking(bool isWorking)
    {
        if (isWorking == IsWorking) return;
        puffing?.Stop();
        machineArmature.LocalScale = Vector3.One;
        puffing = isWorking ? machineArmature.ScaleTo(puffScale, PuffSeconds).Loops(Tween.Forever, backAndForth: true) : null;
        effShanDianTf.SetActive(isWorking);
        foreach (var gear in gears) gear.Enabled = isWorking;
        Cues.PlayLoop("produceSound", isLoop: true, isPlay: isWorking);
    }

    /// <param name="queued">The number of products that are left in the queue.</param>
    public void ManufacturingProcessUptate(int queued)
    {
        SetConveyorState(top: queued > 0, bottom: queued > ClampSlot);
        for (var slot = 0; slot < Math.Min(queued, itemsBoxList.Length - 1); slot++)
        {
            var box = itemsBoxList[slot];
            var from = itemsBoxList[slot + 1].Transform.Position;
            if (slot + 1 == ClampSlot) Lift(box, from);
            else box.ArriveFrom(SlideSeconds, delay: 0, from);
        }
    }

    protected override void OnDisable() => SetWorking(false);

    static void Roll(RectTransform belt, float distance) =>
        Tweens.Number(belt.Object, 0, distance, SlideSeconds, x => belt.AnchoredPosition = new(x, 0));

    void Lift(ItemsBox box, Vector3 start)
    {
        box.ArriveFrom(2 * ClampSeconds, delay: ClampSeconds, start, start with { Y = box.Transform.Position.Y });
        if (clampMove is { IsDone: false }) return;
        clampMove = clampIcoRt.MoveLocalY(clampIcoRt.LocalPosition.Y - ClampDrop, ClampSeconds).Loops(2, backAndForth: true);
    }

    /// <summary>Moves the chosen conveyors on by one step.</summary>
    void SetConveyorState(bool top, bool bottom)
    {
        if (top) Roll(topConveyorArmature, -BeltStep);
        if (bottom) Roll(bottomConveyorArmature, BeltStep);
    }
}

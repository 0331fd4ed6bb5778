using Quarnel.Engine;

namespace Quarnel;

/// <summary>Base class of everything in a dream house. The scene is seen from the side: +x is right and +y is up.</summary>
public abstract class DreamHouseBase : Component
{
    /// <summary>The length of one step of the house's grid.</summary>
    public const float GridWidth = 3;

    protected const float Gravity = -9.8f;

    /// <summary>Longer frames are slowed down, so that nothing skips a zone or a floor.</summary>
    const float MaxStepSeconds = 0.05f;

    public enum ItemType { Trap, Gift, Exit }

    public enum TriggerAction { None = -1, MoveLeft, MoveRight, MoveUp, MoveDown, JumpLeft, JumpRight }

    /// <summary>In grid steps.</summary>
    public enum MoveDistance { One = 1, Two, Three }

    protected DreamHouseLevel Level => field ??= Object.GetAbove<DreamHouseLevel>()!;

    protected float StepSeconds => MathF.Min(World.Time.Delta, MaxStepSeconds);

    protected virtual float BlendSeconds => 0.2f;

    public void SetAnimate(string name) => Object.GetBelow<Animator>()?.CrossFade(name, BlendSeconds);
}

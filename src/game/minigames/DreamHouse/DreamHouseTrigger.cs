namespace Quarnel;

/// <summary>A zone that makes the character walk or jump. It acts once, so that a path can lead back through it.</summary>
public sealed class DreamHouseTrigger : DreamHouseBase
{
    public TriggerAction triggerAction { get; set; } = TriggerAction.None;

    public MoveDistance moveDistance { get; set; } = MoveDistance.One;

    /// <summary>The names of the pins that must be open before the character walks on, separated by spaces.</summary>
    public string checkNeedles { get; set; } = "";

    public bool CheckMove() => Level.AreOpen(checkNeedles);
}

namespace Quarnel.Engine;

/// <summary>Puts somebody from a cast in its place, for scenes that only want to look alive.</summary>
public sealed class Passerby : Component
{
    public Cast? Cast { get; set; }

    /// <summary>What the person does; empty for standing about.</summary>
    public string Does { get; set; } = "";

    protected override void Awake()
    {
        var animator = Cast?.Make(Object.Number, Transform).GetBelow<Animator>();
        if (Does != "") animator?.Play(Does);
    }
}

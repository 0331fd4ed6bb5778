namespace Quarnel.Engine;

/// <summary>Spawns a decorative person from a cast at this object's position.</summary>
public sealed class Passerby : Component
{
    public Cast? Cast { get; set; }

    /// <summary>The animation state to play; empty for idle.</summary>
    public string Does { get; set; } = "";

    /// <summary>Which person of the cast; by default, the object's number decides.</summary>
    public int? Member { get; set; }

    protected override void Awake()
    {
        var animator = Cast?.Create(Member ?? Object.Number, Transform).GetBelow<Animator>();
        if (Does != "") animator?.Play(Does);
    }
}

namespace Quarnel;

// Optional services that the venue calls. Implementers register with World.SetService.

/// <summary>Animates a rise in earnings, then sets <see cref="ModelManager.StartChangeEarnings"/>.</summary>
public interface IEarningsChange
{
    float NowEarnings { set; }

    float AddEarnings { set; }
}

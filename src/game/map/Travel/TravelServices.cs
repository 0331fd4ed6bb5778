namespace Quarnel;

// Optional services that map travel calls. Implementers register with World.SetService.

/// <summary>The people of the venue, who change with the map.</summary>
public interface IVenuePeople
{
    /// <summary>Clears the state of the map being left.</summary>
    void LeaveMap();

    /// <summary>Preloads the people who can appear on the next map.</summary>
    void Prepare();
}

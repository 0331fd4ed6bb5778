namespace Quarnel;

// Optional services that map travel calls. Implementers register with World.SetService.

public interface IHudView
{
    /// <summary>Moves the HUD's top row behind an opening page, where it takes no input, and back.</summary>
    void SelectMapSetCanvas(bool isMapPage, int openSorting = 1, int closeSorting = -1);

    /// <summary>Hides the hint finger that points at a HUD item.</summary>
    void SetFingersHide(int item);
}

/// <summary>The people of the venue, who change with the map.</summary>
public interface IVenuePeople
{
    /// <summary>Clears the state of the map being left.</summary>
    void LeaveMap();

    /// <summary>Preloads the people who can appear on the next map.</summary>
    void Prepare();
}

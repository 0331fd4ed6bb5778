namespace Quarnel;

// The parts of the game that the way between maps turns to. Whoever is such a part registers as this service of the world
// while it is there.

/// <summary>What the player sees over the venue while no window is open.</summary>
public interface IHudView
{
    /// <summary>Puts the upper row behind a page that opens, out of reach of fingers, and back again.</summary>
    void SelectMapSetCanvas(bool isMapPage, int openSorting = 1, int closeSorting = -1);

    /// <summary>Takes away the finger that points at an item of the HUD, now that the player has found it.</summary>
    void SetFingersHide(int item);
}

/// <summary>The people of the venue, who change with the map.</summary>
public interface IVenuePeople
{
    /// <summary>Forgets the places of the map that is left.</summary>
    void LeaveMap();

    /// <summary>Gets everybody who can appear on the next one.</summary>
    void Prepare();
}

namespace Quarnel;

/// <summary>UI state that is stored on this device.</summary>
public sealed class PlayerSaveData
{
    public bool isMusicOn { get; set; } = true;
    public bool isSoundOn { get; set; } = true;

    /// <summary>By kind of venue event: true if the next one is free.</summary>
    public bool[] eventFirstFree { get; set; } = [true, true, true, true, true];

    /// <summary>By map: the server time from which the bus button works again.</summary>
    public Dictionary<string, double> nextBusAt { get; set; } = [];

    /// <summary>By kind of venue event: true if a hint finger points at its icon.</summary>
    public bool[] eventFirstEnter { get; set; } = new bool[5];

    /// <summary>True until the first venue event.</summary>
    public bool isEventFirstAppearance { get; set; } = true;

    // True until the window or hint has been shown.
    public bool isFirstOpenTaskPage { get; set; } = true;
    public bool isFirstOpenBuildPage { get; set; } = true;
    public bool isFirstChipRoomHint { get; set; } = true;
    public bool isFirstTaskHint { get; set; } = true;
    public bool isFirstUnlockMap { get; set; } = true;
    public bool isFirstOpenParkingInterface { get; set; } = true;
    public bool isChipRoomRecruitHint { get; set; } = true;

    /// <summary>True if the hint for the task <see cref="saveTaskId"/> has been shown.</summary>
    public bool isAlreadySendTutorial { get; set; }

    public int saveTaskId { get; set; }

    /// <summary>True once the roulette is unlocked.</summary>
    public bool isRouletteOpen { get; set; }

    /// <summary>The display order of the order window's slots, as slot numbers joined by "|".</summary>
    public string orderIndex { get; set; } = "";
}

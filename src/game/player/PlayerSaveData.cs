namespace Quarnel;

/// <summary>What the windows remember on this device.</summary>
public sealed class PlayerSaveData
{
    public bool isMusicOn { get; set; } = true;
    public bool isSoundOn { get; set; } = true;

    /// <summary>By kind of venue event: the next one is free.</summary>
    public bool[] eventFirstFree { get; set; } = [true, true, true, true, true];

    /// <summary>By kind of venue event: a finger points at its icon.</summary>
    public bool[] eventFirstEnter { get; set; } = new bool[5];

    /// <summary>No venue event has come yet.</summary>
    public bool isEventFirstAppearance { get; set; } = true;

    // Windows and hints that have not been seen yet.
    public bool isFirstOpenTaskPage { get; set; } = true;
    public bool isFirstOpenBuildPage { get; set; } = true;
    public bool isFirstChipRoomHint { get; set; } = true;
    public bool isFirstTaskHint { get; set; } = true;
    public bool isFirstUnlockMap { get; set; } = true;
    public bool isFirstOpenParkingInterface { get; set; } = true;
    public bool isChipRoomRecruitHint { get; set; } = true;

    /// <summary>The hint of the task <see cref="saveTaskId"/> was shown.</summary>
    public bool isAlreadySendTutorial { get; set; }

    public int saveTaskId { get; set; }

    /// <summary>The HUD has shown the roulette's button: it opens from then on.</summary>
    public bool isRouletteOpen { get; set; }

    /// <summary>The order of the order window's slots: their numbers, joined by "|".</summary>
    public string orderIndex { get; set; } = "";
}

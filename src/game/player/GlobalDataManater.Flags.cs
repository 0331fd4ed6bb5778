using Tutorial;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    /// <summary>The chapter of the tutorial at which the forced guide is over.</summary>
    const int TutorialOver = 13;

    /// <summary>The chapter of the tutorial: 0 none, 2 reception, 13 finished, 14 the roulette too.</summary>
    public int TutorialIndex { get; private set; }

    public bool IsForceTutorial => TutorialManager.EnableTutorial && TutorialManager.IsTutorial && TutorialIndex < TutorialOver;

    public bool ShowSpeedUpWindow => !TutorialManager.IsTutorial || TutorialManager.IsSpeedUpTutorial;

    /// <summary>The production view is open or being entered. The camera writes it.</summary>
    public bool IsOpenProduct { get; set; }

    /// <summary>The production view runs. The spawner of people sets it, the camera clears it.</summary>
    public bool IsInProduct { get; set; }

    /// <summary>A map has just been loaded; the production window then asks once for what came in while it was closed.</summary>
    public bool isOfflineProduction { get; set; }

    /// <summary>The roulette is open; the sounds of the main game are mute. Its window writes it.</summary>
    public bool IsOpenLittleGame
    {
        get;
        set => AudioMannager.Instance.IsMainGameMute = field = value;
    }

    /// <summary>A mini-game is on offer or being played.</summary>
    public bool IsOpenSmallGame { get; internal set; }

    /// <summary>The level pass offers an area on the current map. The HUD writes it.</summary>
    public bool isPassportBuildArea { get; set; }

    /// <summary>The template of the card page.</summary>
    public string AnimalCardShow => "CardPage";
}

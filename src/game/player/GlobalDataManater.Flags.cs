using Tutorial;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    /// <summary>The chapter at which the forced tutorial ends.</summary>
    public const int TutorialOver = 13;

    /// <summary>The tutorial rewards that were claimed, as one bit for each position.</summary>
    long tutorialRewards;

    /// <summary>The tutorial chapter: 0 not started, 2 reception, 13 finished, 14 roulette tutorial also finished.</summary>
    public int TutorialIndex { get; private set; }

    public bool HasTutorialReward(int position) => (tutorialRewards >> position & 1) == 1;

    public bool IsForceTutorial => TutorialManager.EnableTutorial && TutorialManager.IsTutorial && TutorialIndex < TutorialOver;

    public bool ShowSpeedUpWindow => !TutorialManager.IsTutorial || TutorialManager.IsSpeedUpTutorial;

    /// <summary>True while the production view is open or being entered. Set by the camera.</summary>
    public bool IsOpenProduct { get; set; }

    /// <summary>True while the production view is running. Set by the character spawner and cleared by the camera.</summary>
    public bool IsInProduct { get; set; }

    /// <summary>Set when a map has loaded, so that the production window requests the offline production once.</summary>
    public bool isOfflineProduction { get; set; }

    /// <summary>
    /// True while the roulette is open, not a mini-game. Set by the roulette window; mutes the main game's sounds.
    /// </summary>
    public bool IsOpenLittleGame
    {
        get;
        set => AudioMannager.Instance.IsMainGameMute = field = value;
    }

    /// <summary>True while one of the mini-games is offered or being played. The game does not read it.</summary>
    public bool IsOpenSmallGame { get; internal set; }

    /// <summary>True if the level pass has unlocked an area on the current map. Set by the HUD.</summary>
    public bool isPassportBuildArea { get; set; }

    /// <summary>The template of the card page. "CardPageAnimal" selects the zoo's animal cards.</summary>
    public string AnimalCardShow { get; set; } = "CardPage";
}

namespace Quarnel;

public static partial class Msg
{
    /// <summary>The roulette has opened for its practice round. The game does not listen to it.</summary>
    public const string TutorialRouletteStart = "Msg_TutorialRouletteStart";

    /// <summary>A chip stack was tapped in the practice round. The game does not listen to it.</summary>
    public const string TutorialRouletteChip = "Msg_TutorialRouletteChip";

    /// <summary>A cell was tapped in the practice round. The game does not listen to it.</summary>
    public const string TutorialRouletteBet = "Msg_TutorialRouletteBet";

    /// <summary>The practice round has shown its ranking. The game does not listen to it.</summary>
    public const string TutorialRouletteFinish = "Msg_TutorialRouletteFinish";

    /// <summary>The roulette was closed during or after the practice round. The game does not listen to it.</summary>
    public const string TutorialRouletteClose = "Msg_TutorialRouletteClose";
}

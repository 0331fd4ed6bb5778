namespace Quarnel;

// Messages about the tutorial.
public static partial class Msg
{
    /// <summary>The action that the current step waits for has happened.</summary>
    public const string TutorialNext = "Msg_TutorialNext";

    /// <summary>The player has built enough areas for the new-function prompt.</summary>
    public const string TutorialBuildTwice = "Msg_TutorialBuildTwice";

    /// <summary>[task] Points out the task tip.</summary>
    public const string TutorialTaskTips = "Msg_TutorialTaskTips";
}

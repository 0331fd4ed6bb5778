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

    /// <summary>The area page, the build page or the warehouse starts to close during the tutorial.</summary>
    public const string TutorialCloseUI = "Msg_TutorialCloseUI";

    /// <summary>Any other page starts to close during the tutorial. The game does not listen to it.</summary>
    public const string TutorialCloseBuildUI = "Msg_TutorialCloseBuildUI";

    /// <summary>The action that the current step of an optional guide waits for has happened.</summary>
    public const string WeakTutorialNext = "Msg_WeakTutorialNext";

    /// <summary>A region's window has opened during the tutorial. The game never sends it.</summary>
    public const string TutorialOpenRegionUI = "Msg_TutorialOpenRegionUI";

    /// <summary>[guide id] Starts an optional guide.</summary>
    public const string TutorialWeak = "Msg_TutorialWeak";

    /// <summary>The forced tutorial has ended.</summary>
    public const string TutorialFinish = "Msg_TutorialFinish";

    /// <summary>An optional guide has ended.</summary>
    public const string TutorialFinish2 = "Msg_TutorialFinish2";
}

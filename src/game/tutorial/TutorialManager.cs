using Quarnel;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Tutorial;

/// <summary>The tutorial's global switches.</summary>
public sealed class TutorialManager : Singleton<TutorialManager>
{
    bool isEnabled, isRunning, isSpeedUpLesson;

    /// <summary>Enables all tutorials. Set by the launcher.</summary>
    public static bool EnableTutorial
    {
        get => Instance.isEnabled;
        set => Instance.isEnabled = value;
    }

    /// <summary>True while a tutorial is running or due.</summary>
    public static bool IsTutorial
    {
        get => Instance.isRunning;
        set => Instance.isRunning = value;
    }

    /// <summary>True during the speed-up lesson.</summary>
    public static bool IsSpeedUpTutorial
    {
        get => Instance.isSpeedUpLesson;
        set => Instance.isSpeedUpLesson = value;
    }

    /// <summary>
    /// With the tutorial off, reports it as finished. Until that chapter the server books no offline earnings and charges
    /// nothing for recipes.
    /// </summary>
    public static void FinishIfDisabled()
    {
        var chapter = GlobalDataManater.Instance.TutorialIndex;
        if (EnableTutorial || chapter >= GlobalDataManater.TutorialOver) return;
        SocketManager.instance.SendMsg([SocketMessage.Net_SaveToturial, $"{chapter}", $"{GlobalDataManater.TutorialOver}"]);
    }
}

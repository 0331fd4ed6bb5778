using Quarnel.Utils;

namespace Tutorial;

/// <summary>Whether players are guided through their first steps, and whether that is happening now.</summary>
public sealed class TutorialManager : Singleton<TutorialManager>
{
    bool isEnabled, isRunning, isSpeedUpLesson;

    /// <summary>The launcher's switch for all guides.</summary>
    public static bool EnableTutorial
    {
        get => Instance.isEnabled;
        set => Instance.isEnabled = value;
    }

    /// <summary>A guide runs or is due.</summary>
    public static bool IsTutorial
    {
        get => Instance.isRunning;
        set => Instance.isRunning = value;
    }

    /// <summary>The guide is at the lesson about speeding up.</summary>
    public static bool IsSpeedUpTutorial
    {
        get => Instance.isSpeedUpLesson;
        set => Instance.isSpeedUpLesson = value;
    }
}

using Tutorial;

namespace Quarnel;

/// <summary>The tutorial steps that people react to.</summary>
static class TutorialStep
{
    public static bool Is(NewTutorialType type) => NewTutorialManager.Instance?.CurTutorialType == type;

    /// <summary>Ends the current step if it is of this type.</summary>
    public static void Complete(NewTutorialType type)
    {
        if (Is(type)) Bus.Fire(Msg.TutorialNext);
    }
}

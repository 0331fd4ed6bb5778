using Quarnel.Engine;
using Tutorial;

namespace Quarnel;

/// <summary>The tutorial steps that people react to.</summary>
static class TutorialStep
{
    /// <summary>The running tutorial's current step, or null.</summary>
    public static ITutorialStep? Current => TutorialManager.IsTutorial ? World.Current.ServiceOrNull<ITutorialStep>() : null;

    public static bool Is(NewTutorialType type) => Current?.StepType == type;

    /// <summary>Ends the current step if it is of this type.</summary>
    public static void Complete(NewTutorialType type)
    {
        if (Is(type)) Bus.Fire(Msg.TutorialNext);
    }
}

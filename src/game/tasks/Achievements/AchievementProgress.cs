/*
 * Draws a group's progress as bars and one picture out of several, and plays a timed effect on
 * request. The effect is independent of the drawing: PlayStageUp does not change the stage.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A group's overall progress: two bars, and a picture that changes in stages.</summary>
public sealed class AchievementProgress : Component
{
    const float EffectSeconds = 2;

    public SceneObject[] bathPerson = [];
    public SceneObject levelUpEffTf = null!;
    public Image progressBarState = null!, quangProgressBar = null!;

    Routine? effectTimer;

    public int bathPersonIndex { get; private set; }

    public void OverallProgressUpdate(int finished, int total)
    {
        progressBarState.FillAmount = quangProgressBar.FillAmount = TaskViews.Fraction(finished, total);
        // With 3 stages and a total of 9, 3 finished gives 8 / 9 = 0 and 4 finished gives 11 / 9 =
        // 1.
        bathPersonIndex = AchievementDisplay.StageOf(finished, total, bathPerson.Length);
        foreach (var (stage, picture) in bathPerson.Index()) picture.SetActive(stage == bathPersonIndex);
    }

    public void PlayStageUp()
    {
        // A timer left from an earlier call would hide the restarted effect too soon.
        effectTimer?.Stop();
        levelUpEffTf.SetActive(false);
        levelUpEffTf.SetActive(true);
        effectTimer = After(EffectSeconds, () => levelUpEffTf.SetActive(false));
        Cues.Play("getStar");
    }

    /// <summary>
    /// Keeps an interrupted effect from still being active when the component is enabled again.
    /// </summary>
    protected override void OnDisable() => levelUpEffTf.SetActive(false);
}

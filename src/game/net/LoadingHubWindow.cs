using System.Collections;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Keeps the player from tapping while an answer is on its way. Most answers come at once, so its picture is seen only after a
/// moment.
/// </summary>
public sealed class LoadingHubWindow : Component
{
    const string Template = "LoadingHub";
    const float UnseenFor = 0.5f;

    /// <summary>What is seen of it.</summary>
    public SceneObject picture = null!;

    public static void Show() => (TopWindow.Find<LoadingHubWindow>(Template) ?? TopWindow.Open<LoadingHubWindow>(Template))?.Object.SetActive(true);

    public static void Hide() => TopWindow.Find<LoadingHubWindow>(Template)?.Object.SetActive(false);

    protected override void OnEnable()
    {
        picture.SetActive(false);
        StartRoutine(ShowLater());

        IEnumerator ShowLater()
        {
            yield return Wait.RealSeconds(UnseenFor);
            picture.SetActive(true);
        }
    }

    protected override void OnDisable() => StopRoutines();
}

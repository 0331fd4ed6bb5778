using Quarnel.Engine;

namespace Quarnel;

/// <summary>The countdown that stands in place of the rocket button during an automatic speed-up.</summary>
public sealed class AutomaticSpeedUp : Component
{
    public Label automaticJiaSuTime = null!;

    /// <summary>Speed lines over the production view.</summary>
    public SceneObject jiaShuEffect = null!;

    CountdownText countdown;

    public void Show(float secondsLeft, bool isCovered)
    {
        Object.SetActive(secondsLeft > 0);
        if (secondsLeft <= 0) return;
        jiaShuEffect.SetActive(!isCovered);
        countdown.Show(automaticJiaSuTime, secondsLeft);
    }
}

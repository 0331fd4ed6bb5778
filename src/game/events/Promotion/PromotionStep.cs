using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>One step of the promotion's ladder: a pillar whose height grows with the bonus.</summary>
public sealed class PromotionStep : Component
{
    const float MinHeight = 64, HeightPerStep = 28;

    public RectTransform pillar = null!;
    public Label percentageText = null!;
    public SceneObject reached = null!, current = null!;

    /// <param name="step">A row of "ActivityPromo".</param>
    /// <param name="ads">The number of ads watched today.</param>
    public void Show(RowData step, int ads)
    {
        var number = step.Int("id");
        pillar.Height = MinHeight + number * HeightPerStep;
        percentageText.Text = $"+{step.Int("value")}%";
        reached.SetActive(number <= ads);
        current.SetActive(number == ads);
    }
}

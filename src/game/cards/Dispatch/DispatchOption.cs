/*
 * Draws one duration choice and hands taps to its caller.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The button of one duration in the dispatch panel.</summary>
public sealed class DispatchOption : Component
{
    public Label timeText = null!;
    public SceneObject selection = null!;

    public void Show(DispatchReward option, bool isSelected, Action onSelect)
    {
        Object.Name = $"Time{Transform.SiblingIndex + 1}";
        // Dividing by 60.0 keeps fractions: 5400 seconds give 90 minutes, and 90 seconds give 1.5.
        timeText.Text = Format.Number(option.Time / 60.0);
        selection.SetActive(isSelected);
        Get<Button>()!.Clicked = onSelect;
    }
}

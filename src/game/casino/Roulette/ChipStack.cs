/*
 * Draws one of the piles of ChipTray, which calls CreatChip again for each change of gold or
 * choice; the call sets chips, colouring, label and selection mark anew.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A pile of equal chips. An empty pile shows one placeholder: faded if larger chips cover it, otherwise gray.</summary>
public sealed class ChipStack : Component
{
    public const string ChipTemplate = "RouletteChip";

    const int MaxChips = 10;
    const float ChipHeight = 13, LabelHeight = 59, PlaceholderAlpha = 0.6f;

    public RectTransform pile = null!;
    public SceneObject selection = null!;
    public Label amountText = null!;

    public Sprite? Chip { get; set; }

    public void CreatChip(long amount, long count, bool isAffordable, bool isChosen)
    {
        // One chip stays for an empty pile, and a high one stops at ten: a count of 0 draws 1, a
        // count of 37 draws 10.
        var shown = (int)Math.Clamp(count, 1, MaxChips);
        pile.ShowRows(Enumerable.Range(0, shown), (Image chip, int level) =>
        {
            chip.Sprite = Chip;
            chip.Rect.AnchoredPosition = new Vector2(0, level * ChipHeight);
        }, ChipTemplate);
        pile.Object.SetGray(!isAffordable);
        // With 5000 gold, the pile of 100 has count 0 but is affordable, so it fades; with 50 gold
        // it is gray at full alpha.
        pile.Object.GetOrAdd<CanvasGroup>().Alpha = count == 0 && isAffordable ? PlaceholderAlpha : 1;
        amountText.Text = FormulaHelper.ToUnitString(amount);
        // The label rides on the top chip: at 59 for one chip, at 59 + 2 × 13 = 85 for three.
        amountText.Rect.AnchoredPosition = new Vector2(0, LabelHeight + (shown - 1) * ChipHeight);
        selection.SetActive(isChosen);
    }
}

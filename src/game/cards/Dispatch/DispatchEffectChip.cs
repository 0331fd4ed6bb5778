/*
 * Fills a list with one chip per staff effect, pairing its icon with its text; team slots and
 * staff cards both draw their bonuses through it.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A staff member's bonus on a dispatch.</summary>
public sealed class DispatchEffectChip : Component
{
    public Image icon = null!;
    public Label effectText = null!;

    public static void ShowAll(Transform list, IEnumerable<StaffEffect> effects) =>
        list.ShowRows(effects, (DispatchEffectChip chip, StaffEffect effect) =>
        {
            chip.icon.ShowSprite(effect.Icon);
            chip.effectText.Text = effect.Text;
        });
}

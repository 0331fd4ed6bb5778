/*
 * Draws one staff member as a card to tap. Someone who is away stays visible but is grayed, marked
 * and not tappable.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A staff member whom the dispatch panel offers.</summary>
public sealed class DispatchStaffCard : Component
{
    public Image portrait = null!;
    public Label nameText = null!;
    public RectTransform stars = null!, effects = null!;
    public SceneObject noEffect = null!, awayMark = null!, selection = null!;

    /// <summary>
    /// The card keeps no state of its own: the caller decides what a tap does and must call Show
    /// again to move the selection mark.
    /// </summary>
    public void Show(StaffDispatchInformation person, bool isChosen, Action onTap)
    {
        Object.Name = $"Staff{person.StaffId}";
        portrait.ShowSprite(person.Member.Portrait);
        portrait.Object.SetGray(person.IsAway);
        nameText.Text = person.Member.Name;
        stars.ShowFirst(person.Member.starLv);
        DispatchEffectChip.ShowAll(effects, person.Effects);
        noEffect.SetActive(person.Effects.Count == 0);
        awayMark.SetActive(person.IsAway);
        selection.SetActive(isChosen);
        Get<Button>()!.Interactable = !person.IsAway;
        Get<Button>()!.Clicked = onTap;
    }
}

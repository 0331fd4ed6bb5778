using Quarnel.Engine;

namespace Quarnel;

/// <summary>One of the two places in a dispatch's team.</summary>
public sealed class DispatchSlot : Component
{
    public Image portrait = null!;
    public RectTransform effects = null!;
    public SceneObject emptyMark = null!;

    /// <param name="staffId">Null for an empty slot.</param>
    /// <param name="onRemove">Receives the staff id when a filled slot is tapped.</param>
    public void Show(int? staffId, Action<int>? onRemove = null)
    {
        emptyMark.SetActive(staffId == null);
        portrait.Object.SetActive(staffId != null);
        if (staffId is not { } id) return;

        var person = new StaffDispatchInformation(id);
        portrait.ShowSprite(person.Member.Portrait);
        portrait.Get<Button>()!.Clicked = () => onRemove?.Invoke(id);
        DispatchEffectChip.ShowAll(effects, person.Effects);
    }
}

using Quarnel.Engine;

namespace Quarnel;

/// <summary>A line of up to three prizes, each an icon with its amount.</summary>
public sealed class TaskPrizeSlots : Component
{
    /// <summary>The slots for cash, diamonds and a material.</summary>
    public SceneObject[] rewardTypeRt = [];
    public Image[] icons = [];
    public Label[] amounts = [];

    public void Show(IEnumerable<TaskPrize> prizes)
    {
        foreach (var slot in rewardTypeRt) slot.SetActive(false);
        foreach (var prize in prizes.Where(prize => Enum.IsDefined(prize.Type)))
        {
            var slot = prize.Type - RewardType.Money;
            rewardTypeRt[slot].SetActive(true);
            icons[slot].ShowSprite(prize.Icon);
            amounts[slot].Text = Format.Abbreviated(prize.Amount);
        }
    }
}

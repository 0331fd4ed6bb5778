/*
 * Fills the details of the order board from one order. OrderInterface calls
 * RefreshOrderInformation on each of its frequent refreshes, so a call rewrites all texts and
 * chips, but Bob leaves a running animation alone while the same icon is wanted.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The request, the rewards and the needed goods of the selected order.</summary>
public sealed class OrderDetails : Component
{
    const float BobHeight = 10;

    public Image narratorRoleIco = null!;
    public Label customerText = null!, dialogueTex = null!;
    public AmountChip greenBackTex = null!, diamondTex = null!, experienceTex = null!;
    public AmountChip[] materialRt = [];
    public Label[] haveMaterialRt = [];
    public RectTransform itemsRt = null!;

    RectTransform? findRt;
    Tween? curTween;

    /// <param name="wantedMaterial">The id of the reward whose icon bobs, or "".</param>
    public void RefreshOrderInformation(OrderInfo order, string wantedMaterial, Action<GoodsInfo> onNeedTap)
    {
        narratorRoleIco.ShowSprite(order.Cell("image"));
        customerText.Text = NameOf(order.Cell("string"));
        dialogueTex.Text = DescriptionOf(order.Cell("string"));
        ShowReward(greenBackTex, order.Row.Int("gold"));
        ShowReward(diamondTex, order.Row.Int("zuan"));
        ShowReward(experienceTex, OrderInfo.Experience);
        itemsRt.ShowRows(order.Needs, (OrderItem item, GoodsAmount need) => item.Show(need, () => onNeedTap(need.Goods)));

        var rewards = order.Rewards;
        // Chips and held labels are paired by index, so haveMaterialRt needs an entry for each
        // chip that gets a reward. Surplus chips are hidden.
        foreach (var (index, chip) in materialRt.Index())
        {
            chip.Object.SetActive(index < rewards.Length);
            if (index >= rewards.Length) continue;
            chip.Show(rewards[index].Goods.Icon, $"×{rewards[index].Count}");
            haveMaterialRt[index].Text = Format.Text("orderHeld", Format.Abbreviated(rewards[index].Goods.Held));
        }
        // Without a matching reward FindIndex gives -1, ElementAtOrDefault turns that into null,
        // and Bob then stops the animation.
        Bob(materialRt.ElementAtOrDefault(Array.FindIndex(rewards, reward => reward.Goods.Id == wantedMaterial))?.icon.Rect);
    }

    static void ShowReward(AmountChip chip, int amount)
    {
        chip.Object.SetActive(amount > 0);
        chip.amountText.Text = Format.Number(amount);
    }

    void Bob(RectTransform? icon)
    {
        // Restarting the tween on each refresh would keep throwing the icon back to the start of
        // its movement.
        if (icon == findRt) return;
        curTween?.Stop();
        // The stopped tween can leave the icon partway up, so it returns to its zero position
        // before the next one takes over.
        findRt?.AnchoredPosition = default;
        findRt = icon;
        curTween = icon == null ? null : Hud.MyPingPong(icon, icon.LocalPosition.Y + BobHeight);
    }
}

/*
 * Redraws all tiles from OnlineChest.All at the start, after a prize reply and on each
 * GiftChanged. A tap claims a chest that can be had now and otherwise opens the details page,
 * whose button leads to the same GetOnClick. Only an accepted request closes that page and
 * presents the awards.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The day's chests side by side. The shop hosts this row, which draws, claims and presents them by itself.</summary>
public sealed class OnlineChestRow : Component
{
    protected override void Start()
    {
        Bus.On(this, Msg.GetOnlinePrizeReturn, _ => Refresh());
        ServerMessages.Instance.Listen<GiftChanged>(this, (_, _) => Refresh());
        Refresh();
    }

    static void AlreadyReceivedReturn(OnlineChest chest)
    {
        Cues.PlayClip("vq2_zhizao_jianglizhanshi");
        var awards = chest.Awards.Select(award => (FindSprite(award.Icon), Format.Number(award.Amount)));
        Hud.BoxRewardCreate(FindSprite(chest.GetCurGiftBoxName), [.. awards], AutomaticCloseInitEffect);

        // Handed to the reward box as a callback. Only cash and diamonds fly to a counter; bulbs
        // and materials are shown in the box alone.
        void AutomaticCloseInitEffect()
        {
            if (chest.Cash > 0) Hud.CurrencyFlights.FlyToCounter(FlightCurrency.Cash);
            if (chest.Diamonds > 0) Hud.CurrencyFlights.FlyToCounter(FlightCurrency.Diamonds);
        }
    }

    void Refresh() => Transform.ShowRows(OnlineChest.All, (OnlinePrizeItem tile, OnlineChest chest) =>
        tile.Init(chest, onTap: () => ParticularsOnClick(chest)));

    void ParticularsOnClick(OnlineChest chest)
    {
        if (chest.IsGetGiftBoxState) GetOnClick(chest);
        else OnLineParticularsPage.OpenInit(chest, onClaim: () => GetOnClick(chest));
    }

    /// <summary>
    /// The details page is open only if the claim came from there, hence the null check.
    /// </summary>
    void GetOnClick(OnlineChest chest) => Requests.Send(this, chest.ClaimRequest, onAccepted: () =>
    {
        Windows.Find<OnLineParticularsPage>()?.Close();
        AlreadyReceivedReturn(chest);
    });
}

/*
 * Makes one visit to the market per call, and only while the current task is to build a site that
 * lacks materials. TryDo picks an affordable offer from the stock data first, then either buys it
 * or taps for new stock, and folds the HUD's tray again on the way out.
 */
using static Quarnel.GameContext;

namespace Quarnel.Play;

/// <summary>Buys the materials that the task's building site lacks, when the market sells them for cash.</summary>
sealed class Shopping(Persona persona) : Chore(persona)
{
    static IEnumerable<GoodsInfo> Missing =>
        from site in Sites
        where Goal == ((int)ConditionType.RegionAmount, site.id)
        from need in site.BuildMaterials
        where !need.IsHeld
        select need.Goods;

    public override bool TryDo()
    {
        if (!Missing.Any() || Player.curAlpsMallData.Find(mall => mall.sceneId == Player.m_mapId) is not { } stock) return false;
        var wanted = MallOffer.In(stock).FirstOrDefault(offer =>
            offer is { isSellOut: false, CostsDiamonds: false, IsAffordable: true } && Missing.Contains(offer.Goods));
        // With nothing suitable on sale, a visit is worthwhile only once the refresh countdown has
        // run out.
        if (wanted == null && stock.refreshTime > 0) return false;

        Navigator.ShowVenue();
        Navigator.SetTray(isOpen: true);
        Hands.Tap("SpecialShopButton");
        var market = Hands.Expect<SpecialShopInterface>();
        if (wanted == null) Hands.Tap(market.operationPartButton);
        else Buy(market, wanted);
        Navigator.ShowVenue();
        Navigator.SetTray(isOpen: false);
        return true;
    }

    void Buy(SpecialShopInterface market, MallOffer offer)
    {
        var tile = market.Object.GetAllBelow<SpecialShopItem>()[offer.Slot];
        while (!Hands.CanReach(tile) && market.pager.rightButton.Interactable) Hands.Tap(market.pager.rightButton);
        Hands.Tap(tile);
    }
}

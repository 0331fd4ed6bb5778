/*
 * Reads a slot's goods, count and price from its table row. In numbers the slots by their position
 * in haveId, and haveBoughtId marks sold slots by that same number.
 */
using Quarnel.Rules;

namespace Quarnel;

/// <summary>One slot of a mall.</summary>
/// <param name="Row">Its row of "SceneStore".</param>
public sealed record MallOffer(int Slot, RowData? Row, bool isSellOut)
{
    public GoodsInfo Goods => new(Row.Text("material"));

    public int Count => Row.Int("count");

    public bool CostsDiamonds => Row.Int("gold") == 0;

    /// <summary>
    /// A row with gold 0 and zuan 30 costs 30 diamonds.
    /// </summary>
    public int Price => Row.Int(CostsDiamonds ? "zuan" : "gold");

    public bool IsAffordable => Price <= (CostsDiamonds ? Player.m_diamondNum : Map.CashNum);

    public static IEnumerable<MallOffer> In(AlpsMallData mall) =>
        mall.haveId.Select((id, slot) => new MallOffer(slot, Tables.Row("SceneStore", id), mall.haveBoughtId.Contains(slot)));
}

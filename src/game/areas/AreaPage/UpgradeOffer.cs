using Quarnel.Rules;

namespace Quarnel;

public enum UpgradeState { Affordable, NeedsElectricity, NeedsDiamonds, NeedsCash, Complete }

/// <summary>The next level of a facility: what it costs, what it adds, and whether the player can have it now.</summary>
/// <param name="goodsUpData">The facility at its current level.</param>
public sealed record UpgradeOffer(AreaEmployeeAttribute Area, GoodsUpAttribute goodsUpData)
{
    /// <summary>The level on offer; at the maximum, the current one.</summary>
    public GoodsUpAttribute nextGoodsUpData => goodsUpData.GetNextGoodsUpData() ?? goodsUpData;

    public bool isDiamondUp => nextGoodsUpData.isDiamondGoods;

    /// <summary>What the server charges, after staff and card bonuses.</summary>
    public long nextUpCostVal => GlobalDataManater.Economy.UpgradePrice(Area.Region!, nextGoodsUpData.Step, Player);

    /// <summary>The price before bonuses.</summary>
    public long curupPrice => (long)nextGoodsUpData.upPrice;

    /// <summary>Whether bonuses lower the price.</summary>
    public bool isReducePrece => nextUpCostVal < curupPrice;

    /// <summary>The electricity that the facility uses now.</summary>
    public int curOxygenVal => goodsUpData.IsBought ? goodsUpData.consume : 0;

    public int addUpOxygenVal => nextGoodsUpData.consume - curOxygenVal;

    /// <summary>Earnings, electricity supply or seconds, by the facility's profit type.</summary>
    public double curEarnings => goodsUpData.IsBought ? YieldOf(goodsUpData) : 0;

    public double NextEarnings => YieldOf(nextGoodsUpData);

    public UpgradeState curStateVal
    {
        get
        {
            if (goodsUpData.IsMaxVal) return UpgradeState.Complete;
            if (!IsInPowerStation && addUpOxygenVal > Math.Max(0, Hud.GetResidueOxygenValue()))
                return UpgradeState.NeedsElectricity;
            if (isDiamondUp) return nextUpCostVal > Player.m_diamondNum ? UpgradeState.NeedsDiamonds : UpgradeState.Affordable;
            return nextUpCostVal > Map.CashNum ? UpgradeState.NeedsCash : UpgradeState.Affordable;
        }
    }

    /// <summary>Whether the upgrade button takes taps. An ad can make up missing cash, except in the power station.</summary>
    public bool isLevelUp =>
        curStateVal != UpgradeState.NeedsCash || (!IsInPowerStation && Hud.eventManager.IsMakeUpDifferenceHaveCount());

    public string[] Request => Map.IsActivityScene
        ? [SocketMessage.Net_activityUpgradeItem, goodsUpData.IsBought ? "2" : "1",
            $"{Map.ActivityID}", $"{Area.id}", $"{goodsUpData.facilitiesId}"]
        : [SocketMessage.Net_upgrade, $"{Area.id}", $"{goodsUpData.facilitiesId}"];

    bool IsInPowerStation => Area.areaName == AreaName.Power;

    double YieldOf(GoodsUpAttribute level) =>
        level.profitType == FacilityProfit.Earnings && Area.ShowsDailyIncome ? level.profit2 : level.profit;
}

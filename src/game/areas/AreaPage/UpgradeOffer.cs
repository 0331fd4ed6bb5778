using Quarnel.Rules;
using static Quarnel.AreaContext;

namespace Quarnel;

public enum UpgradeState { Affordable, NeedsElectricity, NeedsDiamonds, NeedsCash, Complete }

/// <summary>The next level of a facility: what it costs, what it adds, and whether the player can have it now.</summary>
public sealed record UpgradeOffer(AreaEmployeeAttribute Area, GoodsUpAttribute Current)
{
    /// <summary>The level on offer; at the maximum, the current one.</summary>
    public GoodsUpAttribute nextGoodsUpData => Current.Next ?? Current;

    /// <summary>What the server charges, after staff and card bonuses.</summary>
    public long nextUpCostVal => GlobalDataManater.Economy.UpgradePrice(Area.Region!, nextGoodsUpData.Step, Player);

    public long curupPrice => (long)nextGoodsUpData.upPrice;

    public int curOxygenVal => Current.IsBought ? Current.consume : 0;

    public int addUpOxygenVal => nextGoodsUpData.consume - curOxygenVal;

    /// <summary>Earnings, electricity supply or seconds, by the facility's profit type.</summary>
    public double curEarnings => Current.IsBought ? YieldOf(Current) : 0;

    public double NextYield => YieldOf(nextGoodsUpData);

    public UpgradeState curStateVal
    {
        get
        {
            if (Current.IsMaxVal) return UpgradeState.Complete;
            if (!IsInPowerStation && addUpOxygenVal > Math.Max(0, Hud.GetResidueOxygenValue()))
                return UpgradeState.NeedsElectricity;
            if (nextGoodsUpData.isDiamondGoods) return nextUpCostVal > Player.m_diamondNum ? UpgradeState.NeedsDiamonds : UpgradeState.Affordable;
            return nextUpCostVal > Map.CashNum ? UpgradeState.NeedsCash : UpgradeState.Affordable;
        }
    }

    /// <summary>Whether missing cash can be made up by an ad. The power station is excluded.</summary>
    public bool CanMakeUpDifference => !IsInPowerStation && Hud.eventManager.IsMakeUpDifferenceHaveCount();

    public string[] Request => Map.IsActivityScene
        ? [SocketMessage.Net_activityUpgradeItem, Current.IsBought ? "2" : "1",
            $"{Map.ActivityID}", $"{Area.id}", $"{Current.facilitiesId}"]
        : [SocketMessage.Net_upgrade, $"{Area.id}", $"{Current.facilitiesId}"];

    bool IsInPowerStation => Area.areaName == AreaEmployeeAttribute.PowerArea;

    double YieldOf(GoodsUpAttribute level) =>
        level.profitType == FacilityProfit.Earnings && Area.ShowsDailyIncome ? level.profit2 : level.profit;
}

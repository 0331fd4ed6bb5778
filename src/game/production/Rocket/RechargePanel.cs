/*
 * Shows how long an empty rocket takes to refill and what an instant refill costs, and sends the
 * recharge request once the player can pay. The price is worked out anew at each use and is 0 in
 * the forced tutorial.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Offers to refill the empty rocket for diamonds.</summary>
public sealed class RechargePanel : ProductionPanel
{
    public Label huifuText = null!, huifuZuanText = null!;
    public Button huifuZuanBtn = null!;

    static int Price => Player.IsForceTutorial ? 0 : GlobalDataManater.Economy.RechargePrice(Player.GetProductionAreaMaxLevel());

    public override void Refresh()
    {
        huifuText.Text = Format.Text("productSpeedUpText3", Format.Duration(Tables.Cost(CostRow.RocketRefillSeconds)));
        huifuZuanText.Text = Price == 0 ? Format.Text("kitchenFree") : Format.Number(Price);
    }

    public override void Dismiss()
    {
        base.Dismiss();
        AdvanceTutorial();
    }

    protected override void SetUp() => huifuZuanBtn.Clicked = Recharge;

    void Recharge()
    {
        // Leaves the panel open; RocketButton hides it when the recharge state arrives.
        if (CanPayDiamonds(Price)) Owner.Send(Owner.RaffleStatus.Fields(RaffleRequest.Recharge, RaffleStatus.TutorialFlag));
    }
}

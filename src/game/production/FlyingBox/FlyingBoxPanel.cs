/*
 * Shows the contents of the last "Flyingtreasure" row and claims them through a rewarded-ad
 * button. Opening the panel takes the box out of the air, and hiding it starts the delay for the
 * next box.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Lists what the flying box holds and claims it.</summary>
public sealed class FlyingBoxPanel : ProductionPanel
{
    const string OpenBox = "1";

    public Label diamondsText = null!, cashText = null!, energyText = null!;
    public RewardedAdButton GetBtnFlightBox = null!;

    public override void Open()
    {
        Owner.flyingBox.Disarm();
        base.Open();
    }

    public override void Hide()
    {
        // Hiding a panel that is not shown must not restart the delay, so this check precedes
        // base.Hide. A caller that wants no further box has to disarm after hiding, as FlyingBox
        // does.
        if (IsShown) Owner.flyingBox.FlightBoxBtnFuc(Tables.Cost(CostRow.NextFlyingBoxSeconds));
        base.Hide();
    }

    protected override void SetUp()
    {
        var contents = Tables.Rows("Flyingtreasure").LastOrDefault();
        diamondsText.Text = $"×{Format.Number(contents.Int("zuan"))}";
        cashText.Text = $"×{Format.Number(contents.Int("gold"))}";
        energyText.Text = $"×{Format.Number(contents.Int("energynumber"))}";
        GetBtnFlightBox.Bind(AdEventId.ProductFlyBox, Claim);
    }

    void Claim()
    {
        Dismiss();
        SocketManager.instance.Resend.Send(SocketMessage.Net_C_FlightBoxReward, OpenBox);
    }
}

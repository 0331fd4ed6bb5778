using Quarnel.Engine;

namespace Quarnel;

/// <summary>A bar that follows the player's energy.</summary>
public sealed class EnergyGauge : ProductionPart
{
    /// <summary>The fraction of the bar that fills or empties per second.</summary>
    const float FillSpeed = 0.75f;

    public Image fill = null!;
    public Label countText = null!;

    bool hasState;

    public override void Tick(float seconds)
    {
        var step = FillSpeed * seconds;
        fill.FillAmount += Math.Clamp(Owner.RaffleStatus.EnergyFraction - fill.FillAmount, -step, step);
    }

    protected override void SetUp() => Owner.RaffleStatus.Changed += Show;

    void Show()
    {
        countText.Text = Owner.RaffleStatus.EnergyText;
        if (!hasState) fill.FillAmount = Owner.RaffleStatus.EnergyFraction;
        hasState = true;
    }
}

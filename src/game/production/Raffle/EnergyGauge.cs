using Quarnel.Engine;

namespace Quarnel;

/// <summary>A bar that follows the player's energy.</summary>
public sealed class EnergyGauge : ProductionPart
{
    /// <summary>The fraction of the bar that fills or empties per second.</summary>
    const float FillSpeed = 0.75f;

    public Image RaffleJinDu_fill = null!;
    public Label RaffleJinDu_Text1 = null!;

    bool hasState;

    public override void Tick(float seconds)
    {
        var step = FillSpeed * seconds;
        RaffleJinDu_fill.FillAmount += Math.Clamp(Owner.RaffleStatus.EnergyFraction - RaffleJinDu_fill.FillAmount, -step, step);
    }

    protected override void SetUp() => Owner.RaffleStatus.Changed += Show;

    void Show()
    {
        RaffleJinDu_Text1.Text = Owner.RaffleStatus.EnergyText;
        if (!hasState) RaffleJinDu_fill.FillAmount = Owner.RaffleStatus.EnergyFraction;
        hasState = true;
    }
}

/*
 * Counts down the time of double earnings. Server states, ticks and the closing of the window all
 * go through DoubleEarningsFuc, which keeps the time, the flag on the currency flights and the
 * badge's visibility in step.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The countdown of double earnings, a prize of the wheel.</summary>
public sealed class DoubleEarningsBadge : ProductionPart
{
    public Label DoubleEarningsTime = null!;

    CountdownText countdown;

    public float SecondsLeft { get; private set; }

    public override void Tick(float seconds) => DoubleEarningsFuc(SecondsLeft - seconds);

    public override void OnWindowClosing() => DoubleEarningsFuc(0);

    protected override void SetUp() =>
        Owner.RaffleStatus.StateReceived += state => DoubleEarningsFuc(state.DoubleEarningsSeconds);

    void DoubleEarningsFuc(float secondsLeft)
    {
        // A tick can overshoot: 0.01 s less a step of 0.02 s becomes 0, which also turns the flag
        // and the badge off.
        SecondsLeft = Math.Max(0, secondsLeft);
        Hud.CurrencyFlights.IsEarningDouble = SecondsLeft > 0;
        Object.SetActive(SecondsLeft > 0);
        if (SecondsLeft > 0) countdown.Show(DoubleEarningsTime, SecondsLeft);
    }
}

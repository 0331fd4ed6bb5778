using Quarnel.Engine;

namespace Quarnel;

/// <summary>Shows cash, diamonds, gold, electricity and the daily earnings.</summary>
public sealed class CounterBar : HudWidget, ILateUpdate
{
    public const string NormalColor = "ffffff", WarningColor = "ff8827";

    public const string GainColor = "5EFF44", LossColor = "FE5252";

    /// <summary>The share of the electricity capacity from which the readout warns.</summary>
    const double HighLoad = 0.9;

    public Label greenBackSumText = null!, diamondSumText = null!, goldText = null!, oxygenText = null!;
    public RectTransform cashIco = null!, diamondIco = null!, goldIco = null!, electricityIcoRt = null!;
    public SceneObject effectUpRt = null!;

    double shownCash = double.NaN, shownDiamonds = double.NaN, shownEarnings = double.NaN;
    int shownGold = -1;
    (int Used, int Capacity) shownElectricity = (-1, -1);

    /// <summary>
    /// The HUD's number format: grouped from 10 upwards, with at most one decimal, and none in earnings from 1,000.
    /// </summary>
    public static string Text(double value, bool isDayEarnings = false) =>
        Format.Number(value, value < 10 ? "0.#" : isDayEarnings && value >= 1000 ? "0,0" : "0,0.#");

    public static string ElectricityText(int used, int capacity) =>
        $"{Format.Colored($"{used}", used < (int)(capacity * HighLoad) ? NormalColor : WarningColor)}/{capacity}";

    public static string EarningsText(double value) =>
        Format.Colored(Text(value, isDayEarnings: true) + LocalizationManager.GetUIText("everyDayText"),
            value < 0 ? LossColor : GainColor);

    /// <summary>Makes rewards fly to other counters, on a map whose own HUD hides these.</summary>
    public void SetFlightTargets(RectTransform cash, RectTransform diamonds, RectTransform gold) =>
        (cashIco, diamondIco, goldIco) = (cash, diamonds, gold);

    public override void Refresh()
    {
        if (Changes(ref shownGold, Player.m_goldNum)) goldText.Text = $"{Player.m_goldNum}";
        if (!Changes(ref shownElectricity, (Map.OxygenNum, Map.MaxOxygenNum))) return;
        oxygenText.Text = ElectricityText(Map.OxygenNum, Map.MaxOxygenNum);
    }

    public void LateUpdate()
    {
        var counters = Hud.Counters;
        if (Changes(ref shownCash, counters.Cash)) greenBackSumText.Text = Text(shownCash);
        if (Changes(ref shownDiamonds, counters.Diamonds)) diamondSumText.Text = $"{(long)shownDiamonds}";
        if (Changes(ref shownEarnings, counters.DayEarnings)) View.hourlyEarningsText.Text = EarningsText(shownEarnings);
        effectUpRt.SetActive(counters.IsCashRising);
    }
}

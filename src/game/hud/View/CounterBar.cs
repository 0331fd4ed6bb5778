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
    public SceneObject[] plusSigns = [];

    double curGreenBackSum = double.NaN, curDiamondSum = double.NaN, shownEarnings = double.NaN;
    int curGlodSum = -1;
    (int Used, int Capacity) shownElectricity = (-1, -1);

    /// <summary>
    /// The HUD's number format: grouped from 10 upwards, with at most one decimal, and none in earnings from 1,000.
    /// </summary>
    public static string Text(double value, bool isDayEarnings = false) =>
        Format.Number(value, value < 10 ? "0.#" : isDayEarnings && value >= 1000 ? "0,0" : "0,0.#");

    public static string ElectricityText(int used, int capacity) =>
        $"{Format.Colored($"{used}", used < (int)(capacity * HighLoad) ? NormalColor : WarningColor)}/{capacity}";

    public static string EarningsText(double value) =>
        Format.Colored(Text(value, isDayEarnings: true) + Format.Text("everyDayText"),
            value < 0 ? LossColor : GainColor);

    /// <summary>Makes rewards fly to other counters, on a map whose own HUD hides these.</summary>
    public void SetFlightTargets(RectTransform cash, RectTransform diamonds, RectTransform gold) =>
        (cashIco, diamondIco, goldIco) = (cash, diamonds, gold);

    public override void Refresh()
    {
        if (Changes(ref curGlodSum, Player.m_goldNum)) goldText.Text = $"{Player.m_goldNum}";
        SetOxygenTextUpdate(Map.OxygenNum, Map.MaxOxygenNum);
    }

    public void LateUpdate()
    {
        var counters = Hud.Counters;
        if (Changes(ref curGreenBackSum, counters.Cash)) greenBackSumText.Text = Text(curGreenBackSum);
        if (Changes(ref curDiamondSum, counters.Diamonds)) diamondSumText.Text = $"{(long)curDiamondSum}";
        SetDayEarnings(counters.DayEarnings);
        effectUpRt.SetActive(counters.IsCashRising);
    }

    void SetOxygenTextUpdate(int curOxygenVal, int oxygenMaxSum)
    {
        if (Changes(ref shownElectricity, (curOxygenVal, oxygenMaxSum)))
            oxygenText.Text = ElectricityText(curOxygenVal, oxygenMaxSum);
    }

    void SetDayEarnings(double value)
    {
        if (Changes(ref shownEarnings, value)) View.hourlyEarningsText.Text = EarningsText(value);
    }
}

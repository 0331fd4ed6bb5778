using System.Collections;
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Counts a rise of the daily earnings into the old figure, then flies into the HUD's earnings counter.</summary>
public sealed class EarningsChange : Component
{
    const float StepSeconds = 0.3f, ReadSeconds = 0.4f, CountSeconds = 0.5f, SettleSeconds = 1.2f;

    /// <summary>Smaller rises are not announced.</summary>
    const float MinRise = 1;

    public RectTransform rectTf = null!;
    public Label NowEarningsText = null!, AddEarningsText = null!;

    /// <summary>The daily earnings before the rise.</summary>
    public float NowEarnings { get; set; }

    public float AddEarnings { get; set; }

    static Vector2 CounterCenter => Hud.uiMainInterface.hourlyEarningsText.Rect.Center;

    protected override void Start() => StartRoutine(Announce());

    static string Figure(double value) => CounterBar.Text(Math.Truncate(value), isDayEarnings: true);

    static string PerDay(double value) => Figure(value) + Format.Text("everyDayText");

    static RectTransform? TitleOf(Window window) =>
        window.Object.GetAllBelow<Image>().FindLast(image => image.Name == "Ribbon")?.Rect;

    IEnumerator Announce()
    {
        yield return StepSeconds;
        if (AddEarnings > MinRise)
        {
            AvoidWindows();
            ShowCounted(0);
            rectTf.Object.SetActive(true);
            yield return ReadSeconds;
            Tweens.Start(this, CountSeconds, ShowCounted).Ease(Eases.Linear).OnComplete(Settle);
            yield return CountSeconds + SettleSeconds;
            FlyToHud();
            yield return StepSeconds;
            Bus.Fire(Msg.EarningsChangeFinish, NowEarnings, NowEarnings + AddEarnings);
        }
        ModelManager.Instance.StartChangeEarnings = true;
        Object.Destroy();
    }

    /// <summary>
    /// At its usual place the label would cover a window or the upgraded facility. It moves onto the HUD's earnings counter, or
    /// higher if a tall window has its title there.
    /// </summary>
    void AvoidWindows()
    {
        if (Windows.All.LastOrDefault() is not { } front) return;
        var y = CounterCenter.Y;
        if (TitleOf(front) is { } title) y = Math.Max(y, title.Center.Y + (title.Height + rectTf.Height) / 2);
        Transform.Position = new Vector3(0, y, 0);
    }

    void ShowCounted(float fraction)
    {
        NowEarningsText.Text = PerDay(NowEarnings + (double)AddEarnings * fraction);
        AddEarningsText.Text = "+" + PerDay((double)AddEarnings * (1 - fraction));
    }

    void Settle()
    {
        AddEarningsText.Object.SetActive(false);
        NowEarningsText.Text = Figure((double)NowEarnings + AddEarnings);
        NowEarningsText.Transform.MoveLocalY(0, CountSeconds).Ease(Eases.OutBack);
        Hud.UiFlourishEffectAnimInit(rectTf, Vector2.Zero);
    }

    void FlyToHud()
    {
        Hud.CurrencyFlights.Fly(FlightCurrency.Cash, rectTf.Position, new Vector3(CounterCenter, 0), isGreenBackUp: false);
        rectTf.ScaleTo(0, StepSeconds).Ease(Eases.InQuad);
    }
}

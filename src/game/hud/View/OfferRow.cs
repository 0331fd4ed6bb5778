using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The row of offers under the counters, with the countdowns of the newcomer's gift and of doubled earnings.</summary>
public sealed class OfferRow : HudWidget
{
    const float ShakeIntervalSeconds = 10, ShakeSeconds = 1, ShakeDegrees = 10;
    const int SecondsPerHour = 3600;

    public Button rapidChangeButton = null!;
    public SceneObject newComerGiftBagShow = null!;
    public RectTransform bufRtTf = null!;
    public Label giftTimeText = null!, bufTimeText = null!;

    int shownGiftSeconds, buffSecondTime;

    /// <summary>
    /// "59:59" below an hour, otherwise "1h 29m", which fits the label and does not read as minutes and seconds.
    /// </summary>
    public static string BuffTimeText(int seconds) =>
        seconds < SecondsPerHour ? Format.Countdown(seconds) : Format.Duration(seconds);

    public override void SetUp() => Tweens.Sequence(this).Wait(ShakeIntervalSeconds - 2 * ShakeSeconds)
        .Append(rapidChangeButton.Transform.PunchAngles(new Vector3(0, 0, ShakeDegrees), ShakeSeconds).Loops(2))
        .Loops(Tween.Forever);

    public override void Refresh()
    {
        NewComerGiftBagUpdate();
        EarningsBuffUpdate();
    }

    void NewComerGiftBagUpdate()
    {
        var giftSeconds = Windows.Find<NewComerGiftBag>() == null ? Player.Time_NewComerGiftBag : 0;
        newComerGiftBagShow.SetActive(giftSeconds > 0);
        if (Changes(ref shownGiftSeconds, giftSeconds)) giftTimeText.Text = Format.Countdown(giftSeconds);
    }

    void EarningsBuffUpdate()
    {
        var buffSeconds = Map.ADDoubleBuffData.Id.ToInt() > 0 ? (int)Map.ADDoubleBuffData.Seconds : 0;
        bufRtTf.Object.SetActive(buffSeconds > 0);
        if (Changes(ref buffSecondTime, buffSeconds)) bufTimeText.Text = BuffTimeText(buffSeconds);
    }
}

using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Shows the bonus of the running sales promotion on its button, over a bar of the time left.</summary>
public sealed class PromotionGauge : HudWidget
{
    const float FullSeconds = 3600;

    public Image salesPromotionTimeFill = null!;
    public Label salesPromotionText = null!;

    int shownPercent = -1;

    public override void Refresh()
    {
        var secondsLeft = Player.PromotionRemainTime;
        var percent = secondsLeft > 0 ? Tables.Row("ActivityPromo", Player.PromotionTimes).Int("value") : 0;
        if (Changes(ref shownPercent, percent)) salesPromotionText.Text = $"+{percent}%";
        salesPromotionTimeFill.FillAmount = secondsLeft / FullSeconds;
    }
}

using Quarnel.Engine;

namespace Quarnel;

/// <summary>A warm light under the HUD that hides the cut between the venue and the production view.</summary>
public static class ViewCurtain
{
    const float FadeInSeconds = 0.35f, FadeOutSeconds = 0.4f;

    /// <summary>Fades in so as to cover the view at the cut, and out again after it.</summary>
    public static void HideCut(float inSeconds)
    {
        if (ServiceUpManage.instance is not { } hud) return;
        if (Templates.Create(nameof(ViewCurtain), hud.Transform) is not { } curtain) return;
        var group = curtain.Get<CanvasGroup>()!;
        var fadeIn = Math.Min(FadeInSeconds, inSeconds);
        group.Alpha = fadeIn > 0 ? 0 : 1;
        Tweens.Sequence(curtain).Wait(inSeconds - fadeIn)
            .Append(group.FadeTo(1, fadeIn).Ease(Eases.InOutSine))
            .Append(group.FadeTo(0, FadeOutSeconds).Ease(Eases.InOutSine))
            .Unscaled().OnComplete(curtain.Destroy);
    }
}

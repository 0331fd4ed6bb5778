/*
 * Plays a three-second countdown in place of an ad and reports the outcome to the host bridge.
 * Each way out, whether the countdown, the buttons or a dismissal, ends in Finish, which lets only
 * the first one answer.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Stands in for a rewarded video. Every request gets exactly one answer.</summary>
public sealed class AdDialog : Window
{
    const float Seconds = 3;
    const string Network = "desktop";

    public Label placementText = null!, countdownText = null!;
    public Image progress = null!;
    public SceneObject placementChip = null!;
    public Transform scenery = null!;
    public Button closeEarlyButton = null!, noAdButton = null!;

    string placement = "";

    public static void Show(string placement)
    {
        // If the dialog cannot open, the request is answered here, as closed early.
        if (Windows.OpenOnTop<AdDialog>(dialog => dialog.placement = placement) == null) Report(AdState.ClosedEarly);
    }

    protected override void OnOpen()
    {
        placementText.Text = placement;
        placementChip.SetActive(placement != "" && World.Service<ClientSettings>().Tester);
        closeEarlyButton.Clicked = Dismiss;
        noAdButton.Clicked = () => Finish(AdState.NotShown, "#1");
        ShowProgress(0);
        // Unscaled time keeps the countdown running even if the game's time is slowed or stopped.
        Tweens.Start(this, Seconds, ShowProgress).Ease(Eases.Linear).Unscaled().OnComplete(() => Finish(AdState.Rewarded));
    }

    protected override void OnDismiss() => Finish(AdState.ClosedEarly);

    static void Report(int state, string suffix = "") =>
        World.Current.Service<HostBridge>().Receive(HostCallback.Ad, $"{state}#{Network}{suffix}");

    void ShowProgress(float fraction)
    {
        const float Pan = 60;
        progress.FillAmount = fraction;
        // Rounds up, so the text starts at 3, still reads 2 at the halfway point (1.5 seconds
        // left) and reaches 0 only at the end.
        countdownText.Text = $"{MathF.Ceiling(Seconds * (1 - fraction))}";
        scenery.LocalPosition = scenery.LocalPosition with { X = Pan * (0.5f - fraction) };
    }

    void Finish(int state, string suffix = "")
    {
        // Closing first makes a later call stop here, so no second answer is sent.
        if (!IsOpen) return;
        Close();
        Report(state, suffix);
    }
}

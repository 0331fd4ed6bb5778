/*
 * Shows each non-empty tip from the bus in a single window, which is opened at the first tip and
 * reused, so that a new tip replaces the one on screen.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Briefly shows a tip as one line of text that rises above all windows.</summary>
public sealed class TextTips : Component, IMsgReceiver
{
    const float Rise = 100, MoveSeconds = 0.5f, StaySeconds = 1;

    Tween? fades;
    Label? m_debugText;

    public bool OnMsgHandler(string msgName, object[] args)
    {
        if (args is [string { Length: > 0 } text, ..]) Show(text);
        return false;
    }

    protected override void Awake()
    {
        World.Scenes.Keep(Object);
        Bus.Subscribe(this, Msg.Tips);
    }

    void Show(string text)
    {
        if (!m_debugText.IsAlive()) m_debugText = TopWindow.Open("Text_tips")?.GetBelow<Label>();
        if (m_debugText is not { } label) return;
        // The running sequence must stop first, or its fade-out and completion would hide the new
        // tip.
        fades?.Stop();
        label.Text = text;
        var group = label.Object.GetAbove<CanvasGroup>()!;
        group.Transform.LocalPosition = default;
        group.Object.SetActive(true);
        // A full run takes 2 seconds: 0.5 rising while fading in, 1 at rest and 0.5 fading out.
        fades = Tweens.Sequence(group)
            .Append(group.Transform.MoveLocalY(Rise, MoveSeconds))
            .Join(group.FadeTo(1, MoveSeconds))
            .Wait(StaySeconds)
            .Append(group.FadeTo(0, MoveSeconds))
            .OnComplete(() => group.Object.SetActive(false))
            .Unscaled();
    }
}

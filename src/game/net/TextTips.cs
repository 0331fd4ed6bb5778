using Quarnel.Engine;

namespace Quarnel;

/// <summary>Shows a tip, or a warning of the server, for a moment: one line that rises over everything else.</summary>
public sealed class TextTips : Component, IMsgReceiver
{
    const float Rise = 100, MoveTime = 0.5f, StayTime = 1;

    readonly List<Tween> tweens = [];
    Label? m_debugText;

    public bool OnMsgHandler(string msgName, object[] args)
    {
        if (args is [string { Length: > 0 } text, ..]) Show(text);
        return false;
    }

    protected override void Awake()
    {
        World.Scenes.Keep(Object);
        Bus.Subscribe(this, "Msg_Tips", "Msg_WarningTips");
    }

    protected override void OnDestroy() => MsgDispatcher.GetInstance().UnSubscribe(this);

    void Show(string text)
    {
        if (!m_debugText.IsAlive()) m_debugText = TopWindow.Open("Text_tips")?.GetBelow<Label>();
        if (m_debugText is not { } line) return;
        foreach (var running in tweens) running.Stop();
        line.Text = text;
        var paper = line.Object.GetAbove<CanvasGroup>()!;
        var place = paper.Transform;
        paper.Object.SetActive(true);
        tweens.Clear();
        tweens.Add(place.MoveLocalY(Rise, MoveTime).Unscaled());
        tweens.Add(paper.FadeTo(1, MoveTime).Unscaled().OnComplete(() =>
            tweens.Add(paper.FadeTo(0, MoveTime).Delay(StayTime).Unscaled().OnComplete(() =>
            {
                place.LocalPosition = default;
                paper.Object.SetActive(false);
            }))));
    }
}

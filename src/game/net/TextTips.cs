using Quarnel.Engine;

namespace Quarnel;

/// <summary>Briefly shows a tip or a server warning as one line of text that rises above all windows.</summary>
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
        Bus.Subscribe(this, Msg.Tips, Msg.WarningTips);
    }

    protected override void OnDestroy() => MsgDispatcher.GetInstance().UnSubscribe(this);

    void Show(string text)
    {
        if (!m_debugText.IsAlive()) m_debugText = TopWindow.Open("Text_tips")?.GetBelow<Label>();
        if (m_debugText is not { } label) return;
        foreach (var running in tweens) running.Stop();
        label.Text = text;
        var group = label.Object.GetAbove<CanvasGroup>()!;
        var transform = group.Transform;
        group.Object.SetActive(true);
        tweens.Clear();
        tweens.Add(transform.MoveLocalY(Rise, MoveTime).Unscaled());
        tweens.Add(group.FadeTo(1, MoveTime).Unscaled().OnComplete(() =>
            tweens.Add(group.FadeTo(0, MoveTime).Delay(StayTime).Unscaled().OnComplete(() =>
            {
                transform.LocalPosition = default;
                group.Object.SetActive(false);
            }))));
    }
}

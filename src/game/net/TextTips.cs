using Quarnel.Engine;

namespace Quarnel;

/// <summary>Shows the text of "Msg_Tips" for a moment: one line that rises over everything else.</summary>
public sealed class TextTips : Component, IMsgReceiver
{
    const string Message = "Msg_Tips";
    const float Rise = 100, MoveTime = 0.5f, StayTime = 1;

    readonly List<Tween> tweens = [];
    Label? m_debugText;

    public bool OnMsgHandler(string msgName, object[] args)
    {
        if (msgName == Message && args is [string { Length: > 0 } text, ..]) Show(text);
        return false;
    }

    protected override void Awake()
    {
        World.Scenes.Keep(Object);
        MsgDispatcher.GetInstance().Subscribe(Message, this);
    }

    protected override void OnDestroy() => MsgDispatcher.GetInstance().UnSubscribe(Message, this);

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

using Quarnel;
using Quarnel.Engine;

namespace Tutorial;

/// <summary>The speech box of the hint window, in which the manager comments on a hint. The game never shows it.</summary>
public sealed class Dialog : Component
{
    public SpeechBox box = null!;

    public void Show(string textStr)
    {
        box.speakerName.Text = Format.Text("manager");
        box.Say(textStr, onTyped: () => SetClick(true));
    }

    public void SetClick(bool enable) => box.ShowButton(enable);

    public void Hide(Action? callback = null) => box.Close(callback);

    public Label GetText() => box.text;
}

using Quarnel.Engine;

namespace Quarnel;

/// <summary>Sets the label on the same object to a localised text, which may contain a placeholder.</summary>
public sealed class LoadGameLanguage : Component
{
    string content = "";

    public string Key { get; set; } = "";

    /// <summary>Looks up and shows the text on the first call.</summary>
    public void RegainGetting()
    {
        if (content != "") return;
        content = LocalizationManager.GetUIText(Key);
        Show(content);
    }

    /// <summary>Shows the text with every "|" replaced by the value.</summary>
    public void Replace(string value)
    {
        RegainGetting();
        Show(content.Replace("|", value));
    }

    protected override void Start() => RegainGetting();

    void Show(string text)
    {
        if (Get<Label>() is { } label) label.Text = text;
    }
}

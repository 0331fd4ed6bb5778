using Quarnel.Engine;

namespace Quarnel;

/// <summary>Gives the label beside it a text of the player's language, with a place in it for a value.</summary>
public sealed class LoadGameLanguage : Component
{
    string content = "";

    /// <summary>The name of the text.</summary>
    public string Key { get; set; } = "";

    /// <summary>Looks the text up and shows it, unless that has been done.</summary>
    public void RegainGetting()
    {
        if (content == "") Show(content = LocalizationManager.GetUIText(Key));
    }

    /// <summary>Shows the text with the value in place of every "|".</summary>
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

using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Says something that the player has to answer before the game goes on.</summary>
public sealed class MessageBox : Component
{
    const string Template = "MessageBox";

    public Image picture = null!;
    public Label messageText = null!;
    public Button yesButton = null!, noButton = null!;

    /// <summary>Shows a box, in place of the one that is open. Its texts are names in the table of window texts.</summary>
    /// <param name="picture">The name of the picture on its upper edge.</param>
    /// <param name="no">The second answer, when there is one.</param>
    public static void Show(string picture, string message, string yes, Action onYes, string? no = null, Action? onNo = null)
    {
        TopWindow.Find<MessageBox>(Template)?.Object.Destroy();
        if (TopWindow.Open<MessageBox>(Template) is not { } box) return;
        box.picture.Sprite = AssetManager.Instance.Find<Sprite>(picture);
        box.messageText.Text = LocalizationManager.GetUIText(message);
        box.Set(box.yesButton, yes, onYes);
        box.noButton.Object.SetActive(no != null);
        if (no != null) box.Set(box.noButton, no, onNo);
    }

    void Set(Button button, string text, Action? step)
    {
        button.Get<Label>()!.Text = LocalizationManager.GetUIText(text);
        button.Clicked = () =>
        {
            AudioMannager.Instance.ButtonClick();
            Object.Destroy();
            step?.Invoke();
        };
    }
}

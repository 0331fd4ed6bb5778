using Quarnel.Engine;

namespace Quarnel;

/// <summary>A modal message that the player must answer.</summary>
public sealed class MessageBox : Window
{
    public Image picture = null!;
    public Label messageText = null!;
    public Button yesButton = null!, noButton = null!;

    /// <summary>Shows a message box, replacing any open one. The texts are UI text keys.</summary>
    /// <param name="picture">The name of the sprite on its top edge.</param>
    /// <param name="no">The optional second button.</param>
    public static void Show(string picture, string message, string yes, Action onYes, string? no = null, Action? onNo = null)
    {
        Windows.Find<MessageBox>()?.Close();
        if (Windows.OpenOnTop<MessageBox>() is not { } box) return;
        box.picture.ShowSprite(picture);
        box.messageText.Text = LocalizationManager.GetUIText(message);
        box.SetUpButton(box.yesButton, yes, onYes);
        box.noButton.Object.SetActive(no != null);
        if (no != null) box.SetUpButton(box.noButton, no, onNo);
    }

    /// <summary>No animation, because another message often follows at once.</summary>
    protected override void AnimateOut() => Object.Destroy();

    void SetUpButton(Button button, string text, Action? onClick)
    {
        button.Get<Label>()!.Text = LocalizationManager.GetUIText(text);
        button.Clicked = () =>
        {
            Close();
            onClick?.Invoke();
        };
    }
}

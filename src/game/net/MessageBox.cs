using Quarnel.Engine;

namespace Quarnel;

/// <summary>Says something that the player has to answer before the game goes on.</summary>
public sealed class MessageBox : Component
{
    const string Template = "MessageBox";

    public Label messageText = null!;
    public Button yesButton = null!, noButton = null!;

    /// <summary>Shows a box, in place of the one that is open. Its texts are names in the table of window texts.</summary>
    /// <param name="no">The second answer, when there is one.</param>
    public static void Show(string message, string yes, Action onYes, string? no = null, Action? onNo = null)
    {
        TopWindow.Find<MessageBox>(Template)?.Object.Destroy();
        TopWindow.Open<MessageBox>(Template)?.Fill(message, yes, onYes, no, onNo);
    }

    void Fill(string message, string yes, Action onYes, string? no, Action? onNo)
    {
        messageText.Text = LocalizationManager.GetUIText(message);
        Set(yesButton, yes, onYes);
        noButton.Object.SetActive(no != null);
        if (no != null) Set(noButton, no, onNo);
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

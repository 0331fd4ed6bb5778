using Quarnel.Engine;

namespace Quarnel;

/// <summary>Shows the terms of use or the privacy notice. Its UI texts are its name plus "Title" and "Body".</summary>
public sealed class DocumentDialog : Window
{
    public Label titleText = null!, bodyText = null!;

    public static void Show(string document) => Windows.OpenOnTop<DocumentDialog>(dialog =>
    {
        dialog.titleText.Text = LocalizationManager.GetUIText(document + "Title");
        dialog.bodyText.Text = LocalizationManager.GetUIText(document + "Body");
    });
}

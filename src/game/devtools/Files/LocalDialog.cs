/*
 * Lists the given files as rows and passes the clicked one to the caller's callback.
 * GetOpenFileName opens the window and fills it through Show, which gives each row a click action
 * that closes the dialog and then reports the file.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Lets the developer choose a file of the <see cref="StageFolder"/>.</summary>
public sealed class LocalDialog : Window
{
    public Label titleText = null!;
    public RectTransform list = null!;
    public SceneObject emptyText = null!;

    /// <param name="title">The name of a text.</param>
    /// <param name="onChosen">Does not run if the dialog is cancelled.</param>
    public static void GetOpenFileName(
        Transform canvas, string title, IEnumerable<StageFile> files, Action<StageFile> onChosen) =>
        Windows.Open<LocalDialog>(dialog => dialog.Show(title, files, onChosen), parent: canvas);

    void Show(string title, IEnumerable<StageFile> files, Action<StageFile> onChosen)
    {
        titleText.Text = Format.Text(title);
        var rows = list.ShowRows(files, (LocalDialogRow row, StageFile file) => row.Show(file, () =>
        {
            // Close comes first, so onChosen runs when the dialog has already been told to go.
            Close();
            onChosen(file);
        }));
        emptyText.SetActive(rows.Count == 0);
    }
}

public sealed class LocalDialogRow : Component
{
    public Label nameText = null!, originText = null!;

    public void Show(StageFile file, Action onChosen)
    {
        // A null Path marks a template: "Map1" becomes "Map1Template", which tells its row from
        // that of a saved "Map1".
        Object.Name = file.Path == null ? file.Name + "Template" : file.Name;
        nameText.Text = file.Path == null ? file.Name : Path.GetFileName(file.Path);
        originText.Text = file.Path == null
            ? Format.Text("editorFromTemplate")
            : Format.Text("editorSavedAt", $"{File.GetLastWriteTime(file.Path):yyyy-MM-dd HH:mm}");
        Get<Button>()!.Clicked = onChosen;
    }
}

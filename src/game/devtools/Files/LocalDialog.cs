using Quarnel.Engine;

namespace Quarnel;

/// <summary>Lets the developer choose a file of the <see cref="StageFolder"/>.</summary>
public sealed class LocalDialog : Window
{
    public RectTransform list = null!;

    /// <param name="onChosen">Receives the file's path. Does not run if the dialog is cancelled.</param>
    public static void GetOpenFileName(Transform canvas, string pattern, Action<string> onChosen) =>
        Windows.Open<LocalDialog>(dialog => dialog.Show(Directory.GetFiles(StageFolder.Folder, pattern), onChosen), parent: canvas);

    void Show(string[] files, Action<string> onChosen) => list.ShowRows(files.Order(), (Button row, string file) =>
    {
        row.Object.Name = row.Get<Label>()!.Text = Path.GetFileNameWithoutExtension(file);
        row.Clicked = () =>
        {
            Close();
            LogUtil_qbt.LogInfo("打开的文件路径：" + file);
            onChosen(file);
        };
    }, "LocalDialogRow");
}

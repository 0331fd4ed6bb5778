/*
 * Rewrites the labels every frame from the state that ControlllManager holds, so nothing has to
 * report a changed selection, cell or mode. Brief messages take another path: Inform and Warn
 * format a named text and pass it to Show, which starts a countdown that the same frame pass turns
 * into a fade.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The editor's feedback: the selection, the cell under the pointer, the keys of the mode, and brief messages.</summary>
public sealed class EditorStatus : Component, ILateUpdate
{
    /// <summary>
    /// A message stays opaque for the first 3.6 of its 4 seconds, then fades: with 0.2 seconds
    /// left, its alpha is 0.2 / 0.4 = 0.5.
    /// </summary>
    const float MessageSeconds = 4, FadeSeconds = 0.4f;

    public Label selectionText = null!, cellText = null!, messageText = null!;
    public CanvasGroup message = null!;
    public SceneObject itemKeys = null!, regionKeys = null!;
    public Skin? doneSkin, warningSkin;

    /// <summary>
    /// Keeps falling below 0 once a message is over; the clamp in LateUpdate then holds the alpha
    /// at 0 until Show refills it.
    /// </summary>
    float messageSecondsLeft;

    /// <param name="text">The name of a text.</param>
    public void Inform(string text, params object[] values) => Show(Format.Text(text, values), doneSkin);

    /// <inheritdoc cref="Inform"/>
    public void Warn(string text, params object[] values) => Show(Format.Text(text, values), warningSkin);

    public void LateUpdate()
    {
        var editor = ControlllManager.Instance;
        cellText.Text = editor.PointedFloor is { } cell ? Format.Text("editorCell", cell.X, cell.Z, $"{cell.Y:0.##}") : "";
        selectionText.Text = editor.isDrawMesh
            ? Format.Text("editorSelectedCells", editor.drawMeshMain.SelectedCount)
            : Describe(editor.itemManager.Selection);
        itemKeys.SetActive(!editor.isDrawMesh);
        regionKeys.SetActive(editor.isDrawMesh);

        messageSecondsLeft -= World.Time.RealDelta;
        message.Alpha = Math.Clamp(messageSecondsLeft / FadeSeconds, 0, 1);
    }

    static string Describe(IReadOnlyList<Model> selection) => selection switch
    {
        [] => Format.Text("editorSelectedNothing"),
        [var item] => Format.Text("editorSelectedItem", Title(item),
            item.RegionName == "" ? Format.Text("editorRegionByCell") : item.RegionName,
            LayoutText.FormatPosition(item.Transform.Position).Replace(",", ", ")),
        _ => Format.Text("editorSelectedItems", selection.Count),
    };

    static string Title(Model item)
    {
        var choice = EditorChoice.Of(item);
        return choice.IsPoint ? choice.Name : Format.Text("editorFacility", choice.Name, item.ModelLevel, item.ItemID);
    }

    /// <summary>
    /// Replaces a message that is still visible and restarts the full time, as nothing is queued.
    /// The Image must sit on the same object as the canvas group.
    /// </summary>
    void Show(string text, Skin? skin)
    {
        messageText.Text = text;
        message.Get<Image>()!.Skin = skin;
        messageSecondsLeft = MessageSeconds;
    }
}

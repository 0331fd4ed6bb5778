/*
 * Copies the editor's two mode flags onto the toggles every frame, so they follow the mode however
 * it was changed.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The editor's toolbar.</summary>
public sealed class UIEdit() : EditorPanel(BtnType.Btn_edit), ILateUpdate
{
    public TextField inputMapName = null!, inputID = null!;
    public Toggle editBtn = null!, editmapBtn = null!;
    public Button swapButton = null!;

    public void LateUpdate()
    {
        editBtn.IsOn = ControlllManager.Instance.isGeneralFloder;
        editmapBtn.IsOn = ControlllManager.Instance.isDrawMesh;
    }
}

using Quarnel.Engine;

namespace Quarnel;

/// <summary>Broadcasts the taps on those of its buttons that are named after a <see cref="BtnName"/>.</summary>
public abstract class EditorPanel(BtnType key) : Component, IButtonObserver
{
    public void BtnListener(string name)
    {
        if (Enum.TryParse<BtnName>(name, out var button))
            ButtonManager.Broadcast<BtnName, CallBack<BtnName>>(key, button, BtnClickCallback);
    }

    void IButtonObserver.OnButtonClick(Button button) => BtnListener(button.Name);

    static void BtnClickCallback(BtnName value) => LogUtil_qbt.LogInfo("接收到按钮回调:" + value);
}

/// <summary>The editor's main panel.</summary>
public sealed class UIEdit() : EditorPanel(BtnType.Btn_edit)
{
    public TextField inputMapName = null!, inputID = null!;
}

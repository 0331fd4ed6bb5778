using Quarnel.Engine;

namespace Quarnel;

/// <summary>Broadcasts the taps on those of its buttons that are named after a <see cref="BtnName"/>.</summary>
public abstract class EditorPanel(BtnType key) : Component, IButtonObserver
{
    public void BtnListener(string name)
    {
        if (Enum.IsDefined(typeof(BtnName), name))
            ButtonManager.Broadcast<BtnName, CallBack<BtnName>>(key, Enum.Parse<BtnName>(name), BtnClickCallback);
    }

    void IButtonObserver.OnButtonClick(Button button) => BtnListener(button.Name);

    static void BtnClickCallback(BtnName value) => LogUtil_qbt.LogInfo("接收到按钮回调:" + value);
}

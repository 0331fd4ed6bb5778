using Quarnel.Engine;

namespace Quarnel;

/// <summary>Stands in for the share sheet. Nothing is posted anywhere.</summary>
public sealed class ShareDialog : Window
{
    public Button doneButton = null!, failButton = null!;

    protected override void OnOpen()
    {
        doneButton.Clicked = () => Finish("1");
        failButton.Clicked = () => Finish(LocalizationManager.GetUIText("standInShareFailed"));
    }

    protected override void OnDismiss() => Finish(LocalizationManager.GetUIText("standInShareCancelled"));

    void Finish(string result)
    {
        Close();
        World.Service<HostBridge>().Receive(HostCallback.Share, result);
    }
}

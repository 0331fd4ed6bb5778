/*
 * Closes on any choice and then passes one result to the host bridge: the shared constant for
 * success, or a localized message when sharing fails or the dialog is dismissed.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Stands in for the share sheet. Nothing is posted anywhere.</summary>
public sealed class ShareDialog : Window
{
    public Button doneButton = null!, failButton = null!;

    protected override void OnOpen()
    {
        doneButton.Clicked = () => Finish(HostCallback.Shared);
        failButton.Clicked = () => Finish(Format.Text("standInShareFailed"));
    }

    protected override void OnDismiss() => Finish(Format.Text("standInShareCancelled"));

    void Finish(string result)
    {
        Close();
        World.Service<HostBridge>().Receive(HostCallback.Share, result);
    }
}

using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Takes the place of a phone's ad network, store, share sheet and analytics on a desktop, with dialogs of its own. It uses no
/// network and charges nothing. The game reaches it only through <see cref="IHost.Call"/>, and it answers only through the
/// <see cref="HostBridge"/>.
/// </summary>
public sealed class PlatformStandIn : SceneSingleton<PlatformStandIn>, IPlatform
{
    StandInStore store = null!;

    public void Call(string name, ReadOnlySpan<string> arguments)
    {
        switch (name, arguments.ToArray())
        {
            case (HostCall.Signin, [_, var guid]): World.Service<HostBridge>().Receive(HostCallback.LoginServer, guid); break;
            case (HostCall.AdButton, [var placement]): AdDialog.Show(placement); break;
            case (HostCall.ShowInterstitialAd, []): InterstitialNotice.Show(); break;
            case (HostCall.BuyButton, [var product, var price]): PurchaseDialog.Show(store, product, price.ToFloat()); break;
            case (HostCall.ConfigPurchase, [var token]): store.Consume(token); break;
            case (HostCall.Restore, []): store.Restore(); break;
            case (HostCall.Share, []): Windows.OpenOnTop<ShareDialog>(); break;
            case (HostCall.Appraise, []): Windows.OpenOnTop<RatingDialog>(); break;
            case (HostCall.ShowDocument, [var document]): DocumentDialog.Show(document); break;
            case (HostCall.TrackEvent, [var eventName, var data]): Log.Info($"Analytics event: {eventName} {data}"); break;
            default: Log.Error($"The platform has no call {name} with {arguments.Length} arguments"); break;
        }
    }

    protected override void Awake()
    {
        store = Object.Add<StandInStore>();
        Bus.On(this, Msg.Login, _ => store.Restore());
    }
}

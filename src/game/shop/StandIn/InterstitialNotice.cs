using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Shows testers the moment at which a phone would show a full-screen ad. It takes no input and closes by itself.
/// </summary>
public sealed class InterstitialNotice : Window
{
    const float Seconds = 2;

    protected override bool PlaysMenuSounds => false;

    public static void Show()
    {
        if (World.Current.Service<ClientSettings>().Tester) Windows.OpenOnTop<InterstitialNotice>();
    }

    protected override void OnOpen() => After(Seconds, Close);
}

namespace Quarnel;

/// <summary>Marks the moment at which a phone would show a full-screen ad. It takes no input and closes by itself.</summary>
public sealed class InterstitialNotice : Window
{
    const float Seconds = 2;

    protected override bool PlaysMenuSounds => false;

    protected override void OnOpen() => After(Seconds, Close);
}

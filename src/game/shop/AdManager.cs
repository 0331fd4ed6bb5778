namespace Quarnel;

/// <summary>The door to the platform that the game runs on: sign-in, and what the platform likes to count.</summary>
public sealed partial class AdManager : SceneSingleton<AdManager>
{
    /// <summary>Shows an advertisement between two parts of the game, where the platform has one.</summary>
    public void ShowInterstitialAd() => World.Host.Call("ShowInterstitialAd");

    public void TrackEvent(string name, string data) => World.Host.Call("TrackEvent", name, data);

    /// <summary>Counts an event once for every installation.</summary>
    public void TrackOneTimeEvent(string name, string data)
    {
        var settings = World.Host.Settings;
        if (settings.Has(name)) return;
        settings.Set(name, "1");
        TrackEvent(name, data);
    }
}

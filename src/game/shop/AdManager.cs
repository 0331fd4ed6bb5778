namespace Quarnel;

/// <summary>The bridge to the platform's sign-in, advertising and analytics services.</summary>
public sealed partial class AdManager : SceneSingleton<AdManager>
{
    /// <summary>True if an ad was started, so the next suspension of the program is caused by the ad.</summary>
    public bool ShowAd { get; set; }

    public void ShowInterstitialAd()
    {
        ShowAd = true;
        World.Host.Call("ShowInterstitialAd");
    }

    /// <summary>Called when the program resumes. Shows an interstitial unless the player is returning from an ad.</summary>
    public void Resume()
    {
        if (ShowAd) ShowAd = false;
        else ShowInterstitialAd();
    }

    /// <summary>Asks the player to rate the game.</summary>
    public void LikeButtonClick() => World.Host.Call("Appraise");

    /// <summary>Tracks what diamonds were spent on.</summary>
    public void TrackGemBuyEvent(string unit) => TrackEvent(unit, "");

    public void TrackEvent(string name, string data) => World.Host.Call("TrackEvent", name, data);

    /// <summary>Tracks an event once per installation.</summary>
    public void TrackOneTimeEvent(string name, string data)
    {
        var settings = World.Host.Settings;
        if (settings.Has(name)) return;
        settings.Set(name, "1");
        TrackEvent(name, data);
    }
}

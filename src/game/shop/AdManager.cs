namespace Quarnel;

/// <summary>The door to the platform that the game runs on: sign-in, and what the platform likes to count.</summary>
public sealed partial class AdManager : SceneSingleton<AdManager>
{
    /// <summary>An advertisement was shown, so the next pause of the program is its doing.</summary>
    public bool ShowAd { get; set; }

    /// <summary>Shows an advertisement between two parts of the game, where the platform has one.</summary>
    public void ShowInterstitialAd()
    {
        ShowAd = true;
        World.Host.Call("ShowInterstitialAd");
    }

    /// <summary>The player is back in the program. Who comes from an advertisement sees no other one.</summary>
    public void Resume()
    {
        if (ShowAd) ShowAd = false;
        else ShowInterstitialAd();
    }

    /// <summary>Asks the player to rate the game.</summary>
    public void LikeButtonClick() => World.Host.Call("Appraise");

    /// <summary>Counts what diamonds are spent on.</summary>
    public void TrackGemBuyEvent(string unit) => TrackEvent(unit, "");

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

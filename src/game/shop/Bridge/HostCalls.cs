namespace Quarnel;

/// <summary>The names of the calls from the game to the platform. A summary starts with the call's arguments.</summary>
public static class HostCall
{
    /// <summary>["1" for a guest or "0", guid] Answered by <see cref="HostCallback.LoginServer"/>.</summary>
    public const string Signin = "Signin";

    /// <summary>[placement] Answered by <see cref="HostCallback.Ad"/>.</summary>
    public const string AdButton = "AdButton";

    public const string ShowInterstitialAd = "ShowInterstitialAd";

    /// <summary>[product, price] Answered by <see cref="HostCallback.Purchase"/> if the player pays.</summary>
    public const string BuyButton = "BuyButton";

    /// <summary>[token] Consumes a purchase that the game server has granted.</summary>
    public const string ConfigPurchase = "ConfigPurchase";

    /// <summary>Reports the purchases that have not been consumed again.</summary>
    public const string Restore = "Restore";

    /// <summary>Answered by <see cref="HostCallback.Share"/>.</summary>
    public const string Share = "Share";

    /// <summary>Asks the player for a rating.</summary>
    public const string Appraise = "Appraise";

    /// <summary>[name, data]</summary>
    public const string TrackEvent = "TrackEvent";

    /// <summary>[name] Shows a legal text that ships with the game.</summary>
    public const string ShowDocument = "ShowDocument";
}

/// <summary>The names of the platform's callbacks. Each carries one text.</summary>
public static class HostCallback
{
    /// <summary>The guid to sign in with.</summary>
    public const string LoginServer = "LoginServer";

    /// <summary>"state#network", followed by "#1" if no ad was ready. See <see cref="AdState"/>.</summary>
    public const string Ad = "AdButtonCallBack";

    /// <summary>"product#token", four fields that end with those two, or a bare product id.</summary>
    public const string Purchase = "BuyButtonCallack";

    /// <summary><see cref="Shared"/>, or else a text for the player.</summary>
    public const string Share = "ShareCallback";

    /// <summary>The text of a successful <see cref="Share"/>.</summary>
    public const string Shared = "1";
}

/// <summary>The states of a rewarded ad. Those without a name here are only passed on to the server.</summary>
public static class AdState
{
    public const int First = 1, Last = 7;

    /// <summary>Does not belong to a placement.</summary>
    public const int Loaded = 2;

    public const int NotShown = 4, Rewarded = 5, ClosedEarly = 6;

    /// <summary>Reported to the server in place of <see cref="Rewarded"/> for the special ad awards.</summary>
    public const int SpecialAward = 8;
}

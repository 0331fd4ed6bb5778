namespace Quarnel.Play;

/// <summary>The dialogs that stand in for the platform.</summary>
public sealed partial class GameFixture
{
    /// <summary>The arguments of this run's platform calls of that name, oldest first, each joined by spaces.</summary>
    public IReadOnlyList<string> HostCalls(string name) =>
        [.. Host.Calls.Where(call => call.Name == name).Select(call => string.Join(' ', call.Arguments))];

    /// <summary>Watches the ad to its end, then lets the game react.</summary>
    public void WatchAd()
    {
        WaitFor(nameof(AdDialog));
        WaitUntil(() => !IsOpen<AdDialog>(), description: "the ad to end");
        React(ReactionSeconds);
    }

    /// <summary>Closes the ad before its end, and returns once another one can be requested.</summary>
    public void CloseAdEarly() => Tap("AdDialog/CloseEarly", wait: 1);

    /// <summary>Pays, and closes the rating prompt that follows the first purchase.</summary>
    public void ConfirmPurchase()
    {
        Tap("PurchaseDialog/Buy");
        if (IsOpen<RatingDialog>()) Tap("RatingDialog/Ok");
    }
}

using Quarnel.Engine;

namespace Quarnel;

/// <summary>A button whose action needs a rewarded ad first, unless the player owns the advertising manager.</summary>
public sealed class RewardedAdButton : Component
{
    /// <summary>Shown only while an ad is needed.</summary>
    public SceneObject adIcon = null!;

    /// <summary>The action also runs if the button has been hidden while the ad was playing.</summary>
    public void Bind(AdEventId purpose, Action action)
    {
        AdManager.OnAdDone(this, purpose, action);
        Get<Button>()!.Clicked = () =>
        {
            if (Player.SkipsAds) action();
            else AdManager.Instance.AdButtonClick(purpose);
        };
    }

    protected override void OnEnable() => adIcon.SetActive(!Player.SkipsAds);
}

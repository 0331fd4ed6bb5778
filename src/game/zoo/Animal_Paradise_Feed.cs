/*
 * Shows the feeding state that ZooFeedButton passes to FeedUIData, both when the window opens and
 * when a Feeding message arrives. The buttons send a request or start an ad; counts, prices and
 * hearts change when the next state comes back. Between states, Update counts the ad wait down
 * locally and asks for a new state once it runs out.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Feeds the animals for diamonds, or for an ad once its waiting time is over. Each feeding earns love.</summary>
public sealed class Animal_Paradise_Feed : Window, IUpdate
{
    const string Feed = "1";
    const float HeartsSeconds = 2;

    public Label Describe = null!, addLoveValue = null!, costZuan = null!, videoCount = null!, waitTime = null!;
    public Button zuanFeed = null!, videoFeed = null!;
    public SceneObject waiting = null!, adPrice = null!, freePrice = null!;
    public RectTransform enclosure = null!;

    Feeding? state;
    /// <summary>
    /// The wait in seconds, which Update lowers frame by frame while state keeps the value that was
    /// received.
    /// </summary>
    double waitFeedTime;

    /// <summary>"01h02m05s", "01m05s" or "09s".</summary>
    public static string RemainingText(double seconds) => TimeSpan.FromSeconds((long)seconds) switch
    {
        { Hours: > 0 } time => $@"{time:hh\hmm\mss\s}",
        { Minutes: > 0 } time => $@"{time:mm\mss\s}",
        var time => $@"{time:ss\s}",
    };

    public void FeedUIData(Feeding feeding)
    {
        // This must run before state is replaced. Going from 3 feedings left to 2 plays the
        // hearts; a first state, with null before it, or a higher count does not.
        if (feeding.Left < state?.Left) ShowFed();
        state = feeding;
        waitFeedTime = feeding.SecondsToAdFeeding;
        Refresh();
    }

    public override void Refresh()
    {
        if (state == null) return;
        var hasFeedings = state.Left > 0;
        var isHungry = hasFeedings && state.SecondsToAdFeeding < 0;
        Describe.Text = Format.Text(isHungry ? "Animal_Paradise_Feed_Describe1" : "Animal_Paradise_Feed_Describe2");
        addLoveValue.Text = Format.Signed(state.Gain);
        costZuan.Text = Format.Number(state.DiamondPrice);
        videoCount.Text = $"({state.Left}/{state.PerDay})";
        waiting.SetActive(hasFeedings && waitFeedTime > 0);
        zuanFeed.Interactable = hasFeedings;
        videoFeed.Interactable = hasFeedings && waitFeedTime <= 0;
        adPrice.SetActive(!Player.SkipsAds);
        freePrice.SetActive(Player.SkipsAds);
    }

    public void Update()
    {
        // Once the wait has run out this returns at once, so a countdown sends one request, in the
        // frame that crosses zero. The ad button stays disabled until the next Refresh.
        if (waitFeedTime <= 0) return;
        waitFeedTime -= World.Time.RealDelta;
        if (waitFeedTime > 0) waitTime.Text = RemainingText(waitFeedTime);
        else Send(ZooFeedButton.StateRequest);
    }

    public void ZuanFeed() => Send(FeedRequest(forDiamonds: true));

    public void VideoFeed()
    {
        if (Player.SkipsAds) Send(FeedRequest(forDiamonds: false));
        else AdManager.Instance.AdButtonClick(AdEventId.Reward_Animal_Feed);
    }

    protected override void OnOpen()
    {
        this.LiftCounters();
        zuanFeed.Clicked = ZuanFeed;
        videoFeed.Clicked = VideoFeed;
        // The feeding is requested here, when the ad is done, and not by the click that starts it.
        AdManager.OnAdDone(this, AdEventId.Reward_Animal_Feed,
            () => SocketManager.instance.Resend.Send(FeedRequest(forDiamonds: false)));
    }

    static string[] FeedRequest(bool forDiamonds) => [SocketMessage.Net_C_Animal_Feed, Feed, forDiamonds ? "1" : "0"];

    void ShowFed()
    {
        Cues.Play("getStar");
        OneShotEffects.Play("EFF_zoo_hearts", enclosure, seconds: HeartsSeconds);
    }
}

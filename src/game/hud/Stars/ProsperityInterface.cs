/*
 * Shows prosperity as progress towards the next star, above a row for each star level. Refresh
 * recomputes it all from Map. A claim goes from the row to the server, and the reward flies to its
 * counter only after acceptance.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Lists the stars of the current map with their rewards, and lets the player claim those that are lit.</summary>
public sealed class ProsperityInterface : Window
{
    public RectTransform itemParent = null!;
    public StarRow starRt = null!;
    public Image progressFill = null!;
    public Label progressText = null!;

    /// <summary>The number of stars that unlocks the next map; 0 if there is no next map.</summary>
    static int nextUnlockLevel => Tables.Row("Scene", Map.MapId.ToInt() + 1).Int("star_condition");

    public override void Refresh()
    {
        var thresholds = StarLevels.Thresholds(Map.MapId);
        var prosperity = (int)Map.ProsperityNum;
        // Relies on ascending thresholds; 0 means that none is left to reach. With thresholds 100
        // and 300, prosperity 150 gives 300 and a half-full bar, while 300 gives 0, a full bar and
        // a text without a goal.
        var next = thresholds.FirstOrDefault(threshold => threshold > prosperity);
        starRt.Show(Map.StarNum);
        progressFill.FillAmount = next > 0 ? (float)prosperity / next : 1;
        progressText.Text = next > 0 ? $"{Format.Number(prosperity)} / {Format.Number(next)}" : Format.Number(prosperity);
        itemParent.ShowRows(StarLevels.Of(Map.MapId), (StarLevelItem row, StarLevel starLevel) =>
            row.SetStarRender(starLevel, Map, unlocksMap: starLevel.Level == nextUnlockLevel, onClaim: () => Claim(starLevel)));
    }

    protected override void OnOpen()
    {
        RefreshOn(Msg.UpdateMapValue, Msg.Reconnect);
        this.LiftCounters();
    }

    [HudAction("Stars")]
    static void OpenFromHud(ServiceUpManage hud)
    {
        hud.uiMainInterface.Fingers.Hide(HudFinger.Stars);
        hud.ProsperityInterfaceInit();
    }

    /// <summary>
    /// Gold has its own effect; a type other than gold or diamonds flies as cash.
    /// </summary>
    static void FlyReward(StarRewardType type)
    {
        if (type == StarRewardType.Gold) ServiceUpManage.instance?.GoldEffectInit(isReserveGold: false);
        else Hud.CurrencyFlights.FlyToCounter(type == StarRewardType.Diamond ? FlightCurrency.Diamonds : FlightCurrency.Cash);
    }

    void Claim(StarLevel starLevel) =>
        Send([SocketMessage.Net_StarAward, Map.MapId, $"{starLevel.Level}"], onAccepted: () => FlyReward(starLevel.Reward.Type));
}

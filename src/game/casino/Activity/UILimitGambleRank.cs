/*
 * Lists the ranked players and keeps a separate row for the player's own place. OnOpen first fills
 * that row with a provisional entry, then subscribes to ActivityRanking and requests the data;
 * each answer redraws both from the player state.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The activity's ranking, with the diamonds that each rank wins.</summary>
public sealed class UILimitGambleRank : Window
{
    public RectTransform rankContent = null!;
    public UILimitGambleRankGrid ownRow = null!;
    public Button helpBtn = null!;

    public static void SendGetRankDataMessage(Activity activity) =>
        Requests.Post(SocketMessage.Net_activityReqRankData, $"{activity.Id}");

    protected override void OnOpen()
    {
        helpBtn.Clicked = Hud.LimitGambleRankHelpOpen;
        // Without a current activity this entry stays, since nothing is requested.
        ownRow.RefreshRankListData(new ActivityRankRecord { Name = Player.m_userName, Head = Player.PlayrHeadId }, prize: null);
        if (Hud.ActivitySchedule.Current is not { } activity)
        {
            Log.Error("Error! SendGetRankDataMessage isWrong because curActivity is null");
            return;
        }
        On<ActivityRanking>(_ => RefreshRankList(activity));
        SendGetRankDataMessage(activity);
    }

    void RefreshRankList(Activity activity)
    {
        rankContent.ShowRows(Player.ActivityRankData,
            (UILimitGambleRankGrid row, ActivityRankRecord entry) => row.RefreshRankListData(entry, PrizeOf(entry)));
        // A missing prize becomes 0 here, so the player's own row keeps its prize visible, whereas
        // a listed entry without one hides it.
        ownRow.RefreshRankListData(Player.ActivityMyRankData, PrizeOf(Player.ActivityMyRankData) ?? 0);

        int? PrizeOf(ActivityRankRecord entry) => Activity.PrizeFor(Tables, activity.Map, entry.Rank.ToInt());
    }
}

/// <summary>Explains the activity. Its content is in the template.</summary>
public sealed class UILimitGambleHelp : Window;

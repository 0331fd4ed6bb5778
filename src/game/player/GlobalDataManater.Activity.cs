using Quarnel.Rules;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    /// <summary>The activity whose map the player has unlocked; 0 for none.</summary>
    public int ActivityId { get; private set; }

    /// <summary>What the player has earned on the activity's map.</summary>
    public long ActivityTotalIncome { get; private set; }

    /// <summary>The claimed task points of the activity, numbered from 1.</summary>
    public IReadOnlyList<int> ActivityFinishedChests { get; private set; } = [];

    public IReadOnlyList<ActivityRankRecord> ActivityRankData { get; private set; } = [];

    /// <summary>The player's own ranking entry. Its rank is empty if the player is unranked.</summary>
    public ActivityRankRecord ActivityMyRankData { get; private set; } = new();

    /// <summary>Called when the player joins an activity, and at every login.</summary>
    void BeginActivity(int id)
    {
        if (id == ActivityId) return;
        ActivityId = id;
        (ActivityMyRankData, ActivityRankData) = (new ActivityRankRecord(), []);
    }

    void UpdateActivity(MapRecord map)
    {
        if (map.Activity > 0)
        {
            ActivityTotalIncome = map.ActivityIncome;
            ActivityFinishedChests = map.ActivityPoints;
        }
    }

    internal void ResetActivityFinishedChests(IReadOnlyList<int> claimed)
    {
        ActivityFinishedChests = claimed;
        Bus.Fire(Msg.GetTaskAward);
    }

    void UpdateRanking(ActivityRanking message) =>
        (ActivityMyRankData, ActivityRankData) = (message.Own, message.Ranking.Players);
}

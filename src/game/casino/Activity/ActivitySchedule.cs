using Quarnel.Rules;
using static Quarnel.ServiceUpManage;

namespace Quarnel;

/// <summary>Which activity is current for the player, and in which stage. Both follow from the server's clock.</summary>
public sealed class ActivitySchedule
{
    const int MinMaps = 2, MinKeyMapStars = 3;
    const string KeyMap = "4";

    int calendarYear;

    /// <summary>This year's occurrences, in table order.</summary>
    public IReadOnlyList<Activity> Calendar
    {
        get
        {
            var year = ServerTime.WallClock(Now).Year;
            if (year == calendarYear) return field;
            calendarYear = year;
            return field = [.. Tables.Rows(Activity.Table).Select((_, index) => Activity.InYearOf(Tables, index + 1, Now)!)];
        }
    } = [];

    /// <summary>
    /// The first activity that is in its warm-up, open or showing its ranking; null for a player who is not admitted.
    /// </summary>
    public Activity? Current
    {
        get
        {
            if (!IsAdmitted) return null;
            var (now, calendar) = (Now, Calendar);
            for (var i = 0; i < calendar.Count; i++)
                if (now >= calendar[i].WarmUpStart && !calendar[i].IsOver(now))
                    return calendar[i];
            return null;
        }
    }

    public ActivityStage Stage => Current switch
    {
        null => ActivityStage.NULL,
        var activity when Now < activity.Start => ActivityStage.YURE,
        var activity when Now >= activity.End => ActivityStage.RANK,
        var activity => Player.m_mapId.ToInt() == activity.Map ? ActivityStage.OPEN : ActivityStage.NOSCENE,
    };

    /// <summary>The time until the current stage ends.</summary>
    public TimeSpan TimeLeft
    {
        get
        {
            if (Current is not { } activity) return TimeSpan.Zero;
            var end = Stage switch
            {
                ActivityStage.YURE => activity.Start,
                ActivityStage.RANK => activity.RankingEnd,
                _ => activity.End,
            };
            return TimeSpan.FromSeconds(end - Now);
        }
    }

    /// <summary><see cref="TimeLeft"/> in days and hours; in its last hour, in hours and minutes.</summary>
    public string TimeLeftText
    {
        get
        {
            var left = TimeLeft;
            return left.TotalHours >= 1
                ? Format.Text("activityDaysHours", left.Days, left.Hours)
                : Format.Text("activityHoursMinutes", left.Hours, left.Minutes);
        }
    }

    /// <summary>The request that leaves the activity's map.</summary>
    public static string[] ReturnRequest => [SocketMessage.Net_changeMap, Player.ReturnMapId];

    static long Now => (long)Player.ServerNow;

    static bool IsAdmitted => Map.IsActivityScene
        || Player.CurMapNum >= MinMaps && Player.FindMap(KeyMap)?.StarNum >= MinKeyMapStars;
}

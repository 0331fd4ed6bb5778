using Quarnel.Rules;

namespace Quarnel;

public sealed partial class ServiceUpManage
{
    public enum ActivityStage
    {
        NULL,

        /// <summary>The warm-up before the start.</summary>
        YURE,

        /// <summary>Open, with the player on another map.</summary>
        NOSCENE,

        /// <summary>Open, with the player on its map.</summary>
        OPEN,

        /// <summary>Ended; the ranking is still shown.</summary>
        RANK,
    }

    public RouletteController? rouletteController => RouletteController.Instance;

    public ActivitySchedule ActivitySchedule => field ??= new ActivitySchedule();

    /// <inheritdoc cref="ActivitySchedule.Calendar"/>
    public IReadOnlyList<Activity> activityTimeList => ActivitySchedule.Calendar;

    /// <summary>The current activity's row in "ActivityCasino", or −1.</summary>
    public int curActivity => ActivitySchedule.Current?.Id ?? -1;

    public ActivityStage EntranceShowStage => ActivitySchedule.Stage;

    public void LimitGambleEntrance() => Pages.Open<UILimitActivityEntrance>();

    public void LimitGambleOpen() => Pages.Open<UILimitGamble>(ServiceType.LimitGamble);

    public void LimitGambleRankOpen() => Windows.Open<UILimitGambleRank>();

    public void LimitGambleRankHelpOpen() => Windows.Open<UILimitGambleHelp>();

    public void LimitGambleItemInfoOpen(TrackPoint point) =>
        Windows.Open<UILimitGambleTaskInfo>(window => window.SetItemInfo(point));
}

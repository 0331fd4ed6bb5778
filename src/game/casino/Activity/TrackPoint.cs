using Quarnel.Rules;

namespace Quarnel;

/// <summary>A point of the activity's reward track: a live view of its table row and the player state.</summary>
/// <param name="gridID">From 1. The first point is the start and has no reward.</param>
/// <param name="nextNum">Null for the last point.</param>
public sealed record TrackPoint(int gridID, RowData itemData, long? nextNum)
{
    public long targetNum => itemData.Int("progress");

    public bool IsReached => Income >= targetNum;

    public bool IsClaimed => Player.ActivityFinishedChests.Contains(gridID);

    public bool CanClaim => IsReached && !IsClaimed && Award != null;

    /// <summary>How far the income has come from this point to the next, from 0 to 1.</summary>
    public float finalProcessValue =>
        nextNum > targetNum ? Math.Clamp((float)(Income - targetNum) / (nextNum.Value - targetNum), 0, 1) : 0;

    public string StarSprite => IsReached ? "main_icon_02_jianglidachengxingxing01" : "main_icon_02_jianglidachengxingxing02";

    /// <summary>The first award that the row names, or null.</summary>
    public Award? Award { get; } = ReadAward(itemData);

    static long Income => Player.ActivityTotalIncome;

    public static List<TrackPoint> GetExcelTaskList(Activity activity)
    {
        var rows = Activity.TrackOf(Tables, activity.Map);
        return [.. rows.Select((row, i) => new TrackPoint(i + 1, row, rows.ElementAtOrDefault(i + 1)?.Int("progress")))];
    }

    /// <summary>One total for each kind of award, in the order of their first points.</summary>
    public static IEnumerable<Award> IntegrationTaskAwardList(IEnumerable<TrackPoint> track) =>
        from award in track.Select(point => point.Award).OfType<Award>()
        group award by award.Kind into awards
        select awards.First() with
        {
            Count = awards.Sum(award => award.Count),
            Picture = awards.Key == AwardKind.Box ? "hddc_icon_02_zuhelibao" : awards.First().Picture,
        };

    static Award? ReadAward(RowData row)
    {
        if (row.Int("zuan") > 0) return Award.Diamonds(row.Int("zuan")) with { Picture = "hddc_icon_02_zuanshi" };
        if (row.Int("box") > 0) return Award.Box(row.Int("box"), row.Text("box_picture"));
        if (row.Int("general") > 0) return Award.General(row.Int("general"));
        if (row.Text("card").Split('#') is [var card, var count, ..] && count.ToInt() > 0)
            return Award.Card(card.ToInt(), count.ToInt()) with { Picture = "hddc_icon_02_kapai" };
        return null;
    }
}

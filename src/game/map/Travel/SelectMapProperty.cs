using Quarnel.Engine;

namespace Quarnel;

/// <summary>The map selection window: one tile per map and the total of stars.</summary>
public sealed class SelectMapProperty : Window
{
    const int MapStarSum = 5;

    public RectTransform initParent = null!;
    public Label starRatioText = null!;

    SelectMapData[] maps = [];
    int activityMap;

    /// <summary>The stars on all ordinary maps, which unlock further maps.</summary>
    public int CurStarSum => SelectMapData.StarsOn(maps);

    /// <summary>How many maps' worth of stars the player has. The game does not use it.</summary>
    public int GetRenderStarIndex() => CurStarSum / MapStarSum;

    /// <summary>The stars beyond <see cref="GetRenderStarIndex"/>. The game does not use it.</summary>
    public int GetRenderStarSurplus() => CurStarSum % MapStarSum;

    /// <param name="maps">All maps in list order.</param>
    /// <param name="activityMap">The current event map, or −1. It is listed first.</param>
    public static void Open(SelectMapData[] maps, int activityMap) => Windows.Open<SelectMapProperty>(window =>
    {
        window.maps = maps;
        window.activityMap = activityMap;
    });

    public override void Refresh()
    {
        var stars = CurStarSum;
        starRatioText.Text = $"{stars}/{maps.Count(map => map is { IsOrdinary: true, State.IsUnLock: true }) * MapStarSum}";
        var listed = maps.Where(map => map.IsOrdinary || map.mapId == activityMap).OrderBy(map => map.IsOrdinary);
        initParent.ShowRows(listed,
            (SelectMapItem tile, SelectMapData map) => tile.MapInit(map, stars));
    }

    protected override void OnOpen()
    {
        RefreshOn(Msg.UpdateMapValue, Msg.Reconnect);
        this.LiftCounters();
    }
}

/*
 * Shows three rankings in one window. OpenRankInfo, used by the tabs and the table's button,
 * empties the page and asks the server; ShowSpinResult draws winners that the table already has.
 * Replies come back as messages and are drawn only while rankInfoType, set by Select, still names
 * their ranking. Drawing goes through InitRankInfo, which splits the entries between podium, list
 * and the player's own row.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// The order matters: a value minus World is both the index of its tab and the number sent to the
/// server, so World, Daily and Previous give 0, 1 and 2. None has no tab and must not be selected.
/// </summary>
public enum RankInfoType
{
    None,
    World,
    Daily,

    /// <summary>The winners of the last round.</summary>
    Previous,
}

/// <summary>The roulette's three rankings.</summary>
public sealed class RouletteRankPage : RouletteWindow
{
    public Toggle[] tabs = [];
    public RouletteRankRow[] _topThree = [];
    public RouletteRankRow _myRank = null!;
    public RectTransform _rankContent = null!;
    public SceneObject listView = null!;
    public Label emptyText = null!;

    RouletteController table = null!;
    RankInfoType rankInfoType;

    /// <summary>Returns null if the page is already open.</summary>
    public static RouletteRankPage? Open(RouletteController table) =>
        Windows.Open<RouletteRankPage>(page => page.table = table, "RankUI", table.Transform);

    /// <summary>
    /// Static, so that the table can ask without an open page; the reply arrives as a message.
    /// </summary>
    public static void Request(RankInfoType type) =>
        Requests.Post(SocketMessage.Net_rouletteGetRankInfo, $"{type - RankInfoType.World}");

    public void OpenRankInfo(RankInfoType type)
    {
        Select(type);
        listView.SetActive(true);
        // Removes the rows of the former tab until the reply arrives.
        InitRankInfo([]);
        Request(type);
    }

    /// <summary>Shows the winners of a spin. The page is compact if they all fit on the podium.</summary>
    public void ShowSpinResult(IReadOnlyList<RankInfo> winners)
    {
        listView.SetActive(winners.Count > _topThree.Length);
        MakePreviousRankInfoList(winners);
    }

    public void MakePreviousRankInfoList(IEnumerable<RankInfo> winners)
    {
        Select(RankInfoType.Previous);
        // Converted to the entry type of the other rankings, so that InitRankInfo can draw them
        // all.
        InitRankInfo([.. winners.Select(winner =>
            new WorldDailyRankInfo { Rank = winner.Rank, PlayerID = winner.PlayerID, Amount = winner.Amount })]);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        foreach (var (index, tab) in tabs.Index()) tab.Clicked = () => OpenRankInfo(RankInfoType.World + index);
        On<WorldRanking>(message => RouletteRankInfo(RankInfoType.World, message.Ranking));
        On<DailyRanking>(message => RouletteRankInfo(RankInfoType.Daily, message.Ranking));
        On<PreviousRound>(message =>
        {
            // While the spin may still be running, the reply would give its result away and is
            // dropped. The table requests this ranking again once the result is no secret.
            if (rankInfoType == RankInfoType.Previous && !table.IsResultSecret) MakePreviousRankInfoList(message.Winners);
        });
    }

    void Select(RankInfoType type)
    {
        rankInfoType = type;
        tabs[type - RankInfoType.World].IsOn = true;
    }

    void RouletteRankInfo(RankInfoType type, WorldDailyRank ranking)
    {
        // A late reply for a tab that the player has left must not overwrite the current one.
        if (type == rankInfoType) InitRankInfo(ranking.WorldDailyRankInfoList);
    }

    void InitRankInfo(IReadOnlyList<WorldDailyRankInfo> ranking)
    {
        var ownId = Player.m_playerId.ToInt();
        emptyText.Object.SetActive(ranking.Count == 0);
        foreach (var (index, place) in _topThree.Index())
        {
            place.Object.SetActive(index < ranking.Count);
            if (index < ranking.Count) place.Show(ranking[index]);
        }
        // The list starts after the podium places, so no entry appears in both.
        _rankContent.ShowRows(ranking.Skip(_topThree.Length), (RouletteRankRow row, WorldDailyRankInfo entry) => row.Show(entry));
        // A player who is not ranked still gets a row, from a new entry that sets only the ID.
        _myRank.Show(ranking.LastOrDefault(entry => entry.PlayerID == ownId) ?? new WorldDailyRankInfo { PlayerID = ownId });
    }
}

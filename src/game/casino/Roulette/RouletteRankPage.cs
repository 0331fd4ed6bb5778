using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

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
    public RouletteRankRow[] podium = [];
    public RouletteRankRow ownRow = null!;
    public RectTransform list = null!;
    public Label emptyText = null!;

    RouletteController table = null!;
    RankInfoType rankInfoType;

    /// <summary>Returns null if the page is already open.</summary>
    public static RouletteRankPage? Open(RouletteController table) =>
        Windows.Open<RouletteRankPage>(page => page.table = table, "RankUI", table.Transform);

    public static void Request(RankInfoType type) =>
        GlobalDataManater.Send(SocketMessage.Net_rouletteGetRankInfo, $"{type - RankInfoType.World}");

    public void OpenRankInfo(RankInfoType type)
    {
        Select(type);
        Show([]);
        Request(type);
    }

    public void ShowWinners(IEnumerable<RouletteWinnerRecord> winners)
    {
        Select(RankInfoType.Previous);
        Show([.. winners.Select(winner =>
            new RouletteRankRecord { Place = winner.Place, Player = winner.Player, Won = winner.Won })]);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        foreach (var (index, tab) in tabs.Index()) tab.Clicked = () => OpenRankInfo(RankInfoType.World + index);
        On<WorldRanking>(message => ShowIfSelected(RankInfoType.World, message.Ranking));
        On<DailyRanking>(message => ShowIfSelected(RankInfoType.Daily, message.Ranking));
        On<PreviousRound>(message =>
        {
            if (rankInfoType == RankInfoType.Previous && !table.IsResultSecret) ShowWinners(message.Winners);
        });
    }

    void Select(RankInfoType type)
    {
        rankInfoType = type;
        tabs[type - RankInfoType.World].IsOn = true;
    }

    void ShowIfSelected(RankInfoType type, RouletteRankingRecord ranking)
    {
        if (type == rankInfoType) Show(ranking.Players);
    }

    void Show(IReadOnlyList<RouletteRankRecord> ranking)
    {
        var ownId = Player.m_playerId.ToInt();
        emptyText.Object.SetActive(ranking.Count == 0);
        foreach (var (index, place) in podium.Index())
        {
            place.Object.SetActive(index < ranking.Count);
            if (index < ranking.Count) place.Show(ranking[index]);
        }
        list.ShowRows(ranking.Skip(podium.Length), (RouletteRankRow row, RouletteRankRecord entry) => row.Show(entry));
        ownRow.Show(ranking.LastOrDefault(entry => entry.Player == ownId) ?? new RouletteRankRecord { Player = ownId });
    }
}

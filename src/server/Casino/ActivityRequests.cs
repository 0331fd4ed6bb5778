using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Rewards of the casino activity: income milestones while it runs, and diamonds for the top ranks at its end.</summary>
sealed class ActivityRequests(ServerState server)
{
    readonly ActivityPlaces ranking = new(server);

    [Request(Net_activityGetTaskAward, "activity point")]
    Answer ClaimPoint(Player player, Venue venue, int point)
    {
        if (server.Activities.Of(venue) is not { } activity || activity.IsOver(server.Now)) throw Refuse.NotReady;
        var row = Activity.TrackOf(server.Tables, venue.Id).ElementAtOrDefault(point - 1);
        if (row == null || point == 1) throw Refuse.NotFound;
        if (venue.ActivityIncome < row.Number("progress")) throw Refuse.TaskNotFinish;
        if (venue.ActivityPoints.Contains(point)) throw Refuse.TaskHaveOver;
        venue.ActivityPoints.Add(point);
        var claimed = new ActivityPoints(venue.ActivityPoints);
        if (row.Int("zuan") == 0 && row.Int("box") is > 0 and var box)
        {
            var fragments = CardBoxes.Draw(server, box);
            player.Grant(new Bundle { CardItems = fragments.Select(item => (item.Key, item.Value)) });
            player.Count(Counter.BoxesOpened);
            var got = new GotCards(fragments.ToDictionary(item => item.Key, item => (long)item.Value));
            return [player.CardItemsGained(), Answer.Primary(got), claimed];
        }
        player.Grant(
            row.Int("zuan") is > 0 and var diamonds ? new Bundle { Diamonds = diamonds }
            : row.Int("general") is > 0 and var manager ? new Bundle { Manager = manager }
            : new Bundle { CardItems = server.Fragments(row.IdAndCount("card")) });
        return [venue.Balances(), player.ManagersGained(), player.CardItemsGained(), claimed];
    }

    [Request(Net_activityReqRankData, "id")]
    Answer ShowRanking(Player player, int id)
    {
        var activity = server.Activities.Find(id) ?? throw Refuse.NotFound;
        player.BookEndedActivities();
        var places = ranking.Of(activity);
        var own = places.FirstOrDefault(place => place.Player == player);
        return
        [
            new ActivityRanking(
                own.Player == null ? new ActivityRankRecord { Head = $"{player.Head}", Name = player.Name } : Record(own),
                new ActivityRankingRecord { Players = [.. places.Select(Record)] }),
        ];
    }

    /// <summary>
    /// Pays the rank prizes and the gold left in the vaults when the ranking period ends. A player who is not loaded then is paid
    /// at the next login.
    /// </summary>
    [EverySecond]
    void PayPlaces()
    {
        foreach (var venue in server.Players.SelectMany(player => player.Venues).Where(venue => venue.AwaitsRankPrize))
        {
            var activity = server.Activities.Of(venue)!;
            if (!activity.IsOver(server.Now)) continue;
            var player = venue.Player;
            player.IsChanged = true;
            venue.IsRankPaid = true;
            player.BookSleep();
            player.BookEndedActivities();
            var own = ranking.Of(activity).FirstOrDefault(place => place.Player == player);
            var diamonds = own.Player == null ? 0 : Activity.PrizeFor(server.Tables, venue.Id, own.Rank) ?? 0;
            var gold = venue.ReservedGold;
            if (diamonds + gold == 0) continue;
            venue.ReservedGold = 0;
            player.Grant(new Bundle { Diamonds = diamonds, Gold = gold });
            var prize = diamonds > 0 ? $"Your rank: {own.Rank}. You won {diamonds} diamonds. " : "";
            var rest = gold > 0 ? $"The {gold} gold that you left in the vault there is yours." : "";
            player.Send(player.AddMail("The Midnight Palace has closed", (prize + rest).TrimEnd()), player.Venue.Balances());
        }
    }

    static ActivityRankRecord Record(ActivityPlaces.Place place) => new()
    {
        Rank = $"{place.Rank}",
        Head = $"{place.Head}",
        Name = place.Name,
        Income = $"{place.Income}",
    };
}

/*
 * Pays out the casino activity in two phases. While it runs, ClaimPoint grants one track reward at
 * a time. Once it is over, SettleEndedActivities, called every second, books the outstanding
 * income, ranks the players and has Settle pay each venue's rank prize, track rewards and vault
 * gold, announced in one mail. Both phases record paid points in venue.ActivityPoints, which keeps
 * a track reward from being paid twice.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>
/// Rewards of the casino activity: those of its track while it runs; at its end, diamonds for the top ranks and all that is left.
/// </summary>
sealed class ActivityRequests(ServerState server)
{
    readonly ActivityPlaces ranking = new(server);

    [Request(Net_activityGetTaskAward, "activity point")]
    Answer ClaimPoint(Player player, Venue venue, int point)
    {
        if (server.Activities.Of(venue) is not { } activity || activity.IsOver(server.Now)) throw Refuse.NotReady;
        // Points count from 1. Point 1, the first row, cannot be claimed, and 0 or a number past
        // the end gives null.
        var row = Activity.TrackOf(server.Tables, venue.Id).ElementAtOrDefault(point - 1);
        if (row == null || point == 1) throw Refuse.NotFound;
        if (venue.ActivityIncome < row.Number("progress")) throw Refuse.TaskNotFinish;
        if (venue.ActivityPoints.Contains(point)) throw Refuse.TaskHaveOver;
        venue.ActivityPoints.Add(point);
        // Kept in a variable because boxes are drawn at random: a second call of RewardOf could
        // show other cards than those granted.
        var reward = RewardOf(row);
        player.Grant(reward);
        var claimed = new ActivityPoints(venue.ActivityPoints);
        if (!IsBox(row)) return [venue.Balances(), player.ManagersGained(), player.CardItemsGained(), claimed];
        player.Count(Counter.BoxesOpened);
        var got = new GotCards(reward.CardItems.ToDictionary(item => item.Id, item => (long)item.Count));
        return [player.CardItemsGained(), Answer.Primary(got), claimed];
    }

    [Request(Net_activityReqRankData, "id")]
    Answer ShowRanking(Player player, int id)
    {
        var activity = server.Activities.Find(id) ?? throw Refuse.NotFound;
        player.BookEndedActivities();
        var places = ranking.Of(activity);
        // Place is a struct, so a player who is not in the list gets the default one, whose Player
        // is null.
        var own = places.FirstOrDefault(place => place.Player == player);
        return
        [
            new ActivityRanking(
                own.Player == null ? new ActivityRankRecord { Head = $"{player.Head}", Name = player.Name } : Record(own),
                new ActivityRankingRecord { Players = [.. places.Select(Record)] }),
        ];
    }

    /// <summary>
    /// When the ranking period ends, pays the rank prizes and all that the players can no longer collect in the casino. A player
    /// who is not loaded then is paid at the next login.
    /// </summary>
    [EverySecond]
    void SettleEndedActivities()
    {
        // GroupBy reads all venues before the first group comes out, so the loop can settle them,
        // and ranking.Of can load more players, without disturbing this query.
        var endedMaps = server.Players
            .SelectMany(player => player.Venues)
            .Where(venue => venue.AwaitsSettlement)
            .GroupBy(venue => server.Activities.Of(venue)!)
            .Where(maps => maps.Key.IsOver(server.Now));
        foreach (var maps in endedMaps)
        {
            // The ranking is final once every player's income is booked.
            foreach (var venue in maps)
            {
                venue.Player.BookSleep();
                venue.Player.BookEndedActivities();
            }
            var places = ranking.Of(maps.Key);
            // A player without a place gets rank 0 from the default struct.
            foreach (var venue in maps) Settle(venue, places.FirstOrDefault(place => place.Player == venue.Player).Rank);
        }
    }

    void Settle(Venue venue, int rank)
    {
        var player = venue.Player;
        player.IsChanged = true;
        venue.IsSettled = true;
        // All three run, in this order, and pay as they are called; the array just collects their
        // sentences for the mail.
        string?[] paid = [PayRank(venue, rank), PayTrack(venue), PayVault(venue)];
        if (paid.All(text => text == null)) return;
        var mail = player.AddMail("The Midnight Palace closed", string.Join(' ', paid.OfType<string>()));
        Message?[] messages = [mail, player.ManagersGained(), player.CardItemsGained(), player.Venue.Balances()];
        player.Send(messages.OfType<Message>());
    }

    /// <summary>Like the next two methods, returns the sentence for the mail, or null if there is nothing to pay.</summary>
    string? PayRank(Venue venue, int rank)
    {
        if (venue.IsRankPaid || Activity.PrizeFor(server.Tables, venue.Id, rank) is not { } prize) return null;
        venue.Player.Grant(new Bundle { Diamonds = prize });
        return $"Your rank: {rank}. You won {prize} diamonds.";
    }

    string? PayTrack(Venue venue)
    {
        var names = new List<string>();
        // Index counts from 0 and points from 1, so the row at index 1 is point 2. Skip(1) leaves
        // out the first point, which ClaimPoint refuses too.
        foreach (var (index, row) in Activity.TrackOf(server.Tables, venue.Id).Index().Skip(1))
        {
            if (venue.ActivityPoints.Contains(index + 1) || venue.ActivityIncome < row.Number("progress")) continue;
            venue.ActivityPoints.Add(index + 1);
            venue.Player.Grant(RewardOf(row));
            names.Add(row.GetValue("name_English"));
        }
        return names.Count == 0 ? null : $"The track's rewards that you had not collected are yours: {string.Join(", ", names)}.";
    }

    static string? PayVault(Venue venue)
    {
        var gold = venue.ReservedGold;
        if (gold == 0) return null;
        // Emptied before the grant, so that the same gold cannot be paid again; the local variable
        // keeps the amount.
        venue.ReservedGold = 0;
        venue.Player.Grant(new Bundle { Gold = gold });
        return $"The {gold} gold that you left in the vault is yours.";
    }

    static bool IsBox(RowData point) => point.Int("zuan") == 0 && point.Int("box") > 0;

    /// <summary>
    /// The first kind that applies wins: diamonds, then a box, then a manager, and last cards,
    /// which are converted to their fragments. A point with both diamonds and a box gives diamonds,
    /// because IsBox is false for it.
    /// </summary>
    Bundle RewardOf(RowData point)
    {
        if (!IsBox(point))
            return point.Int("zuan") is > 0 and var diamonds ? new Bundle { Diamonds = diamonds }
                : point.Int("general") is > 0 and var manager ? new Bundle { Manager = manager }
                : new Bundle { CardItems = server.Fragments(point.IdAndCount("card")) };
        var fragments = CardBoxes.Draw(server, point.Int("box"));
        return new Bundle { CardItems = [.. fragments.Select(item => (item.Key, item.Value))] };
    }

    static ActivityRankRecord Record(ActivityPlaces.Place place) => new()
    {
        Rank = $"{place.Rank}",
        Head = $"{place.Head}",
        Name = place.Name,
        Income = $"{place.Income}",
    };
}

/*
 * Handles payments and rewards for visitors and events, and covers cash that is missing for a
 * purchase. The latter takes two steps: an Ask request stores a Quote on the player, and the
 * matching Accept request pays it out and clears it. Sponsors work alike, with the amount kept on
 * the venue between meeting and accepting. PayEvent charges diamonds and can require an open
 * quote, but leaves it for Accept.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Random events in the venue: sponsors, VIP guests, help with missing cash, drinks machines.</summary>
sealed class EventRequests(ServerState server)
{
    /// <summary>The event number of the tourist bus. Its payment is all that the client sends about it.</summary>
    const int Bus = 2;

    /// <summary>
    /// VipBuff is both the buff's number and its row in "LimitEffect"; VipSeconds applies only if
    /// that row is missing.
    /// </summary>
    const int MinSponsorReward = 1000, MinDrinksMoney = 500, VipBuff = 1, VipSeconds = 1800;

    /// <summary>Records a watched or skipped ad as a credit that a following request can use.</summary>
    [Request(Net_RandomEvent, "0 ad")]
    Answer? ReportAd(Player player, string ad)
    {
        const string Offline = "Reward_offline";
        const int OfflineNumber = 5;
        // The offline ad comes as text and is given number 5; other ads must send a number
        // themselves.
        var number = ad == Offline ? OfflineNumber : int.TryParse(ad, out var given) ? given : throw Refuse.BadRequest;
        player.AddAdCredit(number);
        player.Count(Counter.AdsWatched);
        if (number == Bus) player.Count(Counter.VisitsAccepted);
        return null;
    }

    /// <summary>
    /// Kind 5 is the number that ReportAd gives the offline ad. Nothing is charged or changed here.
    /// </summary>
    [Request(Net_RandomEvent, "1 5")]
    Answer? ReportOfflineClaim() => null;

    [Request(Net_RandomEvent, "1 kind", SendsRefusal = true)]
    Answer PayEvent(Player player, int kind)
    {
        const int PriceDifference = 7;
        if (kind > PriceDifference) throw Refuse.BadRequest;
        // Checked before the diamonds are taken, so a refusal for lack of a quote or a reached
        // limit costs nothing.
        if (kind == PriceDifference) RequirePriceDifference(player);
        // Kinds from 3 up share one price row: kind 2 reads FirstEventPrice + 2, while kinds 3 and
        // 7 both read FirstEventPrice + 3.
        player.Venue.PayDiamonds((long)server.Cost(CostRow.FirstEventPrice + Math.Min(kind, 3)));
        if (kind == Bus) player.Count(Counter.VisitsAccepted);
        return [player.Venue.Balances(), new EventPaid()];
    }

    /// <summary>The client asks once for each sponsor, and shows the same amount for as long as he stays.</summary>
    [Request(Net_sponsor, "0")]
    [Request(Net_activitySponsor, "0 activity")]
    Answer MeetSponsor(Venue venue)
    {
        // The settings hold whole percentages, both ends included, hence the + 1. A draw of 5 with
        // a daily income of 40000 gives 2000 before the staff bonus; the minimum is applied after
        // it.
        var share = server.Random.Next(server.Settings.SponsorShare[0], server.Settings.SponsorShare[1] + 1) / 100.0;
        var reward = server.Economy.WithStaff(venue.DailyIncome * share, StaffTrait.SponsorReward, venue.Staff);
        venue.SponsorReward = Math.Max(MinSponsorReward, (long)reward);
        return [new SponsorReward(venue.SponsorReward)];
    }

    [Request(Net_sponsor, "1")]
    [Request(Net_activitySponsor, "1 activity")]
    Answer AcceptSponsor(Player player, Venue venue)
    {
        if (venue.SponsorReward > 0) player.Count(Counter.VisitsAccepted);
        venue.GrantCash(venue.SponsorReward);
        // Clearing the amount makes a repeated request pay nothing, and the check above keeps it
        // from counting as another visit.
        venue.SponsorReward = 0;
        return [venue.Balances()];
    }

    [Request(Net_vip, "1")]
    [Request(Net_activityVip, "activity 1")]
    Answer AcceptVip(Player player, Venue venue)
    {
        var seconds = server.Tables.Row("LimitEffect", VipBuff)?.Int("last_secs") ?? VipSeconds;
        venue.StartBuff(VipBuff, seconds);
        player.Count(Counter.VisitsAccepted);
        return [venue.BuffChanged()];
    }

    [Request(Net_MakeUpDifference, "0 2 area item")]
    Answer AskForUpgrade(Player player, Area area, int item)
    {
        // The number may be either the held facility's own id or its item.
        var facility = area.Items.Find(held => held.Id == item || held.Item == item) ?? throw Refuse.NotFound;
        var next = server.Economy.Facilities.At(facility.Item, facility.Level + 1) ?? throw Refuse.LimitReached;
        // An upgrade paid in diamonds lacks no cash, so it counts as 0.
        var price = next.CostsDiamonds ? 0 : server.Economy.UpgradePrice(area, next, player);
        return Ask(player, QuoteFor("2", area, item, 0), price);
    }

    [Request(Net_MakeUpDifference, "0 kind area item talent role place replaced")]
    Answer AskForHire(Player player, int kind, Area area, int item, int talent, int role, int place, int replaced)
    {
        // The talent is a position in the area's current list. Comparing the role refuses a
        // request whose position is empty or now holds someone with another role.
        if (area.Talents?.People.ElementAtOrDefault(talent)?.Role != role) throw Refuse.NotFound;
        return Ask(player, QuoteFor($"{kind}", area, item, role), area.TalentPrice(role));
    }

    [Request(Net_MakeUpDifference, "1 2 area item")]
    Answer AcceptForUpgrade(Player player, Area area, int item) => Accept(player, QuoteFor("2", area, item, 0));

    [Request(Net_MakeUpDifference, "1 kind area item talent role place replaced")]
    Answer AcceptForHire(Player player, int kind, Area area, int item, int talent, int role, int place, int replaced) =>
        Accept(player, QuoteFor($"{kind}", area, item, role));

    [Request(Net_OrderAreaDropMoney, "1 area")]
    Answer ShowDrinksMachine(Player player, int area) => [new DrinksMachines(IsDrinksMachineFull(player) ? 1 : 0)];

    [Request(Net_OrderAreaDropMoney, "2 area")]
    Answer EmptyDrinksMachine(Player player, Area area)
    {
        if (!IsDrinksMachineFull(player)) throw Refuse.NotReady;
        // With a share of 5 percent, a daily income of 20000 pays 1000, while 4000 would give 200
        // and is raised to 500.
        area.Venue.GrantCash(Math.Max(MinDrinksMoney, area.Venue.DailyIncome * server.Settings.DrinksShare / 100));
        player.DrinksMachineAt = server.Now + server.Settings.DrinksSeconds;
        return [Answer.Primary(area.Venue.Balances()), new PlayerValue(PlayerValue.DrinksMachine, player.DrinksMachineAt)];
    }

    /// <summary>
    /// Identifies a purchase, such as "2 4 31 0" for upgrading item 31 in area 4. Ask and Accept
    /// requests must build it the same way, or the quote is not found.
    /// </summary>
    static string QuoteFor(string kind, Area area, int item, int role) => $"{kind} {area.Id} {item} {role}";

    /// <summary>Names the missing cash, and quotes it if the offer covers that much.</summary>
    Answer Ask(Player player, string purchase, long price)
    {
        var missing = Math.Max(0, price - player.Venue.Cash);
        var isCovered = missing <= server.Economy.MaxPriceDifference(player.Venue.Areas, player);
        // A price of 5000 with 3200 cash leaves 1800 missing. If that exceeds the maximum, the
        // client still learns the amount, but any earlier quote is dropped and nothing can be
        // accepted.
        player.Quote = isCovered ? new Quote(purchase, missing) : null;
        return [new MissingCash((int)player.Day[DayKey.PriceDifferences(player.CurrentMap)] + 1, missing)];
    }

    Answer Accept(Player player, string purchase)
    {
        var quote = RequirePriceDifference(player);
        // A quote for another purchase is refused and stays open.
        if (quote.For != purchase) throw Refuse.NotFound;
        player.Venue.GrantCash(quote.Cash);
        // One quote pays once, and each payment counts towards the current map's daily limit.
        player.Quote = null;
        player.Day[DayKey.PriceDifferences(player.CurrentMap)]++;
        return [player.DayChanged(), player.Venue.Balances()];
    }

    /// <summary>
    /// Returns the open quote without using it up, provided that the day's count for the current
    /// map is below that map's limit.
    /// </summary>
    Quote RequirePriceDifference(Player player)
    {
        var max = server.Tables.Row("SceneNumber", player.CurrentMap).Int("Pr_diff_limit");
        if (player.Day[DayKey.PriceDifferences(player.CurrentMap)] >= max) throw Refuse.LimitReached;
        return player.Quote ?? throw Refuse.NotFound;
    }

    /// <summary>
    /// A time of 0 means not full; otherwise the machine is full from that very second on.
    /// </summary>
    bool IsDrinksMachineFull(Player player) => player.DrinksMachineAt > 0 && player.DrinksMachineAt <= server.Now;
}

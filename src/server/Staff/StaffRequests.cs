/*
 * Fills and empties an area's staff places. The talent market stores a drawn offer in the area,
 * from which the player picks a person by place and role, while the staff list takes only a price
 * and lets the server pick. Both draw on Candidates, but a stored offer can become outdated, so
 * IsTaken checks it again when it is shown and when someone is hired. Hires check first, then take
 * payment, change the staff and answer with the new staff and balances.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Hiring and dismissing people, from the talent market and from the staff list.</summary>
sealed class StaffRequests(ServerState server)
{
    const int AdCredit = 8;

    [Request(Net_JobMarket, "area 0")]
    Answer OpenMarket(Area area)
    {
        RequireStaffPlaces(area);
        // Draws only if there is no offer yet. Later openings show the stored one, even when its
        // renewal is due.
        area.Talents ??= Draw(area);
        return [Offer(area)];
    }

    [Request(Net_JobMarket, "area 1")]
    Answer RefreshMarket(Area area)
    {
        RequireStaffPlaces(area);
        // Without an offer the comparison with null is false, so the refresh goes ahead.
        if (area.Talents?.RenewAt > server.Now) throw Refuse.NotReady;
        area.Talents = Draw(area);
        return [Offer(area)];
    }

    [Request(Net_JobMarket, "area 2")]
    Answer RefreshMarketAfterAd(Player player, Area area)
    {
        RequireStaffPlaces(area);
        player.UseAdCredit(AdCredit);
        // Keeps the time of the next free refresh. Only an area that had no offer starts a new
        // wait.
        area.Talents = Draw(area, renewAt: area.Talents?.RenewAt);
        return [Offer(area)];
    }

    [Request(Net_employ, "0 area talent role 0 0")]
    Answer HireTalent(Player player, Area area, int talent, int role)
    {
        var person = Talent(area, talent, role);
        if (area.FreePlaces == 0) throw Refuse.PlaceFull;
        area.Venue.PayCash(area.TalentPrice(role));
        area.Hire(role);
        return Hired(player, area, person);
    }

    [Request(Net_employ, "2 area talent role place replaced")]
    Answer Replace(Player player, Area area, int talent, int role, int place, int replaced)
    {
        var person = Talent(area, talent, role);
        // The request names the role it expects at this place, so an outdated staff list is
        // refused instead of dismissing someone else.
        if (place >= area.Staff.Count || area.Staff[place] != replaced) throw Refuse.NotFound;
        area.Venue.PayCash(area.TalentPrice(role));
        // Overwriting the entry leaves the number of staff and of free places as it was.
        area.Staff[place] = role;
        return Hired(player, area, person);
    }

    [Request(Net_employ, "3 area 0 0 0 0")]
    Answer OpenPlace(Player player, Area area)
    {
        area.RequireBuilt();
        // Occupied and free places count together: with a maximum of 5, an area with 4 people and
        // 1 free place cannot open another.
        if (area.Staff.Count + area.FreePlaces >= area.Numbers.Int("staff_max")) throw Refuse.LimitReached;
        player.UseAdCredit(AdCredit);
        area.FreePlaces++;
        return Changed(area);
    }

    [Request(Net_employ, "0 area")]
    [Request(Net_activityEmploy, "0 activity area")]
    Answer Hire(Player player, Area area)
    {
        area.RequireBuilt();
        if (area.FreePlaces == 0) throw Refuse.PlaceFull;
        var people = Candidates(area);
        // Must precede the payment, or the player would pay with nobody left to hire.
        if (people.Count == 0) throw Refuse.NotFound;
        // The price belongs to the area's staff, not to a person. PickFor then finds somebody who
        // suits it.
        var price = server.Tables.Row("SceneAreaStaffSpecies", area.Numbers.Int("staff_id")).Int("employ_price");
        area.Venue.PayCash(price);
        area.Hire(PickFor(price, people));
        area.EndInitialPrice();
        player.Count(Counter.StaffHired);
        return Changed(area);
    }

    [Request(Net_employ, "1 area")]
    [Request(Net_activityEmploy, "1 activity area")]
    Answer Dismiss(Area area)
    {
        if (area.Staff.Count == 0) throw Refuse.NotFound;
        area.DismissLast();
        return Changed(area);
    }

    static Answer Changed(Area area) => [area.StaffChanged(), area.Venue.Balances()];

    static Answer Hired(Player player, Area area, TalentRecord person)
    {
        area.EndInitialPrice();
        // Place doubles as the index into People, because Draw numbers the people in list order.
        // The offer exists, since Talent has just found the person in it.
        area.Talents!.People[person.Place] = person with { State = 1 };
        player.Count(Counter.StaffHired);
        return Changed(area);
    }

    /// <summary>
    /// Finds the person on offer before anything is paid. A place outside the list is refused, and
    /// so is a role that differs from the stored one, as after a refresh the player has not seen.
    /// </summary>
    static TalentRecord Talent(Area area, int place, int role)
    {
        area.RequireBuilt();
        var person = area.Talents?.People.ElementAtOrDefault(place);
        if (person == null || person.Role != role) throw Refuse.NotFound;
        return IsTaken(area, person) ? throw Refuse.AlreadyDone : person;
    }

    /// <summary>A person on offer may since have been hired from the staff list, or for another area.</summary>
    static bool IsTaken(Area area, TalentRecord person) => person.State == 1 || area.Venue.Staff.Contains(person.Role);

    static void RequireStaffPlaces(Area area)
    {
        area.RequireBuilt();
        if (area.Numbers.Int("staff_max") == 0) throw Refuse.NotReady;
    }

    Talents Offer(Area area)
    {
        var offer = area.Talents!;
        var wait = Math.Max(0, offer.RenewAt - server.Now);
        // Marks copies only. The stored offer stays as it is, so a person who was hired elsewhere
        // and then dismissed is available again.
        var people = offer.People.ConvertAll(person => IsTaken(area, person) ? person with { State = 1 } : person);
        // The second value tells whether a refresh is free now. With 60 seconds left it is 0 and
        // the wait 60; once the time has come they are 1 and 0.
        return new Talents(area.Id, wait == 0 ? 1 : 0, wait, people, offer.IsInitialPrice);
    }

    /// <summary>
    /// Without renewAt, a full TalentSeconds wait begins. Fewer candidates than Talents make a
    /// shorter offer, possibly an empty one.
    /// </summary>
    TalentOffer Draw(Area area, long? renewAt = null)
    {
        int[] people = [.. Candidates(area)];
        server.Random.Shuffle(people);
        var offered = people.Take(server.Settings.Talents);
        return new TalentOffer
        {
            People = [.. offered.Select((role, place) => new TalentRecord { Place = place, Role = role })],
            RenewAt = renewAt ?? server.Now + server.Settings.TalentSeconds,
            IsInitialPrice = !area.HasHired && area.Staff.Count <= area.StartingStaff,
        };
    }

    /// <summary>A random person of the best quality that this price buys on the talent market, or else the cheapest.</summary>
    int PickFor(int price, List<int> people)
    {
        // With market prices of 100, 300, 300 and 800, a price of 500 selects one of the two at
        // 300. A price of 50 buys none of them, so the one at 100 is taken. The list must not be
        // empty, as Min would throw.
        var affordable = people.Select(MarketPrice).Where(marketPrice => marketPrice <= price);
        var quality = affordable.DefaultIfEmpty(people.Min(MarketPrice)).Max();
        var choice = people.FindAll(person => MarketPrice(person) == quality);
        return choice[server.Random.Next(choice.Count)];

        int MarketPrice(int person) => server.Economy.HirePrice(person, isFirst: false);
    }

    /// <summary>All roles of the area's staff type that are not employed on the map.</summary>
    internal static List<int> Candidates(Area area)
    {
        var tables = area.Venue.Server.Tables;
        var kind = StaffKinds.NumberOf(area.Row?.GetValue("staff_type"));
        // Covers the whole map, so nobody works in two of its areas at once.
        var employed = area.Venue.Staff.ToHashSet();
        // Roles without a "StaffList" row are left out. Distinct keeps a model_id that occurs in
        // several rows from being offered twice or drawn more often.
        return
        [
            .. tables.Rows("HotelAIRole", "model_ident", kind)
                .Select(role => role.Int("model_id"))
                .Where(id => !employed.Contains(id) && tables.Row("StaffList", id) != null)
                .Distinct(),
        ];
    }
}

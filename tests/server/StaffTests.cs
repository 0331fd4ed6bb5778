/*
 * Checks how staff are offered, hired, replaced and dismissed in the bar, area 1015. Net_JobMarket
 * shows or renews the talent offer, and Net_employ acts on it: its first argument selects hiring
 * (0), dismissal (1), replacement (2) or unlocking a place (3). A hire that names no talent is a
 * random one. The tests use the offer from an earlier reply to build the next request, and set
 * free places or staff directly where requests alone would not reach the case.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;
using static Quarnel.Server.Tests.TestTables;

namespace Quarnel.Server.Tests;

public class StaffTests
{
    [Fact]
    public void The_talent_market_keeps_its_offer_until_it_renews()
    {
        using var game = new TestGame();
        using var player = game.Login();
        var offer = player.Ask(Net_JobMarket, "1015", "0").Get<Talents>();
        // The offer has three people, no free refresh yet, and 14400 seconds, or four hours, until
        // renewal.
        Assert.Equal((3, 0, 14400L, true), (offer.Offer.Count, offer.FreeRefreshes, offer.SecondsToRenewal, offer.InitialPrice));
        Assert.Equal(3, offer.Offer.Select(person => person.Role).Distinct().Count());
        Assert.Equal(offer.Offer, player.Ask(Net_JobMarket, "1015", "0").Get<Talents>().Offer);
        // The last argument is 0 to view, 1 to use a free refresh and 2 to refresh by an ad.
        // Neither refresh is available yet.
        Assert.Equal(Refusal.NotReady, player.Ask(Net_JobMarket, "1015", "1").Refusal);
        Assert.Equal(Refusal.NotReady, player.Ask(Net_JobMarket, "1015", "2").Refusal);
        player.Ask(Net_RandomEvent, "0", "8");
        // A watched ad expires: after 121 seconds it no longer pays for a refresh. Watched again
        // and used at once it does, but only for one.
        player.Wait(121);
        Assert.Equal(Refusal.NotReady, player.Ask(Net_JobMarket, "1015", "2").Refusal);
        player.Ask(Net_RandomEvent, "0", "8");
        Assert.Equal("Talents*", player.Ask(Net_JobMarket, "1015", "2").Messages);
        Assert.Equal(Refusal.NotReady, player.Ask(Net_JobMarket, "1015", "2").Refusal);
        player.Wait(14400);
        // A full renewal period earns one free refresh, which the next request spends.
        Assert.Equal(1, player.Ask(Net_JobMarket, "1015", "0").Get<Talents>().FreeRefreshes);
        Assert.Equal("Talents*", player.Ask(Net_JobMarket, "1015", "1").Messages);
        Assert.Equal(Refusal.NotReady, player.Ask(Net_JobMarket, "1014", "0").Refusal);
    }

    [Fact]
    public void The_first_hire_is_cheap_only_once_and_a_random_hire_brings_nobody_worth_more_than_its_price()
    {
        using var game = new TestGame();
        using var player = game.Login();
        var person = player.Ask(Net_JobMarket, "1015", "0").Get<Talents>().Offer[0];
        player.Ask(Net_employ, "0", "1015", "0", $"{person.Role}", "0", "0");
        // Dismissing the person frees the place and lets the random hires below draw from all four
        // people again.
        player.Ask(Net_employ, "1", "1015");
        player.Wait(14400);
        // The new offer comes after one hire, so the initial price must be gone even though that
        // person has left.
        Assert.False(player.Ask(Net_JobMarket, "1015", "1").Get<Talents>().InitialPrice);

        // A random hire costs 300. All four people are worth more, so the cheapest comes.
        for (var i = 0; i < 5; i++)
        {
            Assert.Equal(1, Assert.Single(player.Ask(Net_employ, "0", "1015").Get<StaffChanged>().Staff).Role);
            player.Ask(Net_employ, "1", "1015");
        }
    }

    [Fact]
    public void A_random_hire_brings_the_best_person_that_its_price_buys()
    {
        var tables = TestTables.Create();
        // With 300 to spend, persons 2 and 3 are both affordable. Person 3 must win, which also
        // shows that a price equal to the limit still counts.
        tables.Row("StaffList", 2)!.Add("employ_price", "100");
        tables.Row("StaffList", 3)!.Add("employ_price", "300");
        using var game = new TestGame(tables: tables);
        using var player = game.Login();
        for (var i = 0; i < 5; i++)
        {
            Assert.Equal(3, Assert.Single(player.Ask(Net_employ, "0", "1015").Get<StaffChanged>().Staff).Role);
            player.Ask(Net_employ, "1", "1015");
        }
    }

    [Fact]
    public void People_are_hired_into_free_places_replaced_and_dismissed()
    {
        using var game = new TestGame();
        using var player = game.Login();
        var offer = player.Ask(Net_JobMarket, "1015", "0").Get<Talents>().Offer;
        SetFreePlaces(Bar, 0);
        Assert.Equal(Refusal.PlaceFull, Hire(0).Refusal);
        SetFreePlaces(Bar, 3);
        var answer = Hire(0);
        Assert.Equal("StaffChanged Balances*", answer.Messages);
        // The first hire costs 50, the initial price.
        Assert.Equal(20000 - 50, player.Balances.Cash);
        Assert.Equal([offer[0].Role], answer.Get<StaffChanged>().Staff.Select(person => person.Role));
        Assert.Equal(Refusal.AlreadyDone, Hire(0).Refusal);
        // Someone who works in the restaurant can't be hired for the bar as well, so the check
        // must cover more than the area in the request.
        game.WithPlayer(me => me.Venue.GetArea(Restaurant).Staff.Add(offer[2].Role));
        Assert.Equal(Refusal.AlreadyDone, Hire(2).Refusal);

        // The person to be replaced must work in the bar itself; this one is in the restaurant.
        Assert.Equal(Refusal.NotFound, Replace(with: 1, wasRole: offer[2].Role).Refusal);
        var replaced = Replace(with: 1, wasRole: offer[0].Role).Get<StaffChanged>();
        Assert.Equal([offer[1].Role], replaced.Staff.Select(person => person.Role));

        // Four places; the last is unlocked by an ad.
        player.Ask(Net_employ, "0", "1015");
        // Of three places the first hire took one, and the replacement changed nothing. Two random
        // hires fill the rest.
        Assert.Equal(0, player.Ask(Net_employ, "0", "1015").Get<StaffChanged>().FreePlaces);
        Assert.Equal(Refusal.PlaceFull, player.Ask(Net_employ, "0", "1015").Refusal);
        // The extra place needs an ad first, and can be unlocked only once.
        Assert.Equal(Refusal.NotReady, player.Ask(Net_employ, "3", "1015", "0", "0", "0", "0").Refusal);
        player.Ask(Net_RandomEvent, "0", "8");
        Assert.Equal(1, player.Ask(Net_employ, "3", "1015", "0", "0", "0", "0").Get<StaffChanged>().FreePlaces);
        Assert.Equal(Refusal.LimitReached, player.Ask(Net_employ, "3", "1015", "0", "0", "0", "0").Refusal);
        var left = player.Ask(Net_employ, "1", "1015").Get<StaffChanged>();
        // Three people worked in the bar and one place was free, so a dismissal leaves two of
        // each.
        Assert.Equal((2, 2), (left.DayStaff, left.FreePlaces));

        // The tables have no waiter.
        SetFreePlaces(Restaurant, 1);
        Assert.Equal(Refusal.NotFound, player.Ask(Net_employ, "0", "1014").Refusal);

        void SetFreePlaces(int area, int places) => game.WithPlayer(me => me.Venue.GetArea(area).FreePlaces = places);
        // A hire sends both the position in the offer and the role found there. Both come from the
        // offer read at the start of the test.
        Answers Hire(int talent) => player.Ask(Net_employ, "0", "1015", $"{talent}", $"{offer[talent].Role}", "0", "0");
        Answers Replace(int with, int wasRole) =>
            player.Ask(Net_employ, "2", "1015", $"{with}", $"{offer[with].Role}", "0", $"{wasRole}");
    }
}

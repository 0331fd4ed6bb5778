/*
 * Runs one game day hour by hour for three sizes of hotel and measures the change in cash against
 * the net income that the map promised at the start. The same promise is then checked for a day
 * spent away from the game.
 */
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

/// <summary>A game day pays what the HUD shows, in view and away, and brings enough guests.</summary>
public sealed class DayIncomeTests
{
    const int Hours = 24;

    [Theory]
    [InlineData("new")]
    [InlineData("unstaffed")]
    [InlineData("full")]
    public void A_game_day_pays_the_income_in_the_HUD_and_fills_the_venue_by_day(string hotel)
    {
        using var game = GameFixture.StartWithHotel(player =>
        {
            if (hotel != "new") player.AllAreas(level: 8);
            if (hotel == "full") player.AllStaff();
            if (hotel == "new") player.Staff("front_desk", 1);
            player.Cash(1_000_000);
        });
        var promised = game.Map.NetIncome;

        var start = Cash();
        for (var hour = 0; hour < Hours; hour++)
        {
            game.Skip((float)Economy.Day / Hours);
            var lacksGuests = game.Get<GuestCounter>().peopleLackHintIco.Object.IsActive;
            // Guests may be lacking only in a new hotel and only before 9 or from 21 on.
            var isQuiet = hotel == "new" && game.Player.m_curHour is < 9 or >= 21;
            Assert.False(lacksGuests && !isQuiet, $"guests are lacking at {game.Player.m_curHour}");
        }
        // Income in view may differ by a tenth, while the day away below must match within one
        // percent.
        Assert.InRange((Cash() - start) / promised, 0.9, 1.1);

        start = Cash();
        game.Restart(awaySeconds: Economy.Day);
        Assert.InRange((Cash() - start) / promised, 0.99, 1.01);

        long Cash() => game.OnServer(player =>
        {
            // Books what is still open first, otherwise the difference would miss income already
            // earned.
            player.Venue.BookPending();
            return player.Venue.Cash;
        });
    }
}

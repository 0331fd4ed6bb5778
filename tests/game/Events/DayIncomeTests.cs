using Quarnel.Rules;

namespace Quarnel.Game.Tests;

/// <summary>The income in the HUD is what a game day pays, in view and away.</summary>
public sealed class DayIncomeTests
{
    [Theory]
    [InlineData("new")]
    [InlineData("unstaffed")]
    [InlineData("full")]
    public void A_game_day_pays_the_income_in_the_HUD(string hotel)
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
        game.Skip(Economy.Day);
        Assert.InRange((Cash() - start) / promised, 0.9, 1.1);

        start = Cash();
        game.Restart(awaySeconds: Economy.Day);
        Assert.InRange((Cash() - start) / promised, 0.99, 1.01);

        long Cash() => game.OnServer(player =>
        {
            player.Venue.BookPending();
            return player.Venue.Cash;
        });
    }
}

using Quarnel.Rules;
using Xunit;

namespace Quarnel.Server.Tests;

public class AreaTests
{
    [Fact]
    public void A_new_player_starts_with_what_is_open_and_finds_it_again()
    {
        using var game = new TestGame();
        using (var first = game.Login())
        {
            Assert.False(first.Me.HasRole);
            Assert.Equal("a003*", first.Ask("7002", "Käthe_1", "0", "1").Codes);
        }
        game.Restart();
        using var again = game.Login();
        Assert.Equal(("Käthe_1", 0, true), (again.Me.Name, again.Me.Gender, again.Me.HasRole));
    }
}

/*
 * Plays 2000 random requests per seed against a test server, mixed with waits, disconnects and new
 * logins. Broken answers fail at once, while logged exceptions and balances out of range are
 * checked at the end.
 */
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server.Tests;

public class AnyRequestTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Random_requests_cause_no_exception_and_no_invalid_balance(int seed)
    {
        var log = new List<string>();
        using var game = new TestGame(
            settings => settings with { StartGold = 5000, StartDiamonds = 100_000, TestStore = true }, log: log.Add);
        var random = new Random(seed);
        var player = game.Login();
        for (var i = 0; i < 2000; i++)
        {
            // The request and its answer become the failure message, so a failing step can be read
            // without replaying the seed.
            var request = AnyRequest.Next(random);
            var answer = player.Ask(request);
            var exchange = $"{string.Join(' ', request)}: {answer.Messages}";
            Assert.True(answer.Frames.Count(frame => frame[0] == Net_updateMapValue) <= 1, exchange);
            Assert.True(answer.Messages.Count(letter => letter == '*') <= 1, exchange);
            if (i % 50 == 0) player.Wait(random.Next(1, 100));
            // Runs at steps 499, 999, 1499 and 1999, so the player also returns after an absence
            // of up to 4999 seconds.
            if (i % 500 == 499)
            {
                player.Dispose();
                game.Clock.Pass(random.Next(1, 5000));
                player = game.Login();
            }
        }
        player.Dispose();
        // Stack trace lines in .NET begin with this text, so a logged exception is found even if
        // the request was answered.
        Assert.DoesNotContain(log, line => line.Contains("   at "));
        game.WithPlayer(me =>
        {
            Assert.InRange(me.Diamonds, 0, Player.MaxGoods);
            Assert.InRange(me.Gold, 0, Player.MaxGoods);
            Assert.All(me.Venues, venue => Assert.InRange(venue.Cash, 0, Venue.MaxCash));
            Assert.All(me.Materials.Concat(me.CardItems), goods => Assert.InRange(goods.Value, 0, Player.MaxGoods));
        });
    }
}

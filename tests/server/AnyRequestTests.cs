using System.Reflection;
using Quarnel.Rules;
using Xunit;

namespace Quarnel.Server.Tests;

/// <summary>Every request that the server knows, with fields that fit and fields that do not, in no order at all.</summary>
public class AnyRequestTests
{
    /// <summary>What mostly fits the fields of that name; any other field gets a small number.</summary>
    static readonly Dictionary<string, string[]> Fitting = new()
    {
        ["counter"] = ["1"],
        ["activity"] = ["1"],
        ["map"] = ["1", "1", "2", "101"],
        ["area"] = ["1003", "1014", "1015", "2001", "102001"],
        ["facility"] = ["100200", "101400", "101401", "101501"],
        ["recipe"] = ["1001", "1002", "1301", "1302", "1303"],
        ["place"] = ["0", "1", "201"],
        ["material"] = ["2001", "5001", "6001"],
        ["command"] = ["AddCash||9000000000000000", "AddDiamond||9", "Recharge||2"],
        ["product"] = ["gift_1"],
        ["token"] = ["test-gift_1-12345678"],
    };

    static readonly string[] Small = ["0", "1", "2", "3", "4", "5"];

    static readonly string[] Odd = ["", " ", "x", "-1", "7", "999999999", "999999999999999999"];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Nothing_that_is_asked_breaks_the_server_or_a_balance(int seed)
    {
        var log = new List<string>();
        using var game = new TestGame(settings => settings with { StartGold = 5000, StartDiamonds = 100_000, TestStore = true }, log: log.Add);
        var random = new Random(seed);
        var forms = typeof(GameServer).Assembly.GetTypes()
            .SelectMany(type => type.GetMethods(BindingFlags.Instance | BindingFlags.NonPublic))
            .SelectMany(method => method.GetCustomAttributes<RequestAttribute>())
            .Select(request => (string[])[request.Code, .. request.Fields.Split(' ', StringSplitOptions.RemoveEmptyEntries)])
            .ToArray();
        var player = game.Login();
        for (var i = 0; i < 2000; i++)
        {
            var form = forms[random.Next(forms.Length)];
            string[] request = [form[0], .. form[1..].Select(field => ValueFor(field, random))];
            var answer = player.Ask(request);
            Assert.True(answer.Frames.Count(frame => frame[0] == "a020") <= 1, $"{string.Join(' ', request)}: {answer.Codes}");
            Assert.True(answer.Codes.Count(letter => letter == '*') <= 1, $"{string.Join(' ', request)}: {answer.Codes}");
            if (i % 50 == 0) player.Wait(random.Next(1, 100));
            if (i % 500 == 499)
            {
                player.Dispose();
                game.Clock.Pass(random.Next(1, 5000));
                player = game.Login();
            }
        }
        player.Dispose();
        Assert.DoesNotContain(log, line => line.Contains("   at "));
        game.Visit(me =>
        {
            Assert.InRange(me.Diamonds, 0, Player.MostGoods);
            Assert.InRange(me.Gold, 0, Player.MostGoods);
            Assert.All(me.Venues, venue => Assert.InRange(venue.Cash, 0, Venue.MostCash));
            Assert.All(me.Materials.Concat(me.CardItems), goods => Assert.InRange(goods.Value, 0, Player.MostGoods));
        });
    }

    static string ValueFor(string field, Random random)
    {
        if (char.IsDigit(field[0]) || field[0] == '-') return field;
        var values = random.Next(10) == 0 ? Odd : Fitting.GetValueOrDefault(field, Small);
        return values[random.Next(values.Length)];
    }
}

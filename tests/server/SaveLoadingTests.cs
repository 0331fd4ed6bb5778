/*
 * Checks how damaged, lost, foreign and older player databases are loaded. Play makes a save with
 * a known number of diamonds, a test then alters the file or its rows, and RestartAndLogIn returns
 * the diamonds and the notice that the player gets. Good data may come from the record, its backup
 * in the same file, or the separate copy of the file. Many tests restart twice, to show that a
 * repair lasts and is announced only once. Others load fixtures and compare each value before and
 * after.
 */
using System.Text;
using System.Text.Json.Nodes;
using Quarnel.Rules;
using Quarnel.Rules.Generation;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server.Tests;

public sealed class SaveLoadingTests : IDisposable
{
    /// <summary>How the played game's 207 diamonds appear in the file, once in the record and once in its backup.</summary>
    const string Diamonds = "\"Diamonds\":207";

    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    string Copy => game.Settings.Saves + ".copy";

    /// <summary>
    /// Matches files set aside for the database itself and for names that begin with its name.
    /// </summary>
    string[] FilesPutAside => Directory.GetFiles(game.Settings.Files, "players.db*.damaged-*");

    /// <summary>
    /// The first row breaks the JSON syntax. The second stays valid JSON with a wrong number, so
    /// parsing alone cannot reveal it. The third puts in the byte 0xFF, which never occurs in
    /// UTF-8.
    /// </summary>
    [Theory]
    [InlineData("\"Diamonds\"?207")]
    [InlineData("\"Diamonds\":907")]
    [InlineData("\"Diamon\u00ffs\":207")]
    public void One_damaged_byte_is_repaired_from_the_backup(string damaged)
    {
        Play();
        Damage(Diamonds, damaged);
        Assert.Equal((207, SaveNotice.Restored), RestartAndLogIn());
        Assert.Equal((207, null), RestartAndLogIn());
    }

    [Fact]
    public void Without_a_good_copy_the_record_is_put_aside_and_a_new_game_starts()
    {
        Play();
        Damage(Diamonds, "\"Diamonds\"?207");
        // The first call has already changed the first occurrence, so this one reaches the second.
        // Record and backup are now both bad, and emptying the copy removes the last source.
        Damage(Diamonds, "\"Diamonds\"!207");
        File.WriteAllText(Copy, "");
        Assert.Equal((200, SaveNotice.Reset), RestartAndLogIn());
        Assert.Contains("?207", File.ReadAllText(Assert.Single(FilesPutAside)));
        Assert.Equal((200, null), RestartAndLogIn());
    }

    [Theory]
    [InlineData("lost", 207)]
    [InlineData("emptied", 207)]
    [InlineData("cut off", 207)]
    [InlineData("both records", 207)]
    [InlineData("account index", 208)]
    public void A_damaged_file_is_restored_from_its_copy_and_its_own_readable_records(string damage, int diamonds)
    {
        Play();
        var copy = File.ReadAllBytes(Copy);
        Play(diamonds: 1);
        // Puts back the copy made at 207 diamonds while the database holds 208. The result thus
        // tells the source: 207 comes from the copy, 208 from the database's own records.
        File.WriteAllBytes(Copy, copy);

        var bytes = File.ReadAllBytes(game.Settings.Saves);
        if (damage == "cut off") bytes = bytes[..(bytes.Length / 2)];
        if (damage == "both records")
        {
            bytes[bytes.AsSpan().IndexOf("Diamonds"u8)] = (byte)'?';
            // The search now finds the other record, because the first name no longer matches.
            bytes[bytes.AsSpan().IndexOf("Diamonds"u8)] = (byte)'!';
        }
        if (damage == "account index")
            bytes[bytes.AsSpan().LastIndexOf(Convert.FromHexString(PlayerStore.Hash(TestGame.Account)))] ^= 1;
        File.WriteAllBytes(game.Settings.Saves, damage == "emptied" ? [] : bytes);
        if (damage == "lost") File.Delete(game.Settings.Saves);

        Assert.Equal((diamonds, SaveNotice.Restored), RestartAndLogIn());
        Assert.Equal((diamonds, null), RestartAndLogIn());
        Assert.Single(FilesPutAside);
    }

    [Fact]
    public void A_restoration_that_fails_loses_nothing()
    {
        Play();
        var copy = File.ReadAllBytes(Copy);
        Play(diamonds: 1);
        File.WriteAllBytes(Copy, copy);
        // Latin-1 maps each byte to one character and back, so the binary hash passes through the
        // string unchanged. Only its first byte is overwritten.
        Damage(Encoding.Latin1.GetString(Convert.FromHexString(PlayerStore.Hash(TestGame.Account))), "?");

        // A directory with the name of the restored file makes the restoration fail. Both sources
        // must be left as they were, so that the next start still finds 208.
        var obstacle = Directory.CreateDirectory(game.Settings.Saves + ".restored");
        Assert.Throws<IOException>(game.Restart);
        obstacle.Delete();
        Assert.Equal((208, SaveNotice.Restored), RestartAndLogIn());
    }

    [Fact]
    public void A_restoration_that_was_interrupted_between_its_moves_is_completed()
    {
        Play();
        var copy = File.ReadAllBytes(Copy);
        Play(diamonds: 1);
        File.WriteAllBytes(Copy, copy);
        // Leaves the state between the two moves: the database is gone and its replacement is not
        // yet in place. The replacement holds 208 and must win over the older copy.
        File.Move(game.Settings.Saves, game.Settings.Saves + ".restored");

        Assert.Equal((208, SaveNotice.Restored), RestartAndLogIn());
        Assert.Equal((208, null), RestartAndLogIn());
    }

    [Fact]
    public void The_copy_is_restored_if_the_database_is_deleted_after_an_interrupted_restoration()
    {
        Play();
        File.Delete(game.Settings.Saves);
        // An empty leftover must not be taken for a finished restoration, so the 207 come from the
        // copy.
        File.WriteAllText(game.Settings.Saves + ".restored", "");

        Assert.Equal((207, SaveNotice.Restored), RestartAndLogIn());
    }

    /// <summary>
    /// None of the rows updates the checksum to match. A record that still loads is used without a
    /// notice, unlike the raw byte change to 907 above, which is undone. Only the record that no
    /// longer loads is replaced by its backup.
    /// </summary>
    [Theory]
    [InlineData("record = replace(record, ':207', ':555')", 555, null)]
    [InlineData("record = replace(record, 'Venues', 'Venuez')", 207, SaveNotice.Restored)]
    [InlineData("checksum = x'00'", 207, null)]
    public void A_row_changed_by_another_program_is_used_if_it_loads(string change, long diamonds, string? notice)
    {
        Play();
        using (var database = new Database(game.Settings.Saves)) database.Execute($"UPDATE players SET {change}");
        Assert.Equal((diamonds, notice), RestartAndLogIn());
    }

    [Fact]
    public void An_intact_record_that_this_build_cannot_load_is_kept()
    {
        game.ExpectedException = "JsonException";
        Play();
        using (var database = new Database(game.Settings.Saves))
            database.Execute(
                "UPDATE players SET record = '[]', backup = '[]', checksum = $0", StoredPlayer.ChecksumOf([.. "[]"u8]));
        game.Restart();
        using var client = game.Connect();
        client.Write(Framing.Request([Net_login, TestGame.Account]));
        Assert.Equal(Refusal.LoginFailed, client.Read()?[1]);
        Assert.Empty(FilesPutAside);
    }

    /// <summary>
    /// The fixtures were written by earlier builds and must never be regenerated. If this test fails, a saved property was
    /// renamed, removed or retyped: keep reading the old form.
    /// </summary>
    [Theory]
    [InlineData("players-v1.db")]
    public void A_save_of_an_earlier_build_loads_without_loss(string fixture)
    {
        var written = InstallFixture(fixture);
        game.Clock.Pass(300);
        game.Restart();

        var loaded = Values(JsonNode.Parse(game.Server.WritePlayer(TestGame.Account)));
        // Compares whole "path = value" strings, so a value that was changed or moved counts as
        // lost, while added ones are ignored.
        var lost = Values(JsonNode.Parse(written)).Except(loaded);

        // The recharge price is now computed for each request, and two waiting times have been removed.
        string[] dropped = ["$.Raffle.RechargePrice", "$.EventsPaid", "$.Day.ChestAdAt"];
        Assert.All(lost, value => Assert.Contains(dropped, value.StartsWith));
        using var player = game.Login();
        Assert.Equal(("Käthe_1", 5045, 3), (player.Me.Name, player.Me.Diamonds, player.Me.Maps.Count));
        Assert.Empty(FilesPutAside);
    }

    /// <summary>Nine days of play with the real tables, saved while goods were being made and trucks were on the road.</summary>
    [Fact]
    public void A_busy_hotel_of_an_earlier_build_keeps_its_staff_goods_and_orders()
    {
        // Must be set before the restart, which loads the fixture with these tables.
        game.Tables = GameTables.Load(GameTables.FindContent());
        var written = InstallFixture("players-v2.db");
        game.Restart();
        Assert.Empty(Values(JsonNode.Parse(written)).Except(Values(JsonNode.Parse(game.Server.WritePlayer(TestGame.Account)))));

        using var player = game.Login();
        Assert.Equal([17, 24, 7, 14], player.Me.Maps.Values.Select(map => map.Regions.Sum(area => area.Staff.Count)));
        Assert.Equal([8, 8, 8, 6], player.Me.Maps.Values.Select(map => map.Orders.Orders.Count));
        Assert.Equal(109, player.Me.Materials[5003]);
    }

    [Fact]
    public void Times_move_back_with_the_clock()
    {
        var written = Numbers(InstallFixture("players-v1.db"));
        var seenAt = written["$.SeenAt"];
        // Sets the clock to one hour before the save was last seen, as if it had been turned back.
        game.Clock.Jump((int)(seenAt - game.Now) - 3600);
        game.Restart();

        var loaded = Numbers(game.Server.WritePlayer(TestGame.Account));
        // Numbers within a day of SeenAt are taken for times. Each should keep its distance: one
        // that lay 300 seconds after SeenAt must now lie 300 seconds after the present. The query
        // keeps those that do not.
        var stayed = written.Keys.Where(path => Math.Abs(written[path] - seenAt) < ServerTime.SecondsPerDay)
            .Where(path => loaded.TryGetValue(path, out var value) && value - game.Now != written[path] - seenAt);

        // A map's opening belongs to the calendar, and the day's values are corrected at the login.
        Assert.All(stayed, path => Assert.Matches("OpenedAt|Day.Values.48", path));
        using var player = game.Login();
        Assert.Equal(game.Now, game.WithPlayer(me => me.Day[DayKey.PromotionStart]));
    }

    /// <summary>Replaces the save with a fixture, and returns the player's record in it.</summary>
    string InstallFixture(string fixture)
    {
        // The server must let go of the database before the file is replaced. Callers restart it
        // afterwards to load the fixture.
        game.Server.Dispose();
        File.Copy(Path.Join(AppContext.BaseDirectory, "Fixtures", fixture), game.Settings.Saves, overwrite: true);
        using var database = new Database(game.Settings.Saves);
        return (string)database.Query("SELECT record FROM players")!;
    }

    /// <summary>Every number of a JSON document by its path.</summary>
    static Dictionary<string, double> Numbers(string json) => Values(JsonNode.Parse(json))
        .Select(value => value.Split(" = ", 2))
        .Where(value => double.TryParse(value[1], out _))
        .ToDictionary(value => value[0], value => double.Parse(value[1]));

    /// <summary>Every value of a JSON document, as "path = value".</summary>
    static IEnumerable<string> Values(JsonNode? node) => node switch
    {
        JsonObject members => members.SelectMany(member => Values(member.Value)),
        JsonArray items => items.SelectMany(Values),
        null => [],
        _ => [$"{node.GetPath()} = {node}"],
    };

    /// <summary>
    /// Each call restarts the server and adds to the diamonds already saved, so Play() and then
    /// Play(diamonds: 1) give 208. The server is closed at the end, so the file can be edited.
    /// </summary>
    void Play(int diamonds = 7)
    {
        game.Restart();
        game.Login().Ask(Net_testerCommand, $"AddDiamond||{diamonds}");
        game.Server.Dispose();
        using var database = new Database(game.Settings.Saves);
        // Rebuilds the file without the remains of older rows, so that a byte search finds only
        // current data.
        database.Execute("VACUUM");
    }

    /// <summary>Overwrites the first occurrence in the file itself, as a failing disk would.</summary>
    void Damage(string original, string damaged)
    {
        var bytes = File.ReadAllBytes(game.Settings.Saves);
        // Writes over the bytes in place, so the file keeps its size. If the original text is not
        // found, the index is -1 and CopyTo throws, so a test cannot pass without having done its
        // damage.
        Encoding.Latin1.GetBytes(damaged).CopyTo(bytes, bytes.AsSpan().IndexOf(Encoding.Latin1.GetBytes(original)));
        File.WriteAllBytes(game.Settings.Saves, bytes);
    }

    (long Diamonds, string? Notice) RestartAndLogIn()
    {
        game.Restart();
        using var client = game.Connect();
        var notice = client.Login(TestGame.Account).Find<SaveNotice>();
        return (client.Me.Diamonds, notice?.Kind);
    }
}

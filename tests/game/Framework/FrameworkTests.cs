/*
 * Covers the parts of the framework that need no scene layout: the message dispatcher, singletons,
 * table lookups, and the parsing and formatting of text. A World is created before each test and
 * disposed after it, and the singletons belong to the current game, so subscriptions and table
 * data set by one test don't reach the next. Table tests first replace the helper's Data with rows
 * written inline. Where an error is to be logged, LoggedErrors.Expect announces it before the call
 * that causes it.
 */
using System.Collections;
using System.Numerics;
using Manager;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Quarnel.Game.Tests;

public sealed class FrameworkTests : IDisposable
{
    readonly World world = new(new SilentHost(), seed: 1);

    public void Dispose() => world.Dispose();

    /// <summary>
    /// The name is recorded before act runs, so a receiver that stops the message or throws is
    /// listed too. Without an act it returns false, which lets the message travel on.
    /// </summary>
    sealed class Receiver(List<string> received, string name, Func<bool>? act = null) : IMsgReceiver
    {
        public bool OnMsgHandler(string msgName, object[] args)
        {
            received.Add(name);
            return act?.Invoke() ?? false;
        }
    }

    [Fact]
    public void A_message_reaches_its_receivers_from_the_last_to_the_first_until_one_stops_it()
    {
        LoggedErrors.Expect("InvalidOperationException");
        var (bus, received) = (MsgDispatcher.GetInstance(), new List<string>());
        var twice = new Receiver(received, "first");
        bus.Subscribe("Msg_Test", twice);
        // The second subscription of the same receiver has no effect, since "first" is received
        // once.
        bus.Subscribe("Msg_Test", twice);
        bus.Subscribe("Msg_Test", new Receiver(received, "second"));
        bus.Fire("Msg_Test");
        Assert.Equal(["second", "first"], received);

        bus.Subscribe("Msg_Test", new Receiver(received, "stops", () => true));
        bus.Fire("Msg_Test");
        // The newest receiver is asked first and returns true, so the two older ones aren't
        // reached again.
        Assert.Equal(["second", "first", "stops"], received);

        // The exception is logged and doesn't reach the caller of Fire, but it ends the delivery:
        // "stops" is next in line and gets nothing.
        bus.Subscribe("Msg_Test", new Receiver(received, "fails", () => throw new InvalidOperationException()));
        bus.Fire("Msg_Test");
        Assert.Equal(["second", "first", "stops", "fails"], received);
    }

    [Fact]
    public void Receivers_may_subscribe_and_unsubscribe_while_a_message_is_delivered()
    {
        var (bus, received) = (MsgDispatcher.GetInstance(), new List<string>());
        var leaving = new Receiver(received, "leaving");
        bus.Subscribe("Msg_Test", leaving);
        bus.Subscribe("Msg_Test", new Receiver(received, "staying"));
        bus.Subscribe("Msg_Test", new Receiver(received, "changing", () =>
        {
            // Delivery runs from last to first, so "leaving" is removed before its turn and must
            // be skipped, while "joining" comes too late for the message under way.
            bus.UnSubscribe(leaving);
            bus.Subscribe("Msg_Test", new Receiver(received, "joining"));
            return false;
        }));
        bus.Fire("Msg_Test");
        Assert.Equal(["changing", "staying"], received);
    }

    sealed class Purse : Singleton<Purse>
    {
        public int Coins;
    }

    sealed class Office : SceneSingleton<Office>;

    [Fact]
    public void Each_game_has_its_own_singleton_instance()
    {
        Purse.Instance.Coins = 5;
        // The second world lives on a thread of its own, where Purse starts from zero: 0 + 1 gives
        // 1, and the 5 on the first thread stays untouched.
        var other = new Thread(() =>
        {
            using var second = new World(new SilentHost());
            Purse.Instance.Coins += 1;
            Assert.Equal(1, Purse.Instance.Coins);
        });
        other.Start();
        other.Join();
        Assert.Equal(5, Purse.Instance.Coins);
        // Dropping the instance makes the next access create a new one with no coins.
        Purse.Drop();
        Assert.Equal(0, Purse.Instance.Coins);
    }

    [Fact]
    public void Scene_singletons_survive_a_scene_change_but_the_coroutine_manager_does_not()
    {
        // An object with the singleton's name already stands in the scene, and the singleton must
        // settle on it instead of creating another.
        var standing = new SceneObject("Office");
        var (office, routines) = (Office.Instance, CoroutineManager.Instance);
        Assert.Same(standing, office.Object);
        var steps = 0;
        routines.StartRoutine(Count());
        world.Scenes.Load("next");
        world.Frame(0.1f);
        Assert.Same(office, Office.Instance);
        Assert.NotSame(routines, CoroutineManager.Instance);
        world.RunFor(1);
        // The routine would count on with each frame, but it ends with its manager when the scene
        // changes, so one step is all it gets.
        Assert.Equal(1, steps);

        IEnumerator Count()
        {
            while (true)
            {
                steps++;
                yield return null;
            }
        }
    }

    [Fact]
    public void Table_lookups_match_a_linear_search()
    {
        var tables = ExcelDataHelper.Instance;
        tables.Data = new ExcelData();
        // The rows hold the awkward cases on purpose: an id that occurs twice, a cell with a list,
        // and a level 212 that contains the digits 1 and 2.
        tables.Data.Add(ExcelData.ReadText("Room",
        [
            "id\tarea\tlevel\tname",
            "1\tbar\t1\tfirst",
            "2\tbar\t[2,3]\tsecond",
            "3\tbar\t2\tthird",
            "3\tpool\t212\tfourth",
        ]));
        // Two rows have the id 3, and the first one wins.
        Assert.Equal("third", tables.GetValue("Room", "3", "name"));
        Assert.Equal("first", tables.GetRow("Room", "area", "bar")?.GetValue("name"));
        // The array alternates columns and values, and all pairs must match. A list cell matches
        // any of its numbers, so [2,3] answers to 2 and row 2 is found before row 3.
        Assert.Equal("second", tables.GetRow("Room", ["area", "bar", "level", "2"])?.GetValue("name"));
        Assert.Equal("second", tables.GetRow("Room", ["level", "3"])?.GetValue("name"));
        // Cells are compared whole: level 212 doesn't count as 1.
        Assert.Null(tables.GetRow("Room", ["area", "pool", "level", "1"]));
        Assert.Equal("first", tables.GetRow("Room", [])?.GetValue("name"));
        Assert.Equal(["2", "3"], tables.GetRowList("Room", "area", "bar").Skip(1).Select(row => row.id));
        // Unlike GetRow, GetRowList doesn't look inside a list cell, so row 2 with [2,3] is
        // missing here.
        Assert.Equal(["3"], tables.GetRowList("Room", ["area", "bar", "level", "2"]).Select(row => row.id));
        Assert.Equal(4, tables.GetRowList("Room", []).Count);
    }

    [Fact]
    public void Missing_tables_rows_and_columns_read_as_empty()
    {
        var tables = ExcelDataHelper.Instance;
        tables.Data = new ExcelData();
        tables.Data.Add(ExcelData.ReadText("Room", ["id\tname", "1\tfirst"]));
        Assert.Null(tables.GetTable("Rooms"));
        Assert.Null(tables.GetRow("Rooms", "1"));
        Assert.Empty(tables.GetRowList("Rooms", "name", "first"));
        Assert.Empty(tables.GetRowList("Room", "colour", "first"));
        Assert.Equal("", tables.GetValue("Room", "2", "name"));
        Assert.Equal("", tables.GetValue("Room", "1", "colour"));
        Assert.Equal("", LocalizationManager.GetExcelValue("Room", "name", "first"));
    }

    [Fact]
    public void A_missing_UI_text_reads_as_empty_and_is_logged_as_an_error()
    {
        var tables = ExcelDataHelper.Instance;
        tables.Data = new ExcelData();
        tables.Data.Add(ExcelData.ReadText(LocalizationManager.UITexts, ["id\tname\tEnglish", "1\thello\tHello"]));
        Assert.Equal("Hello", LocalizationManager.GetUIText("hello"));

        // The key is the name column and its case matters: "hello" is a key, "Hello" is just the
        // English text.
        LoggedErrors.Expect("no UI text \"Hello\"");
        Assert.Equal("", LocalizationManager.GetUIText("Hello"));
    }

    /// <summary>
    /// Parsing is strict: "2.5" is no whole number and gives 0, not 2, and a comma is no decimal
    /// point. 3000000000 exceeds the int maximum of 2147483647, so it survives as a float alone.
    /// Null is allowed because these are extension methods.
    /// </summary>
    [Theory]
    [InlineData("12", 12, 12)]
    [InlineData("-3", -3, -3)]
    [InlineData("2.5", 0, 2.5)]
    [InlineData("2,5", 0, 0)]
    [InlineData("3000000000", 0, 3e9)]
    [InlineData("many", 0, 0)]
    [InlineData("NaN", 0, 0)]
    [InlineData("", 0, 0)]
    [InlineData(null, 0, 0)]
    public void Invalid_numbers_parse_as_zero(string? text, int whole, float number)
    {
        Assert.Equal(whole, text.ToInt());
        Assert.Equal(number, text.ToFloat());
    }

    [Fact]
    public void Vectors_parse_from_three_numbers()
    {
        LoggedErrors.Expect("is not three numbers");
        Assert.Equal(new Vector3(1, -2.5f, 3), "1_-2.5_3".ToVector3Array('_'));
        // One bad part makes the whole vector zero, not just its Y.
        Assert.Equal(Vector3.Zero, "1_x_3".ToVector3Array('_'));
        Assert.Equal(Vector3.Zero, "".ToVector3Array('_'));
    }

    /// <summary>
    /// Amounts are cut, not rounded: 12,345,678 is 12345.678 thousands and shows 12345K. K starts
    /// at 100,000 and M at 100,000,000; AA counts units of 10^15, which leaves 9223 of the largest
    /// long.
    /// </summary>
    [Theory]
    [InlineData(-5, "-5")]
    [InlineData(99_999, "99999")]
    [InlineData(100_000, "100K")]
    [InlineData(12_345_678, "12345K")]
    [InlineData(100_000_000, "100M")]
    [InlineData(long.MaxValue, "9223AA")]
    public void Large_amounts_are_abbreviated(long value, string text) => Assert.Equal(text, FormulaHelper.ToUnitString(value));

    [Fact]
    public void Bad_words_are_found_in_any_case()
    {
        // The blank line and both kinds of line ending matter: an empty word would be found in any
        // text, and a leftover carriage return would keep "Rascal" from matching.
        var filter = new WordFilter("Rascal\r\n\r\nknave\n");
        Assert.True(filter.Matches("SirRASCALlot"));
        Assert.False(filter.Matches("Sir Lancelot"));
        Assert.False(new WordFilter("").Matches("anything"));
    }
}

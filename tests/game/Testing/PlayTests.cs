/*
 * Runs short play scripts through PlayScript and checks the error of a failing step, the state
 * left by preparing steps, and the saves written on the way. The tests pass steps separated by
 * semicolons to Play, which runs them with fresh GameOptions and returns the log. The save files
 * go into a temporary folder that belongs to the test instance; xUnit creates a new instance per
 * test case and disposes it afterwards, so cases share no files.
 */
namespace Quarnel.Game.Tests;

/// <summary>Tests the play steps themselves.</summary>
public sealed class PlayTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("quarnel-plays-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// A number in brackets is the position of the failing step, counted from 1: in "given; expect
    /// sent" the first step passes and the second fails, so the message contains (2).
    /// </summary>
    [Theory]
    [InlineData("expect hidden NoSuchThing/AtAll", "(1): expect hidden NoSuchThing/AtAll: no object or window template")]
    [InlineData("expect hidden MessageBox/Yes; expect hidden MessageBox/Yess", "(2)")]
    [InlineData("given; expect sent", "(2)")]
    [InlineData("given; send 7009 0; expect sent 7009; expect sent 7009", "(4)")]
    [InlineData("given; send 7009 0; expect sent 7009 1", "(3)")]
    [InlineData("given cash 5, area moon", "has no area moon")]
    [InlineData("given cash", "expected Cash cash")]
    [InlineData("setting show_tutorials true", "no entry show_tutorials")]
    [InlineData("setting show_tutorial perhaps", "not a value")]
    [InlineData("expect error Boom; wait 1", "no error with \"Boom\"")]
    [InlineData("given; dance", "unknown step")]
    public void A_wrong_expectation_or_step_fails(string steps, string message) =>
        Assert.Contains(message, Assert.Throws<PlayException>(() => Play(steps)).Message);

    [Fact]
    public void Steps_before_the_start_prepare_the_player_and_the_settings()
    {
        // The preparing steps come before the first send. Cash then goes from 77 by 3 to 80.
        const string Steps = "given map 2, cash 77; given goods 5001 3; expect state m_mapId = 2; expect state CashNum = 77; " +
            "expect state MaterialDic.5001.Held = 3; send 0000 AddCash||3; expect state CashNum = 80; expect balances";

        Assert.Contains("I-----7021", Play(Steps + "; send 7021 99999"));
        Assert.DoesNotContain("I-----7021", Play("setting log false; " + Steps + "; send 7021 99999"));
    }

    [Fact]
    public void The_player_persists_across_restarts_and_runs_are_deterministic()
    {
        var (first, later) = (Path.Combine(folder, "first"), Path.Combine(folder, "later"));
        // Line breaks become spaces, since the steps are cut at semicolons alone. The second 50
        // diamonds come after the first save, so loading that save at the end must show 250 again.
        var steps = $"""
            wait object RoleSelect 10; wait 0.5; tap Man; tap Head7; tap Name; type Theo; tap Done; wait Msg_RoleAndStoryFinish 5;
            server AddDiamond||50; expect state m_diamondNum = 250; expect sent 7002 Theo 1 7; save {first};
            restart; wait Msg_Login 10; expect state m_userName = Theo; expect state m_diamondNum = 250;
            server AddDiamond||50; cut; wait 1; offline 3600; wait Msg_Login 10; clock 600; save {later};
            player {first}; wait Msg_Login 10; expect state m_diamondNum = 250
            """.ReplaceLineEndings(" ");

        Assert.Equal(Transcript(), Transcript());
        Assert.Contains("\"Name\":\"Theo\"", File.ReadAllText(later));

        // Play is the left operand so that both saves are written before they are read; a second
        // run overwrites them.
        string Transcript() => Play(steps) + File.ReadAllText(first) + File.ReadAllText(later);
    }

    /// <summary>Returns the game's log.</summary>
    static string Play(string steps)
    {
        using var log = new StringWriter();
        new PlayScript("steps", steps.Split(';')).Run(new GameOptions { Log = log }, TextWriter.Null);
        return log.ToString();
    }
}

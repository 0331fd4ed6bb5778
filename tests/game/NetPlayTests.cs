/*
 * Plays one script twice through PlayRunner, each time in a home folder of its own, and requires
 * the same text from both runs. Play returns that text, made of the log and the two player files
 * that the script saves. The steps carry their own expectations as well, about the state, the
 * requests sent and a clean log.
 */
using Quarnel.Pack;
using Quarnel.Play;

namespace Quarnel.Game.Tests;

/// <summary>Tests that read the global log and therefore cannot run in parallel.</summary>
[CollectionDefinition(DisableParallelization = true)]
public sealed class AloneWithTheLog;

/// <summary>Tests of the play runner with a real game and server.</summary>
[Collection<AloneWithTheLog>]
public sealed class NetPlayTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("quarnel-pair-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void The_player_persists_across_restarts_and_runs_are_deterministic()
    {
        // The first 50 diamonds bring the player to 250, which goes into SAVE. Another 50 follow
        // after the restart, so finding 250 again at the end proves that SAVE was loaded. Play
        // replaces the words in capitals with paths.
        string[] steps =
        [
            "wait object RoleSelect 10", "wait 0.5", "tap Man", "tap Head7", "tap Name", "type Theo", "tap Done",
            "wait Msg_RoleAndStoryFinish 5",
            "server AddDiamond||50", "expect state m_diamondNum = 250", "expect sent 7002 Theo 1 7", "save SAVE",
            "restart", "wait Msg_Login 10", "expect state m_userName = Theo", "expect state m_diamondNum = 250",
            "server AddDiamond||50", "cut", "wait 1", "offline 3600", "wait Msg_Login 10", "clock 600", "save LATER",
            "player SAVE", "wait Msg_Login 10", "expect state m_diamondNum = 250", "expect log clean",
        ];
        // Anything that depends on the folder or the real time would make the two texts differ.
        var (first, second) = (Play("first", steps), Play("second", steps));
        Assert.Equal(first, second);
        Assert.Contains("\"Name\":\"Theo\"", first);
    }

    /// <summary>Returns the game's log followed by the saved players.</summary>
    string Play(string name, string[] steps)
    {
        var home = Directory.CreateDirectory(Path.Combine(folder, name)).FullName;
        using var log = new StringWriter();
        var assets = AllContent.Prepare();
        using (var player = new PlayRunner(() => new Session(home, 1080, 1920, inWindow: false, assets), TextWriter.Null, log))
            foreach (var step in steps)
                player.Do(step.Replace("SAVE", Path.Combine(home, "save")).Replace("LATER", Path.Combine(home, "later")));
        // The runner has been disposed by now, so whatever it logs while closing is compared too.
        return log + File.ReadAllText(Path.Combine(home, "save")) + File.ReadAllText(Path.Combine(home, "later"));
    }
}

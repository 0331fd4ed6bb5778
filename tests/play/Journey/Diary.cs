/*
 * Keeps two times for each milestone: the seconds since midnight of the first day, and the seconds
 * played, which leave out the breaks between sessions. Journey calls PauseUntil before each
 * session, notes progress during it, and prints the comparison at the end.
 */
using Quarnel.Pace;
using static Quarnel.GameContext;

namespace Quarnel.Play;

/// <summary>Records when the journey reaches each milestone, and compares that with the simulated player of tests/pace.</summary>
sealed class Diary(GameFixture game, Habits habits, TextWriter output)
{
    const int SimulatedDays = 45;

    readonly PaceLog log = new();
    readonly DateTime midnight = game.Now.Date;

    /// <summary>Seconds played in earlier sessions.</summary>
    double playedBefore;

    DateTime sessionStart = game.Now;

    double Played => playedBefore + (game.Now - sessionStart).TotalSeconds;

    /// <summary>
    /// Days count from zero here but from one in Write: TimeOf(0, 9.5) is printed as day 1 09:30.
    /// </summary>
    public DateTime TimeOf(int day, double hour) => midnight.AddDays(day).AddHours(hour);

    /// <summary>
    /// The name must match the one that NoteProgress writes, or Journey would miss its deadlines.
    /// </summary>
    public bool HasVisited(int map) => log.PlayedUntil($"map {map}") != null;

    /// <summary>Closes the game, and starts it again at that time.</summary>
    public void PauseUntil(DateTime time)
    {
        // Played is read before the clock moves and sessionStart is set after it, so the break
        // does not count as played. A time that has already passed gives a break of zero seconds.
        playedBefore = Played;
        game.Recorder.Clear();
        game.Reopen(Math.Max(0, (time - game.Now).TotalSeconds));
        sessionStart = game.Now;
    }

    public void Note(string milestone) => log.Note(milestone, (game.Now - midnight).TotalSeconds, Played);

    public void NoteProgress()
    {
        var map = game.Map;
        Note($"map {map.MapId}");
        Note($"pass {game.Player.PassportLevel}");
        if (map.StarNum > 0) Note($"{map.MapId} star {map.StarNum}");
        foreach (var area in map.RegionDatas.Where(area => area.IsBuilded)) Note($"{map.MapId} {area.RegionName}");
        // Of several tasks finished since the last call, only the latest is noted.
        if (map.FinishTasks is [.., var task]) Note($"task {task}");
    }

    public void Write(string text) =>
        output.WriteLine($"day {(game.Now - midnight).Days + 1} {game.Now:HH:mm}, map {game.Player.m_mapId}: {text}");

    public void PrintComparison()
    {
        var simulated = new SimulatedPlayer(Tables, habits);
        simulated.Play(SimulatedDays);
        output.WriteLine($"\n{"(hours and minutes played)",-30}{"by taps",-16}{"simulated",-16}ratio");
        foreach (var what in log.Milestones)
        {
            // Milestones that the simulated player does not reach in its 45 days are left out. A
            // ratio of 1.50 means that the taps took half as much playing time again.
            if (simulated.PaceLog.PlayedUntil(what) is not { } planned) continue;
            var ratio = log.PlayedUntil(what) / planned;
            output.WriteLine($"{what,-30}{log.When(what),-16}{simulated.PaceLog.When(what),-16}{ratio:0.00}");
        }
    }
}

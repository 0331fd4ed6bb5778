/*
 * Looks up the first one or two words of a line in a table and calls the delegate found there with
 * the remaining words. Steps act through Hands, look things up through Finder, and check messages
 * and the log through Watcher. Finder and Hands are bound to one game world, so TakeUp must
 * replace them after each restart, while the session, the watcher and the output stay for the
 * runner's whole life. Steps that wait advance the session frame by frame, and an unmet
 * expectation ends the step with a PlayException.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Quarnel.Engine;
using Quarnel.Game;
using Quarnel.Rules;

namespace Quarnel.Play;

/// <summary>Plays a game step by step. Each step is a line of text; what a step can be stands in the table below.</summary>
public sealed class PlayRunner : IDisposable
{
    delegate void Step(PlayRunner player, string[] words);

    /// <summary>
    /// The delegates capture nothing and get the runner as an argument, so one table serves all
    /// runners. Arguments were split at spaces and are joined again with single ones, so a run of
    /// spaces in a typed text or a path shrinks to one.
    /// </summary>
    static readonly Dictionary<string, Step> steps = new()
    {
        ["wait"] = static (player, words) => player.Wait(words),
        ["tap"] = static (player, words) => player.hands.Hold(player.Place(words), 0),
        ["hold"] = static (player, words) => player.hands.Hold(player.Place(words[..^1]), Number(words[^1])),
        ["drag"] = static (player, words) => player.Drag(words),
        ["type"] = static (player, words) => player.hands.Type(string.Join(' ', words)),
        ["key"] = static (player, words) => player.hands.Press(Enum.TryParse<Key>(Only(words), true, out var key)
            ? key
            : throw new PlayException($"there is no key {words[0]}")),
        ["expect text"] = static (player, words) => player.ExpectText(string.Join(' ', words)),
        ["expect shown"] = static (player, words) => player.finder.Get(string.Join(' ', words)),
        ["expect hidden"] = static (player, words) => player.ExpectHidden(string.Join(' ', words)),
        ["expect sent"] = static (player, words) => player.ExpectSent(words),
        ["expect state"] = static (_, words) => ExpectState(string.Join(' ', words)),
        ["expect log"] = static (player, words) => player.ExpectCleanLog(words),
        ["print text"] = static (player, words) => player.output.WriteLine(player.finder.TextOf(string.Join(' ', words))),
        ["print tree"] = static (player, words) => player.output.WriteLine(player.finder.Tree(string.Join(' ', words))),
        ["print sent"] = static (player, _) => player.PrintSent(),
        ["restart"] = static (player, _) => player.Restart(),
        ["offline"] = static (player, words) => player.Restart(away: Number(Only(words))),
        ["clock"] = static (player, words) => player.session.Pass(Number(Only(words))),
        ["server"] = static (player, words) => player.Command(string.Join(' ', words)),
        ["player"] = static (player, words) => player.Restart(saved: File.ReadAllText(string.Join(' ', words))),
        ["save"] = static (player, words) => File.WriteAllText(string.Join(' ', words), player.session.SavePlayer()),
        ["cut"] = static (player, _) => player.Cut(),
        ["open"] = static (player, words) => player.Open(string.Join(' ', words)),
        ["shot"] = static (player, words) => player.session.SavePicture(string.Join(' ', words)),
    };

    readonly Session session;
    readonly Watcher watcher;
    Finder finder;
    Hands hands;
    readonly TextWriter output;
    /// <summary>
    /// The watcher's mark from the start of the last step that succeeded. Wait passes it on, so
    /// that a message which came during that step, before the wait began, can still be found.
    /// </summary>
    int stepBefore;

    /// <param name="start">Starts the game; its log is watched from before that.</param>
    public PlayRunner(Func<Session> start, TextWriter? output = null, TextWriter? logFile = null)
    {
        this.output = output ?? Console.Out;
        watcher = new Watcher(logFile);
        session = start();
        // Comes last because it needs both the watcher and the running session.
        TakeUp();
    }

    /// <summary>Does one step; fails with a <see cref="PlayException"/> that says what was otherwise.</summary>
    public void Do(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // Keys of two words are tried first: "expect text A = b" runs "expect text" with A, = and
        // b, while "tap 3 4" finds no "tap 3" and falls back to "tap" with 3 and 4. A blank line
        // has no words and fails like an unknown step.
        var (step, rest) = words.Length > 1 && steps.TryGetValue($"{words[0]} {words[1]}", out var two) ? (two, words[2..])
            : words.Length > 0 && steps.TryGetValue(words[0], out var one) ? (one, words[1..])
            : throw new PlayException("there is no such step");
        var since = watcher.Begin();
        step(this, rest);
        // Set only now, because the step itself must still see the mark of the one before it. A
        // step that throws leaves the mark as it was.
        stepBefore = since;
    }

    public void Dispose()
    {
        watcher.Dispose();
        session.Dispose();
    }

    /// <summary>Turns to the game that has just been opened.</summary>
    [MemberNotNull(nameof(finder), nameof(hands))]
    void TakeUp()
    {
        // Listening starts before the first frame below is run, so that its messages are not
        // missed.
        watcher.Hear(MsgDispatcher.GetInstance(), SocketManager.instance);
        finder = new Finder(session.World);
        // Hands gets Frames as a callback, so that a gesture can let the game run while it lasts.
        hands = new Hands(session.World, seconds => Frames(seconds));
        Frames(0);
    }

    void Restart(float away = 0, string? saved = null)
    {
        session.Restart(away, saved);
        TakeUp();
    }

    void Command(string command)
    {
        SocketManager.instance.SendMsg([SocketMessage.Net_testerCommand, command]);
        // Runs two frames, so that the next step does not start in the frame in which the command
        // was sent.
        Frames(2 * Session.FrameTime);
    }

    void Cut()
    {
        session.Cut();
        Frames(0);
    }

    /// <summary>Lets the game run for some seconds, one frame at least.</summary>
    void Frames(float seconds)
    {
        // The test comes after the frame, so 0 seconds still run one. If a frame took 0.1 s, 0.25
        // s would run three. The small tolerance keeps a rounding remainder from adding another
        // frame.
        do
        {
            session.Frame();
            seconds -= Session.FrameTime;
        }
        while (seconds > 0.001f);
    }

    void Until(Func<bool> isSo, float seconds, string what)
    {
        // The condition is tested before the time left, so something already true passes even with
        // a limit of 0, and the last frame's result still counts.
        for (var left = seconds; !isSo(); left -= Session.FrameTime)
        {
            if (left <= 0) throw new PlayException($"{what} within {seconds} s");
            session.Frame();
        }
    }

    void Wait(string[] words)
    {
        // The object form must be tested first, since "object" and a limit would also fit the
        // message form. The slice lets a path contain spaces: "object A B 5" waits up to 5 s for
        // "A B".
        if (words is ["object", .. var path, var limit])
            Until(() => finder.Shown(string.Join(' ', path)) != null, Number(limit), $"{string.Join(' ', path)} was not shown");
        else if (words is [var message, var time])
            Until(() => watcher.Take(message, stepBefore), Number(time), $"{message} did not come");
        else
            Frames(Number(Only(words)));
    }

    /// <summary>
    /// Only two words that are both numbers make a point: "10 20" is one, but "10 Button" is looked
    /// up as a path.
    /// </summary>
    System.Numerics.Vector2 Place(string[] words) =>
        words is [var x, var y] && TryNumber(x, out var across) && TryNumber(y, out var down)
            ? hands.OnScreen(across, down)
            : finder.PlaceOf(string.Join(' ', words));

    void Drag(string[] words)
    {
        if (words.Length != 5) throw new PlayException("drag wants X Y X Y and seconds");
        var n = Array.ConvertAll(words, Number);
        hands.Drag(hands.OnScreen(n[0], n[1]), hands.OnScreen(n[2], n[3]), n[4]);
    }

    void ExpectText(string check)
    {
        var (path, wanted) = Pair(check);
        var shown = finder.TextOf(path);
        if (shown != wanted) throw new PlayException($"{path} says \"{shown}\"");
    }

    static void ExpectState(string check)
    {
        var (field, wanted) = Pair(check);
        var value = PlayerState.Read(field);
        if (value != wanted) throw new PlayException($"{field} is {value}");
    }

    void PrintSent()
    {
        foreach (var request in watcher.Sent) output.WriteLine(string.Join(' ', request));
    }

    void ExpectHidden(string path)
    {
        if (finder.Shown(path) is { } shown) throw new PlayException($"{shown} is shown");
    }

    void ExpectSent(string[] fields)
    {
        // Compares only the leading fields: wanting "a b" accepts a request "a b c", but not "a"
        // or "x a b".
        if (!watcher.Sent.Any(sent => sent.Take(fields.Length).SequenceEqual(fields))) throw new PlayException("it was not sent");
    }

    void ExpectCleanLog(string[] words)
    {
        if (words is not ["clean"]) throw new PlayException("expect log wants clean");
        if (watcher.Problems is [var first, ..]) throw new PlayException($"the log says: {first.ReplaceLineEndings(" ")}");
    }

    void Open(string name)
    {
        if (TemplatePreview.Show(session.World, name) == null) throw new PlayException($"there is no template {name}");
        Frames(0.5f);
    }

    static string Only(string[] words) => words is [var only] ? only : throw new PlayException("it wants one word");

    /// <summary>
    /// Splits at the first " = " only, so "A = b = c" wants "b = c" of A.
    /// </summary>
    static (string What, string Wanted) Pair(string check) =>
        check.Split(" = ", 2) is [var what, var wanted] ? (what, wanted) : throw new PlayException("it wants WHAT = VALUE");

    static float Number(string text) =>
        TryNumber(text, out var number) ? number : throw new PlayException($"{text} is no number");

    /// <summary>
    /// The invariant culture makes 0.5 read the same whatever the machine's language.
    /// </summary>
    static bool TryNumber(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
}

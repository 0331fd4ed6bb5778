/*
 * Translates each step of a play, already split into words, into calls on the game fixture. Do
 * wraps Dispatch, which picks the action by the shape of the words. Two pieces of state last from
 * step to step: where the next wait for a message starts to search, and which sent requests have
 * been matched. Failures are thrown as PlayException, to which PlayScript adds the line, so steps
 * must run through it in the order of the play.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Game;
using static Quarnel.Play.StepWords;

namespace Quarnel.Play;

/// <summary>
/// Carries out the steps of a play on a running game. Unlike the fixture's methods, a step does not wait for the game to react,
/// and a path with several matches means the last one.
/// </summary>
sealed class PlayRunner(GameFixture game, TextWriter output, Action<GameFixture, string> onShot)
{
    /// <summary>Indices of the requests that an "expect sent" has matched.</summary>
    readonly HashSet<int> matchedRequests = [];

    /// <summary>Index of the first bus message that a "wait" may match.</summary>
    int firstMessage;

    public void Do(string[] words)
    {
        // Counted before the step runs, so whatever it causes has this index or a higher one. With
        // 10 messages on record and a tap that adds two, the next wait searches from index 10. Max
        // keeps the higher mark of a wait that matched a later message: one that began at 12 and
        // matched 13 leaves 14.
        var start = game.Recorder.Messages.Count;
        Dispatch(words);

        // A wait also matches a message that the step before it caused.
        firstMessage = Math.Max(firstMessage, start);
    }

    void Dispatch(string[] words)
    {
        // The first matching case wins, so narrow patterns must stand above wide ones. "tap area
        // NAME" would otherwise look for an object whose path starts with "area", and "wait object
        // PATH 5" must be seen before the wait for a message.
        switch (words)
        {
            // The slice lets a path contain spaces: "wait object Main Menu 5" waits up to 5
            // seconds for "Main Menu".
            case ["wait", "object", .. var path, var seconds]: game.WaitFor(Join(path), Number<float>(seconds)); break;
            case ["wait", var message, var seconds]: WaitForMessage(message, Number<float>(seconds)); break;
            case ["wait", var seconds]: game.Run(Number<float>(seconds)); break;
            case ["clock", var seconds]: game.Skip(Number<float>(seconds)); break;
            case ["jump", var seconds]: game.JumpClock(Number<double>(seconds)); break;

            case ["tap", "area", var name]: game.TapArea(name); break;
            case ["tap", .. var target]: game.Touch(Point(target), 0); break;
            case ["hold", .. var target, var seconds]: game.Touch(Point(target), Number<float>(seconds)); break;
            // With five arguments each end of the drag has two words: coordinates, or a path of
            // two words, since Point falls back to a search. The three-argument form below takes a
            // path of one word for each end.
            case ["drag", var x, var y, var toX, var toY, var seconds]:
                game.Swipe(Point(x, y), Point(toX, toY), Number<float>(seconds));
                break;
            case ["drag", var path, var target, var seconds]:
                game.Swipe(Point(path), Point(target), Number<float>(seconds));
                break;
            case ["type", .. var text]: game.Type(string.Join(' ', text)); break;
            case ["key", var name]: game.Press(ParseKey(name)); break;
            case ["dismiss"]: (Windows.All.LastOrDefault() ?? throw new PlayException("no window is open")).Dismiss(); break;

            case ["expect", "text", .. var check]: Expect(check, path => ObjectFinder.TextOf(game.Finder.Last(path))); break;
            case ["expect", "state", .. var check]: Expect(check, PlayerState.Read); break;
            case ["expect", "shown", .. var path]: Find(path); break;
            case ["expect", "hidden", .. var path]: ExpectHidden(path); break;
            case ["expect", "sent", .. var fields]: ExpectSent(fields); break;
            case ["expect", "balances"]: game.AssertBalancesMatchServer(); break;
            case ["expect", "log", "clean"]: game.AssertLogIsClean(); break;

            case ["print", "text", .. var path]: output.WriteLine(ObjectFinder.TextOf(Find(path))); break;
            case ["print", "tree", .. var path]: output.WriteLine(ObjectFinder.Describe(Find(path))); break;
            case ["print", "sent"]: game.Recorder.Requests.ForEach(request => output.WriteLine(string.Join(' ', request))); break;
            case ["print", "coverage"]: game.Coverage.Print(output); break;

            case ["send", var code, .. var fields]: game.Send(code, fields); break;
            case ["server", .. var command]: game.Command(Join(command)); break;
            case ["platform", var call, .. var arguments]: InNextFrame(() => game.World.Host.Call(call, arguments)); break;
            case ["cut"]: game.DropConnection(); break;
            // The seed comes first: "monkey 7 500" performs 500 actions from seed 7.
            case ["monkey", var seed, var count]: new Monkey(game, Number<int>(seed)).Run(Number<int>(count)); break;
            case ["journey"]: new Journey(game, output).Run(); break;
            case ["journey", var days]: new Journey(game, output).Run(Number<int>(days)); break;
            case ["travel", var map]: game.Travel(Number<int>(map)); break;
            case ["follow"]: game.FollowTutorial(); break;
            case ["follow", var step]: game.FollowTutorial(untilStep: step); break;
            case ["restart"]: Restart(); break;
            case ["offline", var seconds]: Restart(Number<float>(seconds)); break;
            // The file is read before the game closes, so a missing file fails while the old game
            // still runs. The "save" step writes such a file.
            case ["player", .. var file]: Restart(player: File.ReadAllText(Join(file))); break;
            case ["save", .. var file]: File.WriteAllText(Join(file), game.ExportPlayer()); break;

            case ["open", "area", var name]: ServiceUpManage.instance!.GoodsPropertyInit(name); break;
            case ["open", .. var template]: Open(Join(template)); break;
            case ["look", var area, var size]: LookAt(area, Number<float>(size)); break;
            case ["hud", var opener]: InNextFrame(HudOpener(opener)); break;
            case ["window", var name]: InNextFrame(SampleWindows.OpenerOf(name)); break;
            case ["shot", .. var file]: onShot(game, Join(file)); break;
            default: throw new PlayException("unknown step or wrong arguments; CONTRIBUTING.md lists the steps");
        }
    }

    void LookAt(string area, float size)
    {
        CameraController.Instance.Center(ModelManager.Instance.GetRegionCentreByName(area), size);
        game.Run(1);
    }

    /// <summary>
    /// Looks the method up at once, so that a wrong name fails before any frame runs, but reads the
    /// HUD instance only when the action is carried out. The empty type list selects the overload
    /// without parameters.
    /// </summary>
    static Action HudOpener(string name) => typeof(ServiceUpManage).GetMethod(name, types: []) is { } opener
        ? () => opener.Invoke(ServiceUpManage.instance, parameters: null)
        : throw new PlayException($"the HUD has no method {name}()");

    /// <summary>Runs game code within a frame, as a tap would.</summary>
    void InNextFrame(Action action)
    {
        // Half a frame is due before the next frame is over, so the single Frame call below
        // carries the action out.
        game.World.Routines.After(GameFixture.FrameSeconds / 2, action);
        game.Frame();
    }

    SceneObject Find(string[] path) => game.Finder.Last(Join(path));

    /// <summary>
    /// Exactly two numbers are a position, as in "tap 100 200"; anything else is the path of an
    /// object, even a single number.
    /// </summary>
    Vector2 Point(params string[] words) => words is [var x, var y] && IsNumber(x) && IsNumber(y)
        ? ScreenPoints.At(Number<float>(x), Number<float>(y))
        : ScreenPoints.Of(Find(words));

    /// <summary>Each message satisfies one wait, so two waits in a row need two messages.</summary>
    void WaitForMessage(string message, float seconds)
    {
        // The condition only says whether there is a match, so the index is looked up again
        // afterwards. Adding 1 uses the message up.
        game.WaitUntil(() => game.Recorder.IndexOf(message, firstMessage) >= 0, seconds, message);
        firstMessage = game.Recorder.IndexOf(message, firstMessage) + 1;
    }

    static void Expect(string[] check, Func<string, string> read)
    {
        var (subject, expected) = Equation(check);
        var actual = read(subject);
        // Only the actual value is named, because PlayScript puts the whole step, with the
        // expected one, in front.
        if (actual != expected) throw new PlayException($"{subject} is \"{actual}\"");
    }

    void ExpectHidden(string[] path)
    {
        if (game.Shown(Join(path))) throw new PlayException($"{Find(path)} is shown");
    }

    /// <summary>Each request satisfies one expectation.</summary>
    void ExpectSent(string[] fields)
    {
        // An empty list would match any request as a prefix, and the failure text below needs a
        // first field.
        if (fields is []) throw new PlayException("expected a request code");
        var requests = game.Recorder.Requests;
        // The fields need only be the start of a request: "12 3" matches "12 3 7" but not "12 4".
        // Add is false for an index already taken, so a repeated expectation moves on to the next
        // equal request. It must stay behind the &&, or requests that do not fit would be used up
        // as well.
        for (var index = 0; index < requests.Count; index++)
            if (requests[index].AsSpan().StartsWith(fields) && matchedRequests.Add(index))
                return;
        var sameCode = string.Join("; ", game.Sent(fields[0]));
        throw new PlayException(sameCode == "" ? "it was not sent" : $"no further match among: {sameCode}");
    }

    void Restart(float awaySeconds = 0, string? player = null)
    {
        // The frame after reopening means that the next step meets a game that has already run
        // once.
        game.Reopen(awaySeconds, player);
        game.Frame();
    }

    void Open(string template)
    {
        const float OpeningSeconds = 0.5f;
        if (TemplatePreview.Show(game.World, template) == null) throw NoSuch("template", template);
        game.Run(OpeningSeconds);
    }

    static Key ParseKey(string name) => Enum.TryParse<Key>(name, ignoreCase: true, out var key) ? key : throw NoSuch("key", name);

    static PlayException NoSuch(string kind, string name) => new($"there is no {kind} {name}");
}

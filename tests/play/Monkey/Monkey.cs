using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Play;

/// <summary>
/// Plays at random: taps and drags whatever a finger can reach, disturbs the connection, restarts and travels. Often,
/// after each restart and at the end, the game must pass a <see cref="Checkpoint"/>.
/// </summary>
sealed class Monkey
{
    const int ReportedActions = 40, MaxIdleActions = 6;
    const int MaxAwaySeconds = 3 * 3600, SecondsPerDay = 24 * 3600;

    /// <summary>Short waits end in the middle of animations and before replies.</summary>
    static readonly float[] waits = [0, 0.1f, 0.1f, 0.4f, 0.4f, 0.4f, 0.8f];

    static readonly string[] texts =
        ["Robin", "", " ", "7", "-1", "99999999999", "a|b#c,\"d\"", "<b>{0}", "Åsa 李 🙂", new('W', 80)];

    static readonly int[] maps = [1, 2, 4, 5, 101, 102];

    readonly GameFixture game;
    readonly Random random;
    readonly Aim aim;
    readonly Checkpoint checkpoint;
    readonly List<string> history = [];
    readonly (int Weight, Action Act)[] actions;

    /// <summary>The number of actions until held replies are delivered and the server is reachable again.</summary>
    int disturbedFor;

    /// <summary>How often in a row there was nothing to tap.</summary>
    int idleActions;

    public Monkey(GameFixture game, int seed)
    {
        this.game = game;
        random = new Random(seed);
        aim = new Aim(game, random);
        checkpoint = new Checkpoint(game, aim, history.Add);
        actions =
        [
            (660, () => UseTarget(isDoubleClick: false)),
            (70, () => UseTarget(isDoubleClick: true)),
            (50, TapTwoAtOnce),
            (60, () => Do("tap anywhere", () => game.Tap(AnyPoint(), AnyOf(waits)))),
            (30, () => Do("drag anywhere", () => game.Swipe(AnyPoint(), AnyPoint(), AnyOf(waits)))),
            (10, () => Do("turn the wheel", TurnWheel)),
            (30, CloseWindowEarly),
            (40, () => Do("wait", () => game.Skip(random.Next(1, 12)))),
            (4, () => Do("wait for minutes", () => game.Skip(random.Next(60, 240)))),
            (20, () => Do("hold replies", HoldReplies)),
            (6, () => Do("drop the connection", game.DropConnection)),
            (3, () => Do("cut the connection", CutConnection)),
            (40, checkpoint.Pass),
            (4, Travel),
            (2, Restart),
        ];
    }

    public void Run(int count)
    {
        var done = 0;
        try
        {
            for (; done < count; done++) Act();
            checkpoint.FinishTutorial();
            checkpoint.Pass();
        }
        catch (PlayException failure)
        {
            throw new PlayException($"{failure.Message}\nafter {done} actions; the last steps:\n  "
                + string.Join("\n  ", history.TakeLast(ReportedActions)));
        }
    }

    void Act()
    {
        if (disturbedFor > 0 && --disturbedFor == 0) Do("end the disturbance", game.EndDisturbances);

        // Without some patience no ad would end, and the tutorial would hardly advance.
        if (Windows.Find<AdDialog>() != null && random.Next(2) == 0) Do("watch the ad", () => game.Skip(4));
        else if (game.TutorialCue is { } cue && random.Next(3) == 0) Do("tap the cue", () => game.Tap(cue, AnyOf(waits)));
        else random.Pick(actions, action => action.Weight).Act();
        game.Coverage.NoteOpenWindows();
    }

    void Do(string description, Action action)
    {
        history.Add(game.TutorialStep is { } step ? $"{description} (tutorial step {step})" : description);
        action();
    }

    T AnyOf<T>(T[] choices) => choices[random.Next(choices.Length)];

    Vector2 AnyPoint() => game.World.Host.ScreenSize * new Vector2(random.NextSingle(), random.NextSingle());

    void UseTarget(bool isDoubleClick)
    {
        if (aim.Next() is not var (target, point))
        {
            game.Run(0.5f);
            if (++idleActions == MaxIdleActions) checkpoint.Pass();
            return;
        }
        idleActions = 0;
        var path = target.Transform.Path;
        var wait = AnyOf(waits);
        switch (target)
        {
            case TextField:
                var text = AnyOf(texts);
                Do($"type \"{text}\" into {path}", () =>
                {
                    game.Tap(point, wait: 0);
                    game.Type(text);
                });
                break;
            case IDrag when target is not IPointerDown || random.Next(4) > 0:
                var end = random.Next(2) == 0 && aim.AnyControl() is { } other ? other.Point : AnyPoint();
                Do($"drag {path}", () => game.Swipe(point, end, wait));
                break;
            case LongPress:
                Do($"hold {path}", () => game.Touch(point, 3 * random.NextSingle()));
                break;
            case var _ when isDoubleClick:
                game.Run(0.6f);
                Do($"double-click {path}", () => game.DoubleTap(point, pause: 0.07f + 0.35f * random.NextSingle()));
                game.Run(wait);
                break;
            default:
                Do($"tap {path}, wait {wait}", () => game.Tap(point, wait));
                break;
        }
    }

    /// <summary>Taps a second control before the game has reacted to the first.</summary>
    void TapTwoAtOnce()
    {
        if (aim.AnyControl() is not { } first || aim.AnyControl() is not { } second) return;
        Do($"tap {first.Component.Transform.Path} and at once {second.Component.Transform.Path}", () =>
        {
            game.Tap(first.Point, wait: 0);
            game.Tap(second.Point, AnyOf(waits));
        });
    }

    /// <summary>Closes whatever a tap has opened or started, in the middle of its animation.</summary>
    void CloseWindowEarly()
    {
        if (aim.Next() is not var (target, point)) return;
        Do($"tap {target.Transform.Path}", () => game.Tap(point, wait: 0));
        game.Run(0.2f * random.NextSingle());
        if (aim.CloseControl() is var (close, at)) Do($"close by {close.Transform.Path}", () => game.Tap(at, AnyOf(waits)));
    }

    void TurnWheel()
    {
        var input = game.World.Service<Input>();
        input.Move(0, AnyPoint());
        input.Scroll(random.Next(-5, 6));
        game.Frame();
    }

    /// <summary>Every third time, the reply to the next tap is lost instead of late.</summary>
    void HoldReplies()
    {
        game.Socket.IsReceivingPaused = true;
        disturbedFor = random.Next(1, 5);
        UseTarget(isDoubleClick: false);
        if (random.Next(3) == 0) Do("drop the connection", game.DropConnection);
    }

    void CutConnection()
    {
        game.CutConnection();
        game.Skip(random.Next(40));
        disturbedFor = random.Next(1, 4);
    }

    /// <summary>A shortcut past the map window, which taps reach too rarely. The server refuses locked maps.</summary>
    void Travel()
    {
        checkpoint.Pass();
        if (game.TutorialStep != null) return;
        var map = AnyOf(maps);
        Do($"travel to map {map}", () => UpdateMapManager.ChangeScene($"{map}"));
    }

    void Restart()
    {
        var away = AnyOf([0, random.Next(MaxAwaySeconds), random.Next(MaxAwaySeconds), SecondsPerDay]);
        Do($"restart after {away} s", () => game.Reopen(away));
        checkpoint.Pass();
    }
}

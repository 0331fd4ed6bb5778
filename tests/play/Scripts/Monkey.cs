/*
 * Stresses a running game with random actions that a seed determines. Run performs them through
 * Act, then closes what is open and compares balances. Every action passes through Do, which keeps
 * the history that a failure report quotes. Since all choices draw from one Random, an added or
 * removed draw changes what a given seed plays from there on.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Play;

/// <summary>
/// Plays at random: taps whatever a finger can reach, drags, cuts the connection and restarts. Afterwards the HUD must come back
/// and the client's balances must equal the server's.
/// </summary>
sealed class Monkey(GameFixture game, int seed)
{
    const int ReportedActions = 12, MaxClosingSteps = 120;

    /// <summary>Short waits end in the middle of animations and before replies.</summary>
    static readonly float[] waits = [0, 0.1f, 0.1f, 0.4f, 0.4f, 0.8f];

    readonly Random random = new(seed);
    readonly List<string> history = [];

    public void Run(int count)
    {
        try
        {
            for (var i = 0; i < count; i++) Act();
            ReturnToHud();
            game.AssertBalancesMatchServer();
        }
        catch (PlayException failure)
        {
            // Only the last 12 actions are quoted, but the count covers all of them, including
            // those that ReturnToHud adds.
            throw new PlayException($"{failure.Message}\nafter {history.Count} actions, the last of them:\n  "
                + string.Join("\n  ", history.TakeLast(ReportedActions)));
        }
    }

    void Act()
    {
        // 0.1 and 0.4 stand twice in the list, so each comes up in two of six draws.
        var wait = waits[random.Next(waits.Length)];
        // The limits are cumulative, in thousandths: 2 restarts, 5 cuts, 18 waits, 45 drags, 130
        // taps anywhere, 80 double taps and 720 single taps. A changed limit also changes the
        // share of the case after it.
        switch (random.Next(1000))
        {
            case < 2: Do("restart", () => game.Restart(awaySeconds: random.Next(7200))); break;
            case < 7: Do("cut", game.DropConnection); break;
            case < 25: Do("wait", () => game.Skip(random.Next(20))); break;
            case < 70: Do("drag", () => game.Drag(AnyPoint(), AnyPoint())); break;
            case < 200: Do("tap anywhere", () => game.Tap(AnyPoint(), wait)); break;
            case < 280: TapAnyButton(wait, times: 2); break;
            default: TapAnyButton(wait, times: 1); break;
        }
    }

    void Do(string description, Action action)
    {
        // Recorded before it runs, so that an action that throws is the last one in the report.
        history.Add(description);
        action();
    }

    Vector2 AnyPoint() => game.World.Host.ScreenSize * new Vector2(random.NextSingle(), random.NextSingle());

    void TapAnyButton(float wait, int times)
    {
        var canvases = game.World.Service<Canvases>();
        // Canvas coordinates have their origin in the middle of the screen, hence half the size to
        // either side.
        var screen = new CanvasArea(-canvases.Size / 2, canvases.Size / 2);
        var buttons = game.All<Button>().ToArray();
        random.Shuffle(buttons);
        // Takes the first shuffled button whose centre is on the screen and where the hit test
        // finds something below that button, so a button covered by another object is passed over.
        // If none is left, the tap goes to a random point.
        var button = Array.Find(buttons, button => screen.Contains(button.Rect.Center)
            && canvases.At(button.Rect.Center)?.Transform.IsBelow(button.Transform) == true);
        var point = button == null ? AnyPoint() : canvases.ToScreen(button.Rect.Center);
        Do($"{times} × {button?.Transform.Path ?? "no button"}", () =>
        {
            // No wait between the two taps, so the second comes before the game has had time to
            // react to the first.
            if (times > 1) game.Tap(point, wait: 0);
            game.Tap(point, wait);
        });
    }

    /// <summary>Dismisses the windows one by one. A window that refuses, such as a question, is answered at random.</summary>
    void ReturnToHud()
    {
        for (var step = 0; step < MaxClosingSteps; step++)
        {
            game.Run(1);
            // Production_New is not dismissed, because the check below accepts it as a state of
            // the HUD.
            if (Windows.All.LastOrDefault(window => window.Object.IsActive) is { } window && window is not Production_New)
            {
                Do($"dismiss {window.Name}", window.Dismiss);
                // Still open after Dismiss, so the window wants an answer. The button is random,
                // and the next pass looks again.
                if (window.IsOpen) TapAnyButton(wait: 0, times: 1);
            }
            else if (ServiceUpManage.instance is { uiMainInterface: var view } hud && hud.GetPageStateNull()
                && (hud.isProduction_New || view.rightLowerInterface.Object.IsActive))
            {
                return;
            }
        }
        throw new PlayException("the HUD did not come back");
    }
}

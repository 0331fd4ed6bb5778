using Quarnel.Engine;

namespace Quarnel.Play;

/// <summary>
/// Leaves all windows by taps, as a player would, and then demands that the HUD takes taps, that there are no
/// <see cref="Leftovers"/>, that no reward is held back, and that the client's balances and <see cref="Progress"/> equal the
/// server's.
/// </summary>
sealed class Checkpoint(GameFixture game, Aim aim, Action<string> report)
{
    const int MaxSteps = 200;
    const string HintMask = "tutorialmanager/Panel_mask";
    const float StepSeconds = 0.5f;

    /// <summary>Long enough for every flight of the camera and every exit animation.</summary>
    const float SettleSeconds = 3;

    /// <summary>A running tutorial is left where it is, so the HUD is not checked.</summary>
    public void Pass()
    {
        report("checkpoint");
        game.EndDisturbances();
        StepUntil(() => IsConnected && game.TutorialStep != null || IsHudBackToStay(), "the HUD did not come back");
        if (game.TutorialStep == null && Leftovers.Describe(game) is { Length: > 0 } leftovers)
            throw new PlayException($"all windows are closed, but they left {leftovers}");
        game.AssertBalancesMatchServer(includePending: game.TutorialStep != null);
        var client = Progress.OfClient(game.Player, game.Map);
        var server = game.OnServer(Progress.OfServer);
        if (client != server) throw new PlayException($"the progress differs\n  client: {client}\n  server: {server}");
    }

    /// <summary>Whatever happened before, following the finger must lead to the tutorial's end.</summary>
    public void FinishTutorial()
    {
        const int MaxStepsOfTutorial = 20 * MaxSteps;
        game.EndDisturbances();
        StepUntil(() => IsHudBack, "the tutorial did not end", game.Player.IsForceTutorial ? MaxStepsOfTutorial : MaxSteps);
    }

    bool IsConnected => game.Socket.IsLoggedIn && ServiceUpManage.instance != null;

    bool IsHudBack => IsConnected && game.TutorialStep == null && !Windows.All.Any()
        && ServiceUpManage.instance!.GetPageStateNull()
        && game.All<Button>().Any(button => button.Object.Name == "StoreButton" && aim.InView(button) != null);

    bool IsHudBackToStay()
    {
        if (!IsHudBack) return false;
        game.Skip(SettleSeconds);
        return IsHudBack;
    }

    void StepUntil(Func<bool> isDone, string failure, int maxSteps = MaxSteps)
    {
        for (var step = 0; step < maxSteps; step++)
        {
            game.Run(StepSeconds);
            game.Coverage.NoteOpenWindows();
            if (isDone()) return;
            Step(step);
        }
        throw new PlayException($"{failure}; tutorial step: {game.TutorialStep}; page: {ServiceUpManage.instance?.serviceType}; "
            + $"windows: {string.Join(", ", Windows.All.Select(window => window.Name))}; "
            + $"on top: {game.World.Service<Canvases>().At(default)?.Object}");
    }

    /// <summary>Some windows cannot be closed, only answered or played to their end, so every third tap goes anywhere.</summary>
    void Step(int number)
    {
        if (Windows.Find<MessageBox>() is { } box) Tap(aim.InView(box.yesButton) ?? aim.AnyControl());
        else if (Windows.Find<RoleSelect>() is { } role) EnterName(role);
        else if (game.TutorialCue is { } cue) game.Tap(cue, wait: 0);
        else if (game.TutorialStep == null && game.Count(HintMask) > 0) game.Tap(game.World.Host.ScreenSize / 2, wait: 0);
        else if (game.TutorialStep == null && Windows.All.Any())
            Tap((number % 3 < 2 ? aim.CloseControl() : null) ?? aim.AnyControl());
    }

    void EnterName(RoleSelect role)
    {
        role.nameField.Text = "Robin";
        Tap(aim.InView(role.doneButton));
    }

    void Tap(Target? target)
    {
        if (target is not var (control, point)) return;
        report($"leave by {control.Transform.Path}");
        game.Tap(point, wait: 0);
    }
}

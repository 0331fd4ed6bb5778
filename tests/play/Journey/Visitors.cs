using Quarnel.Engine;
using Quarnel.Pace;
using static Quarnel.GameContext;

namespace Quarnel.Play;

/// <summary>
/// Now and then accepts a sponsor, a VIP or a bus, and plays a mini-game; at once if the task asks for it. Also calls a bus.
/// </summary>
sealed class Visitors(Persona persona) : Chore(persona)
{
    const int MaxPipeTurns = 60;
    const float ResultSeconds = 10;

    DateTime nextVisitor, nextGame;

    static Button BusButton => Hud.uiMainInterface.adButton;

    /// <summary>Buses come by day. In the last hour the tap could be too late.</summary>
    static bool CanCallBus => BusButton is { Interactable: true, Object.ActiveSelf: true } && Player.m_curHour is >= 7 and < 19;

    static Transform? VisitorIcon => ((EventKind[])[EventKind.Sponsor, EventKind.Vip, EventKind.Bus])
        .Select(Hud.eventManager.GetEventTf).FirstOrDefault(icon => icon?.Object.Get<TriggerEvent>() is { IsLeaving: false });

    /// <summary>The marker of a pipes game, the only mini-game that this player knows how to win.</summary>
    static Collider? PipesMarker =>
        ModelManager.Instance.LastGameTip.OrNull()?.GetBelow<Collider>() is { } marker
        && marker.Name.EndsWith($"|{MiniGameLevel.Pipes}") ? marker : null;

    public override bool TryDo()
    {
        if (Player.IsAnimalMap) return false;
        if ((Game.Now >= nextVisitor || Goal == Counting(Counter.Visits)) && VisitorIcon is { } icon) Accept(icon);
        else if (Habits.CallsBuses && CanCallBus) CallBus();
        else if ((Game.Now >= nextGame || Goal == Counting(Counter.GamesWon)) && PipesMarker is { } marker) Play(marker);
        else return false;
        return true;
    }

    void Accept(Transform icon)
    {
        Navigator.ShowVenue();
        if (icon.Object.Get<TriggerEvent>() is not { IsLeaving: false, IsDestroyed: false }) return;
        Hands.Tap(icon.Object);
        AcceptOffer();
        nextVisitor = Game.Now.AddMinutes(Habits.MinutesPerVisitor);
    }

    /// <summary>The button is in the HUD's tray, which would cover the venue if it stayed open.</summary>
    void CallBus()
    {
        Navigator.ShowVenue();
        Navigator.SetTray(isOpen: true);
        Hands.Tap(BusButton);
        AcceptOffer();
        Navigator.SetTray(isOpen: false);
    }

    void AcceptOffer()
    {
        Hands.Tap(Hands.Expect<PromptDialogBox>().rightButton);
        Navigator.SitThroughAd();
    }

    void Play(Collider marker)
    {
        Navigator.ShowVenue();
        Hands.TapInVenue(marker.Bounds.Center, "the mini-game's marker");
        // The offer moves on after a while, also while the player is on the way.
        if (Windows.Find<SmallGameWindow>() == null && !marker.IsAlive()) return;
        Hands.Tap(Hands.Expect<SmallGameWindow>().DoItYourselfButton);
        var board = Hands.Expect<RepairPipesGameWindow>().Board!;
        for (var turns = 0; turns < MaxPipeTurns && board.tipItem is { } pipe; turns++) Hands.Tap(pipe);
        Hands.Await(() => Windows.Find<FinishRepairPipesGame>() != null, "the mini-game's result", ResultSeconds);
        Navigator.ClearScreen();
        nextGame = Game.Now.AddMinutes(Habits.MinutesPerVisitor);
    }
}

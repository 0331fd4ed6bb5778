using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Play;

/// <summary>
/// A double click of a human hand. Fails if the second click sends a request, opens an ad or closes a window, unless its control
/// is meant to be clicked fast.
/// </summary>
static class DoubleClick
{
    public static void Run(GameFixture game, Vector2 point, float pause)
    {
        game.Tap(point, wait: 0);
        game.Run(pause);

        var input = game.World.Service<Input>();
        input.Down(0, point);
        game.Frame();
        var under = game.World.Service<Canvases>().At(game.World.Service<Canvases>().FromScreen(point))?.Object;
        var isFast = under?.GetAbove<IPointerClick>() is null or Button { SingleClick: false };
        var effects = game.World.Service<ClickEffects>();
        effects.Expect();
        input.Up(0, point);
        game.Frame();
        if (!isFast && effects.Found is { } effect)
            throw new PlayException($"the second click of a double click on {under!.Transform.Path} {effect}");
    }

    /// <summary>Looks for the effects of a click right after it, before replies and timers have effects of their own.</summary>
    sealed class ClickEffects : IFrameService
    {
        string[]? request;
        Window[] windows = [];

        public Phase Phase => Phase.Input;

        public string? Found { get; private set; }

        public void Expect()
        {
            request = SocketManager.instance.LastRequest;
            windows = [.. Windows.All];
        }

        public void RunFrame(World world) => Found =
            SocketManager.instance.LastRequest is { } sent && sent != request ? $"sends {string.Join(' ', sent)}"
            : Array.Find(windows, window => !window.IsOpen) is { } closed ? $"closes {closed.Name}"
            : Windows.Find<AdDialog>() is { } ad && !windows.Contains(ad) ? "opens an ad"
            : null;
    }
}

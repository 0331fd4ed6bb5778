using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

static class MiniGameSteps
{
    /// <summary>Asks the server for a game, as a tap on a marker does.</summary>
    public static void Offer(this GameFixture game, int id)
    {
        game.Send(SocketMessage.Net_RepairPipesGame, "0", $"{id}");
        game.Run(1);
    }

    /// <summary>Accepts the open offer.</summary>
    public static T Play<T>(this GameFixture game) where T : MiniGameWindow
    {
        game.Tap("Bg/Play", wait: 1);
        return game.Get<T>();
    }

    /// <summary>Confirms the result window, and returns the cash that it showed and that the server paid.</summary>
    public static long Settle(this GameFixture game, FinishMiniGameType expected)
    {
        game.WaitUntil(game.IsOpen<FinishRepairPipesGame>, 15);
        game.Run(0.6f);
        var result = game.Get<FinishRepairPipesGame>();
        Assert.Equal(expected, result.Type);
        var shown = result.Reward.Text;
        var before = game.Cash();

        game.DoubleTap("Bg/Confirm");

        var paid = game.Cash() - before;
        // Guests pay and wages fall due at the same time.
        Assert.InRange(paid - long.Parse(shown.Replace(",", "")), -100, 100);
        game.WaitUntil(() => !game.IsOpen<FinishRepairPipesGame>());
        Assert.False(game.Player.IsOpenSmallGame);
        return paid;
    }

    /// <summary>The server handles the tap's request, but the connection breaks before the reply arrives.</summary>
    public static void TapAndLoseReply(this GameFixture game, string button)
    {
        using (game.HoldReplies())
        {
            game.Tap(button);
            game.CutConnection();
        }
        game.RestoreConnection();
    }

    public static long Cash(this GameFixture game) => game.Map.CashNum + game.Map.TempCash;

    public static void Pull(this GameFixture game, string pin, float wait)
    {
        var window = game.Get<DreamHouseWindow>();
        var grip = window.Scene!.Needle(pin).Transform.Find("Grip")!.Position;
        game.Tap(game.World.Service<Canvases>().ToScreen(window.view.ToCanvas(grip)), wait);
    }
}

using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Game.Tests;

/// <summary>Starts a game in its production view, with every control of the window unlocked.</summary>
static class KitchenGame
{
    const int LastUnlockingTask = 109;

    public static GameFixture Start(Action<PlayerSetup>? more = null, GameOptions? options = null) => GameFixture.Start(
        player => (more ?? (_ => { }))(player.TasksThrough(LastUnlockingTask)),
        (options ?? new GameOptions()) with { KeepProductionView = true });

    extension(GameFixture game)
    {
        public Production_New Kitchen => game.Get<Production_New>();

        /// <summary>The operations of the energy, wheel and rocket requests sent so far.</summary>
        public IEnumerable<RaffleRequest> RaffleRequests =>
            game.Sent(Net_C_Raffle_Production).Select(request => (RaffleRequest)int.Parse(request.Split(' ')[1]));

        public void WaitForDrawToEnd() => game.WaitUntil(() => !game.Kitchen.RaffleStatus.IsDrawing, seconds: 12);
    }
}

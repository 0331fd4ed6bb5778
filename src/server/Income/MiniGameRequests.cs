/*
 * Takes a mini-game from start to prize through the one record in player.MiniGame. Open stores it,
 * BuyHint and BuySkip replace it with a changed copy, and Finish pays the prize and clears it. The
 * later requests must name the game and level of that record, which OpenGame checks. The day's
 * count rises in Finish, so it counts finished games, not started ones.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>The mini-game that a player has started and not yet finished.</summary>
sealed record OpenMiniGame(int Map, int Game, int Level, int Hints = 0, bool IsSkipped = false)
{
    /// <summary>The reply to the latest hint or skip, or null if nothing was bought.</summary>
    internal MiniGameHint? LastPurchase => IsSkipped ? new(MiniGameHint.Skip) : Hints > 0 ? new(Hints) : null;
}

/// <summary>Mini-games are played in the client; the server picks the level and pays the reward.</summary>
sealed class MiniGameRequests(ServerState server)
{
    const int MapsWithGames = 4;

    [Request(Net_RepairPipesGame, "0 game")]
    Answer Open(Player player, [Row("Game")] RowData game)
    {
        // Maps above MapsWithGames count as 0 games played today, so there the limit refuses only
        // when dayNum is 0 or less.
        var today = player.CurrentMap <= MapsWithGames ? player.Day[DayKey.MiniGames(player.CurrentMap)] : 0;
        if (today >= server.Tables.Row("SceneNumber", player.CurrentMap).Int("dayNum")) throw Refuse.LimitReached;
        var levels = server.Tables.Rows("GameLevel", "group", game.Int("level"));
        if (levels.Count == 0) throw Refuse.NotFound;
        var level = levels[server.Random.Next(levels.Count)];
        // Replaces a game that is still open, along with its hints and skip.
        player.MiniGame = new OpenMiniGame(player.CurrentMap, game.Int("id"), level.Int("level"));
        return [new MiniGame(player.MiniGame.Game, player.MiniGame.Level, level.Int("money"))];
    }

    [Request(Net_RepairPipesHint, "1 game level")]
    Answer BuyHint(Player player, int game, int level)
    {
        var open = OpenGame(player, game, level) ?? throw Refuse.NotFound;
        if (open.Hints >= Economy.MaxHints) throw Refuse.LimitReached;
        player.Venue.PayCash((long)server.Cost(CostRow.HintPrice));
        player.MiniGame = open with { Hints = open.Hints + 1 };
        return [player.Venue.Balances(), player.MiniGame.LastPurchase!];
    }

    [Request(Net_RepairPipesHint, "2 game level")]
    Answer BuySkip(Player player, int game, int level)
    {
        var open = OpenGame(player, game, level) ?? throw Refuse.NotFound;
        // A repeated skip costs nothing and gets the same reply again.
        if (!open.IsSkipped) player.Venue.PayDiamonds((long)server.Cost(CostRow.SkipPrice));
        player.MiniGame = open with { IsSkipped = true };
        return [player.Venue.Balances(), player.MiniGame.LastPurchase!];
    }

    [Request(Net_RepairPipesFinish, "1 game level")]
    Answer Lose(Player player, int game, int level) => Finish(player, OpenGame(player, game, level), isWon: false);

    [Request(Net_RepairPipesFinish, "2 game level")]
    Answer Win(Player player, int game, int level) => Finish(player, OpenGame(player, game, level), isWon: true);

    Answer Finish(Player player, OpenMiniGame? game, bool isWon)
    {
        // The record is cleared on payment, so a repeated finish ends here without a second prize.
        if (game == null) return [player.Venue.Balances()];
        var (cash, diamonds) = server.Economy.MiniGamePrize(game.Game, game.Level, isWon);
        player.Venue.Grant(new Bundle { Cash = cash, Diamonds = diamonds });
        player.MiniGame = null;
        // Counts for the map where the game was opened, even if the player has moved on since;
        // lost games count too.
        player.Day[DayKey.MiniGames(game.Map)]++;
        if (isWon) player.Count(Counter.MiniGamesWon);
        return [player.DayChanged(), player.Venue.Balances()];
    }

    /// <summary>
    /// Null means that no open game matches: purchases refuse it, Finish only returns the balances.
    /// </summary>
    static OpenMiniGame? OpenGame(Player player, int game, int level) =>
        player.MiniGame is { } open && open.Game == game && open.Level == level ? open : null;
}

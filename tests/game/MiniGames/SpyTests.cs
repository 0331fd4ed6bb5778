/*
 * Plays the spy game through its window and its lineup of six. A test offers and accepts a game,
 * lets SwipeTo bring a slot to the front, and taps to seize whoever stands there. CatchSpy does
 * this for the wanted one and returns the reward, which its callers compare with the change in
 * cash.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Game.Tests;

public sealed class SpyTests
{
    [Fact]
    public void The_spy_is_caught_at_night_and_the_reward_is_paid_once()
    {
        using var game = GameFixture.Start(player => player.Hour(23));
        var reward = CatchSpy(game);
        var window = game.Get<SeizeSpyGame>();
        Assert.StartsWith("Spy • ", game.Text("SeizeWin/Title"));
        Assert.True(window.lineup.SpyGroup.FindDeep(window.Wanted.modeName)!.Children[2].Object.IsActive);
        Assert.False(game.Shown("CloseBtn"));
        var before = game.Cash();
        game.DoubleTap("ConfirmBtn");

        // With a reward above 100, a second payment from the double tap would break the upper
        // limit.
        Assert.InRange(game.Cash() - before, reward, reward + 100);
        game.Run(6);
        Assert.False(game.IsOpen<SeizeSpyGame>());
        Assert.True(game.Shown("StoreButton"));
        game.AssertBalancesMatchServer();
    }

    [Fact]
    public void A_caught_spy_is_paid_if_the_program_is_closed_before()
    {
        using var game = GameFixture.Start(player => player.Cash(0));
        var reward = CatchSpy(game);
        game.Restart();

        Assert.InRange(game.Cash(), reward, reward + 100);
    }

    [Fact]
    public void Four_wrong_guesses_leave_only_giving_up()
    {
        using var game = GameFixture.Start();
        game.Offer(MiniGameLevel.Spy);
        var window = game.Play<SeizeSpyGame>();
        // The lineup starts at slot 1. A drag of 90 is too short to change it and springs back,
        // and at slot 0 a full drag to the right has nowhere to go.
        game.Drag("Lineup", new Vector2(90, 0));
        Assert.Equal((1, 0f), (window.lineup.currentSpyIndex, window.lineup.SpyGroup.LocalPosition.X));
        SwipeTo(game, 0);
        game.Drag("Lineup", new Vector2(200, 0));
        Assert.Equal(0, window.lineup.currentSpyIndex);

        // Four guesses, with retries at 3, 2, 1 and 0; after the last one just the exit is usable.
        // Slot 5 is seized unless the wanted one stands there, then slot 4.
        for (var retries = 3; retries >= 0; retries--)
        {
            Assert.Equal(6, window.lineup.Spies.Distinct().Count());
            Assert.Contains(window.Wanted, window.lineup.Spies);
            SwipeTo(game, window.lineup.Spies[5] == window.Wanted ? 4 : 5);
            game.Tap("IsSeizeBtn");
            Assert.Equal(retries > 0, game.Usable("AgainBtn"));
            game.Tap(retries > 0 ? "AgainBtn" : "ExitBtn");
        }

        game.Settle(FinishMiniGameType.Pleaseforeignaid);
    }

    [Fact]
    public void A_double_tap_on_try_again_does_not_seize_anyone()
    {
        using var game = GameFixture.Start();
        game.Offer(MiniGameLevel.Spy);
        var window = game.Play<SeizeSpyGame>();
        SwipeTo(game, window.lineup.Spies[0] == window.Wanted ? 1 : 0);
        game.Tap("IsSeizeBtn");

        var seize = window.isSeizeBtn.Rect.Position;
        // The first tap takes the retry button; the second, 0.1 seconds later at the same point,
        // must not seize anyone in the new try.
        var overlap = game.World.Service<Canvases>().ToScreen(new Vector2(seize.X + 100, seize.Y));
        game.Tap(overlap, wait: 0.1f);
        game.Tap(overlap, wait: 1);

        Assert.True(game.Usable("IsSeizeBtn"));
    }

    /// <summary>Plays a game until the spy is caught, and returns its reward.</summary>
    static long CatchSpy(GameFixture game)
    {
        game.Offer(MiniGameLevel.Spy);
        var window = game.Play<SeizeSpyGame>();
        SwipeTo(game, window.lineup.Spies.ToList().IndexOf(window.Wanted));
        game.Tap("IsSeizeBtn", wait: 1);
        // The reward is twice the amount shown: "1,500" gives 3000.
        return 2 * long.Parse(window.win_RewardText.Text.Replace(",", ""));
    }

    /// <summary>
    /// Dragging left raises the slot: from 1 to 4 takes three drags of -200, from 1 to 0 one of
    /// +200. The final check catches a drag that moved no slot or too many.
    /// </summary>
    static void SwipeTo(GameFixture game, int slot)
    {
        var steps = slot - game.Get<SpyLineup>().currentSpyIndex;
        for (var i = 0; i < Math.Abs(steps); i++) game.Drag("Lineup", new Vector2(-200 * Math.Sign(steps), 0));
        Assert.Equal(slot, game.Get<SpyLineup>().currentSpyIndex);
    }
}

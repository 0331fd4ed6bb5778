/*
 * Plays the pin game through its window. Start offers and accepts a game, waits for its scene and
 * pulls the named pins in order; the tests then wait for the win or fail sign and let Settle check
 * the kind of result and the cash. Where a test plays several scenes, one game instance runs
 * through them, so a round is settled before the next offer and the diamond balance carries over.
 */
namespace Quarnel.Game.Tests;

public sealed class DreamHouseTests
{
    /// <summary>
    /// Game time run before a pull: "Left Right Door" takes about 3 × (3 + 0.1) = 9.3 seconds.
    /// </summary>
    const float SettleSeconds = 3;

    /// <summary>
    /// One string per scene, by position, with its pins in pulling order; the second row shows that
    /// a scene accepts more than one winning order.
    /// </summary>
    [Theory]
    [InlineData("Left Right Door", "Trapdoor Door Hatch", "UpperLeft LowerLeft UpperRight LowerRight LeftDoor RightDoor")]
    [InlineData("Right Left Door", "Hatch Trapdoor Door", "LowerRight UpperRight RightDoor LowerLeft LeftDoor UpperLeft")]
    public void The_right_order_wins_each_scene_and_its_gift(params string[] orders)
    {
        using var game = GameFixture.Start(player => player.Diamonds(0));
        foreach (var order in orders)
        {
            // Both fields are summed, so the check holds whichever of them the gift is counted in.
            var before = game.Player.m_diamondNum + game.Player.TempDiamond;
            var window = Start(game, order);
            game.WaitFor("EFF_win");
            var gift = int.Parse(window.diamondText.Text);
            Assert.True(gift > 0);

            game.Tap("Button_close");

            game.Settle(FinishMiniGameType.doityourself);
            Assert.Equal(before + gift, game.Player.m_diamondNum + game.Player.TempDiamond);
        }
    }

    [Theory]
    [InlineData("Door", "Door Hatch", "LeftDoor")]
    [InlineData("Right Door", "Hatch Door", "LowerLeft UpperLeft LeftDoor LowerRight RightDoor")]
    public void The_wrong_order_loses_each_scene(params string[] orders)
    {
        using var game = GameFixture.Start();
        foreach (var order in orders)
        {
            Start(game, order);
            game.WaitFor("Panel_fail");
            game.Tap("Panel_fail");
            game.Settle(FinishMiniGameType.Pleaseforeignaid);
            // Leaves time for a second result window to open by mistake after the first was
            // confirmed.
            game.Run(SettleSeconds);
            Assert.False(game.IsOpen<FinishRepairPipesGame>());
        }
    }

    [Fact]
    public void A_skip_wins_each_scene_and_cannot_be_given_up_before_the_reply()
    {
        using var game = GameFixture.Start(player => player.Diamonds(30));
        for (var scene = 1; scene <= 3; scene++)
        {
            var window = Start(game, "");
            // The skip request is out but unanswered when Dismiss tries to leave; the win below
            // shows that the skip prevails.
            using (game.HoldReplies())
            {
                game.Tap("Button_auto");
                window.Dismiss();
            }
            game.Run(1);
            Assert.NotEqual("0", window.diamondText.Text);
            game.Settle(FinishMiniGameType.doityourself);
        }
        game.AssertBalancesMatchServer(includePending: true);
    }

    [Fact]
    public void A_skip_whose_reply_is_lost_still_wins()
    {
        using var game = GameFixture.Start(player => player.Diamonds(10));
        Start(game, "");
        game.TapAndLoseReply("Button_auto");
        game.Settle(FinishMiniGameType.doityourself);
    }

    [Fact]
    public void A_stopped_jump_hangs_in_the_air_until_the_character_is_dropped()
    {
        using var game = GameFixture.Start();
        var player = Start(game, "Left Right Door").Scene!.player;
        // The jump has to be stopped midway, so the flag alone is not enough.
        game.WaitUntil(() => player.jumping && player.Transform.LocalPosition.Y < 0);

        player.StopJump();
        var position = player.Transform.LocalPosition;
        game.Run(1);
        Assert.Equal(position, player.Transform.LocalPosition);

        player.DropDelay();
        game.WaitFor("EFF_win");
    }

    [Fact]
    public void Leaving_with_the_gift_asks_once_and_pauses_the_scene()
    {
        using var game = GameFixture.Start(player => player.Diamonds(0));
        var window = Start(game, "Left Right Door");
        Assert.False(game.Usable("Button_auto"));
        // A positive count means the gift is taken, the state in which closing has to ask first.
        game.WaitUntil(() => window.m_diamondNum > 0);

        // These pins would win if the scene ran on, so no win after six seconds shows that it
        // stands still. The second close, after continuing, leads straight to the result.
        game.Tap("Button_close", wait: 2 * SettleSeconds);
        Assert.False(window.Scene!.player.m_wined);
        game.Tap("Button_continue");
        game.Tap("Button_close");

        game.Settle(FinishMiniGameType.Pleaseforeignaid);
    }

    static DreamHouseWindow Start(GameFixture game, string order)
    {
        game.Offer(MiniGameLevel.DreamHouse);
        var window = game.Play<DreamHouseWindow>();
        game.WaitUntil(() => window.Scene != null);
        // An empty order pulls nothing, because RemoveEmptyEntries drops the one empty name that
        // Split would otherwise return.
        foreach (var pin in order.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            game.Run(SettleSeconds);
            game.Pull(pin, wait: 0.1f);
        }
        return window;
    }
}

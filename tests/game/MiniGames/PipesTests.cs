/*
 * Tests the pipe game in two ways. Some tests play it through its window, from an offer or a map
 * marker to the settled result, and check hints, skips, lost replies and payouts. Others work on
 * ItemManagement boards without the window, taken from templates or built by CreateBoard. A board
 * gets its solution through Init first, and after turning cells the tests call CheckAll before
 * they read IsSolved, the colors or tipItem.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class PipesTests
{
    [Fact]
    public void A_marker_leads_through_a_hint_and_a_solved_board_to_the_task()
    {
        using var game = GameFixture.Start(player => player.PassLevel(6).Area("bar").TasksThrough(131).Cash(600));
        game.Tap("experienceLevelIcoBtn");
        game.Tap("TrafficPermitItem[5]/BgBtn/Claim");
        game.Tap("OkButton");
        game.Tap("cloceBtn", wait: 3);
        // No Offer is sent here: the marker has to turn up by itself within 300 seconds, and the
        // tap on it opens the offer.
        game.WaitUntil(() => Marker() != null, 300);
        // The tap goes to the marker's place in the world, so the camera is moved there first.
        CameraController.Instance.SetTargetPos(Marker()!.Transform.Position);
        game.Run(2);
        game.Tap(Marker()!.Transform.Position, wait: 1.2f);
        Assert.True(Tutorial.TutorialManager.Instance.IsShowingFinger);
        var window = game.Play<RepairPipesGameWindow>();
        var board = window.Board!;

        game.Tap("TipButton");
        Assert.Equal("Hint 1/5", window.Tishi.Text);
        Assert.True(game.Shown("HighlightBlock/Solved"));
        while (board.tipItem is { } pipe) game.Tap(pipe, wait: 0.2f);
        // No hint is left, so the board is solved, and closing it at once still has to count as a
        // win.
        game.Tap("repairpipesgame/Close", wait: 0);
        game.Settle(FinishMiniGameType.doityourself);

        Assert.Null(game.Venue.LastGameTip);
        game.Run(6);
        Assert.True(game.Shown("TaskTips/Claim"));
        game.AssertBalancesMatchServer();

        // Gives null while there is no tip or its collider's name has another ending, so WaitUntil
        // can poll it.
        Collider? Marker() =>
            game.Venue.LastGameTip?.GetBelow<Collider>() is { } marker && marker.Name.EndsWith("|1") ? marker : null;
    }

    [Fact]
    public void Games_are_offered_again_after_midnight()
    {
        // The day starts with five games counted. Skipping 35 seconds from 23:59:30 leads to
        // 00:00:05 of the next day, where that count no longer blocks offers.
        using var game = GameFixture.Start(
            player => player.Today(day => day[DayKey.MiniGames(1)] = 5),
            new() { Date = new DateTime(2026, 3, 4, 23, 59, 30) });
        Assert.False(game.Venue.SmallGameTimeSub);
        game.Skip(35);
        Assert.True(game.Venue.SmallGameTimeSub);
    }

    [Fact]
    public void Every_board_is_solved_by_its_solution_only_and_the_hints_lead_there()
    {
        using var game = GameFixture.Start();
        for (var level = 1; level <= 5; level++)
        {
            var board = Templates.Create<ItemManagement>($"RepairPipesGameLevel_{level}", parent: null)!;
            var solution = PipeSolutions.Of(level)!;
            board.Init(solution);
            // The list pattern matches cells with exactly one piece that is a pipe, which leaves
            // out empty cells and those with two layers.
            var pipes = board.Cells.Where(cell => cell.items is [{ IsPipe: true }]).ToList();
            Assert.False(board.IsSolved);

            board.Skip();
            Assert.True(board.IsSolved);
            Assert.All(pipes, cell => Assert.Equal(level is 1 or 4 ? FlowColor.Yellow : FlowColor.Blue, cell.items[0].color));
            // From the solved board, one pipe at a time is turned once. The hint must name that
            // very pipe, and Skip restores the solution for the next round.
            foreach (var cell in pipes)
            {
                cell.Rote();
                board.CheckAll();
                Assert.Equal(cell.items[0], board.tipItem);
                board.Skip();
            }

            foreach (var cell in pipes) cell.TurnTo(game.World.Random.Next(4));
            board.CheckAll();
            // A pipe is at most three quarter turns from its place, so 8 pipes need 24 taps at
            // most. The limit turns hints that lead nowhere into a failed check instead of an
            // endless loop.
            for (var taps = 0; taps < 3 * pipes.Count && board.tipItem is { } pipe; taps++)
            {
                pipe.Cell.Rote();
                board.CheckAll();
            }
            Assert.True(board.IsSolved);
        }
    }

    [Fact]
    public void Hints_end_at_five_and_a_paid_skip_cannot_be_given_up()
    {
        using var game = GameFixture.Start(player => player.Cash(5000).Diamonds(10));
        game.Offer(MiniGameLevel.Pipes);
        game.Play<RepairPipesGameWindow>();
        for (var hint = 0; hint < 5; hint++) game.Tap("TipButton");
        Assert.False(game.Usable("TipButton"));

        // Quit is called while the skip's reply is held back. The later close must still end in a
        // win, with the ten diamonds spent.
        using (game.HoldReplies())
        {
            game.Tap("SkipButton");
            game.Get<RepairPipesGameWindow>().Quit();
        }
        game.Tap("repairpipesgame/Close");

        game.Settle(FinishMiniGameType.doityourself);
        Assert.Equal(0, game.Player.m_diamondNum);
    }

    [Fact]
    public void A_hint_a_skip_and_a_reward_whose_replies_are_lost_count_once()
    {
        using var game = GameFixture.Start(player => player.Cash(600).Diamonds(10));
        game.Offer(MiniGameLevel.Pipes);
        var window = game.Play<RepairPipesGameWindow>();

        game.TapAndLoseReply("TipButton");
        Assert.Equal("Hint 1/5", window.Tishi.Text);
        Assert.True(game.Shown("HighlightBlock/Solved"));
        game.Tap(window.Board!.tipItem!);
        // Once the hint has been followed, a reconnection must not bring its highlight back.
        game.CutConnection();
        game.RestoreConnection();
        Assert.False(game.Shown("HighlightBlock/Solved"));

        game.TapAndLoseReply("SkipButton");
        game.WaitUntil(game.IsOpen<FinishRepairPipesGame>);
        game.Run(1);
        game.TapAndLoseReply("Bg/Confirm");
        // The first confirmation lost its reply, so the window is confirmed again; the counts
        // below show one skip paid and one game played.
        game.Tap("Bg/Confirm", wait: 1);

        Assert.False(game.IsOpen<FinishRepairPipesGame>());
        Assert.Equal((0, 1), (game.Player.m_diamondNum, game.Player.SmallGameTimes));
        Assert.Equal(2, game.Sent(SocketMessage.Net_RepairPipesHint).Count);
        game.AssertBalancesMatchServer();
    }

    /// <param name="secondsAfterSkip">Before the reply, while the solved board is shown, and while the result is shown.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(0.5f)]
    [InlineData(2)]
    public void A_skip_is_paid_out_if_the_program_is_closed_before(float secondsAfterSkip)
    {
        using var game = GameFixture.Start(player => player.Diamonds(10).Cash(0));
        game.Offer(MiniGameLevel.Pipes);
        // Read while the window is open, since the restart follows without a result being
        // confirmed.
        var prize = new MiniGameLevel(MiniGameLevel.Pipes, game.Play<RepairPipesGameWindow>().Level).WinCash;

        game.Tap("SkipButton", secondsAfterSkip);
        game.Restart();

        // Cash started at zero; the margin of 100 leaves room for other income.
        Assert.InRange(game.Cash(), prize, prize + 100);
        Assert.Equal((0, 1), (game.Player.m_diamondNum, game.Player.SmallGameTimes));
    }

    [Fact]
    public void Two_colors_cross_in_a_cell_with_two_layers_and_each_needs_its_own_tail()
    {
        using var game = GameFixture.Start();
        // Cell 12 is the middle of a board five cells wide: 11 lies left, 13 right, 7 above and 17
        // below. Yellow runs through LR and blue through UD; after a quarter turn the two pieces
        // swap directions and therefore colors.
        var board = CreateBoard(new()
        {
            [11] = "yellowHead R", [13] = "yellowTail L", [7] = "blueHead D", [17] = "blueTail U", [12] = "Crossing LR UD",
        });
        var crossing = board.Cells[12];
        Assert.True(board.IsSolved);
        Assert.Equal([FlowColor.Yellow, FlowColor.Blue], crossing.items.Select(piece => piece.color));

        crossing.Rote();
        board.CheckAll();
        Assert.Equal([FlowColor.Blue, FlowColor.Yellow], crossing.items.Select(piece => piece.color));

        // UL leads yellow from the left up into the blue head. A quarter turn makes the pieces
        // left-down and up-right, so yellow reaches 17 and blue reaches 13.
        var bends = CreateBoard(new()
        {
            [11] = "yellowHead R", [17] = "yellowTail U", [7] = "blueHead D", [13] = "blueTail L", [12] = "Bends UL RD",
        });
        Assert.False(bends.IsSolved);
        bends.Cells[12].Rote();
        bends.CheckAll();
        Assert.True(bends.IsSolved);
    }

    [Fact]
    public void Without_money_nothing_is_sent_and_giving_up_or_asking_for_help_pays_the_small_reward()
    {
        // One diamond short of the ten that a skip takes in the tests above.
        using var game = GameFixture.Start(player => player.Cash(0).Diamonds(9));
        game.Offer(MiniGameLevel.Pipes);
        game.Play<RepairPipesGameWindow>();

        game.Tap("TipButton");
        Assert.Equal(Format.Text("InsufficientBillsTips"), game.Text("NotEnoughDollar"));
        game.Run(0.6f);
        game.Tap("SkipButton");
        Assert.Equal(Format.Text("InsufficientDiamondTips"), game.Text("NotEnoughDollar"));
        Assert.Empty(game.Sent(SocketMessage.Net_RepairPipesHint));
        game.Tap("repairpipesgame/Close");
        game.Settle(FinishMiniGameType.Pleaseforeignaid);

        // The second offer replaces the first, on the server and in the window.
        game.Offer(MiniGameLevel.Pipes);
        game.Offer(MiniGameLevel.Spy);
        game.Tap("Bg/Help");
        game.Settle(FinishMiniGameType.Pleaseforeignaid);
    }

    /// <param name="cells">By index: the cell's name, then the openings of each of its pieces.</param>
    static ItemManagement CreateBoard(Dictionary<int, string> cells)
    {
        var solution = new int[ItemManagement.Row * ItemManagement.Row];
        var board = new SceneObject("Board", transform: new RectTransform()).Add<ItemManagement>();
        for (var index = 0; index < solution.Length; index++)
        {
            // Unlisted cells become a "Block" without pieces; "Crossing LR UD" gives one cell with
            // two.
            var words = cells.GetValueOrDefault(index, "Block").Split(' ');
            var cell = new SceneObject(words[0], board.Transform);
            cell.Add<ItemCtr>();
            foreach (var openings in words[1..])
            {
                var piece = cell.Add<Item>();
                piece.Openings = openings;
                // The match is case-sensitive: "blueHead" and "blueTail" give blueTT, while
                // "Bends" falls through to pipe.
                piece._ItemType = cell.Name[0] switch { 'y' => ItemType.yellowTT, 'b' => ItemType.blueTT, _ => ItemType.pipe };
            }
        }
        // Comes after the cells and pieces are in place; callers read IsSolved right after it.
        board.Init(solution);
        return board;
    }
}

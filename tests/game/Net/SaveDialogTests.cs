/*
 * Checks what the player reads when the saves are locked or damaged. A test starts a game with
 * GameFixture and opens a second connection to the same saves, which takes an exclusive lock or
 * overwrites the stored player. The game then runs on until it reacts, and the test reads the
 * Question text and answers it with a button.
 */
namespace Quarnel.Game.Tests;

public sealed class SaveDialogTests
{
    [Fact]
    public void The_player_is_warned_while_saving_fails_and_told_when_it_works_again()
    {
        using var game = GameFixture.Start(player => player.Diamonds(240));
        using (var other = game.OpenSaves())
        {
            // The exclusive transaction blocks the game's writes until this connection is disposed
            // at the end of the inner block.
            other.Execute("BEGIN EXCLUSIVE");
            game.Skip(40);
            Assert.Contains("cannot be saved", game.Text("Question"));
        }
        game.Run(2);
        Assert.Contains("works again", game.Text("Question"));
        game.Tap("Yes");
        Assert.False(game.IsOpen<MessageBox>());
    }

    /// <summary>
    /// With only the record broken, the backup still gives 240 diamonds; with both broken, the new
    /// game has 200.
    /// </summary>
    [Theory]
    [InlineData("record = '{'", "restored your hotel", 240)]
    [InlineData("record = '{', backup = '}'", "started a new game", 200)]
    public void A_damaged_save_is_explained_and_the_game_goes_on(string damage, string explanation, int diamonds)
    {
        using var game = GameFixture.Start(player => player.Diamonds(240));
        game.Reopen(awaySeconds: 0);
        using (var other = game.OpenSaves()) other.Execute($"UPDATE players SET {damage}");
        game.WaitFor("Question");
        game.Run(5);
        Assert.Contains(explanation, game.Text("Question"));
        game.Tap("Yes");
        Assert.False(game.IsOpen<MessageBox>());
        Assert.Equal(diamonds, game.Player.m_diamondNum);
    }

    [Theory]
    [InlineData(true, "Yes")]
    [InlineData(false, "No")]
    public void Quitting_with_unsaved_progress_asks_first(bool isLockReleased, string button)
    {
        using var game = GameFixture.Start();
        using var other = game.OpenSaves();
        other.Execute("BEGIN EXCLUSIVE");
        SaveDialogs.SaveAndQuit(game.TrySave);
        game.Tap("Yes");
        game.Skip(40);
        Assert.Contains("If you quit now", game.Text("Question"));
        Assert.False(game.Host.HasQuit);

        // Both answers must end the game: Yes after the lock is released, No while it is held.
        if (isLockReleased) other.Execute("ROLLBACK");
        // The notice that the server itself has saved meanwhile would take the question's place.
        using (game.HoldReplies()) game.Tap(button);
        Assert.True(game.Host.HasQuit);
    }
}

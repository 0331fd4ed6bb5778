/*
 * Checks how pending awards become tiles in the reward popup, and that closing it by button or
 * backdrop empties the shared list Hud.showAwardList.
 */
using System.Numerics;

namespace Quarnel.Game.Tests;

public sealed class RewardPopupTests
{
    [Theory]
    [InlineData("button")]
    [InlineData("backdrop")]
    public void The_popup_merges_the_pending_awards_and_closing_it_empties_them(string closedBy)
    {
        using var game = GameFixture.Start();
        var awards = Hud.showAwardList;
        awards.AddRange([
            Award.Diamonds(10), Award.Box(2, "box"), Award.Card(1, 2), Award.Diamonds(25), Award.Card(1, 3), Award.Card(2, 4),
            Award.General(1), Award.General(1),
        ]);
        Bus.Fire(Msg.GetTaskAward);
        game.Run(0.5f);
        game.Get<UIGetItem>().AddTile("cash", 12_000);
        game.Frame();
        // Diamonds add up to 10 + 25 = 35 and card 1 to 2 + 3 = 5, each at the place of its first
        // award. The two generals keep separate tiles without a number.
        Assert.Equal(["35", "", "5", "4", "", "", "12,000"], game.All<UIGetItemGrid>().Select(tile => tile.itemNumTxt.Text));
        Assert.Equal("box", game.Get<UIGetItemGrid>("Root/ScrollView/ViewPort/Content/Award2").itemImg.Sprite!.Name);

        if (closedBy == "button") game.Tap("ConfirmBtn");
        else game.Tap(new Vector2(540, 10));
        // Asking again after closing must open nothing, because the list is empty.
        Bus.Fire(Msg.GetTaskAward);
        game.Run(0.5f);
        Assert.Empty(awards);
        Assert.False(game.IsOpen<UIGetItem>());
    }
}

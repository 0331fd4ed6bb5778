/*
 * Presents one chest, handed over by OpenInit together with the action that claims it. The page
 * keeps no copy of the chest's state: Refresh reads it anew, so when GetOnlinePrizeReturn arrives
 * the wait text, button and received mark follow the live state. At midnight the page closes, as
 * the chests belong to a day.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Shows what a chest holds and what it takes to open it.</summary>
public sealed class OnLineParticularsPage : Window
{
    public Label prizeItemText = null!, waitText = null!;
    public Image giftBoxIco = null!;
    public RectTransform awardRt = null!;
    public Button getButton = null!;
    public SceneObject alreadyReceivedRt = null!;

    OnlineChest chest = OnlineChest.All.First();

    /// <param name="onClaim">Claims the chest, if it becomes ready while the page is open.</param>
    public static void OpenInit(OnlineChest chest, Action onClaim) => Windows.Open<OnLineParticularsPage>(page =>
    {
        page.chest = chest;
        page.getButton.Clicked = onClaim;
    });

    public override void Refresh()
    {
        prizeItemText.Text = chest.Name;
        AwardRender();
        // Chest 1 has its own wording because the later ones count their time from the claim
        // before them.
        waitText.Text = Format.Text(chest.Id == 1 ? "chestWaitFirst" : "chestWaitNext", Format.Duration(chest.Seconds));
        waitText.Object.SetActive(chest.State == ChestState.Waiting);
        // Not the exact opposite of the wait text: a player who skips ads sees both while the
        // chest is still waiting.
        getButton.Object.SetActive(chest.IsGetGiftBoxState);
        alreadyReceivedRt.SetActive(chest.State == ChestState.Received);
    }

    protected override void OnOpen()
    {
        RefreshOn(Msg.GetOnlinePrizeReturn);
        On<Midnight>(_ => Close());
    }

    void AwardRender()
    {
        giftBoxIco.Sprite = FindSprite(chest.Sprite);
        awardRt.ShowRows(chest.Awards, (RewardSlot slot, ChestAward award) => slot.Show(award.Icon, award.Amount));
    }
}

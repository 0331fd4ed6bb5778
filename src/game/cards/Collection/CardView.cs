/*
 * Builds a row for each listed staff card and rebuilds the list on every card message. Refresh
 * fills the items first, then marks those whose fragments were just received, as the marking
 * searches the new items.
 */
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>Lists every staff card with its effects and a button for its next step.</summary>
public sealed class CardView : Window
{
    const float NewMarkSeconds = 3;

    public Button GetDebris = null!;
    public Image title = null!;
    public RectTransform ItemParent = null!, rectTransRt = null!;

    List<CardItem> items = [];

    /// <summary>
    /// Keeps a row only if its code_id equals its one-based position in the table: the third row
    /// stays with code_id 3 and is left out with 7.
    /// </summary>
    static IEnumerable<CardInfo> Cards => Tables.Rows("CardFront")
        .Where((front, index) => front.Int("code_id") == index + 1)
        .Select(front => CardInfo.Of(front.Int("card_id")));

    public override void Refresh()
    {
        items = ItemParent.ShowRows(Cards, (CardItem item, CardInfo card) => item.Show(card));
        MarkNewCards();
    }

    protected override void OnOpen()
    {
        title.Sprite = Hud.GetLanguageSprite("cardTitle");
        GetDebris.Clicked = GetDebrisOnClick;
        RefreshOn(Msg.UpdateCardData, Msg.UpdateSingleCardData, Msg.UpdateCardTatolData, Msg.Reconnect);
        this.LiftCounters();
        TutorialManager.Notify(Msg.TutorialOpenCardPage);
    }

    [HudAction("CardButton")]
    static void OpenFromHud(ServiceUpManage hud) => hud.CardViewPlanePageInit();

    void MarkNewCards()
    {
        if (Player.CrutCardData is not { } received) return;
        // Cleared so that later refreshes do not mark the same cards again; the loop works on the
        // reference taken above.
        Player.CrutCardData = null;
        foreach (var item in items.Where(item => received.ContainsKey(item.Card.ItemID))) item.MarkNew(NewMarkSeconds);
    }

    void GetDebrisOnClick()
    {
        Close();
        TutorialManager.Notify(Msg.TutorialOpenCardShop);
        Hud.CardToShop(isCardSkip: true);
    }
}

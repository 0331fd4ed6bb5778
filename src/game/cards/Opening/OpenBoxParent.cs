using System.Collections;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// Another display of a box's contents: the cards fly from the box into a grid and turn face up. No button opens this window.
/// </summary>
public sealed class OpenBoxParent : Window
{
    const float IntervalSeconds = 0.5f, LingerSeconds = 1, LingerSecondsPerCard = 0.1f, TrailSeconds = 1;

    public RectTransform ItemParent = null!;
    public SceneObject backdrop = null!, gift = null!, trail = null!;

    /// <summary>Shows the cards at once.</summary>
    public void SetItemView(string cardText)
    {
        var cards = CardText.Parse(cardText);
        gift.SetActive(false);
        foreach (var (index, (card, count)) in cards.Index())
            CreateItem(card, count).ShowAt(new CardGrid(cards.Count).PlaceOf(index));
    }

    /// <summary>Deals the cards one by one, and then closes.</summary>
    /// <param name="requestCode">The request that brought the box. The shop stays open after an activity's award.</param>
    public void SetItemView(string cardText, string requestCode) =>
        StartRoutine(Deal(CardText.Parse(cardText), closesShop: requestCode != SocketMessage.Net_activityGetTaskAward));

    protected override void AnimateOut()
    {
        backdrop.SetActive(false);
        ItemParent.Object.SetActive(false);
        trail.SetActive(true);
        trail.Transform.Move(GetCardPage.CardButtonPosition, TrailSeconds).OnComplete(Object.Destroy);
    }

    IEnumerator Deal(List<(CardInfo Card, int Count)> cards, bool closesShop)
    {
        foreach (var (index, (card, count)) in cards.Index())
        {
            yield return Wait.RealSeconds(IntervalSeconds);
            Cues.Play("uiCard_fly");
            CreateItem(card, count).Deal(gift.Transform.Position, new CardGrid(cards.Count).PlaceOf(index));
        }
        gift.SetActive(false);
        yield return Wait.RealSeconds(LingerSeconds + LingerSecondsPerCard * cards.Count);
        Cues.Play("uiCard_get");
        if (closesShop) Windows.Find<Shop>()?.BackOnClick();
        Close();
    }

    OpenBoxItem CreateItem(CardInfo card, int count)
    {
        var item = Templates.Create<OpenBoxItem>(null, ItemParent)!;
        item.SetItemView(card, count);
        return item;
    }
}

using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// Lists the staff cards in one section per quality. Closing it closes every window. No button opens this window.
/// </summary>
public sealed class SpecialPersonnelPage : Window
{
    /// <summary>The sections, from quality 1 upwards, and the holders of their tiles.</summary>
    public RectTransform[] specialCardRt = [], contentRt = [];

    public override void Refresh()
    {
        for (var i = 0; i < specialCardRt.Length; i++)
        {
            var cards = Tables.Rows("CardFront", "card_quality", i + 1).Select(front => CardInfo.Of(front.Int("card_id")));
            var tiles = contentRt[i].ShowRows(cards, (SpecialCard tile, CardInfo card) => tile.Init(card, opensDetails: true));
            specialCardRt[i].Object.SetActive(tiles.Count > 0);
        }
    }

    protected override void OnOpen()
    {
        this.LiftCounters();
        RefreshOn(Msg.UpdateCardData, Msg.Reconnect);
    }

    protected override void OnDismiss()
    {
        foreach (var window in Hud.Pages.OpenWindows.ToList()) window.Close();
    }
}

/*
 * Switches between the tab pages and keeps the balance in the header in step with the chosen one.
 * A tab press stores its index in curSelItemIndex, and Refresh redraws the pages, the header and
 * the shop tiles from it. A gold brick pressed in the shop pane comes back through
 * DiamondBuyOnClick, which sends the purchase.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>A page with three tabs. Only the last one trades: it sells diamond packs, and gold for diamonds.</summary>
public sealed class ExchangeAndWithdrawalInterface : Window
{
    const int DiamondTab = 2;

    /// <summary>The tab and the page with the same index belong together: exchange, withdrawal, diamonds.</summary>
    public Toggle[] tabButtons = [];
    public SceneObject[] itemPage = [];

    public ExchangePane exchangePane = null!;
    public GoldShopPane diamondPane = null!;
    public Image balanceIcon = null!;
    public Label balanceText = null!;
    public Button helpButton = null!;

    public int curSelItemIndex { get; private set; } = DiamondTab;

    public override void Refresh()
    {
        foreach (var (index, page) in itemPage.Index()) page.SetActive(index == curSelItemIndex);
        var showsDiamonds = curSelItemIndex == DiamondTab;
        balanceIcon.ShowSprite(showsDiamonds ? "diamond" : "gold");
        // Diamonds are the sum of two counters: 100 and 20 pending in TempDiamond read as 120.
        balanceText.Text = Format.Number(showsDiamonds ? Player.m_diamondNum + Player.TempDiamond : Player.m_goldNum);
        diamondPane.Show(DiamondBuyOnClick);
    }

    protected override void OnOpen()
    {
        this.CoverHud();
        foreach (var (index, tab) in tabButtons.Index()) tab.Clicked = () => EnterInit(index);
        helpButton.Clicked = HelpItemInit;
        RefreshOn(Msg.UpdateMapValue);
    }

    void EnterInit(int tab)
    {
        curSelItemIndex = tab;
        // The description belongs to the exchange tab, so it must not still be open when the
        // player comes back to it.
        exchangePane.HideDescription();
        Refresh();
    }

    void HelpItemInit()
    {
        exchangePane.HideDescription();
        Windows.Open<WithdrawalRulesHint>(template: "withdrawalRulesHint");
    }

    /// <summary>
    /// The gold effect waits for the server's acceptance, so a refused purchase shows none.
    /// </summary>
    void DiamondBuyOnClick(RowData brick) =>
        Send([SocketMessage.Net_BuyGold, brick.id], onAccepted: () => Hud.GoldEffectInit(isReserveGold: false));
}

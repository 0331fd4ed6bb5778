/*
 * Lets the player choose how much of one kind of goods to sell and sends the sale to the server.
 * The buttons and the slider go through ChangeSum, which stores the amount as given and leaves it
 * to Refresh to bring it into range and redraw. Init supplies the goods and the warehouse window,
 * whose Closing event stays linked to this window until OnClosed.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Sells a chosen amount of one kind of goods, or leads to where more of it comes from.</summary>
public sealed class WarehouseSalesInterface : Window
{
    public Label titleTex = null!, nameText = null!, materialDescription = null!, goodsSumTex = null!, priceTex = null!;
    public Image goodsIco = null!;
    public Button sellButton = null!, gotoButton = null!, subtractButton = null!, addButton = null!;
    public Slider amountSlider = null!;

    WarehouseInterface? warehouseInterface;
    GoodsInfo goods = new("");

    public int curSellSum { get; private set; }

    /// <summary>Chooses the whole stock for sale.</summary>
    public void Init(GoodsInfo onSale, WarehouseInterface owner)
    {
        goods = onSale;
        warehouseInterface = owner;
        curSellSum = goods.Held;
        // Closing the warehouse closes this window too. OnClosed must remove the handler, or the
        // warehouse would keep a reference to a closed window.
        owner.Closing += Close;
    }

    public override void Refresh()
    {
        // The range is enforced here so that it also holds when the stock changes: with 5 chosen
        // and 3 left, the choice becomes 3, and a step down from 0 stays at 0.
        curSellSum = Math.Clamp(curSellSum, 0, goods.Held);
        titleTex.Text = Format.Text(goods.Kind is GoodsKind.Product or GoodsKind.GiftBox ? "productTex" : "materialsTex");
        nameText.Text = goods.Name;
        materialDescription.Text = goods.Description;
        goodsIco.Sprite = goods.Icon;
        goodsSumTex.Text = "×" + Format.Number(curSellSum);
        // The cast comes before the multiplication, so a large amount times the price does not
        // wrap around as an int.
        priceTex.Text = Format.Number((long)curSellSum * goods.Price);
        amountSlider.Max = goods.Held;
        amountSlider.Set(curSellSum);
        sellButton.Interactable = curSellSum > 0;
    }

    public void SubtractOrAdd(int iVal) => ChangeSum(curSellSum + iVal);

    protected override void OnOpen()
    {
        sellButton.Clicked = SellButtonOnClick;
        gotoButton.Clicked = GoToOnClick;
        subtractButton.Clicked = () => SubtractOrAdd(-1);
        addButton.Clicked = () => SubtractOrAdd(1);
        amountSlider.Changed = amount => ChangeSum((int)amount);
        RefreshOn(Msg.CaiPuSuiPianUpDate);
    }

    protected override void OnClosed() => warehouseInterface?.Closing -= Close;

    void ChangeSum(int amount)
    {
        curSellSum = amount;
        Refresh();
    }

    void SellButtonOnClick() =>
        Send(Player.Counted(SocketMessage.Net_SaleMaterials, Player.m_mapId, goods.Id, $"{curSellSum}"), SellFinishReturn);

    void SellFinishReturn()
    {
        Cues.Play("cashRegister1");
        Hud.CurrencyFlights.FlyToCounter(FlightCurrency.Cash);
        // An empty stock leaves nothing to choose; otherwise the whole remainder is chosen, so 6
        // left means 6 selected.
        if (goods.Held == 0) Close();
        else ChangeSum(goods.Held);
    }

    void GoToOnClick()
    {
        // Gift boxes come from the warehouse's own page 0, so this window closes and uncovers it.
        // If that page is already current, GoodsPageOnClick returns at once.
        if (goods.Kind != GoodsKind.GiftBox)
        {
            GoodsSources.GoTo(goods, warehouseInterface);
            return;
        }
        Close();
        warehouseInterface?.GoodsPageOnClick(WarehouseInterface.GiftPage);
    }
}

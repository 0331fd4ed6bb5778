/*
 * Shows what a product contains and costs, and lets the user pick how the payment ends. Show fills
 * the sheet and ties three buttons to different sale methods of the store; each goes through Pay,
 * which closes the sheet before the sale reports its receipt.
 */
using Manager;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Stands in for the store's payment sheet. Cancelling and a failed payment call nothing back.</summary>
public sealed class PurchaseDialog : Window
{
    const int MaxContentLines = 3;

    public Image picture = null!;
    public Label productText = null!, contentsText = null!, priceText = null!;
    public SceneObject failure = null!;
    public Button buyButton = null!, paymentFailsButton = null!, badReceiptButton = null!, fourFieldsButton = null!;

    /// <summary>
    /// Set by ShowProduct and passed to the store by Pay.
    /// </summary>
    string product = "";

    public static void Show(StandInStore store, string product, float price) => Windows.OpenOnTop<PurchaseDialog>(dialog =>
    {
        dialog.ShowProduct(product);
        dialog.priceText.Text = Format.Text("standInPrice", price);
        dialog.buyButton.Clicked = () => dialog.Pay(store.Sell);
        dialog.badReceiptButton.Clicked = () => dialog.Pay(store.SellWithBadReceipt);
        dialog.fourFieldsButton.Clicked = () => dialog.Pay(store.SellWithFourFields);
    });

    /// <summary>
    /// A failed payment only reveals the failure notice. The sheet stays open, so another outcome
    /// can still be chosen.
    /// </summary>
    protected override void OnOpen() => paymentFailsButton.Clicked = () => failure.SetActive(true);

    void ShowProduct(string id)
    {
        product = id;
        var tables = ExcelDataHelper.Instance;
        // Diamond packs and other packs can come from either table, and "RechargeGoogle" wins if
        // both know the id. Without a row, the id itself serves as the name and the contents stay
        // hidden.
        var row = tables.GetRow("RechargeGoogle", "productId", id) ?? tables.GetRow("Shop", "purchaseId", id);
        var diamonds = row.Int("num");
        var sprite = row != null && row.TryGetValue("picture", out var named) ? FindSprite(named) : null;
        // Used when the row names no picture or its sprite is not found.
        picture.Sprite = sprite ?? FindSprite(diamonds > 0 ? "diamond" : "gift");
        productText.Text = diamonds > 0 ? Format.Text("standInDiamonds", Format.Number(diamonds)) : row?.GetValue("des") ?? id;
        contentsText.Text = diamonds > 0 || row == null ? "" : string.Join('\n', Contents(row));
        contentsText.Object.SetActive(contentsText.Text != "");
    }

    /// <summary>
    /// Reads up to three description columns in the current language and skips blank ones, so texts
    /// in columns 1 and 3 give two adjacent lines.
    /// </summary>
    static IEnumerable<string> Contents(RowData pack) => Enumerable.Range(1, MaxContentLines)
        .Select(line => pack.GetValue($"des_{LocalizationManager.LanguageName}_{line}")).Where(text => text != "");

    void Pay(Action<string> sell)
    {
        Close();
        sell(product);
    }
}

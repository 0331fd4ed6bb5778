/*
 * Shows the VIP pack with its benefits and gifts, and redraws whenever new activity shop data
 * arrives. Refresh takes the first pack of the VIP group that has a store product, and closes the
 * window if there is none.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Sells the VIP pack of the casino activity.</summary>
public sealed class VipPurchaseInterface : Window
{
    /// <summary>The group of "ActivityCasinoShop" whose first row is the VIP pack.</summary>
    const int VipGroup = 4;

    public Image picture = null!;
    public Label nameText = null!, gainText = null!, fastProfit = null!;
    public RectTransform gifts = null!;
    public PackButton buy = null!;

    public override void Refresh()
    {
        if (PacksOf(VipGroup) is not [var pack, ..])
        {
            Close();
            return;
        }
        var benefits = PackItem.In(pack.Row).Select(item => "+" + Describe(item)).ToList();
        picture.ShowSprite(pack.Picture);
        nameText.Text = pack.Name;
        gainText.Text = benefits.FirstOrDefault() ?? "";
        // The first benefit is the headline and the others go below it, one per line. With three
        // benefits, gainText holds one and fastProfit two; with none, both are empty.
        fastProfit.Text = string.Join('\n', benefits.Skip(1));
        PackGift.ShowAll(gifts, pack);
        // The pack also shows as bought when the player owns the first two packs of the current
        // map's activity shop, provided that these are different products.
        buy.Show(pack, pack.IsBought || OwnsFirstTwoActivityPacks());
    }

    protected override void OnOpen()
    {
        this.CoverHud();
        RefreshOn(Msg.GetActivityShopData);
    }

    [HudAction("VipButton")]
    static void OpenFromHud(ServiceUpManage hud) => hud.VipPurchaseInterfaceInit();

    /// <summary>Together they count as the VIP pack.</summary>
    static bool OwnsFirstTwoActivityPacks() =>
        PacksOf(Tables.Row("ActivityCasinoScene", Player.m_mapId.ToInt()).Int("act_shop"))
            is [{ IsBought: true } first, { IsBought: true } second, ..] && first.Id != second.Id;

    /// <summary>
    /// Rows whose "buy_id" matches no store product are dropped, so positions in the result can
    /// differ from those in the table.
    /// </summary>
    static List<StoreProduct> PacksOf(int group) => Tables.Rows("ActivityCasinoShop", "group", group)
        .Select(row => StoreProduct.Find(row.Int("buy_id"))).OfType<StoreProduct>().ToList();

    static string Describe(PackItem item) => Format.Text($"shopPack{item.Kind}", Format.Number(item.Count));
}

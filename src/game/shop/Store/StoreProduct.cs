using Quarnel.Rules;

namespace Quarnel;

/// <summary>A row of "RechargeGoogle": something that the store sells for real money.</summary>
public sealed record StoreProduct(RowData Row)
{
    const string Table = "RechargeGoogle";
    const string DiamondPackType = "0", GiftPackType = "2";

    /// <summary>The first stands for the free box and is never sold.</summary>
    public static IEnumerable<StoreProduct> DiamondPacks => OfType(DiamondPackType);

    public static IEnumerable<StoreProduct> GiftPacks => OfType(GiftPackType);

    public int Id => Row.Int("id");

    /// <summary>The store's name for it.</summary>
    public string ProductId => Row.Text("productId");

    public string Name => Row.Localized("name_");

    public string Picture => Row.Text("picture");

    public float Price => Row.Localized("price_").ToFloat();

    public int Diamonds => Row.Int("num");

    /// <summary>True also if the player has hired the pack's manager, who cannot be delivered again.</summary>
    public bool IsBought => Player.ShopBuyList?.Contains(Id) == true
        || PackItem.In(Row).Any(item => item.Kind == PackItemKind.Manager && Player.HaveManagerOf(item.Id));

    /// <summary>The icon and the description of each thing in a gift pack.</summary>
    public IEnumerable<(string Icon, string Text)> Gifts => Row.Text("gifts_icon")
        .Split('#', StringSplitOptions.RemoveEmptyEntries)
        .Select((icon, index) => (icon, Row.Text($"des_{LocalizationManager.LanguageName}_{index + 1}")));

    public static StoreProduct? Find(int id) => Tables.Row(Table, id) is { } row ? new(row) : null;

    static IEnumerable<StoreProduct> OfType(string type) =>
        Tables.Rows(Table, "type", type).Select(row => new StoreProduct(row));
}

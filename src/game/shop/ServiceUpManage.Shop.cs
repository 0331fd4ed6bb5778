namespace Quarnel;

// The openers of the shop, the mall, the vault and the offers.
public sealed partial class ServiceUpManage
{
    public Shop? shopPlanePage => Windows.Find<Shop>();

    public Shop? CurShop => shopPlanePage;

    public ExchangeAndWithdrawalInterface? storePlanePage => Windows.Find<ExchangeAndWithdrawalInterface>();

    public VipPurchaseInterface? vipPurchaseInterface => Windows.Find<VipPurchaseInterface>();

    public SpecialShopInterface? specialShopInterface => Windows.Find<SpecialShopInterface>();

    public GoldReservesPage? goldReservesPage => Windows.Find<GoldReservesPage>();

    /// <summary>Opens the shop, or scrolls the one that is open.</summary>
    /// <param name="go">Whether to show the tab <paramref name="index"/>; otherwise the shop chooses.</param>
    /// <param name="isCardSkip">Whether the card boxes wobble.</param>
    /// <param name="index">A <see cref="ShopTab"/>.</param>
    public void ShopPlanePageInit(bool go, bool isCardSkip, int index) =>
        (Pages.Open<Shop>() ?? shopPlanePage)?.Init(go, index, isCardSkip);

    /// <param name="iIndex">A <see cref="ShopTab"/>.</param>
    public void ShopToBx(int iIndex) => ShopPlanePageInit(go: true, isCardSkip: false, iIndex);

    public void CardToShop(bool isCardSkip) => ShopPlanePageInit(go: true, isCardSkip, (int)ShopTab.CardBoxes);

    public void GotoShopToDiamondsItem() => ShopToBx((int)ShopTab.Diamonds);

    public void StorePlanePageInit() => Pages.Open<ExchangeAndWithdrawalInterface>();

    public void VipPurchaseInterfaceInit() => Pages.Open<VipPurchaseInterface>();

    /// <summary>Opens the sponsor's special benefits window, and returns it.</summary>
    public Window? AdvertiserInterfaceInit() => Windows.Open<AdvertiserInterface>();
}

namespace Quarnel;

// The openers of the shop.
public sealed partial class ServiceUpManage
{
    /// <param name="iIndex">The tab: 0 gift packs, 1 diamonds, 2 card boxes.</param>
    public void ShopToBx(int iIndex) => NotBuiltYet();

    /// <summary>Opens the sponsor's special benefits window, and returns it.</summary>
    public Window? AdvertiserInterfaceInit()
    {
        NotBuiltYet();
        return null;
    }

    public void CardToShop(bool isCardSkip) => NotBuiltYet();

    public void GotoShopToDiamondsItem() => NotBuiltYet();
}

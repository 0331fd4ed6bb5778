using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>How a card box is paid for. The value is the box's position in the shop.</summary>
public enum BoxPayment
{
    FreeOrAd,
    CardProps,
    Diamonds,
}

/// <summary>A live view of one card box of the shop: its price, and whether the player can open it now.</summary>
/// <param name="Index">The zero-based position in the shop.</param>
public readonly record struct CardBox(int Index)
{
    const string Paid = "0", Unpaid = "2";

    /// <summary>The key of today's count in a <see cref="BoxGift"/>.</summary>
    const int FreeBoxId = 1;

    public int Id => Index + 1;

    public BoxPayment Payment => (BoxPayment)Index;

    /// <summary>The row of "CardBoxFront".</summary>
    public RowData? Front => Tables.Row("CardBoxFront", Id);

    public string Name => Front.Localized("name_");

    public string Picture => Front.Text("cardBox_icon");

    /// <summary>The fewest and the most fragments that the box holds, such as "3-5".</summary>
    public string FragmentRange => $"{Front.Text("card_num")}-{Front.Text("pro_num")}";

    /// <summary>In card props or diamonds; 0 for the free box.</summary>
    public int Price => Payment switch
    {
        BoxPayment.CardProps => Limits.Int("card_item_count"),
        BoxPayment.Diamonds => Limits.Int("zuan"),
        _ => 0,
    };

    /// <summary>Today's free openings, or today's openings for an ad once there has been one.</summary>
    public int OpenedToday => TodaysRecord?.Opened.GetValueOrDefault(FreeBoxId) ?? 0;

    public int adMaxCount => Limits.Int("ads_count");

    public bool HasFreeOpening => TodaysRecord is not AdBoxGift && OpenedToday < Limits.Int("free_count");

    public bool NeedsAd => Payment == BoxPayment.FreeOrAd && !HasFreeOpening && !Player.SkipsAds;

    public bool CanOpen => Payment switch
    {
        BoxPayment.FreeOrAd => TodaysRecord is not AdBoxGift || OpenedToday < adMaxCount,
        BoxPayment.CardProps => Player.GetCardPropNum() >= Price,
        BoxPayment.Diamonds => Player.m_diamondNum >= Price,
        _ => false,
    };

    static BoxGift? TodaysRecord =>
        Player.CardGiftList is { } record && Player.GetSpecServerTime(record.Now.ToInt()).Date == Player.GetCurrServerTime().Date
            ? record
            : null;

    RowData? Limits => Tables.Row("CardBox", Id);

    /// <summary>Requests the box, or starts the ad that pays for it. Returns false if it did neither.</summary>
    public bool PurchaseBox(Component sender)
    {
        if (!CanOpen || Requests.IsPending(SocketMessage.Net_buyCardBox)) return false;
        if (NeedsAd) AdManager.Instance.AdButtonClick(AdEventId.normalchest_click);
        else Request(sender);
        return true;
    }

    /// <summary>Requests the free box after its ad. The request is repeated after a reconnect.</summary>
    public void ClaimAfterAd(Component sender)
    {
        if (Request(sender)) SocketManager.instance.Resend.RecordLastRequest();
    }

    bool Request(Component sender)
    {
        var isUnpaid = Payment == BoxPayment.FreeOrAd;
        if (isUnpaid) Requests.Post(AdReports.Watched(AdEventId.normalchest_click));
        return Requests.Send(sender, [SocketMessage.Net_buyCardBox, isUnpaid ? Unpaid : Paid, $"{Id}"]);
    }
}

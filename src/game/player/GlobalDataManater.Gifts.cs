using Quarnel.Rules;

namespace Quarnel;

/// <summary>The general managers.</summary>
public enum ManagerType
{
    buildType = GeneralManager.Construction,
    adType = GeneralManager.Advertising,
    offlineType = GeneralManager.Offline,
}

public sealed partial class GlobalDataManater
{
    IReadOnlyList<int> managers = [];

    /// <summary>The purchased "RechargeGoogle" rows; null until the server sends them.</summary>
    public IReadOnlyList<int>? ShopBuyList { get; private set; }

    /// <summary>Today's openings of the first card box; null if there were none.</summary>
    public BoxGift? CardGiftList { get; private set; }

    /// <summary>The id of the card box to open next. Set by the code that claims it. The game does not read it.</summary>
    public string boxid { get; set; } = "";

    /// <summary>Whether the player owns the advertising manager, and so gets rewards without their ads.</summary>
    public bool SkipsAds => HaveManagerOf(ManagerType.adType);

    public bool HaveManagerOf(int id) => managers.Contains(id);

    public bool HaveManagerOf(ManagerType id) => HaveManagerOf((int)id);

    internal IReadOnlyList<int> Managers => managers;

    void InitGifts(IReadOnlyList<GiftRecord> gifts)
    {
        managers = [];
        ShopBuyList = null;
        CardGiftList = null;
        foreach (var gift in gifts) UpdateGiftValue(gift);
    }

    void UpdateGiftValue(GiftRecord gift)
    {
        switch (gift)
        {
            case DailyGift daily:
                var isToday = IsToday(daily.Now);
                FinishedDayTaskList.Clear();
                if (isToday) FinishedDayTaskList.AddRange(daily.Tasks.Select(task => task.ToString()));
                ReceiveDayActivityReward = isToday && daily.Chest == 1;
                break;
            case BoxGift boxes:
                CardGiftList = boxes;
                break;
            case ManagersGift owned:
                managers = owned.Owned;
                break;
            case PurchasesGift purchases:
                ShopBuyList = purchases.Bought;
                Bus.Fire(Msg.GetActivityShopData);
                break;
        }
    }
}

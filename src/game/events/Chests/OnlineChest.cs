using Quarnel.Rules;

namespace Quarnel;

/// <summary>The values are those that the server sends.</summary>
public enum ChestState
{
    Waiting,
    Received,
    Ready,
}

/// <param name="Icon">The name of its sprite.</param>
public sealed record ChestAward(string Icon, int Amount)
{
    public static IEnumerable<ChestAward> MaterialsOf(RowData? row) =>
        row.IdAndCount("material_list").Select(goods => new ChestAward(new GoodsInfo(goods.Id).IconName, goods.Count));
}

/// <summary>One of the day's chests for time spent online: a row of "OnlineTime" and its live state.</summary>
public sealed record OnlineChest(RowData CurRowData)
{
    const string Claim = "1", ClaimAtOnce = "3";

    public static IEnumerable<OnlineChest> All => Tables.Rows("OnlineTime").Select(row => new OnlineChest(row));

    /// <summary>The first chest that has not been received today, or null. Only its time is counted.</summary>
    public static OnlineChest? Current => All.FirstOrDefault(chest => chest.State != ChestState.Received);

    public int Id => CurRowData.Int("id");

    public string Name => CurRowData.GetValue("chest_name_" + LocalizationManager.LanguageName);

    public string curGiftBoxName => CurRowData.GetValue("chest_icon");

    /// <summary>The sprite of the opened chest.</summary>
    public string GetCurGiftBoxName => curGiftBoxName + "_02";

    public string Sprite => State == ChestState.Received ? GetCurGiftBoxName : curGiftBoxName;

    /// <summary>The time online that it takes, counted from the claim of the chest before it.</summary>
    public int Seconds => CurRowData.Int("times");

    public int Cash => CurRowData.Int("gold");

    public int Diamonds => CurRowData.Int("zuan");

    public ChestState State => (ChestState)Player.onLineTimePrize.StateOf(Id);

    /// <summary>With the advertising manager, a chest need not be waited for.</summary>
    public bool IsGetGiftBoxState => SkipsWait ? State != ChestState.Received : State == ChestState.Ready;

    public string[] ClaimRequest => [SocketMessage.Net_OnlinePrize, SkipsWait ? ClaimAtOnce : Claim, $"{Id}"];

    public IEnumerable<ChestAward> Awards => Currencies.Concat(Materials).Where(award => award.Amount > 0);

    ChestAward[] Currencies => [new("cash", Cash), new("diamond", Diamonds), new("fx_bulb", CurRowData.Int("energynumber"))];

    IEnumerable<ChestAward> Materials => ChestAward.MaterialsOf(CurRowData);

    static bool SkipsWait => Player.SkipsAds;
}

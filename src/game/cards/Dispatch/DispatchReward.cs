using Quarnel.Rules;

namespace Quarnel;

/// <summary>One duration option of a dispatch place, with its reward.</summary>
/// <param name="DispatchRewardID">The row of "CardDispatchReward".</param>
public readonly record struct DispatchReward(int DispatchRewardID)
{
    /// <summary>The duration in seconds, before the staff's effects.</summary>
    public int Time => Row.Int("time");

    RowData? Row => Tables.Row("CardDispatchReward", DispatchRewardID);

    public static List<DispatchReward> OptionsOf(string placeId) =>
        [.. Tables.Row("CardDispatchPlace", placeId).Ids("reward_list").Select(id => new DispatchReward(id))];

    public int SecondsWith(IEnumerable<int> staff) => GlobalDataManater.Economy.DispatchSeconds(Time, staff);

    /// <summary>What these staff members bring back: materials, diamonds, gold and card items, in this order.</summary>
    public List<(string Icon, int Count)> PartsWith(IReadOnlyList<int> staff)
    {
        (string Icon, int Count)[] parts =
        [
            .. Row.Pairs("material_list", "count_list")
                .Select(part => (new GoodsInfo(part.Id).IconName, part.Count)),
            ("diamond", Row.Int("zuan")),
            ("gold", Row.Int("gold")),
            .. Row.Pairs("item_list", "item_count_list")
                .Select(part => (Tables.Row("ItemFacade", part.Id).Text("icon"), part.Count)),
        ];
        var economy = GlobalDataManater.Economy;
        return [.. parts.Where(part => part.Count > 0).Select(part => (part.Icon, economy.DispatchAmount(part.Count, staff)))];
    }
}

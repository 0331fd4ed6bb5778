using Quarnel.Rules;

namespace Quarnel;

/// <summary>One part of the reward for a task, an achievement or a pass level.</summary>
/// <param name="Material">The row id of "Material", for prizes of that type.</param>
public readonly record struct TaskPrize(RewardType Type, int Amount, int Material = 0)
{
    /// <summary>The name of the prize's sprite.</summary>
    public string Icon => Type switch
    {
        RewardType.Money => CashIcon,
        RewardType.Diamond => "diamond",
        _ => new GoodsInfo(Material).IconName,
    };

    /// <summary>The prizes in a row of "TaskReward".</summary>
    public static IReadOnlyList<TaskPrize> OfTask(string rewardId)
    {
        var row = Tables.Row("TaskReward", rewardId);
        TaskPrize[] all =
        [
            new(RewardType.Money, row.Int("money")),
            new(RewardType.Diamond, row.Int("zuan")),
            new(RewardType.Material, row.Int("count"), row.Int("material")),
        ];
        return [.. all.Where(prize => prize.Amount > 0)];
    }

    /// <summary>Starts the flights of the cash and diamonds among the prizes to their HUD counters.</summary>
    public static void Fly(IEnumerable<TaskPrize> prizes)
    {
        foreach (var prize in prizes.Where(prize => prize.Type != RewardType.Material))
        {
            var currency = prize.Type == RewardType.Diamond ? FlightCurrency.Diamonds : FlightCurrency.Cash;
            ServiceUpManage.instance?.CurrencyFlights.FlyToCounter(currency);
        }
    }
}

using Quarnel.Rules;

namespace Quarnel.Server;

static class TaskRewards
{
    /// <summary>What a row of TaskReward gives.</summary>
    public static Bundle TaskReward(this World world, int id)
    {
        var row = world.Tables.Row("TaskReward", id);
        return new Bundle
        {
            Cash = row.Int("money"),
            Diamonds = row.Int("zuan"),
            Materials = [(row.Int("material"), row.Int("count"))],
        };
    }
}

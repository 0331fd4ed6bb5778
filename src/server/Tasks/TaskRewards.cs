/*
 * Turns a TaskReward row into a bundle of cash, diamonds and exactly one material entry, whatever
 * its count.
 */
using Quarnel.Rules;

namespace Quarnel.Server;

static class TaskRewards
{
    public static Bundle TaskReward(this ServerState server, int id)
    {
        var row = server.Tables.Row("TaskReward", id);
        return new Bundle
        {
            Cash = row.Int("money"),
            Diamonds = row.Int("zuan"),
            Materials = [(row.Int("material"), row.Int("count"))],
        };
    }
}

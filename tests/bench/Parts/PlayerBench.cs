/*
 * Measures the rules of the game without any scene: how long one game minute takes for a player
 * with much to update, and how long a login takes to apply. Login makes up a reply from the real
 * tables, which is applied once to fill the shared player state and again after that state was
 * dropped. Tables must be loaded before both steps, and logging stays off until the end.
 */
using System.Diagnostics;
using Manager;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Rules.Generation;

namespace Quarnel.Bench;

/// <summary>What the player state costs: a game minute with many maps, and a login.</summary>
static class PlayerBench
{
    const int Maps = 6, Areas = 40, Minutes = 20_000;

    public static void Run()
    {
        using var world = new World(new SilentHost());
        Log.IsOn = false;
        var tables = ExcelDataHelper.Instance.Data = GameTables.Load(GameTables.FindContent());
        var login = Login(tables).ToFields();
        var player = GlobalDataManater.Instance;
        ServerMessages.Apply(login);
        // Untimed minutes, so that the code is compiled before the clock starts.
        for (var i = 0; i < 2000; i++) player.UpdateTime();

        // Holds the counter's first reading until the loop is over, then the bytes per minute.
        var memory = GC.GetAllocatedBytesForCurrentThread();
        var watch = Stopwatch.StartNew();
        for (var i = 0; i < Minutes; i++) player.UpdateTime();
        var minute = watch.Elapsed.TotalMicroseconds / Minutes;
        memory = (GC.GetAllocatedBytesForCurrentThread() - memory) / Minutes;

        // The second login must not find the state of the first, whose code is compiled by now.
        GlobalDataManater.Drop();
        watch.Restart();
        ServerMessages.Apply(login);
        Console.WriteLine($"The player state with {Maps} maps of {Areas} areas");
        Console.WriteLine($"  game minute  {minute,8:0.0} µs  {memory} bytes");
        Console.WriteLine($"  login        {watch.Elapsed.TotalMilliseconds,8:0.0} ms");
        Log.IsOn = true;
    }

    static LoginReply Login(ExcelData tables)
    {
        var areas = tables.Rows("SceneArea").Select(row => row.Int("id")).ToArray();
        // Each map takes the next 40 areas and wraps at the end of the table: with 100 areas, map
        // 3 gets those at 80 to 99 and then 0 to 19. Keys and ids both start at 1.
        var maps = Enumerable.Range(0, Maps).ToDictionary(map => map + 1, map => new MapRecord
        {
            Id = map + 1,
            FinishedTasks = [.. tables.Rows("SceneTask").Select(task => task.Int("id"))],
            Regions = [.. Enumerable.Range(map * Areas, Areas).Select(at => Region(tables, areas[at % areas.Length]))],
        });
        // The maps carry the load, the rest is nearly empty. Arguments go by position, and many
        // neighbours are plain numbers, so a swapped pair would still compile.
        return new LoginReply(
            1, "Bench", 1, 600_000_000, 1, 0, 0, new Dictionary<int, long>(), 480, 1, 0, maps, new Dictionary<int, long>(),
            new DayRecord(), [], new AchievementsRecord(), [], true, new Dictionary<int, long>(), [], 0,
            new Dictionary<int, double>(), 0, 0, new RecipesRecord(), new Dictionary<int, DispatchRecord>(), [], []);
    }

    static RegionRecord Region(ExcelData tables, int area) => new()
    {
        Id = area,
        Items = [.. tables.Rows("SceneAreaFacility", "regionId", area).Select(row => new ItemRecord
        {
            Id = row.Int("id"),
            Item = row.Int("itemId"),
            Level = 1,
        })],
        DayStaff = 2,
        Staff = [new StaffRecord { Role = 1 }, new StaffRecord { Place = 1, Role = 2 }],
        Productions = [new ProduceRecord { Recipe = 1, Finish = 700_000_000 },
            new ProduceRecord { Recipe = 2, Finish = 700_000_060 }],
    };
}

/*
 * Checks that settings rows exist in Cost and Config and that some of their values are usable.
 * Presence is tested from the id lists, then the divisors must be positive, and last the wake-up
 * time is examined as a clock time. That last part is skipped if its row is missing, which the
 * presence test has already reported.
 */
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Checks the single settings that the game reads by row id.</summary>
sealed class SettingRules(ExcelData tables, Findings findings) : RuleGroup(tables, findings)
{
    /// <summary>
    /// These ids are tested for presence alone; their values are not looked at here.
    /// </summary>
    static readonly int[] costs =
    [
        102, 201, 301, 302, 303, 304, 305, 306, 501,
        1000, 1001, 1002, 1005, 1009, 1010, 1013, 1014, 1015, 1016, 1018, 1019, 1020, 1023,
        2000, 2001, 2103, 2104, 2105, 4002, 4005, 4006, 4008, 5001, 5002, 5003, 5004, 5006,
        7001, 8001, 8002, 9001, 9002, 10001, 10002,
    ];

    /// <summary>The game divides by these.</summary>
    static readonly int[] divisors =
        [CostRow.MultiplierOfferSeconds, CostRow.ProductionPriceSeconds, CostRow.RocketBurnSeconds, CostRow.RocketRefillSeconds];

    static readonly int[] configs =
    [
        ConfigRow.WakeUpTime, ConfigRow.EndOfNight, ConfigRow.OccupiedRoomsPercent, ConfigRow.RoomCleaningSeconds,
        ConfigRow.MaxProductionCustomers,
    ];

    public override void Check()
    {
        foreach (var id in costs) Expect("Cost", Row("Cost", id) != null, $"row {id} is missing");
        foreach (var id in divisors) Expect("Cost", Row("Cost", id).Number("numValue") > 0, $"row {id} must be above 0");
        foreach (var id in configs) Expect("Config", Row("Config", id) != null, $"row {id} is missing");
        if (Row("Config", ConfigRow.WakeUpTime) is not { } wakeUp) return;
        var time = wakeUp.Int("deploy");
        // The time is stored as hour * 100 + minute. 730 gives hour 7 and minute 30 and passes,
        // while 701, 760 and 2400 fail.
        Expect(wakeUp, "deploy", time / 100 < 24 && time % 100 is >= 2 and < 60, "must be a clock time from minute 02 on");
        Expect(wakeUp, "deploy", Row("Config", ConfigRow.EndOfNight).Int("deploy") == time,
            $"must be the same in row {ConfigRow.EndOfNight}");
    }
}

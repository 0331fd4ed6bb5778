/*
 * Decides which spawn rows of the map run on a timer and creates their roles when due. The
 * constructor sorts the rows into timers and opening guests, CreateFirstCustom uses up the latter
 * once, and RefreshAI then drives the timers from the frame time. A due timer rolls once, and the
 * row it picks goes to the spawner registered for its NPC type.
 */
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>Rolls for the timed spawn rows of the current map twice a second.</summary>
sealed class SpawnSchedule
{
    const float TickSeconds = 0.5f;

    /// <summary>Below this chapter the forced tutorial has the venue to itself.</summary>
    const int FirstChapterWithArrivals = 2;

    /// <summary>
    /// The keys also filter: a row whose type is missing here gets no timer.
    /// </summary>
    static readonly Dictionary<string, Action<AIFactory, RowData>> spawners = new()
    {
        ["resident"] = SpawnGuests,
        ["tourist"] = SpawnGuests,
        ["diners"] = static (factory, row) => factory.Spawner.CreateCustomer(row.RoleType, row.ActionId, ProductRoleType.Custom),
        ["delivery"] =
            static (factory, row) => factory.Spawner.CreateCustomer(row.RoleType, row.ActionId, ProductRoleType.DeliveryMan),
        ["sponsorcar"] = SpawnCar,
        ["vipcar"] = SpawnCar,
        ["normalcar"] = SpawnCar,
        ["employ1"] = static (factory, row) => factory.Staff.AddShift(row),
    };

    readonly AIFactory factory;
    readonly List<Timer> timers = [];
    readonly List<RowData> firstGuestRows = [];
    float sinceTick;

    /// <param name="Rows">One row, or the rows of a group. The first holds the condition and the interval.</param>
    sealed record Timer(List<RowData> Rows)
    {
        /// <summary>
        /// Time gathered towards the interval; it stands still while the condition fails.
        /// </summary>
        public float Seconds { get; set; }
    }

    public SpawnSchedule(AIFactory factory)
    {
        this.factory = factory;
        var groups = new Dictionary<int, Timer>();
        foreach (var row in RoleRows.SpawnRows.Where(row => spawners.ContainsKey(row.NpcType)))
        {
            var isGuests = row.NpcType is "resident" or "tourist";
            var group = isGuests ? row.Int("group_type") : 0;
            if (isGuests && Commonmethod.IsHotel) continue;
            // Guest rows with a region serve only the opening and never get a timer.
            if (isGuests && row.RegionName != "") firstGuestRows.Add(row);
            else if (group != 0 && groups.TryGetValue(group, out var shared)) shared.Rows.Add(row);
            else groups[group] = AddTimer(row);
        }
    }

    /// <summary>Puts parties into some of the ready rooms. The hotel's rooms are filled by <see cref="NPCManager"/>.</summary>
    public void CreateFirstCustom()
    {
        if (Commonmethod.IsHotel) return;
        foreach (var (room, row) in FirstGuests.Choose(firstGuestRows, smallestCapacity: 2, Holds))
            factory.Spawner.CreateCustom(row.RoleType, row.ActionId, checkInRoom: room);
    }

    public void RefreshAI(float deltaSeconds)
    {
        if (Player is { IsForceTutorial: true, TutorialIndex: < FirstChapterWithArrivals }) return;
        sinceTick += deltaSeconds;
        if (sinceTick < TickSeconds) return;
        // The excess is dropped, so a long frame still counts as one tick.
        sinceTick = 0;
        foreach (var timer in timers) Tick(timer);
    }

    static bool Holds(RowData row) => AIConditionHelper.Check(null, row.ConditionId);

    static void SpawnGuests(AIFactory factory, RowData row) => factory.Spawner.CreateCustom(row.RoleType, row.ActionId);

    /// <summary>
    /// The check comes after the timer was reset, so a refused car waits a full interval again.
    /// </summary>
    static void SpawnCar(AIFactory factory, RowData row)
    {
        if (!TutorialManager.IsTutorial && Player.ModuleActive(ModuleType.Hotel))
            factory.CreateCar(row.RoleType, row.ActionId, 0);
    }

    Timer AddTimer(RowData row)
    {
        // The first diner and the first courier come at once.
        var timer = new Timer([row]) { Seconds = row.NpcType is "diners" or "delivery" ? float.MaxValue : 0 };
        timers.Add(timer);
        return timer;
    }

    void Tick(Timer timer)
    {
        if (!Holds(timer.Rows[0])) return;
        timer.Seconds += TickSeconds;
        // Time grows in half seconds, so an interval of 0.7 is reached at 1.0.
        if (timer.Seconds < timer.Rows[0].Number("time_interval")) return;
        timer.Seconds = 0;
        Roll(timer.Rows, World.Current.Random.Next(100));
    }

    void Roll(List<RowData> rows, int roll)
    {
        // Rates act as rising thresholds over a roll of 0 to 99. With rates 30 and 100, a roll of
        // 30 takes the first row and 31 the second; with 30 alone, 31 spawns nothing.
        if (rows.Find(row => row.Int("refresh_rate") >= roll) is { } row) CreateNPC(row);
    }

    void CreateNPC(RowData row) => spawners[row.NpcType](factory, row);
}

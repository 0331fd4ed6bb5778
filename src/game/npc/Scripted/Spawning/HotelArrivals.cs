using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>Spawns the hotel's guests from its spawn rows: those in the rooms at map start, and new ones on a tick.</summary>
sealed class HotelArrivals(NPCManager manager)
{
    const float TickSeconds = 0.5f;

    /// <summary>Values of "group_type".</summary>
    const string Residents = "1", FirstResidents = "2";

    /// <summary>Kinds in periodic rows that <see cref="AIFactory"/> spawns.</summary>
    static readonly string[] vehicleKinds = ["taxi", "sponsorcar", "vipcar", "normalcar", "delivery"];

    static readonly string[] staffKinds = ["bartender", "skicoach", "waiter", "chef", "cleaner"];

    readonly RowData[] curRefreshResidentList = RowsOf(Residents);

    readonly RowData[] curSceneFactoryList =
    [
        .. RoleRows.SpawnRows
            .Where(row => row.GetValue("group_type") is not (Residents or FirstResidents) && row.RegionName == "")
            .Where(row => !OpeningCrowd.Spawns(row)),
    ];

    float updateCountDownTime, curResidentRefreshTime, curTouristRefreshTime, touristRefreshTime;

    /// <summary>Puts parties into some of the ready rooms, as if they had arrived before the player.</summary>
    public static void FirstRefreshResident()
    {
        foreach (var (room, row) in FirstGuests.Choose(RowsOf(FirstResidents), smallestCapacity: 1, Holds))
            RefreshResidenmtFixedPoint(row, room);
    }

    /// <summary>Puts a day guest on a free point of its first row.</summary>
    public static void PlaceVisitor(RowData row)
    {
        if (Commonmethod.GetActionRow(row.ActionId) is not { AreaId: var area, PointType: var type }) return;
        if (PointManager.GetMovePointTran(area, type, Commonmethod.IsNotOccupy(type, area)) is { } point)
            Spawn(new NpcSpawn(NewNPCType.tourist, "", point), row, isTogether: false);
    }

    public void NewNPCAction(float deltaSeconds)
    {
        if (TutorialManager.IsTutorial || !Player.ModuleActive(ModuleType.Hotel)) return;
        if (curSceneFactoryList.Length == 0 || curRefreshResidentList.Length == 0) return;
        updateCountDownTime += deltaSeconds;
        if (updateCountDownTime < TickSeconds) return;
        updateCountDownTime = 0;
        LoopRefreshResidentList();
        LoopRefreshNPCList();
    }

    static RowData[] RowsOf(string group) => [.. RoleRows.SpawnRows.Where(row => row.GetValue("group_type") == group)];

    static bool Holds(RowData row) => AICondition.GetConditionResult(null, row.ConditionId);

    static bool HasPassed(ref float elapsed, float interval)
    {
        elapsed += TickSeconds;
        if (elapsed < interval) return false;
        elapsed = 0;
        return true;
    }

    /// <summary>Puts a party into a room.</summary>
    static void RefreshResidenmtFixedPoint(RowData row, string room)
    {
        var point = PointManager.GetMovePointTran(room, (int)NPCPointType.LuggagePoint);
        Map.CheckIn(room);
        Spawn(new NpcSpawn(NewNPCType.resident, "", point) { Room = room }, row, isTogether: false);
    }

    static void Arrive(NewNPCType kind, RowData row)
    {
        var point =
            PointManager.GetMovePointTran(DataAreaManager.NewRegionId.born_area, (int)NPCPointType.BornPoint, mark: false);
        Spawn(new NpcSpawn(kind, "", point), row, isTogether: true);
    }

    static void Spawn(NpcSpawn spawn, RowData row, bool isTogether) =>
        Parties.Form(spawn, Parties.Resolve(row.RoleType), Commonmethod.GetActionRow(row.ActionId), isTogether);

    /// <summary>The first row holds the condition and the interval for all.</summary>
    void LoopRefreshResidentList()
    {
        var first = curRefreshResidentList[0];
        if (!Holds(first)) curResidentRefreshTime = 0;
        else if (HasPassed(ref curResidentRefreshTime, first.Int("time_interval"))) RefreshResident();
    }

    /// <summary>The rates of the rows are cumulative thresholds.</summary>
    void RefreshResident()
    {
        var roll = manager.World.Random.Next(100);
        var row = curRefreshResidentList.FirstOrDefault(row => row.Int("refresh_rate") >= roll);
        Arrive(NewNPCType.resident, row ?? curRefreshResidentList[0]);
    }

    void LoopRefreshNPCList()
    {
        foreach (var row in curSceneFactoryList)
            if (row.ConditionId.Split('#').Pick() is { Length: > 0 } conditions && AICondition.Check(conditions))
                RefreshNPC(row);
    }

    void RefreshNPC(RowData row)
    {
        if (row.NpcType == nameof(NewNPCType.tourist)) RefreshTourist(row);
        else if (row.NpcType == nameof(NewNPCType.manager)) HotelStaff.RefreshManager(row);
        else if (staffKinds.Contains(row.NpcType)) manager.StartRoutine(HotelStaff.RefreshEmployee(row));
        else if (!vehicleKinds.Contains(row.NpcType)) Log.Error("cur NPCType Not Found! NPCType is: " + row.NpcType);
    }

    void RefreshTourist(RowData row)
    {
        if (JudgeTouristTimeInterval(row)) Arrive(NewNPCType.tourist, row);
    }

    /// <summary>All tourist rows share one counter and the interval of the first.</summary>
    bool JudgeTouristTimeInterval(RowData row)
    {
        if (touristRefreshTime == 0) touristRefreshTime = row.Seconds("time_interval");
        return HasPassed(ref curTouristRefreshTime, touristRefreshTime);
    }
}

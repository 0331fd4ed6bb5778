/*
 * Puts staff figures into the hotel and managers into their areas, keeping no state of its own.
 * Messages that give a head count or a region name lead to figures that are also entered in the
 * area's employee list, which later head counts are compared with. Periodic spawn rows instead go
 * through EnterAtFreePoint, which adds nothing to that list. On both paths an NpcSpawn is built
 * first, then given its born point, and NpcRegistry creates and starts the NPC.
 */
using System.Collections;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Places the hotel's staff, and the managers of every map.</summary>
static class HotelStaff
{
    const string ResidentManagerRole = "202";
    /// <summary>
    /// Added to the manager's number to get the role type, so managers 1 to 3 use "212" to "214".
    /// </summary>
    const int GeneralManagers = 3, BeforeGeneralManagerRoles = 211;

    /// <summary>Adds or sends off figures until an area of the hotel has as many as it has staff.</summary>
    public static void MsguUpdateEmployNum(string regionName, int sum)
    {
        if (!Commonmethod.IsHotel || regionName == "") return;
        var present = Area.GetemployeeListByRegionName(regionName);
        if (present.Count == sum) return;
        // Handles both directions with the loop below. With 2 present and a sum of 4, places 2 and
        // 3 are filled and nobody is surplus; with 4 present and a sum of 2, nothing is added and
        // the last two leave.
        if (RoleRows.SpawnRow(regionName: regionName) is { } row) RefreshEmployeeFixedPoint(row, regionName, present.Count, sum);
        foreach (var surplus in present.Skip(sum))
        {
            Area.RemoveEmployee(regionName, surplus);
            surplus.Dismiss();
        }
        // The guest at the front may have been released by staff that is gone now, or can be served by the new staff.
        if (Area.GetAreaQueueListByRegionName(regionName) is [var front, ..]) front.npcGameState.QueueIsAction = false;
    }

    /// <summary>Places the manager of "manager_area", or the general manager whose number follows that name.</summary>
    public static void RefreshManager(string regionName)
    {
        if (regionName == "" || RoleRows.SpawnRow(regionName: regionName) is not { } row)
        {
            Log.Error(regionName == "" ? "Error! regionName is null" : "Error! factoryRowData is null");
            return;
        }
        // What is left after the area name is the number, so a suffix of 2 means general manager
        // 2. Anything outside 1 to 3 is treated as 0.
        var number = regionName.Replace(DataAreaManager.NewRegionId.manager_area, "").ToInt();
        var kind = Commonmethod.GetNewManagerType(number is >= 1 and <= GeneralManagers ? number : 0);
        if (Commonmethod.GetActionRow(row.ActionId) is not { } action) return;
        var spawn = new NpcSpawn(kind, row.RoleType, TakeFirstPoint(action.AreaId, action));
        if (NpcRegistry.Instance.Entrance(spawn, action) is { } npc) Area.AddEmployeeNum(action.AreaId, npc);
    }

    /// <summary>Places the resident manager and the player's general managers from a periodic spawn row.</summary>
    public static void RefreshManager(RowData row)
    {
        if (Commonmethod.GetActionRow(row.ActionId) is not { } action) return;
        // The born point is null here because EnterAtFreePoint fills it in.
        EnterAtFreePoint(new NpcSpawn(NewNPCType.manager, ResidentManagerRole, null), action);
        for (var number = 1; number <= GeneralManagers; number++)
            if (Player.HaveManagerOf(number))
                EnterAtFreePoint(
                    new(Commonmethod.GetNewManagerType(number), $"{BeforeGeneralManagerRoles + number}", null), action);
    }

    /// <summary>Places an area's whole shift from a periodic spawn row, one person after another.</summary>
    public static IEnumerator RefreshEmployee(RowData row)
    {
        // As an iterator, this runs nothing until the routine is first advanced. The area is the
        // first one whose "staff_type" equals the row's kind.
        var area = Tables.Rows("SceneArea", "staff_type", row.NpcType).FirstOrDefault()?.AreaId ?? "";
        if (Player.GetRegion(area) is not { IsBuilded: true } region) yield break;
        if (Commonmethod.GetActionRow(row.ActionId) is not { } action) yield break;
        // The head count is read again after each pause, so a change during the shift's arrival
        // takes effect. The first place that cannot be described ends the loop.
        for (var place = 0; place < region.m_dayEmployeeNum && Describe(row, region, place) is { } spawn; place++)
        {
            EnterAtFreePoint(spawn, action);
            yield return Define.EmployeeFrfreshInterval;
        }
    }

    /// <summary>
    /// Stops at the first failure so that places fill without gaps: the next update takes the
    /// number present as the first free place.
    /// </summary>
    static void RefreshEmployeeFixedPoint(RowData row, string regionName, int firstPlace, int sum)
    {
        for (var place = firstPlace; place < sum; place++)
            if (!AddEmployee(row, regionName, place))
                return;
    }

    /// <summary>
    /// The born point is looked up only after the checks on region, condition, action and employee
    /// have passed, so a refusal there takes no point.
    /// </summary>
    static bool AddEmployee(RowData row, string regionName, int place)
    {
        if (Player.GetRegion(regionName) is not { IsBuilded: true } region) return false;
        if (!AICondition.GetConditionResult(null, row.ConditionId)) return false;
        if (FirstRows.CheckActionId(row.ActionId, place) is not { } actionId) return false;
        if (Describe(row, region, place) is not { } spawn) return false;
        if (Commonmethod.GetActionRow(actionId) is not { } action)
        {
            Log.Error("Error! actionRowData is null:" + actionId);
            return false;
        }
        if (NpcRegistry.Instance.Entrance(spawn with { BornPoint = TakeFirstPoint(regionName, action) }, action) is not { } npc)
        {
            Log.Error("Error! nb  is null");
            return false;
        }
        Area.AddEmployeeNum(action.AreaId, npc);
        return true;
    }

    /// <summary>
    /// The place is a zero-based index into the region's employee list; a place past its end gives
    /// null, which callers take as the signal to stop.
    /// </summary>
    static NpcSpawn? Describe(RowData row, RegionData region, int place)
    {
        var kind = Commonmethod.GetNewEmployeeType(row.NpcType);
        if (kind == NewNPCType.none) Log.Error("Error! npcType is none!");
        if (kind == NewNPCType.none || place >= region.employeeIdList.Count) return null;
        var employee = region.employeeIdList[place];
        // Only the first member drawn counts. If none is found, the default struct has a null role
        // type, which becomes "" and makes NpcRegistry refuse the spawn.
        var roleType = Parties.Resolve(row.RoleType).FirstOrDefault().RoleType ?? "";
        // Room and Place end up as LiveRoomName and ModelIndex, by which NpcWaits finds the figure
        // to change when staff is replaced.
        return new NpcSpawn(kind, roleType, null)
        { Room = region.RegionName, EmployeeId = employee.roleId, Place = employee.index };
    }

    /// <summary>
    /// May return null. NpcRegistry then still creates the NPC but does not place it or make it
    /// appear.
    /// </summary>
    static Transform? TakeFirstPoint(string regionName, RowData action) =>
        PointManager.GetMovePointTran(regionName, action.PointType, Commonmethod.IsNotOccupy(action.PointType, ""), rand: false);

    static void EnterAtFreePoint(NpcSpawn spawn, RowData action)
    {
        if (PointManager.GetMovePointTran(action.AreaId, action.PointType, mark: false) is { } point)
            NpcRegistry.Instance.Entrance(spawn with { BornPoint = point }, action);
        else
            LogUtil_qbt.LogWarning($"{action.AreaId} has no free born point of type {action.PointType}");
    }
}

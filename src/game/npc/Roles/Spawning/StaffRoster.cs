using System.Collections;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Keeps one role for each member of staff, on every map but the hotel.</summary>
public sealed class StaffRoster(AIFactory factory)
{
    const string FallbackStaffId = "1", AnimalRole = "405";
    const int FirstAnimalKind = 401, LastAnimalKind = 416;

    readonly Dictionary<string, List<AIAction>> m_employerNumDic = [];
    readonly Dictionary<string, Routine> arriving = [];

    /// <summary>The action row on which dismissed staff leave the current map; "" if it has none.</summary>
    public static string EmployeeLeaveSceneID => Commonmethod.MapId == Define.SeasideMapID ? "2215" : "";

    /// <summary>Creates a zoo animal, which is a scripted NPC, in its enclosure. The game does not use it.</summary>
    public static void GenerateAnimal(string regionName)
    {
        if (regionName == "") Log.Error("Error! regionName is null");
        var row = Tables.Rows(RoleRows.Spawns, "scene_id", Define.ZooMapID)
            .FirstOrDefault(row => row.RegionName == regionName);
        if (row == null)
        {
            Log.Error("Error! factoryRowData is null");
            return;
        }
        var isAnimal = row.NpcType.ToInt() is >= FirstAnimalKind and <= LastAnimalKind;
        var kind = isAnimal ? NewNPCType.animal : Commonmethod.GetNewEmployeeType(row.NpcType);
        var action = Commonmethod.GetActionRow(row.ActionId);
        var point = PointManager.GetMovePointTranWhetherOrNotUse(regionName, (int)NPCPointType.AnimalPoint);
        if (NpcRegistry.Instance.Entrance(new NpcSpawn(kind, AnimalRole, point) { Place = -1 }, action) is { } animal)
            Area.AddEmployeeNum(action?.AreaId ?? "", animal);
    }

    /// <summary>Adds, sends off and re-dresses roles until they match a region's staff.</summary>
    public void MsguUpdateEmployNum(string regionName, int sum)
    {
        if (Commonmethod.IsHotel || Player.GetRegion(regionName) is not { } region) return;
        arriving.GetValueOrDefault(regionName)?.Stop();
        var roles = RolesOf(regionName);
        Match(roles, region, sum, SendOff);
        if (roles.Count < sum && RoleRows.SpawnRow("employ2", regionName) is { } row)
            arriving[regionName] = factory.StartRoutine(CreateEmploys(sum - roles.Count, row, region));
    }

    /// <summary>Adds a region's whole day shift from a timed spawn row.</summary>
    internal void AddShift(RowData row)
    {
        if (Player.GetRegion(row.RegionName) is { } region)
            factory.StartRoutine(CreateEmploys(region.m_dayEmployeeNum, row, region));
    }

    /// <summary>Sends off the roles beyond a number, and re-dresses those whose member of staff has been replaced.</summary>
    internal static void Match(List<AIAction> roles, RegionData region, int count, Action<AIAction> sendOff)
    {
        while (roles.Count > count)
        {
            sendOff(roles[^1]);
            roles.RemoveAt(roles.Count - 1);
        }
        foreach (var (role, employee) in roles.Zip(region.employeeIdList))
            if (role.EmployId.ToInt() != employee.roleId)
                Replace(role, $"{employee.roleId}");
    }

    /// <summary>Adds the role of the first member of staff who has none. Returns false if that is not possible.</summary>
    internal static bool TryAdd(List<AIAction> roles, RegionData region, RowData row, bool isProduct)
    {
        if (!AIConditionHelper.Check(null, row.ConditionId)) return false;
        var place = roles.Count;
        var staffId = place < region.employeeIdList.Count ? $"{region.employeeIdList[place].roleId}" : FallbackStaffId;
        if (FirstRows.CheckActionId(row.ActionId, place) is not { } actionId) return false;
        if (AIFactory.Instance.Spawner.CreateEmployer(region.RegionName, staffId, actionId, place, isProduct) is not { } role)
            return false;
        roles.Add(role);
        return true;
    }

    static void Replace(AIAction role, string staffId)
    {
        if (RoleRows.ByModelId(staffId) is not { } outfit)
        {
            LogUtil_qbt.LogError("AI-- exception employer id not found!");
            return;
        }
        role.EmployId = staffId;
        role.ChangeModel(outfit.id);
        role.Looks.Appearance.Appear();
    }

    static void SendOff(AIAction role)
    {
        // A cleaner leaves a half-cleaned room to the others.
        if (role.LiveRoomName != "") Map.DirtyRoom(role.LiveRoomName);
        if (EmployeeLeaveSceneID == "") role.Destroy();
        else role.NextAction(EmployeeLeaveSceneID);
    }

    List<AIAction> RolesOf(string regionName) =>
        m_employerNumDic.TryGetValue(regionName, out var roles) ? roles : m_employerNumDic[regionName] = [];

    IEnumerator CreateEmploys(int num, RowData row, RegionData region)
    {
        for (var i = 0; i < num && TryAdd(RolesOf(region.RegionName), region, row, isProduct: false); i++)
            yield return AIFactory.BatchSeconds;
    }
}

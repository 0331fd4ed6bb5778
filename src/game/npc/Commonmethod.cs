using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Lookups in the tables and the current map that all NPC code shares.</summary>
public static class Commonmethod
{
    public static string ActionExcelName => ActionTables.OfVenue(MapId);

    public static string ProductActionExcelName => ActionTables.OfProduction(MapId);

    internal static string MapId => Player.m_mapId;

    /// <summary>The hotel's people are scripted NPCs; those of all other maps are roles.</summary>
    internal static bool IsHotel => MapId == Define.HotelMapID;

    /// <summary>A row of the current map's action table.</summary>
    public static RowData? GetActionRow(string actionId) => Tables.Row(ActionExcelName, actionId);

    /// <summary>The "HotelAIRole" rows whose "role_type" contains the text.</summary>
    public static List<RowData> GetContainRoleTypeByHotelAIRole(string roleType) =>
        [.. Tables.Rows(RoleRows.People).Where(role => role.RoleType.Contains(roleType))];

    /// <summary>Whether a point of this type is reserved by the NPC that takes it.</summary>
    public static bool IsNotOccupy(int pointType, string regionName) =>
        !(regionName == DataAreaManager.NewRegionId.lift_area && pointType == (int)NPCPointType.ShowerPoint)
        && !Define.NotOccupyPoint.Contains((NPCPointType)pointType);

    public static void RestartEff(Transform effect)
    {
        foreach (var particles in effect.Object.GetAllBelow<ParticleSystem>()) particles.Play();
    }

    /// <summary>The start or end of an area's opening hours as hour × 100 + minute.</summary>
    public static string GetDutyTime(string regionName, DutyType duty)
    {
        var time = Tables.Rows("SceneArea", "area_id", regionName).FirstOrDefault()?.GetValue("openTime") ?? "";
        if (time.Contains('|'))
        {
            time = time.Split('|')[(int)duty];
            if (time.Split('_') is [var hours, var minutes]) time = $"{hours.ToInt() * 100 + minutes.ToInt()}";
        }
        if (time == "") Log.Error("Error! finalTime is null");
        return time;
    }

    /// <summary>The kind with this name, if <see cref="NPCManager"/> can spawn it from a spawn row.</summary>
    public static NewNPCType GetNewEmployeeType(string employeeTypeStr)
    {
        if (employeeTypeStr == "") Log.Error("Error! employeeTypeStr is null");
        var kind = KindNamed(employeeTypeStr);
        return kind is NewNPCType.resident or NewNPCType.tourist or (>= NewNPCType.swimcoach and <= NewNPCType.sales)
            ? NewNPCType.none
            : kind;
    }

    /// <summary>0 is the resident manager; 1 to 3 are the general managers.</summary>
    public static NewNPCType GetNewManagerType(int index)
    {
        if (index == 0) return NewNPCType.manager;
        if (index is >= 1 and <= 3) return NewNPCType.buildmanager + index - 1;
        Log.Error("Error! type is NewNPCType.none ind is: " + index);
        return NewNPCType.none;
    }

    /// <summary>Where member 1 or 2 of a party stands beside its leader.</summary>
    public static Vector3 GetMemberPos(Transform leader, int memberListIndex) =>
        MemberOffset(leader, memberListIndex) is { } offset ? leader.Position + offset : default;

    /// <summary>Where member 1 or 2 of a party stands beside a queue slot.</summary>
    public static Vector3 GetMemberPosByQueue(Transform point, Vector3 direction, int slot, int memberListIndex) =>
        MemberOffset(point, memberListIndex) is { } offset
            ? point.Position + direction * slot * Define.QueueInterval + offset
            : default;

    /// <summary>The kind of staff that works in an area. The game does not use it.</summary>
    public static NewNPCType GetNPCTypeByRegionName(string regionName) =>
        KindNamed(Tables.Rows("SceneArea", "area_id", regionName).FirstOrDefault()?.GetValue("staff_type") ?? "");

    /// <summary>How many guests one member of an area's staff serves.</summary>
    public static int GetCustomNumByRegionName(string regionName)
    {
        if (MapTables.Area(regionName) is { } area) return Tables.Row("SceneAreaNumber", area.id).Int("customer_num");
        Log.Error("Error! rd is null");
        return 0;
    }

    static NewNPCType KindNamed(string name) =>
        Enum.IsDefined(typeof(NewNPCType), name) ? Enum.Parse<NewNPCType>(name) : NewNPCType.none;

    static Vector3? MemberOffset(Transform leader, int member)
    {
        if (member is 1 or 2) return (member == 1 ? leader.Right : leader.Right - leader.Forward) * Define.CompanyInterval;
        Log.Error("Error! memberListIndex is wrong! memberListIndex is:" + member);
        return null;
    }
}

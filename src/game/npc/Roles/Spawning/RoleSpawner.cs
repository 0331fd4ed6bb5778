using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Creates roles under "AIParent".</summary>
public sealed class RoleSpawner(AIFactory factory)
{
    const int MaxNameNumber = 1000, FirstVehicleRole = 300, FirstAnimalRole = 400;

    readonly Transform m_aiParentTf = new SceneObject("AIParent", factory.Transform).Transform;
    readonly Dictionary<string, int> nameNumbers = [];

    /// <summary>
    /// Draws a party: "#" joins alternative parties, "&amp;" their members, and "_" the choices for one member.
    /// </summary>
    public static List<string> GetAllRoleType(string roleTypeStr) =>
        [.. roleTypeStr.Split('#').Pick()!.Split('&').Select(member => member.Split('_').Pick()!)];

    /// <summary>A random role of a type that may be drawn; null if there is none.</summary>
    public static string? GetRoleId(string roleType)
    {
        var role = Tables.Rows(GetRoleExcelName(roleType))
            .Where(role => role.Int("model_stage") is 0 or 1 && role.RoleType.Contains(roleType)).ToList().Pick();
        if (role == null) LogUtil_qbt.LogError("AI-- No role has the type " + roleType);
        return role?.id;
    }

    /// <summary>Creates a party of guests and returns its leader.</summary>
    /// <param name="checkInRoom">The room that the party already lives in, or "".</param>
    public Transform? CreateCustom(
        string roleTypeStr, string actionId, bool returnCar = false, string checkInRoom = "", Transform? point = null)
    {
        var types = GetAllRoleType(roleTypeStr);
        AIRoleAction? leader = null;
        foreach (var type in types)
        {
            var guest = Create<AIRoleAction>("Custom");
            factory.Census.Add(guest);
            guest.ResourceInCar = returnCar;
            if (checkInRoom != "") guest.CheckIn(checkInRoom);
            var hasStarted = Start(guest, GetRoleId(type), actionId, types.Count, point: point);
            if (leader == null && !hasStarted) return null;
            if (hasStarted) leader?.AddMenber(guest);
            leader ??= guest;
        }
        return leader?.Transform;
    }

    /// <summary>Creates a customer or a courier of the production view.</summary>
    public Transform? CreateCustomer(string roleTypeStr, string actionId, ProductRoleType kind)
    {
        var customer = Create<AIProductRole>("Custom");
        customer.ProductRoleType = kind;
        if (kind == ProductRoleType.Custom) factory.UpdateProductCustomNum(1);
        var speed = Commonmethod.MapId == Define.SeasideMapID ? AIFactory.MoveSpeed_Shop : AIFactory.MoveSpeed_People;
        var roleId = GetRoleId(GetAllRoleType(roleTypeStr)[0]);
        return Start(customer, roleId, actionId, speed: speed, spacing: AIFactory.QueueDis_ProductPeople)
            ? customer.Transform
            : null;
    }

    /// <summary>Creates a person or a pet that lives nearby and is not counted as a guest.</summary>
    public void CreateLocal(string roleTypeStr, string actionId) =>
        Start(Create<AIRoleAction>("Local"), GetRoleId(GetAllRoleType(roleTypeStr)[0]), actionId);

    public Transform? CreateWaiter(string roleType, string startActionId)
    {
        var waiter = new SceneObject("waiter", m_aiParentTf).Add<AIProductRole>();
        waiter.ProductRoleType = ProductRoleType.Waiter;
        return Start(waiter, GetRoleId(roleType), startActionId) ? waiter.Transform : null;
    }

    /// <summary>Creates a member of staff; a cook if <paramref name="isProduct"/>.</summary>
    public AIAction? CreateEmployer(string regionName, string employId, string actionId, int index, bool isProduct)
    {
        if (RoleRows.ByModelId(employId) is not { } role)
        {
            LogUtil_qbt.LogError($"AI-- employId not found:{employId},region:{regionName}");
            return null;
        }
        const string suffix = "_employer";
        var employee = isProduct ? Create<AIProductRole>(suffix, regionName) : Create<AIRoleAction>(suffix, regionName);
        (employee as AIProductRole)?.ProductRoleType = ProductRoleType.Employer;
        employee.EmployId = employId;
        return Start(employee, role.id, actionId, index: index) ? employee : null;
    }

    /// <summary>Creates the manager of a region from its spawn row. The game does not use it.</summary>
    public void RefreshManager(string regionName)
    {
        if (RoleRows.SpawnRow(regionName: regionName) is not { } row) Log.Error("Error! factoryRowData is null");
        else Start(new SceneObject(regionName, m_aiParentTf).Add<AIRoleAction>(), GetRoleId(row.RoleType), row.ActionId);
    }

    /// <summary>Creates a vehicle; null if its role type has no model.</summary>
    /// <param name="index">A truck's number, from 1.</param>
    public Transform? CreateCar(string roleType, string startActionId, int index, int areaMask)
    {
        var car = Create<AIAction>("Car");
        car.SetAgentMask(areaMask);
        var roleId = GetRoleId(roleType);
        return Start(car, roleId, startActionId, index: index, speed: AIFactory.MoveSpeed_Car, spacing: AIFactory.QueueDis_Car)
            ? car.Transform
            : null;
    }

    static string GetRoleExcelName(string roleType) => roleType.ToInt() switch
    {
        < FirstVehicleRole => RoleRows.People,
        < FirstAnimalRole => RoleRows.Vehicles,
        _ => "",
    };

    static bool Start(
        AIAction role, string? roleId, string actionId, int partySize = 1, int index = 0, Transform? point = null,
        float speed = AIFactory.MoveSpeed_People, float spacing = AIFactory.QueueDis_People)
    {
        var table = role is AIProductRole ? Commonmethod.ProductActionExcelName : Commonmethod.ActionExcelName;
        if (roleId == null) role.Destroy();
        else role.Init(roleId, actionId, table, speed, spacing, partySize, index, point);
        return !role.IsDestroyed;
    }

    /// <summary>Names the object with a running number for its kind.</summary>
    T Create<T>(string kind, string prefix = "") where T : AIAction, new()
    {
        var number = nameNumbers.GetValueOrDefault(kind);
        nameNumbers[kind] = number == MaxNameNumber ? 0 : number + 1;
        return new SceneObject($"{prefix}{kind}{number}", m_aiParentTf).Add<T>();
    }
}

using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>Describes a scripted NPC to be created.</summary>
sealed record NpcSpawn(NewNPCType Kind, string RoleType, Transform? BornPoint)
{
    public int PartySize { get; init; } = 1;

    public bool CameByCar { get; init; }

    public bool IsWindowFigure { get; init; }

    /// <summary>A guest's room, or the area where a member of staff works.</summary>
    public string Room { get; init; } = "";

    /// <summary>The "StaffList" id; 0 draws a random role of the type.</summary>
    public int EmployeeId { get; init; }

    /// <summary>A member of staff's place in the area; −1 for none.</summary>
    public int Place { get; init; }
}

/// <summary>Creates scripted NPCs, keeps them by id, and removes them when they leave.</summary>
sealed class NpcRegistry : Singleton<NpcRegistry>
{
    const int MaxId = 999;

    readonly Dictionary<int, NPCAction> newCustomList = [];
    int idCount = -1;

    /// <summary>The current level's parent of all scripted NPCs.</summary>
    public Transform? Parent { get; set; }

    /// <summary>Creates an NPC without a party and starts it.</summary>
    public NPCAction? Entrance(NpcSpawn spawn, RowData? firstRow)
    {
        if (Create(spawn) is not { } npc) return null;
        npc.npcGameState.IsLeader = true;
        npc.Entrance(firstRow);
        return npc;
    }

    /// <summary>Creates and dresses an NPC without starting it.</summary>
    public NPCAction? Create(NpcSpawn spawn)
    {
        idCount++;
        while (newCustomList.ContainsKey(idCount)) idCount++;
        if (ChooseRole(spawn) is not { } role) return null;

        var root = new SceneObject($"{spawn.Kind}{idCount}", Parent) { Layer = Layers.Find(Define.LayerName.water) };
        var npc = root.Add<NPCAction>();
        NewInitNPC(npc, spawn, role);
        if (!npc.InitNPCModel())
        {
            root.Destroy();
            return null;
        }
        if (spawn.BornPoint?.Record is { } point) SetNPCProperty(npc, point);
        if (spawn.Kind is NewNPCType.resident or NewNPCType.tourist or NewNPCType.vip) AIFactory.Instance.Census.Add(npc);
        return newCustomList[idCount] = npc;
    }

    /// <summary>Removes an NPC together with the members that follow it.</summary>
    public void NewLeave(int id)
    {
        if (newCustomList.TryGetValue(id, out var npc))
        {
            foreach (var member in npc.Followers.ToArray())
            {
                npc.npcData.memberList.Remove(member);
                RecycleChild(member);
            }
            npc.Party.Disband();
            RecycleChild(npc);
        }
        if (idCount > MaxId) idCount = 0;
    }

    public void Remove(NPCAction npc)
    {
        if (newCustomList.GetValueOrDefault(npc.npcProperty.NewID) == npc) newCustomList.Remove(npc.npcProperty.NewID);
    }

    /// <summary>Makes a new NPC appear at its first point.</summary>
    static void SetNPCProperty(NPCAction npc, PointRecord bornPoint)
    {
        if (bornPoint.useing) npc.Reserved.Add(bornPoint);
        npc.Walker.PlaceAt(bornPoint);
        npc.Appearance.Appear();
    }

    static void RecycleChild(NPCAction npc)
    {
        npc.npcGameComponent.Bubbles.DestroyBubble();
        npc.Appearance.Dismiss();
        npc.Destroy();
    }

    /// <summary>Body, head, clothes, age and sex all come from this one row.</summary>
    static RowData? ChooseRole(NpcSpawn spawn)
    {
        if (spawn.RoleType == "")
        {
            Log.Error("Error! roletype is null npcType.tostring: " + spawn.Kind);
            return null;
        }
        var roles = spawn.Kind is >= NewNPCType.buildmanager and <= NewNPCType.earningsmanager
            ? Tables.Rows(RoleRows.People, "model_ident", (int)spawn.Kind)
            : Commonmethod.GetContainRoleTypeByHotelAIRole(spawn.RoleType);
        var role = spawn.EmployeeId == 0 ? roles.Pick() : roles.FirstOrDefault(role => role.Int("model_id") == spawn.EmployeeId);
        if (role == null)
            Log.Error(spawn.EmployeeId == 0
                ? "Error! lrd.Count is Zero"
                : "---Error! num is null employeeid:" + spawn.EmployeeId);
        return role;
    }

    void NewInitNPC(NPCAction npc, NpcSpawn spawn, RowData role)
    {
        npc.npcProperty.NewID = idCount;
        npc.npcProperty.NewNpcType = spawn.Kind;
        npc.npcProperty.Role = role;
        npc.npcProperty.EmployeeID = spawn.EmployeeId == 0 ? "" : $"{spawn.EmployeeId}";
        npc.npcProperty.ModelIndex = spawn.Place == -1 ? "" : $"{spawn.Place}";
        npc.npcData.StartPoint = spawn.BornPoint;
        npc.npcData.CurInArea = spawn.BornPoint?.Record.regionName ?? "";
        npc.npcData.LiveRoomName = spawn.Room;
        npc.npcData.PeopleNum = spawn.PartySize;
        npc.npcGameState.ResourceInCar = spawn.CameByCar;
        npc.npcGameState.IsUIWindowManager = spawn.IsWindowFigure;
    }
}

using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>One person of a party, as <see cref="NPCManager.GetRefreshNPCType"/> has drawn it.</summary>
public readonly record struct PartyMember(string Age, string Sex, string RoleType);

/// <summary>
/// The spawner of scripted NPCs, one per level. It also keeps the move points up to date. The work is done by
/// <see cref="NpcRegistry"/>, <see cref="Parties"/>, <see cref="HotelArrivals"/> and <see cref="HotelStaff"/>.
/// </summary>
public sealed class NPCManager : Component, IUpdate
{
    HotelArrivals? arrivals;

    /// <summary>Creates an NPC at a point.</summary>
    /// <param name="age">Ignored, like <paramref name="sex"/>: both come from the role row that is drawn.</param>
    /// <param name="isCompany">The NPC belongs to a party, which starts it once all members exist.</param>
    /// <param name="workRegionName">A guest's room, or the area where a member of staff works.</param>
    public static NewNPCBase? NewEntrance(
        NewNPCType npcType, Transform? bornPoint, RowData? actionRowData, string age, string sex, string roletype, int proplenum,
        bool isCompany, bool isUIWindiwManager, string workRegionName, int employeeid, int modex_index)
    {
        var spawn = new NpcSpawn(npcType, roletype, bornPoint)
        {
            PartySize = proplenum,
            IsWindowFigure = isUIWindiwManager,
            Room = workRegionName,
            EmployeeId = employeeid,
            Place = modex_index,
        };
        return isCompany ? NpcRegistry.Instance.Create(spawn) : NpcRegistry.Instance.Entrance(spawn, actionRowData);
    }

    /// <summary>Creates the figure of a member of staff for a window. The game does not use it.</summary>
    public static NewNPCBase? NewEntrance(string RegionName, string modelID, string modex_index)
    {
        if (RoleRows.ByModelId(modelID) is not { } role) return null;
        var spawn = new NpcSpawn(Commonmethod.GetNPCTypeByRegionName(RegionName), role.RoleType, null)
        {
            IsWindowFigure = true,
            EmployeeId = modelID.ToInt(),
            Place = modex_index.ToInt(),
        };
        return NpcRegistry.Instance.Entrance(spawn, null);
    }

    /// <inheritdoc cref="Parties.Resolve"/>
    public static List<PartyMember> GetRefreshNPCType(string roletype) => Parties.Resolve(roletype);

    /// <summary>Creates a party of one to three and returns its leader.</summary>
    /// <param name="isCompany">Whether the members start by following the leader.</param>
    public static Transform? NewFormTheCompany(
        NewNPCType newcustomType, Transform? point, RowData? actionRowData, IReadOnlyList<PartyMember> roleTypeList,
        bool resourceInCar, bool isCompany, string liveRoomName)
    {
        var spawn = new NpcSpawn(newcustomType, "", point) { Room = liveRoomName, CameByCar = resourceInCar };
        return Parties.Form(spawn, roleTypeList, actionRowData, isTogether: isCompany)?.Transform;
    }

    public void Update()
    {
        if (arrivals == null) return;
        var changedRegions = DataManager.Instance.MapDetails.RegionsWithNewPoints;
        while (changedRegions.TryDequeue(out var regionName)) OnReceiveBuild(regionName);
        if (Commonmethod.IsHotel) arrivals.NewNPCAction(World.Time.Delta);
        Area.ServeQueues();
    }

    protected override void Awake() =>
        NpcRegistry.Instance.Parent = new SceneObject(Define.ParentName.NpcParent, Transform).Transform;

    /// <summary>Subscribes after <see cref="GameManager"/>, so that the map start here runs before staff is announced.</summary>
    protected override void Start()
    {
        Bus.On(this, Msg.LoadingMapFinish, _ => MsgLoadingMapFinish());
        Bus.On(this, Msg.ChangeScene, _ => Object.Destroy());
        Bus.On(this, Msg.UpdateEmployNum, args => HotelStaff.MsguUpdateEmployNum($"{args[0]}", (int)args[1]));
        Bus.On(this, Msg.SpecialEmploy, args => HotelStaff.RefreshManager($"{args[0]}"));
        Bus.On(this, Msg.LeaveSceneEvent, args => NpcRegistry.Instance.NewLeave((int)args[0]));
        Bus.Subscribe(Area.Instance, Msg.QueueOverTimeEvent);
        AudioLoad.Instance.Init();
    }

    protected override void OnDestroy() => Bus.UnsubscribeAll(Area.Instance);

    static void OnReceiveBuild(string regionName)
    {
        if (!MovePoints.Instance.Update(regionName)) return;
        Bus.Fire(Msg.UpdateParkNum);
        Bus.Fire(Msg.ChangePointEvent, regionName);
    }

    void MsgLoadingMapFinish()
    {
        if (RoleRows.SpawnRows.Count == 0) Log.Error("Error! factoryList is null");
        Area.InitAreaQueueList();
        Area.InitAreaEmployeeNumDic();
        Area.InitAreaPeopleDic();
        Area.ClearWaitClabeCarPeopleList();
        PointManager.AddMovePathPoints();
        Bus.Fire(Msg.UpdateParkNum);
        arrivals = new HotelArrivals(this);
        if (Commonmethod.IsHotel) HotelArrivals.FirstRefreshResident();
    }
}

using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// The venue of the current map. Builds the layout, applies the player's saved state, and displays later changes. Lives in the
/// level's scene; each partial file covers one concern.
/// </summary>
public sealed partial class ModelManager : Component, IUpdate, IMsgReceiver
{
    static readonly Dictionary<string, Action<ModelManager, object[]>> handlers = new()
    {
        [Msg.DayNightChange] = static (venue, args) => venue.DayNightChange((WorkType)args[0]),
        [Msg.InteractWithModel] =
            static (venue, args) => venue.UseFacility((PointRecord)args[0], (Transform)args[1], $"{args[2]}"),
        [Msg.MoveToVehicle] = static (venue, args) => venue.QueueForCableCar($"{args[0]}"),
        [Msg.RegionOpenState] = static (venue, args) => venue.ShowOpening((string)args[0], (bool)args[1]),
        [Msg.ChangeSceneMaterial] = static (venue, args) => venue.ShowGround(isOld: $"{args[0]}" == "1"),
        [Msg.UpdateMapValue] = static (venue, args) => venue.OnDrinksMoneyPaid(requestCode: $"{args[0]}"),
    };

    /// <summary>The venue of the open level.</summary>
    public static ModelManager Instance => InstanceOrNull ?? throw new InvalidOperationException("No level is open");

    /// <summary>Null between two levels.</summary>
    public static ModelManager? InstanceOrNull => World.Current.ServiceOrNull<ModelManager>();

    /// <summary>The root of the map, "AllItem".</summary>
    public SceneObject AllModel { get; private set; } = null!;

    /// <summary>The parent of objects created at run time: region boxes, facilities and their effects.</summary>
    public Transform EquipParent { get; private set; } = null!;

    static ServiceUpManage? Hud => ServiceUpManage.instance;

    public bool OnMsgHandler(string msgName, object[] args)
    {
        handlers[msgName](this, args);
        return false;
    }

    public void Update()
    {
        BoardCableCars();
        UpdateSmallGameOffer();
        WatchEarnings();
        ShowStoreGoods();
        CheckDrinksMoney();
        if (AdManager.Instance.DebugMod) CheckTestKeys();
    }

    public void InitItemManager()
    {
        AllModel = World.Scenes.Find("AllItem") ?? throw new InvalidOperationException("The level has no \"AllItem\"");
        EquipParent = AllModel.Transform.Find(ModelConfig.MapTypeEquip)
            ?? new SceneObject(ModelConfig.MapTypeEquip, AllModel.Transform).Transform;
        art = new RegionArt(AllModel.Transform, Player.m_mapId);
        storeGoods = EquipParent.Find("StoreGoods")?.Object;
    }

    protected override void Awake() => World.SetService(this);

    protected override void Start()
    {
        Bus.Subscribe(this, [.. handlers.Keys]);
        LogUtil_qbt.LogInfo("init ModelManager!!!");
        InitItemManager();
        SortItems();
        InitSmallGames();
        FollowProductionArea();
        LogUtil_qbt.LogInfo("init ModelManager。。。。。。。。。");
    }

    protected override void OnDestroy()
    {
        Bus.UnsubscribeAll(this);
        World.DropService<ModelManager>();
    }
}

using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// The spawner of roles, one per level, and the owner of what they share: queue lengths, customer counts, the production desk
/// and its money. It routes messages to the classes that do the work.
/// </summary>
public sealed class AIFactory : Component, IUpdate
{
    public const float QueueDis_Car = 4, QueueDis_People = 0.8f, QueueDis_ProductPeople = 1;

    public const float
        MoveSpeed_Car = 7, MoveSpeed_People = 3, MoveSpeed_Surfing = 1.85f, MoveSpeed_Diving = 1, MoveSpeed_Swimming = 1.5f,
        MoveSpeed_Shop = 1.5f;

    public const float AnimateCrossTime = 0.2f, AnimateSpeed_Move = 2, AnimateSpeed_ShopMove = 1.5f;

    /// <summary>The pause between the people of one batch.</summary>
    internal const float BatchSeconds = 0.2f;

    readonly Dictionary<PointRecord, int> m_queueDic = [];
    readonly Dictionary<string, int> m_customNumDic = [];
    SpawnSchedule? schedule;
    ProductionCrew crew = null!;

    public static AIFactory Instance =>
        World.Current.ServiceOrNull<AIFactory>() ?? throw new InvalidOperationException("No level is open");

    /// <summary>The factor by which production roles hurry during the speed-up.</summary>
    public static float SpeedUpRate => (float)Tables.Row("Cost", CostRow.RocketBoost).Number("numValue");

    public bool IsSpeedUp { get; private set; }

    /// <summary>The number of production customers present, not counting couriers.</summary>
    public int ProductCustomNum { get; private set; }

    public List<AIProductRole> ProductWaitingCustoms => Desk.WaitingCustomers;

    public ProductDesk Desk { get; private set; } = null!;

    public DeskMoney Money { get; } = new();

    public StaffRoster Staff { get; private set; } = null!;

    public RoleSpawner Spawner { get; private set; } = null!;

    internal Vehicles Vehicles { get; private set; } = null!;

    internal GuestCensus Census { get; } = new();

    /// <summary>A random row among those that may follow, from the first column that has one; "" if there is none.</summary>
    /// <param name="index">The first "nextAction" column to look at. An empty column ends the search.</param>
    public static string NextActionId(AIAction actionCom, string actionExcel, string actionId, int index)
    {
        if (Tables.Row(actionExcel, actionId) is not { } row) return "";
        for (var column = index; row.HasNext(column); column++)
        {
            var passing = row.Next(column).Where(option => AIConditionHelper.Check(actionCom, option.Conditions)).ToList();
            if (passing.Count > 0) return passing.Pick().ActionId;
        }
        return "";
    }

    public static int MaxQueueNum(string regionName) => MapTables.Area(regionName).Int("wait_per_num");

    public int GetQueueNum(PointRecord point) => m_queueDic.GetValueOrDefault(point);

    public int UpdateQueueNum(PointRecord point, int addNum) => m_queueDic[point] = Math.Max(0, GetQueueNum(point) + addNum);

    public bool IsQueueFull(PointRecord point) => GetQueueNum(point) >= MaxQueueNum(point.regionName);

    public int GetCustomNum(string regionName) => m_customNumDic.GetValueOrDefault(regionName);

    public void UpdateCustomNum(string regionName, int addNum) => m_customNumDic[regionName] = GetCustomNum(regionName) + addNum;

    public int UpdateProductCustomNum(int addNum) => ProductCustomNum += addNum;

    /// <summary>Starts or ends the speed-up of the production view.</summary>
    public void SetSpeedUp(bool state) => IsSpeedUp = state;

    /// <inheritdoc cref="ProductionCrew.InitProductCustom"/>
    public void InitProductCustom() => crew.InitProductCustom();

    public void InitTutorialCustom(string actionId, string roleTypeStr, int num) => crew.InitCustom(actionId, roleTypeStr, num);

    /// <inheritdoc cref="DeskMoney.GetDropMoney"/>
    public Transform? GetDropMoney() => Money.GetDropMoney();

    /// <inheritdoc cref="RoleSpawner.CreateCar"/>
    public Transform? CreateCar(string roleType, string startActionId, int index) =>
        Spawner.CreateCar(roleType, startActionId, index, Define.AreaMask.Cars);

    public void Update()
    {
        schedule?.RefreshAI(World.Time.Delta);
        Census.Update();
        var window = Player.IsOpenProduct ? Production_New.Instance : null;
        SetSpeedUp(window?.isJiaSuEx == true);
        Money.UpdateDropMoney(World.Time.Delta, isSpeedUp: window?.isJiaSu == true);
    }

    protected override void Awake()
    {
        World.SetService(this);
        Desk = new ProductDesk();
        Spawner = new RoleSpawner(this);
        Vehicles = new Vehicles(this);
        Staff = new StaffRoster(this);
        crew = new ProductionCrew(this);
    }

    /// <summary>Subscribes after <see cref="GameManager"/>, so that the map start here runs before staff is announced.</summary>
    protected override void Start()
    {
        Bus.On(this, Msg.LoadingMapFinish, _ => LoadFactoryData());
        // The player state already holds the next map, whose rows do not fit the people here.
        Bus.On(this, Msg.ChangeScene, _ => Object.Destroy());
        Bus.On(this, Msg.AIActionEvent, Vehicles.OnEvent);
        Bus.On(this, Msg.ProductEnter, _ => EnterProductionView());
        Bus.On(this, Msg.UpdateEmployNum, args => OnStaffChanged($"{args[0]}", (int)args[1]));
        Bus.On(this, Msg.TaskGotoGather, args =>
        {
            if ($"{args[0]}" == "1") Money.ShowDropMoneyFinger();
            else EnergyBall.ShowEnergyBallFinger();
        });
        Bus.On(this, Msg.ImmediaIncomeSuccess, args =>
        {
            if (args is [_, float amount, int index, ..]) Money.CollectDropMoney((int)amount, index);
        });
    }

    protected override void OnDestroy()
    {
        if (World.ServiceOrNull<AIFactory>() == this) World.DropService<AIFactory>();
    }

    void LoadFactoryData()
    {
        PointManager.AddMovePathPoints();
        schedule = new SpawnSchedule(this);
        schedule.CreateFirstCustom();
        OpeningCrowd.Create(this);
        if (RoleRows.SpawnRow("truck") is { } trucks) StartRoutine(Vehicles.CreateTruck(trucks));
    }

    void EnterProductionView()
    {
        Player.IsInProduct = true;
        crew.OnViewOpened();
    }

    void OnStaffChanged(string regionName, int sum)
    {
        Staff.MsguUpdateEmployNum(regionName, sum);
        crew.OnStaffChanged(regionName);
    }
}

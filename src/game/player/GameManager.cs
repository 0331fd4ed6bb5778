/*
 * Drives the level scene from two sides: bus messages, routed through the handlers table, and the
 * per-frame Update. Nothing advances until LoadingMapFinish runs StartMap, which sets isStarted
 * and publishes the first state; ChangeMap clears the flag before it loads the next scene. While
 * started, Update checks for a suspension, ticks the player's clock every half second and
 * refreshes the HUD time and light.
 */
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>
/// Runs the game on a map: the clock, initialisation after loading, and map changes. Lives as long as the level scene.
/// </summary>
public sealed partial class GameManager : Component, IUpdate, IMsgReceiver
{
    const float SecondsPerGameMinute = 0.5f;

    /// <summary>A longer gap between two frames means that the program was suspended.</summary>
    const double MinSuspendSeconds = 5;

    /// <summary>
    /// The keys are also the subscription list in Awake, so an entry added here is both subscribed
    /// and handled.
    /// </summary>
    static readonly Dictionary<string, Action<GameManager, object[]>> handlers = new()
    {
        [Msg.LoadingMapFinish] = static (game, _) => game.StartMap(),
        [Msg.ChangeScene] = static (game, args) => game.ChangeMap((string)args[0]),
        [Msg.UpdateMapValue] = static (game, args) => game.MoneyChanged((string)args[0]),
        [Msg.StartClean] = static (_, _) => Map.ClearAllRoom(),
        [Msg.SkipNight] = static (_, _) => SkipNight(),
        [Msg.UpdateParkNum] = static (_, _) => CountCars(),
    };

    bool isStarted;
    float sinceTick;
    DateTime lastFrame;

    public bool OnMsgHandler(string msgName, object[] args)
    {
        handlers[msgName](this, args);
        return false;
    }

    public void Update()
    {
        if (!isStarted) return;
        DetectSuspend();
        sinceTick += World.Time.RealDelta;
        // Runs at most one tick per frame. Subtracting the step keeps the remainder, so 0.62
        // leaves 0.12 for the next tick, and the backlog of a long frame is worked off one tick
        // per frame.
        if (sinceTick >= SecondsPerGameMinute)
        {
            sinceTick -= SecondsPerGameMinute;
            Player.UpdateTime();
            ShowTime();
        }
        CheckTaskTips();
    }

    protected override void Awake()
    {
        Bus.Subscribe(this, [.. handlers.Keys]);
        ServerMessages.Instance.Listen<GiftChanged>(this, (_, _) => ShowManagers());
        ServerMessages.Instance.Listen<MapChanged>(this, (message, _) => RecountTasks(message.Map.Id));
    }

    protected override void OnDestroy() => Bus.UnsubscribeAll(this);

    /// <summary>Publishes the initial state once the map has loaded.</summary>
    void StartMap()
    {
        isStarted = true;
        // Without this, DetectSuspend would count the time before the map started as a suspension.
        lastFrame = World.Host.UtcNow;
        Player.isOfflineProduction = true;
        AudioMannager.Instance.PlayMusicID(Player.m_mapId);
        TTaskManager.Instance.Recount();
        Player.PublishMapState();
        ShowTime();
        ShowManagers();
        CheckBuildTips();
        World.ServiceOrNull<CameraController>()?.OpenProduct();
        if (TutorialManager.IsTutorial) ShowTutorial();
    }

    void ChangeMap(string mapId)
    {
        // Stops Update and MoneyChanged from acting while the scene is being replaced.
        isStarted = false;
        TTaskManager.Instance.Init(Player.GetMapData(mapId).FinishTasks);
        World.Scenes.Load("ChangeScene");
    }

    void MoneyChanged(string requestCode)
    {
        if (!isStarted) return;
        // The request code names what caused the change; a finished pipe repair also closes the
        // mini-game before the build hints are refreshed.
        if (requestCode == SocketMessage.Net_RepairPipesFinish)
        {
            Player.IsOpenSmallGame = false;
            ModelManager.InstanceOrNull?.SmallGameFinish();
        }
        CheckBuildTips();
    }

    static void CountCars()
    {
        var spaces = MovePoints.Instance.ParkingSpaces;
        Player.ParkNum = spaces.Count();
        Player.CurCarNum = spaces.Count(space => space.useing);
    }

    static void SkipNight()
    {
        // Minutes count from midnight, so a skip works only between midnight and the end of the
        // night; a late evening hour is already past the limit.
        if (Player.MinuteOfDay >= Tables.MinuteOfDay(ConfigRow.EndOfNight)) return;
        Player.SendCounted(SocketMessage.Net_skipNight, Player.m_mapId);
        Player.SkipTo(Tables.MorningMinute());
    }

    /// <summary>Updates the HUD clock and the daylight. The zoo has no night.</summary>
    void ShowTime()
    {
        ServiceUpManage.instance?.SetGameTime($"{Player.m_curHour:00}:{Player.m_curMinute:00}");
        // DayLight takes the hour as a fraction, so 18:30 becomes 18.5.
        World.Service<DrawList>().Light = DayLight.At(Player.IsAnimalMap ? 12 : Player.m_curHour + Player.m_curMinute / 60f);
    }

    /// <summary>Reports the time that passed while the program was suspended.</summary>
    void DetectSuspend()
    {
        var now = World.Host.UtcNow;
        // In a normal frame the wall clock and the frame delta nearly cancel out. If 30 seconds
        // pass but the delta is 0.02, the gap is 29.98 and is reported.
        var gap = (now - lastFrame).TotalSeconds - World.Time.RealDelta;
        lastFrame = now;
        if (gap <= MinSuspendSeconds) return;
        Bus.Fire(Msg.AppPauseTime, (float)gap);
        AdManager.Instance.Resume();
    }
}

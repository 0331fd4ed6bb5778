using System.Globalization;
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>A tourist bus can be called: from its icon, which comes at intervals, or from the HUD's bus button.</summary>
public sealed class BusEvent(EventColumn column) : PromptedEvent(column)
{
    /// <summary>A tour group must arrive while the areas are open.</summary>
    const int FirstHour = 7, EndHour = 20;

    readonly RowData? scene = Tables.Row("Scene", Player.m_mapId);

    float initTime;
    int busGetOffSum;

    public override EventKind Kind => EventKind.Bus;

    public override AdEventId Ad => AdEventId.Reward_bus;

    public override EventIcon Icon { get; } = new("TouristsBusArmature", "sjsjTaxi", "eventsTouristsAppear");

    public override string AdLabel => "receptionText";

    public override EventBenefit Benefit => new("hud_guests", Format.Text("eventBusBenefit"), $"+{busGetOffSum}");

    /// <summary>Whether the HUD's button can call a bus. After an accepted one it rests as long as the icon stays away.</summary>
    public bool CanBeCalled => !isHaveBus && !IsResting;

    /// <summary>Whether a bus is on offer, by its icon or its prompt.</summary>
    bool isHaveBus => HasIcon || promptDialogBox != null;

    bool IsResting
    {
        get
        {
            var seconds = Saved.nextBusAt.GetValueOrDefault(Player.m_mapId) - Player.ServerNow;
            // More than that is possible only if the clock was set back.
            return seconds > 0 && seconds <= busRefreshTime;
        }
    }

    static bool IsRunning => Player.m_curHour is >= FirstHour and < EndHour;

    float busRefreshTime => scene.Int("bus_time");

    bool HasTimedBuses => busRefreshTime > 0 && !Player.IsAnimalMap && Player.ModuleActive(ModuleType.Hotel);

    /// <summary>
    /// Advances the timer of the next icon. It stands still at night, and while a bus is on offer or the column is full.
    /// </summary>
    public void Update(float seconds)
    {
        if (!HasTimedBuses || TutorialManager.IsTutorial || Column.IsFull || isHaveBus || !IsRunning) return;
        initTime += seconds;
        if (initTime < busRefreshTime) return;
        initTime = 0;
        Column.CreatTriggerEvent(this);
    }

    public override Window? Open()
    {
        if (IsRunning || HasIcon) return base.Open();
        Bus.Fire(Msg.Tips, Format.Text("eventBusHours", TimeText(FirstHour), TimeText(EndHour)));
        return null;
    }

    public override void OnPromptOpened(PromptDialogBox prompt)
    {
        initTime = 0;
        busGetOffSum = GetBusPersonGetOffSum();
    }

    protected override void Begin()
    {
        Saved.nextBusAt[Player.m_mapId] = Player.ServerNow + busRefreshTime;
        UiDataManager.Instance.SaveDataToPlayerPrefs();
        GoToTheLocationArea();
        Bus.Fire(Msg.AIActionEvent, AIActionEventType.CallBus, busGetOffSum);
    }

    static string TimeText(int hour) => new TimeOnly(hour, minute: 0).ToString("h tt", CultureInfo.InvariantCulture);

    /// <summary>A random number in the map's range, which is written "6_10".</summary>
    int GetBusPersonGetOffSum()
    {
        var range = scene.Text("bus_num").Split('_');
        var (busMin, busMax) = (range[0].ToInt(), range[^1].ToInt());
        return World.Current.Random.Next(busMin, Math.Max(busMin, busMax) + 1);
    }

    /// <summary>The bus stop has no box to look at, only move points.</summary>
    void GoToTheLocationArea()
    {
        var points = DataManager.Instance.MapDetails.MovePointDetails.GetValueOrDefault(scene.Text("bus_area_id"));
        if (points?.Find(point => point.ModelType == (int)NPCPointType.GetOffPoint) is { StartPosition: [var stop, ..] })
            CameraController.Instance.SetTargetPos(stop);
    }
}

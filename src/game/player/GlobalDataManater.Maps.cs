using Quarnel.Rules;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    public const string AnimalMapId = "101";

    /// <summary>In the order in which the player unlocked them.</summary>
    readonly OrderedDictionary<string, MapData> maps = [];

    /// <summary>The current map: "1" to "5", the zoo "101", or an activity's map.</summary>
    public string m_mapId
    {
        get;
        private set => GameConfigs.MapId = field = value;
    } = "1";

    /// <summary>The map before the last change, "" before any.</summary>
    public string PrevMapId { get; private set; } = "";

    /// <summary>
    /// The map to return to from the zoo or an activity: the previous map, or the first one if there is none to return to.
    /// </summary>
    public string ReturnMapId =>
        PrevMapId == "" || PrevMapId == m_mapId || GetMapData(PrevMapId).IsActivityScene ? "1" : PrevMapId;

    public bool IsAnimalMap => m_mapId == AnimalMapId;

    /// <summary>The number of the player's maps, excluding activity maps.</summary>
    public int CurMapNum
    {
        get
        {
            var count = 0;
            foreach (var (_, map) in maps)
                if (!map.IsActivityScene)
                    count++;
            return count;
        }
    }

    public string LastestMapId => maps.Count > 0 ? maps.GetAt(maps.Count - 1).Key : "1";

    /// <summary>The number of occupied parking spaces on the current map. <see cref="ParkNum"/> is the total.</summary>
    public int CurCarNum { get; internal set; }

    public int ParkNum { get; internal set; }

    internal OrderedDictionary<string, MapData>.ValueCollection Maps => maps.Values;

    public MapData GetCurMapData() => FindMap(m_mapId) ?? AddMap(new MapData(m_mapId));

    /// <summary>Returns a temporary empty map if the player does not own this one.</summary>
    public MapData GetMapData(string mapId) => FindMap(mapId) ?? new MapData(mapId);

    /// <summary>An area of the current map by its name.</summary>
    public RegionData? GetRegion(string regionName) => GetCurMapData().FindRegion(regionName);

    /// <summary>An area of the current map by row id. Returns an empty area if the player does not own it.</summary>
    public RegionData GetRegionById(string regionId) => GetCurMapData().FindRegionById(regionId) ?? new RegionData();

    /// <summary>On the first map, tasks unlock the modules. On all other maps every module is active.</summary>
    public bool ModuleActive(ModuleType moduleType) => GetCurMapData().HasModule(moduleType);

    internal MapData? FindMap(string mapId) => maps.GetValueOrDefault(mapId);

    MapData? FindMap(int mapId) => FindMap(mapId.ToString());

    /// <summary>
    /// The state that a record updates; null if there is none. The state of an activity's earlier occurrence does not count.
    /// </summary>
    MapData? FindMap(MapRecord record) => FindMap(record.Id) is { } map && map.OpenedAt == record.OpenedAt ? map : null;

    MapData AddMap(MapData map) => maps[map.MapId] = map;

    void InitMaps(LoginReply login, bool isReconnect)
    {
        var current = login.CurrentMap.ToString();
        if (!isReconnect) m_mapId = current;
        ActivityTotalIncome = 0;
        ActivityFinishedChests = [];
        foreach (var (id, record) in login.Maps)
        {
            UpdateActivity(record);
            if (FindMap(record) != null) continue;
            AddMap(new MapData(id.ToString())).SetRecord(record, ServerNow);
            if (id == login.CurrentMap) TTaskManager.Instance.Init(record.FinishedTasks);
        }
        // While disconnected, the player may have been moved off the map of an activity that has ended.
        if (m_mapId != current) ChangeMap(current);
    }

    /// <summary>Refreshes the maps after the tables are replaced.</summary>
    void ReadTables()
    {
        foreach (var map in maps.Values) map.ReadTables();
    }

    /// <summary>Publishes the staff count and open state of every area on the current map.</summary>
    internal void PublishMapState() => GetCurMapData().PublishState(clock.MinuteOfDay, clock.Shift);

    void ChangeMap(string mapId)
    {
        GetCurMapData().LeftAt(ServerNow);
        // The HUD is destroyed with the map, so pending gains can no longer animate into its counters.
        GetCurMapData().ClearTempCash();
        ClearTempDiamond();
        PrevMapId = m_mapId;
        m_mapId = mapId;
        Bus.Fire(Msg.ChangeScene, mapId);
    }

    void UpdateMap(MapChanged message)
    {
        var map = FindMap(message.Map) ?? AddMap(new MapData(message.Map.Id.ToString()));
        var before = map.RegionDatas.Select(region => (region, region.employeeIdList, region.ItemDatas)).ToList();
        map.SetRecord(message.Map, ServerNow);
        UpdateActivity(message.Map);
        SetRecipes(message.Recipes.Owned);
        if (!map.IsCurrent) return;

        // After a reconnect the record holds the hires and upgrades whose replies were lost.
        foreach (var (region, staff, items) in before)
        {
            if (!staff.SequenceEqual(region.employeeIdList)) AnnounceStaff(region, staff);
            foreach (var (previous, item) in items.Zip(region.ItemDatas))
                if (item.Level > previous.Level)
                    Bus.Fire(Msg.UpgradeSuccess, region.RegionName, item);
        }
    }

    void UpdateGameValue(GameValue message)
    {
        switch (message.Key)
        {
            case "scene":
                ChangeMap(message.Value);
                break;
            case "plv":
                PassportLevel = message.Value.ToInt();
                Bus.Fire(Msg.GetPassportAwardState, 1);
                break;
            case "pex":
                PassportExp = message.Value.ToInt();
                Bus.Fire(Msg.GetPassportAwardState, 1);
                break;
            case "buf":
                FindMap(message.Map)?.SetBuff(WireJson.Read<BuffRecord>(message.Value), ServerNow);
                Bus.Fire(Msg.UpdateBuffer);
                break;
            case "sr":
                FindMap(message.Map)?.FinishedStarRewards = WireJson.Read<IReadOnlyList<int>>(message.Value);
                break;
            case "te":
                ActivityTotalIncome = message.Value.ToLong();
                break;
            case "ug":
                var gains = message.Value.Split('#');
                Bus.Fire(Msg.UpgradeGoldIncome, gains[0].ToInt(), gains[^1].ToInt());
                break;
        }
    }

    void UpdateRegion(RegionChanged message, string requestCode)
    {
        FindMap(message.Map)?.UpdateRegions([message.Region], ServerNow);
        if (GetRegionById($"{message.Region.Id}") is { IsBuilded: true } region) TTaskManager.Instance.CountLevels(region);
        Bus.Fire(Msg.UpdateMapValue, requestCode);
    }
}

using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    public const string AnimalMapId = "101";

    /// <summary>In the order in which the player got them.</summary>
    readonly OrderedDictionary<string, MapData> maps = [];

    /// <summary>The current map: "1" to "5", the zoo "101", or an activity's map.</summary>
    public string m_mapId
    {
        get;
        private set => GameConfigs.MapId = field = value;
    } = "1";

    /// <summary>The map before the last change, "" before any.</summary>
    public string PrevMapId { get; private set; } = "";

    public bool IsAnimalMap => m_mapId == AnimalMapId;

    /// <summary>The number of the player's maps without those of activities.</summary>
    public int CurMapNum => maps.Values.Count(map => !map.IsActivityScene);

    public string LastestMapId => maps.Count > 0 ? maps.GetAt(maps.Count - 1).Key : "1";

    /// <summary>Parking places of the current map: taken, and all.</summary>
    public int CurCarNum { get; internal set; }

    public int ParkNum { get; internal set; }

    internal OrderedDictionary<string, MapData>.ValueCollection Maps => maps.Values;

    public MapData GetCurMapData() => FindMap(m_mapId) ?? AddMap(new MapData(m_mapId));

    /// <summary>A map of the player; a new empty one, which is not kept, when the player does not have it.</summary>
    public MapData GetMapData(string mapId) => FindMap(mapId) ?? new MapData(mapId);

    /// <summary>An area of the current map by its name.</summary>
    public RegionData? GetRegion(string regionName) => GetCurMapData().FindRegion(regionName);

    /// <summary>An area of the current map by its row id; a new empty one when the player does not have it.</summary>
    public RegionData GetRegionById(string regionId) => GetCurMapData().FindRegionById(regionId) ?? new RegionData();

    /// <summary>The module is open: on every map but the first, and there once its task is done.</summary>
    public bool ModuleActive(ModuleType moduleType) => GetCurMapData().HasModule(moduleType);

    MapData? FindMap(string mapId) => maps.GetValueOrDefault(mapId);

    MapData? FindMap(int mapId) => FindMap(mapId.ToString());

    MapData AddMap(MapData map) => maps[map.MapId] = map;

    void InitMaps(LoginReply login, bool isReturn)
    {
        var current = login.CurrentMap.ToString();
        if (!isReturn) m_mapId = current;
        (ActivityTotalIncome, ActivityFinishedChests) = (0, []);
        foreach (var (id, record) in login.Maps)
        {
            UpdateActivity(record);
            if (maps.ContainsKey(id.ToString())) continue;
            AddMap(new MapData(id.ToString())).SetRecord(record, ServerNow);
            if (id == login.CurrentMap) MainTasks?.Init(record.FinishedTasks);
        }
        // While the connection was lost the player may have been sent home from an activity that has ended.
        if (m_mapId != current) ChangeMap(current);
    }

    /// <summary>The tables are others than those that the maps were read with.</summary>
    void ReadTables()
    {
        foreach (var map in maps.Values) map.ReadTables();
    }

    static IMainTasks? MainTasks => World.Current.ServiceOrNull<IMainTasks>();

    /// <summary>Tells how many people work in each area of the current map, and whether it is open.</summary>
    internal void TellMapState() => GetCurMapData().TellState(clock.MinuteOfDay, clock.Shift);

    void ChangeMap(string mapId)
    {
        GetCurMapData().LeftAt(ServerNow);
        // The HUD goes with its map, so nothing can fly in any more.
        GetCurMapData().ClearTempCash();
        ClearTempDiamond();
        (PrevMapId, m_mapId) = (m_mapId, mapId);
        Bus.Fire("Msg_changeScene", mapId);
    }

    void UpdateMap(MapChanged news)
    {
        var id = news.Map.Id.ToString();
        (FindMap(id) ?? AddMap(new MapData(id))).SetRecord(news.Map, ServerNow);
        UpdateActivity(news.Map);
        SetRecipes(news.Recipes.Owned);
    }

    void UpdateGameValue(GameValue news)
    {
        switch (news.Key)
        {
            case "scene":
                ChangeMap(news.Value);
                break;
            case "plv":
                PassportLevel = news.Value.ToInt();
                Bus.Fire("Msg_GetPassportAwardState", 1);
                break;
            case "pex":
                PassportExp = news.Value.ToInt();
                Bus.Fire("Msg_GetPassportAwardState", 1);
                break;
            case "buf":
                FindMap(news.Map)?.SetBuff(WireJson.Read<BuffRecord>(news.Value), ServerNow);
                Bus.Fire("Msg_UpdateBuffer");
                break;
            case "sr":
                FindMap(news.Map)?.FinishedStarRewards = WireJson.Read<IReadOnlyList<int>>(news.Value);
                break;
            case "te":
                ActivityTotalIncome = news.Value.ToLong();
                break;
            case "ug":
                var gains = news.Value.Split('#');
                Bus.Fire("Msg_upgradeGoldIncome", gains[0].ToInt(), gains[^1].ToInt());
                break;
        }
    }

    void UpdateRegion(RegionChanged news, string answers)
    {
        FindMap(news.Map)?.UpdateRegions([news.Region], ServerNow);
        Bus.Fire("Msg_updateMapValue", answers);
    }
}

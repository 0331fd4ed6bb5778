using Quarnel.Rules;

namespace Quarnel;

/// <summary>One map of the player. Each file holds one concern.</summary>
public sealed partial class MapData(string mapId = "")
{
    readonly Balance cash = new();
    double leftAt;

    static GlobalDataManater Player => GlobalDataManater.Instance;

    public string MapId { get; } = mapId;

    /// <summary>The player has it.</summary>
    public bool IsUnLock { get; private set; }

    /// <summary>It belongs to an activity and ends with it.</summary>
    public bool IsActivityScene => ActivityID > 0;

    public int ActivityID { get; private set; }

    public bool IsCurrent => Player.m_mapId == MapId;

    public long CashNum => cash.Shown;

    /// <summary>Cash that still has to fly into the counter.</summary>
    public long TempCash => cash.HeldBack;

    public int StarNum { get; private set; }

    /// <summary>The star levels whose reward was received.</summary>
    public IReadOnlyList<int> FinishedStarRewards { get; internal set; } = [];

    /// <summary>Electricity in use, and what there is.</summary>
    public int OxygenNum { get; private set; }

    public int MaxOxygenNum { get; private set; }

    public float ProsperityNum { get; private set; }

    /// <summary>The last change of the prosperity.</summary>
    public float ProsperityAddNum { get; private set; }

    /// <summary>Gold in the map's vault.</summary>
    public int ChestGoldNum { get; private set; }

    public BuffData ADDoubleBuffData { get; private set; } = new(new BuffRecord(), 0);

    /// <summary>How long the player has been away, as far as it counts; 0 on the current map.</summary>
    public int OfflineSeconds { get; private set; }

    /// <summary>The main tasks that are finished; null until the server has told.</summary>
    public IReadOnlyList<int>? FinishTasks
    {
        get;
        internal set
        {
            field = value;
            FindModules();
        }
    }

    /// <summary>The cash counter has rolled.</summary>
    public void ClearTempCash() => cash.Release();

    /// <summary>Makes everything here as the server has it.</summary>
    internal void SetRecord(MapRecord record, double now)
    {
        (IsUnLock, ActivityID) = (record.Unlocked == 1, record.Activity);
        cash.Set(record.Cash, holdGain: false);
        (StarNum, ChestGoldNum) = (record.Stars, (int)record.ReservedGold);
        (OxygenNum, MaxOxygenNum) = ((int)record.ElectricityUsed, (int)record.ElectricityCapacity);
        (ProsperityNum, ProsperityAddNum) = (record.Prosperity, 0);
        FinishTasks = record.FinishedTasks;
        FinishedStarRewards = record.StarRewards;
        achieveGroup = null;
        LeftAt(now - record.OfflineSeconds);
        SetBuff(record.Buff, now);
        SetRegions(record.Regions, now);
        SetGiftBoxes(record.GiftBoxes, now);
        SetOrders(record.Orders.Orders, now);
        SetShipments(record.Orders.Trucks, now);
    }

    internal void SetValues(Balances news, bool holdGain)
    {
        cash.Set(news.Cash, holdGain);
        (StarNum, ChestGoldNum) = (news.Stars, (int)news.ReservedGold);
        (OxygenNum, MaxOxygenNum) = ((int)news.ElectricityUsed, (int)news.ElectricityCapacity);
        ProsperityAddNum = news.Prosperity - ProsperityNum;
        ProsperityNum = news.Prosperity;
    }

    internal void SetBuff(BuffRecord buff, double now) => ADDoubleBuffData = new BuffData(buff, now);

    /// <summary>The player went elsewhere at that server time.</summary>
    internal void LeftAt(double now) => leftAt = now;

    /// <summary>Moves on everything that goes by time.</summary>
    internal void UpdateMapTime(in GameTick tick)
    {
        var isCurrent = IsCurrent;
        OfflineSeconds = isCurrent ? 0 : (int)(tick.Now - leftAt);
        ADDoubleBuffData.UpdateTime(tick.Now);
        OrderTimeUpdate(tick.Now);
        foreach (var region in regions) region.UpdateTime(tick, isCurrent);
        if (isCurrent) CollectGiftBoxes();
    }
}

using Quarnel.Rules;

namespace Quarnel;

/// <summary>The player's state on one map.</summary>
public sealed partial class MapData(string mapId = "")
{
    readonly Balance cash = new();
    double leftAt;

    public string MapId { get; } = mapId;

    public bool IsUnLock { get; private set; }

    /// <summary>True if the map belongs to an activity and ends with it.</summary>
    public bool IsActivityScene => ActivityID > 0;

    public int ActivityID { get; private set; }

    /// <summary>The server time at which the player opened this map.</summary>
    internal long OpenedAt { get; private set; }

    public bool IsCurrent => Player.m_mapId == MapId;

    public long CashNum => cash.Shown;

    /// <summary>Cash that has not yet been animated into the HUD counter.</summary>
    public long TempCash => cash.HeldBack;

    /// <summary>By how much the last balances from the server raised the cash, including what is held back.</summary>
    internal long LastCashGain { get; private set; }

    public int StarNum { get; private set; }

    /// <summary>The star levels whose rewards have been claimed.</summary>
    public IReadOnlyList<int> FinishedStarRewards { get; internal set; } = [];

    /// <summary>Electricity in use. <see cref="MaxOxygenNum"/> is the capacity.</summary>
    public int OxygenNum { get; private set; }

    public int MaxOxygenNum { get; private set; }

    public float ProsperityNum { get; private set; }

    /// <summary>The most recent change in prosperity. The game does not read it.</summary>
    public float ProsperityAddNum { get; private set; }

    /// <summary>Gold in the map's vault.</summary>
    public int ChestGoldNum { get; private set; }

    public BuffData ADDoubleBuffData { get; private set; } = new(new BuffRecord(), 0);

    /// <summary>The time since the player left this map; 0 on the current map.</summary>
    public int OfflineSeconds { get; private set; }

    /// <summary>The finished main tasks; null until the server sends them.</summary>
    public IReadOnlyList<int>? FinishTasks
    {
        get;
        internal set
        {
            field = value;
            FindModules();
        }
    }

    /// <summary>Adds the pending cash to the displayed amount. Called when the counter animation ends.</summary>
    public void ClearTempCash() => cash.Release();

    /// <summary>Replaces this map's state with the server's record.</summary>
    internal void SetRecord(MapRecord record, double now)
    {
        IsUnLock = record.Unlocked == 1;
        ActivityID = record.Activity;
        OpenedAt = record.OpenedAt;
        cash.Set(record.Cash, holdGain: false);
        StarNum = record.Stars;
        ChestGoldNum = (int)record.ReservedGold;
        OxygenNum = (int)record.ElectricityUsed;
        MaxOxygenNum = (int)record.ElectricityCapacity;
        ProsperityNum = record.Prosperity;
        ProsperityAddNum = 0;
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

    /// <summary>Adds cash that the server has booked, and holds it back because its fly-in is about to start.</summary>
    internal void AddFlyingCash(long amount) => cash.Set(CashNum + TempCash + amount, holdGain: true);

    internal void SetValues(Balances message, bool holdGain)
    {
        LastCashGain = message.Cash - CashNum - TempCash;
        cash.Set(message.Cash, holdGain);
        StarNum = message.Stars;
        ChestGoldNum = (int)message.ReservedGold;
        OxygenNum = (int)message.ElectricityUsed;
        MaxOxygenNum = (int)message.ElectricityCapacity;
        ProsperityAddNum = message.Prosperity - ProsperityNum;
        ProsperityNum = message.Prosperity;
    }

    internal void SetBuff(BuffRecord buff, double now) => ADDoubleBuffData = new BuffData(buff, now);

    /// <summary>Records the server time at which the player left this map.</summary>
    internal void LeftAt(double now) => leftAt = now;

    /// <summary>Advances all timers on this map.</summary>
    internal void UpdateMapTime(in GameTick tick)
    {
        var isCurrent = IsCurrent;
        OfflineSeconds = isCurrent ? 0 : (int)(tick.Now - leftAt);
        ADDoubleBuffData.UpdateTime(tick.Now);
        OrderTimeUpdate(tick.Now);
        foreach (var region in regions) region.UpdateTime(tick, isCurrent);
        if (isCurrent) CollectGiftBoxes(tick.Now);
    }
}

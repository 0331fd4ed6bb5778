using Quarnel.Rules;

namespace Quarnel;

public sealed partial class RegionData
{
    /// <summary>Ticks between two bookings of income and wages.</summary>
    const int BookingTicks = 120;

    /// <summary>Advances construction and production. On the current map, also requests periodic bookings.</summary>
    internal void UpdateTime(in GameTick tick, bool isCurrent)
    {
        foreach (var produce in productions) produce.UpdateTime(tick.Now);
        if (!IsBuilded) UpdateBuilding(tick.Now);
        if (isCurrent && IsBuilded && tick.Number % BookingTicks == id % BookingTicks) RequestBooking();
    }

    internal void OpenOrClose(int minuteOfDay)
    {
        if (hours.ChangeAt(minuteOfDay) is { } opens) Bus.Fire(Msg.RegionOpenState, RegionName, opens);
    }

    /// <summary>Asks the server to book the area's income and wages.</summary>
    void RequestBooking()
    {
        string[] target = Map.IsActivityScene ? [Map.ActivityID.ToString(), RegionId] : [RegionId];
        Requests.Post([Map.IsActivityScene ? SocketMessage.Net_activityIncome : SocketMessage.Net_income, .. target]);
        if (m_dayEmployeeNum > 0)
            Requests.Post([Map.IsActivityScene ? SocketMessage.Net_activityPay : SocketMessage.Net_pay, .. target]);
    }

    void SetBuilding(long secondsLeft, double now)
    {
        buildEnd = now + secondsLeft;
        SurplusBuildTime = secondsLeft;
        IsBuilded = secondsLeft <= 0;
    }

    void UpdateBuilding(double now)
    {
        SurplusBuildTime = Math.Max(0, buildEnd - now);
        if (SurplusBuildTime > 0) return;
        IsBuilded = true;
        Map.UpdateIncomeAndPay();
        if (Map.IsCurrent) CheckBuildTime(unlock: true);
    }

    /// <summary>Announces that the area is under construction or built.</summary>
    internal void AnnounceBuilding()
    {
        Bus.Fire(Msg.UnlockRegionSuccess, RegionName, SurplusBuildTime);
        CheckBuildTime(unlock: false);
    }

    /// <summary>Announces the area's completion if it is built.</summary>
    /// <param name="unlock">Also announces that the area is unlocked.</param>
    internal void CheckBuildTime(bool unlock)
    {
        if (!IsBuilded) return;
        Bus.Fire(Msg.UpdateTotalRoomNum);
        if (unlock) Bus.Fire(Msg.UnlockRegionSuccess, RegionName, SurplusBuildTime);
        Bus.Fire(Msg.BuildRegion, RegionId, 1, RegionName);
        foreach (var item in items)
            if (item.Level > 0)
                Bus.Fire(Msg.UpdateTask, ConditionType.ItemAmount, item.ItemId, item.Level);
    }
}

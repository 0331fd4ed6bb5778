using Quarnel.Rules;

namespace Quarnel;

public sealed partial class RegionData
{
    /// <summary>Ticks from one booking of income and pay to the next.</summary>
    const int BookingTicks = 120;

    /// <summary>Moves building and production on, and books now and then while the map is the current one.</summary>
    internal void UpdateTime(in GameTick tick, bool isCurrent)
    {
        foreach (var produce in productions) produce.UpdateTime(tick.Now);
        if (!IsBuilded) UpdateBuilding(tick.Now);
        if (isCurrent && IsBuilded && tick.Number % BookingTicks == id % BookingTicks) AskForBooking();
    }

    /// <summary>Opens or closes when it is time.</summary>
    internal void OpenOrClose(int minuteOfDay)
    {
        if (hours.ChangeAt(minuteOfDay) is { } opens) Bus.Fire("Msg_RegionOpenState", RegionName, opens);
    }

    /// <summary>Asks the server to book what the area has earned and what its people get.</summary>
    void AskForBooking()
    {
        string[] place = Map.IsActivityScene ? [Map.ActivityID.ToString(), RegionId] : [RegionId];
        GlobalDataManater.Send([Map.IsActivityScene ? SocketMessage.Net_activityIncome : SocketMessage.Net_income, .. place]);
        if (m_dayEmployeeNum > 0)
            GlobalDataManater.Send([Map.IsActivityScene ? SocketMessage.Net_activityPay : SocketMessage.Net_pay, .. place]);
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

    /// <summary>Tells that the area is there: under construction or built.</summary>
    internal void TellBuilding()
    {
        Bus.Fire("Msg_unlockRegionSuccess", RegionName, SurplusBuildTime);
        CheckBuildTime(unlock: false);
    }

    /// <summary>Tells that the area is built, if it is.</summary>
    /// <param name="unlock">The area opens with it.</param>
    internal void CheckBuildTime(bool unlock)
    {
        if (!IsBuilded) return;
        Bus.Fire("Msg_UpdateTotalRoomNum");
        if (unlock) Bus.Fire("Msg_unlockRegionSuccess", RegionName, SurplusBuildTime);
        Bus.Fire("Msg_BuildRegion", RegionId, 1, RegionName);
        foreach (var item in items)
            if (item.Level > 0)
                Bus.Fire("Msg_UpdateTask", ConditionType.ItemAmount, item.ItemId, item.Level);
    }
}

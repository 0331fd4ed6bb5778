using Quarnel.Rules;

namespace Quarnel;

/// <summary>Room occupancy and cleaning. This state exists only on the client.</summary>
public sealed partial class MapData
{
    IEnumerable<RegionData> Rooms => regions.Where(region => region.IsRoom);

    /// <summary>The number of rooms that the player owns.</summary>
    public int GetRoomNum() => regions.Count(region => region.IsRoom);

    /// <summary>The number of rooms that the current map can have.</summary>
    public int GetAllRoomNum() => Tables.Rows("SceneArea", "scene_id", Player.m_mapId)
        .Count(area => area.Int("area_type") == RegionData.Room);

    /// <summary>The rooms that are built, clean and empty.</summary>
    public List<RegionData> GetReadyRoomDatas() => [.. Rooms.Where(room => room.IsReady)];

    /// <summary>The first ready room that is large enough for the party, or "".</summary>
    /// <param name="checkIn">Also checks the party in.</param>
    public string GetReadyRoomName(int partySize, bool checkIn)
    {
        var room = Rooms.FirstOrDefault(room => room.IsReady && room.Row.Int("room_capacity") >= partySize);
        if (room == null) return "";
        if (checkIn) CheckIn(room.RegionName);
        return room.RegionName;
    }

    /// <summary>The first dirty room on a floor, or "".</summary>
    public string GetDirtyRoomNameByFloorName(int floor) =>
        Rooms.FirstOrDefault(room => room.IsDirty && room.Row.Int("room_floor") == floor)?.RegionName ?? "";

    public void CheckIn(string regionName) => Occupy(regionName, isTaken: true);

    public void CheckOut(string regionName) => Occupy(regionName, isTaken: false);

    void Occupy(string regionName, bool isTaken)
    {
        if (FindRegion(regionName) is not { } room) return;
        room.IsEmpty = !isTaken;
        PublishUsedRooms();
        ModelManager.InstanceOrNull?.ChangeRegionCheckInType(regionName, isTaken);
    }

    public void DirtyRoom(string regionName)
    {
        if (FindRegion(regionName) is not { } room) return;
        room.RoomCleanState = RoomCleanState.Dirty;
        ModelManager.InstanceOrNull?.ChangeRegionCleanType(regionName, isDirty: true);
        if (!Rooms.Any(other => other.IsReady)) ShowCleaningHint(true);
    }

    /// <summary>Marks a room as being cleaned.</summary>
    public void ClearRoom(string regionName) => FindRegion(regionName)?.RoomCleanState = RoomCleanState.Cleaning;

    public void ClearRoomFinish(string regionName)
    {
        if (FindRegion(regionName) is not { } room) return;
        Clean(room);
        if (!Rooms.Any(other => other.IsDirty)) ShowCleaningHint(false);
        PublishUsedRooms();
    }

    /// <summary>Cleans every dirty room at once.</summary>
    public void ClearAllRoom()
    {
        foreach (var room in Rooms.Where(room => room.IsDirty)) Clean(room);
        ShowCleaningHint(false);
    }

    /// <summary>Marks every room as clean and empty.</summary>
    public void ResetAllRoom()
    {
        foreach (var room in Rooms)
        {
            room.IsEmpty = true;
            room.RoomCleanState = RoomCleanState.Clean;
        }
    }

    static void ShowCleaningHint(bool isNeeded)
    {
        ModelManager.InstanceOrNull?.CreatTips(AreaName.Cleaners, TipsType.Clean, isNeeded);
        Bus.Fire(Msg.ShowCleanEvent, isNeeded);
    }

    static void Clean(RegionData room)
    {
        room.RoomCleanState = RoomCleanState.Clean;
        ModelManager.InstanceOrNull?.ChangeRegionCleanType(room.RegionName, isDirty: false);
    }

    void PublishUsedRooms() => Bus.Fire(Msg.UpdateUsedRoomNum, Rooms.Count(room => !room.IsEmpty));
}

using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Guests in rooms live here only; the server knows nothing of them.</summary>
public sealed partial class MapData
{
    const string CleaningTipArea = "rest_area";

    static IRegionMarks? Marks => World.Current.ServiceOrNull<IRegionMarks>();

    IEnumerable<RegionData> Rooms => regions.Where(region => region.IsRoom);

    /// <summary>The rooms that the player has.</summary>
    public int GetRoomNum() => Rooms.Count();

    /// <summary>All rooms that the current map can have.</summary>
    public int GetAllRoomNum() => GlobalDataManater.Tables.Rows("SceneArea", "scene_id", Player.m_mapId)
        .Count(area => area.Int("area_type") == RegionData.Room);

    /// <summary>The rooms that are built, clean and empty.</summary>
    public List<RegionData> GetReadyRoomDatas() => [.. Rooms.Where(room => room.IsReady)];

    /// <summary>The first ready room that holds so many guests; "" when there is none.</summary>
    /// <param name="checkIn">They move in at once.</param>
    public string GetReadyRoomName(int partySize, bool checkIn)
    {
        var room = Rooms.FirstOrDefault(room => room.IsReady && room.Row.Int("room_capacity") >= partySize);
        if (room == null) return "";
        if (checkIn) CheckIn(room.RegionName);
        return room.RegionName;
    }

    /// <summary>The first dirty room of a floor; "" when there is none.</summary>
    public string GetDirtyRoomNameByFloorName(int floor) =>
        Rooms.FirstOrDefault(room => room.IsDirty && room.Row.Int("room_floor") == floor)?.RegionName ?? "";

    public void CheckIn(string regionName) => Occupy(regionName, true);

    public void CheckOut(string regionName) => Occupy(regionName, false);

    void Occupy(string regionName, bool isTaken)
    {
        if (FindRegion(regionName) is not { } room) return;
        room.IsEmpty = !isTaken;
        TellUsedRooms();
        Marks?.ChangeRegionCheckInType(regionName, isTaken);
    }

    public void DirtyRoom(string regionName)
    {
        if (FindRegion(regionName) is not { } room) return;
        room.RoomCleanState = RoomCleanState.Dirty;
        Marks?.ChangeRegionCleanType(regionName, true);
        if (!Rooms.Any(other => other.IsReady)) CallForCleaning(true);
    }

    /// <summary>Somebody begins to clean.</summary>
    public void ClearRoom(string regionName) => FindRegion(regionName)?.RoomCleanState = RoomCleanState.Cleaning;

    public void ClearRoomFinish(string regionName)
    {
        if (FindRegion(regionName) is not { } room) return;
        Clean(room);
        if (!Rooms.Any(other => other.IsDirty)) CallForCleaning(false);
        TellUsedRooms();
    }

    /// <summary>Cleans every dirty room at once.</summary>
    public void ClearAllRoom()
    {
        foreach (var room in Rooms.Where(room => room.IsDirty)) Clean(room);
        CallForCleaning(false);
    }

    /// <summary>Every room is clean and empty, as at the beginning of a visit.</summary>
    public void ResetAllRoom()
    {
        foreach (var room in Rooms) (room.IsEmpty, room.RoomCleanState) = (true, RoomCleanState.Clean);
    }

    static void CallForCleaning(bool isNeeded)
    {
        Marks?.CreatTips(CleaningTipArea, TipsType.Clean, isNeeded);
        Bus.Fire("Msg_ShowCleanEvent", isNeeded);
    }

    static void Clean(RegionData room)
    {
        room.RoomCleanState = RoomCleanState.Clean;
        Marks?.ChangeRegionCleanType(room.RegionName, false);
    }

    void TellUsedRooms() => Bus.Fire("Msg_UpdateUsedRoomNum", Rooms.Count(room => !room.IsEmpty));
}

using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>Decides which rooms are occupied when a map starts, and by whom.</summary>
static class FirstGuests
{
    /// <summary>By day the table sets a lower percentage, so that the guests who arrive find a room.</summary>
    const double PercentAtNight = 90;

    /// <param name="rows">Two spawn rows for each room capacity, the preferred one first.</param>
    /// <param name="holds">Tests a row's condition.</param>
    public static IEnumerable<(string Room, RowData Row)> Choose(
        IReadOnlyList<RowData> rows, int smallestCapacity, Func<RowData, bool> holds)
    {
        if (TutorialManager.IsTutorial) yield break;
        RegionData[] rooms = [.. Map.GetReadyRoomDatas()];
        var percent = Tables.Row("Config", Define.RetioID).Number("deploy");
        if (percent <= 0) Log.Error("Error! curRefreshRoomNum is zero!");
        else if (Player.IsBedtime) percent = PercentAtNight;
        World.Current.Random.Shuffle(rooms);
        foreach (var room in rooms.Take((int)Math.Ceiling(percent / 100 * rooms.Length)))
        {
            var capacity = room.Row.Int("room_capacity");
            if (capacity == 0)
            {
                Log.Error("Error! roomPeopleNum is null");
                yield break;
            }
            if (capacity >= smallestCapacity
                && rows.Skip(2 * (capacity - smallestCapacity)).Take(2).FirstOrDefault(holds) is { } row)
                yield return (room.RegionName, row);
        }
    }
}

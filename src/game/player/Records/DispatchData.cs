using Quarnel.Rules;

namespace Quarnel;

/// <summary>Two staff members dispatched to a place on another map.</summary>
public sealed class DispatchData(DispatchRecord record)
{
    /// <summary>The row ids of "StaffList".</summary>
    public IReadOnlyList<int> CardList { get; } = record.Staff;

    /// <summary>The map that they work on.</summary>
    public string SceneID { get; } = record.Map.ToString();

    /// <summary>The row id of "CardDispatchPlace".</summary>
    public string PlaceID { get; } = record.Place.ToString();

    /// <summary>The row id of "CardDispatchReward".</summary>
    public string RewardID { get; } = record.Reward.ToString();

    /// <summary>In server seconds.</summary>
    public string FinishTime { get; } = record.Finish.ToString();

    /// <summary>By the server's clock; 0 or less once the dispatch has ended.</summary>
    public int SecondsLeft => (int)(record.Finish - Player.GetCurServerTimeStamp());
}

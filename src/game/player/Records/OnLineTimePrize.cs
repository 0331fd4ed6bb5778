using Quarnel.Rules;

namespace Quarnel;

/// <summary>A view of today's values for the four chests that unlock one by one with time spent online.</summary>
public sealed class OnLineTimePrize(IReadOnlyDictionary<int, int> day)
{
    const int Received = 1, Ready = 2;

    /// <summary>Set at midnight, so that the next day update announces the special ad award again.</summary>
    public bool isAdDownloadStateRefresh { get; set; }

    /// <summary>The state of chest 1 to 4: 1 claimed, 2 ready, any other value waiting.</summary>
    public int StateOf(int chest) => chest is >= 1 and <= 4 ? day.GetValueOrDefault(DayKey.ChestState(chest)) : 0;

    public bool IsReceived(int chest) => day.GetValueOrDefault(DayKey.ChestReceived(chest)) == Received;

    public bool GetStateUpdate() => isGet = Enumerable.Range(1, 4).Any(chest => StateOf(chest) == Ready);

    // The game does not read the values below.

    /// <summary>Seconds online today.</summary>
    public float fOnlineTime => day.GetValueOrDefault(DayKey.OnlineSeconds);

    public bool isAlreadyReceived1 => IsReceived(1);
    public bool isAlreadyReceived2 => IsReceived(2);
    public bool isAlreadyReceived3 => IsReceived(3);
    public bool isAlreadyReceived4 => IsReceived(4);

    /// <summary>The number of ads watched today to shorten a wait.</summary>
    public int onlineAdCount => day.GetValueOrDefault(DayKey.ChestAds);

    public int onlineDeductTime1 => StateOf(1);
    public int onlineDeductTime2 => StateOf(2);
    public int onlineDeductTime3 => StateOf(3);
    public int onlineDeductTime4 => StateOf(4);

    /// <summary>True if any chest was ready at the last call to <see cref="GetStateUpdate"/>.</summary>
    public bool isGet { get; private set; }
}

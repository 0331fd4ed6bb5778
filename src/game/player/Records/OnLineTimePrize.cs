using Quarnel.Rules;

namespace Quarnel;

/// <summary>The four chests that open one after the other while the player is there: a view of today's values.</summary>
public sealed class OnLineTimePrize(IReadOnlyDictionary<int, int> day)
{
    const int Received = 1, Ready = 2;

    /// <summary>Seconds online today.</summary>
    public float fOnlineTime => day.GetValueOrDefault(DayKey.OnlineSeconds);

    public bool isAlreadyReceived1 => IsReceived(1);
    public bool isAlreadyReceived2 => IsReceived(2);
    public bool isAlreadyReceived3 => IsReceived(3);
    public bool isAlreadyReceived4 => IsReceived(4);

    /// <summary>Ads that shortened a wait today.</summary>
    public int onlineAdCount => day.GetValueOrDefault(DayKey.ChestAds);

    public int onlineDeductTime1 => StateOf(1);
    public int onlineDeductTime2 => StateOf(2);
    public int onlineDeductTime3 => StateOf(3);
    public int onlineDeductTime4 => StateOf(4);

    /// <summary>A new day has begun; the next day values tell the special ad award once more.</summary>
    public bool isAdDownloadStateRefresh { get; set; }

    /// <summary>At least one chest was ready at the last <see cref="GetStateUpdate"/>.</summary>
    public bool isGet { get; private set; }

    /// <summary>What a chest does, 1 to 4: 1 received, 2 ready, anything else waiting.</summary>
    public int StateOf(int chest) => chest is >= 1 and <= 4 ? day.GetValueOrDefault(DayKey.ChestState(chest)) : 0;

    public bool IsReceived(int chest) => day.GetValueOrDefault(DayKey.ChestReceived(chest)) == Received;

    public bool GetStateUpdate() => isGet = Enumerable.Range(1, 4).Any(chest => StateOf(chest) == Ready);
}

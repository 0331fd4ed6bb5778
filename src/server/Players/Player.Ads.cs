using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    const int AdCreditSeconds = 120;

    /// <summary>Expiry times of the reported but unused ads, by kind of ad.</summary>
    [StoredTime] public SortedDictionary<int, long> AdCredits { get; set; } = [];

    internal void AddAdCredit(int ad) => AdCredits[ad] = Server.Now + AdCreditSeconds;

    internal void UseAdCredit(int ad)
    {
        if (!AdCredits.Remove(ad, out var end) || end < Server.Now) throw Refuse.NotReady;
    }

    /// <summary>Uses one of the daily ad skips that the advertising manager grants, if one is left.</summary>
    internal bool TryUseAdSkip()
    {
        var skips = Server.Tables.Row("GeneralManager", (int)GeneralManager.Advertising).Int("value");
        if (!Managers.Contains((int)GeneralManager.Advertising) || Day[DayKey.AdSkips] >= skips) return false;
        Day[DayKey.AdSkips]++;
        return true;
    }
}

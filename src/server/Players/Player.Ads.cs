using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    const int AdCreditSeconds = 120;

    /// <summary>Ads reported and not used yet: until when each kind counts.</summary>
    public SortedDictionary<int, long> AdCredits { get; set; } = [];

    internal void KeepAdCredit(int ad) => AdCredits[ad] = World.Now + AdCreditSeconds;

    internal void UseAdCredit(int ad)
    {
        if (!AdCredits.Remove(ad, out var end) || end < World.Now) throw Refuse.NotReady;
    }

    /// <summary>The advertising manager spares the player some ads a day.</summary>
    internal void UseAdSkip()
    {
        var skips = World.Tables.Row("GeneralManager", (int)GeneralManager.Advertising).Int("value");
        if (Day[DayKey.AdSkips] >= skips) throw Refuse.LimitReached;
        Day[DayKey.AdSkips]++;
    }
}

using Quarnel.Rules;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    /// <summary>The pass level whose reward unlocks the mini-games.</summary>
    public const int MiniGamesLevel = 6;

    /// <summary>The pass function that unlocks building. A full function id is the map id × 10000 plus this value.</summary>
    const int BuildFunction = 3;

    public int PassportLevel { get; private set; }

    /// <summary>Total pass experience across all levels.</summary>
    public int PassportExp { get; private set; }

    /// <summary>The levels whose rewards have been claimed.</summary>
    public IReadOnlyList<PassportData> PassportDataDic { get; private set; } = [];

    /// <summary>True once the pass reward that unlocks the mini-games has been claimed.</summary>
    public bool IsSmallGameTutorialFinish() => PassportDataDic.Any(level => level.l == MiniGamesLevel);

    /// <summary>True if a claimed pass level unlocks building on the map.</summary>
    public bool IsTrafficPermitCanBulidArea(int mapId)
    {
        var function = mapId * 10000 + BuildFunction;
        return PassportDataDic.Any(data => Tables.Rows("Level", "level", data.l).FirstOrDefault() is { } level
            && (level.Int("function1") == function || level.Int("function2") == function));
    }

    /// <summary>The server sends only claimed levels.</summary>
    void PassportDataRefresh(IReadOnlyList<PassLevelRecord> levels) =>
        PassportDataDic = [.. levels.Select(level => new PassportData(level.Level))];

    void ShowPass(IReadOnlyList<PassLevelRecord> levels)
    {
        PassportDataRefresh(levels);
        PerksChanged();
        Bus.Fire(Msg.GetPassportAwardState, -1);
    }
}

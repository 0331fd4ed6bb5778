using Quarnel.Rules;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    /// <summary>The level that reward makes the mini-games begin.</summary>
    const int MiniGamesLevel = 6;

    /// <summary>The function of the pass that lets areas be built, behind the map's number.</summary>
    const int BuildFunction = 3;

    public int PassportLevel { get; private set; }

    /// <summary>All experience of the pass since the beginning.</summary>
    public int PassportExp { get; private set; }

    /// <summary>The levels whose reward was received.</summary>
    public IReadOnlyList<PassportData> PassportDataDic { get; private set; } = [];

    /// <summary>The reward of the level that begins the mini-games was received.</summary>
    public bool IsSmallGameTutorialFinish() => PassportDataDic.Any(level => level.l == MiniGamesLevel);

    /// <summary>A level of the pass whose reward was received lets the player build on that map.</summary>
    public bool IsTrafficPermitCanBulidArea(int mapId)
    {
        var function = mapId * 10000 + BuildFunction;
        return PassportDataDic.Any(data => Tables.Rows("Level", "level", data.l).FirstOrDefault() is { } level
            && (level.Int("function1") == function || level.Int("function2") == function));
    }

    /// <summary>The server sends received levels only, so each of them counts.</summary>
    void PassportDataRefresh(IReadOnlyList<PassLevelRecord> levels) =>
        PassportDataDic = [.. levels.Select(level => new PassportData(level.Level))];

    void ShowPass(IReadOnlyList<PassLevelRecord> levels)
    {
        PassportDataRefresh(levels);
        PerksChanged();
        Bus.Fire("Msg_GetPassportAwardState", -1);
    }
}

namespace Quarnel;

/// <summary>The clockwise quarter turns that solve each board, row by row. The board templates are drawn to match.</summary>
public static class PipeSolutions
{
    static readonly string[] levels =
    [
        "00000 00000 00000 00000 01113",
        "00000 00120 00000 00000 00000",
        "00000 00200 00013 00030 00000",
        "00000 31112 00113 00000 11300",
        "00000 13300 00000 00013 01130",
    ];

    /// <summary>The solution of a level from 1 to 5, otherwise null.</summary>
    public static int[]? Of(int level) =>
        levels.ElementAtOrDefault(level - 1)?.Where(char.IsDigit).Select(digit => digit - '0').ToArray();
}

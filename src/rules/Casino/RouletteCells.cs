namespace Quarnel.Rules;

/// <summary>The cells of the betting board and the numbers on which they win.</summary>
public static class RouletteCells
{
    public const int Numbers = 25, Count = 33;

    public const int Red = 1, Black = 2, Zero = 9;

    /// <summary>Cells for runs of numbers: 1 to 12, 13 to 24, then the four runs of six.</summary>
    static readonly (int Cell, int First, int Last)[] Runs =
        [(3, 1, 12), (4, 13, 24), (5, 1, 6), (6, 7, 12), (7, 13, 18), (8, 19, 24)];

    /// <summary>The cell of a number's colour: <see cref="Red"/>, <see cref="Black"/> or the green <see cref="Zero"/>.</summary>
    public static int ColorOf(int number) => number == 0 ? Zero : number % 2 == 0 ? Red : Black;

    public static List<int> WinningOn(int number)
    {
        if (number == 0) return [Zero];
        return
        [
            ColorOf(number),
            .. Runs.Where(run => number >= run.First && number <= run.Last).Select(run => run.Cell),
            Zero + number,
        ];
    }
}

namespace Quarnel.Rules;

public sealed partial class Economy
{
    /// <summary>The number of hints that can be bought in one game.</summary>
    public const int MaxHints = 5;

    /// <summary>The id of the only game whose prize includes diamonds.</summary>
    public const int DreamHouse = 3;

    /// <summary>What a level of a mini-game pays. A lost game pays a little too.</summary>
    public (int Cash, int Diamonds) MiniGamePrize(int game, int level, bool isWon)
    {
        var row = tables.Row("GameLevel", "group", tables.Row("Game", game).Int("level"), "level", level);
        return isWon ? (2 * row.Int("money"), game == DreamHouse ? row.Int("diamonds") : 0) : (row.Int("fail"), 0);
    }
}

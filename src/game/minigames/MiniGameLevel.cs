using Quarnel.Rules;

namespace Quarnel;

/// <summary>One level of a mini-game, with its rewards and prices.</summary>
public readonly record struct MiniGameLevel(int Game, int Level)
{
    public const int Pipes = 1, Spy = 2, DreamHouse = Economy.DreamHouse;

    const string BuyHint = "1", BuySkip = "2", Helped = "1", Won = "2";

    /// <summary>In cash.</summary>
    public static int HintPrice => Tables.Cost(CostRow.HintPrice);

    /// <summary>In diamonds.</summary>
    public static int SkipPrice => Tables.Cost(CostRow.SkipPrice);

    public int BaseCash => Row.Int("money");

    public int WinCash => Prize(isWon: true).Cash;

    /// <summary>What is paid for asking for help, giving up or losing.</summary>
    public int HelpCash => Prize(isWon: false).Cash;

    /// <summary>The contents of the dream house's gift.</summary>
    public int WinDiamonds => Prize(isWon: true).Diamonds;

    public string[] HintRequest => Request(SocketMessage.Net_RepairPipesHint, BuyHint);

    public string[] SkipRequest => Request(SocketMessage.Net_RepairPipesHint, BuySkip);

    RowData? Row => Tables.Row("GameLevel", "group", Tables.Row("Game", Game).Int("level"), "level", Level);

    public string[] SettleRequest(bool isWon) => Request(SocketMessage.Net_RepairPipesFinish, isWon ? Won : Helped);

    /// <summary>One of the game's UI texts: "Title" is "game01Title" for the pipes.</summary>
    public string Text(string suffix) => Format.Text($"game{Game:00}{suffix}");

    (int Cash, int Diamonds) Prize(bool isWon) => GlobalDataManater.Economy.MiniGamePrize(Game, Level, isWon);

    string[] Request(string code, string kind) => [code, kind, $"{Game}", $"{Level}"];
}

using Quarnel.Rules;

namespace Quarnel;

/// <summary>A game function that a pass level unlocks.</summary>
/// <param name="Code">The map id × <see cref="CodesPerMap"/> plus the function's number.</param>
public sealed record PassFunction(int Code)
{
    public const int CodesPerMap = 10000;
    public const int NextMap = 10012, Vault = 10021;

    public string Icon => Row.Text("icon");

    public string Name => Row.Localized("name_");

    public string Description => PassLevel.Describe($"levelpass_{Code}");

    RowData? Row => Tables.Rows("LevelTask", "leveltask", Code).FirstOrDefault();
}

/// <summary>One level of the pass, with its reward.</summary>
public sealed class PassLevel(RowData row)
{
    public int Level => row.Int("level");

    public TaskPrize Prize =>
        row.Int("money") > 0 ? new(RewardType.Money, row.Int("money"))
        : row.Int("diamonds") > 0 ? new(RewardType.Diamond, row.Int("diamonds"))
        : new(RewardType.Material, row.Int("material_count_list"), row.Int("material_list"));

    public string PrizeText => $"×{Format.Number(Prize.Amount)}";

    public string PrizeDescription => Describe(Prize.Type switch
    {
        RewardType.Money => "levelpass_money",
        RewardType.Diamond => "levelpass_diamond",
        _ => Tables.Row("MaterialFacade", Prize.Material).Text("string"),
    });

    /// <summary>The two function slots; null for an empty one.</summary>
    public PassFunction?[] Functions => [Function("function1"), Function("function2")];

    public ClaimState State =>
        Player.PassportDataDic.Contains(new PassportData(Level)) ? ClaimState.Claimed
        : Level <= Player.PassportLevel ? ClaimState.Claimable
        : ClaimState.Open;

    /// <summary>The levels that can be claimed on a map, lowest first.</summary>
    public static List<PassLevel> OfMap(string mapId) =>
        [.. Tables.Rows("Level", "scene", mapId).Select(row => new PassLevel(row)).Where(level => level.Level > 0)];

    /// <summary>The experience that completes a level, counted from the start of the pass; 0 below the first level.</summary>
    public static int MaxExperience(int level) => Tables.Rows("Level", "level", level).FirstOrDefault().Int("MaxExp");

    /// <summary>The share of a level's own experience that the player has, from 0 to 1.</summary>
    public static float Progress(int level, int experience)
    {
        var start = MaxExperience(level - 1);
        var span = MaxExperience(level) - start;
        return span > 0 ? Math.Clamp((experience - start) / (float)span, 0, 1) : 1;
    }

    public bool Unlocks(int code) => Functions.Any(function => function?.Code == code);

    /// <summary>The description of an entry of "Launguage", or its name if it has none.</summary>
    internal static string Describe(string key)
    {
        var entry = Tables.Rows(LocalizationManager.Names, "name", key).FirstOrDefault();
        return entry.Localized("desc_") is { Length: > 0 } description ? description : entry.Localized("");
    }

    PassFunction? Function(string column) => row.Int(column) > 0 ? new PassFunction(row.Int(column)) : null;
}

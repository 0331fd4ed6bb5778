using Quarnel.Rules;

namespace Quarnel;

/// <summary>The numbers are those of the "color" column of "Card".</summary>
public enum CardRarity
{
    Epic = 1,
    Legendary,
    Rare,
    Ordinary,
}

/// <summary>What the next payment of fragments does for a card.</summary>
public enum CardStep
{
    Activate,
    Upgrade,
    Promote,

    /// <summary>The card is at its top level.</summary>
    None,
}

/// <summary>A live view of one card: its table rows together with the player's record and fragments.</summary>
/// <param name="Row">The row of "Card", or of "Animal" for an animal card.</param>
public readonly record struct CardInfo(RowData? Row, bool IsAnimal = false)
{
    public const int Stages = 3;
    const int MaxEffects = 4, MaxAreaIcons = 3;

    /// <summary>Whether the card page and the got-card page show the zoo's animal cards instead of staff.</summary>
    public static bool IsZooVariant => Player.AnimalCardShow == "CardPageAnimal";

    /// <summary>The cards of the current variant, in table order.</summary>
    public static IEnumerable<CardInfo> All =>
        Tables.Rows(IsZooVariant ? "Animal" : "Card").Select(row => new CardInfo(row, IsZooVariant));

    public int CardID => Row.Int("id");

    /// <summary>The item id of the card's fragments.</summary>
    public string ItemID => Row.Text("itemid");

    /// <summary>The group of the card's rows in the level table.</summary>
    public int LevelID => Row.Int("level");

    /// <summary>The group of the card's rows in "CardEffect".</summary>
    public string EffectID => Row.Text("effect");

    public CardRarity Rarity => (CardRarity)(Row.Int("color") + (IsAnimal ? 1 : 0));

    /// <summary>The row with the card's texts and pictures.</summary>
    public RowData? Front => Tables.Row(IsAnimal ? "AnimalFacade" : "CardFront", CardID);

    public string Name => Front.Localized("name_");

    /// <summary>The name of the map in whose areas the card works.</summary>
    public string MapName => NameOf(Tables.Row("Scene", IsAnimal ? GlobalDataManater.AnimalMapId : EffectMap).Text("name"));

    public bool IsActivated => Record != null;

    /// <summary>0 until the card is activated.</summary>
    public int CardLevel => Record?.Level ?? 0;

    /// <summary>From 1 to <see cref="Stages"/>; 0 until the card is activated.</summary>
    public int Stage => Record?.Stage ?? 0;

    public int Fragments => Player.CardData.GetValueOrDefault(ItemID);

    public CardStep NextStep =>
        !IsActivated ? CardStep.Activate
        : !IsAnimal && Stage < Stages && CardLevel >= StageRow.Int("lvmax") ? CardStep.Promote
        : LevelRow.Int("count") < 0 ? CardStep.None
        : CardStep.Upgrade;

    /// <summary>The fragments that the next step costs; −1 at the top level.</summary>
    public int Price => (NextStep == CardStep.Promote ? StageRow : LevelRow).Int("count");

    public bool CanAdvance => NextStep != CardStep.None && Fragments >= Price;

    /// <summary>The request for the next step. The server activates a card on either code.</summary>
    public string[] StepRequest =>
        [NextStep == CardStep.Promote ? SocketMessage.Net_CardStage : SocketMessage.Net_CardUpgrade, $"{CardID}"];

    public IEnumerable<CardEffect> Effects => IsAnimal
        ? Tables.Rows("AnimalEffectFacade").Select(CardEffect.OfAnimal).Where(effect => effect.Icon != "")
        : StaffEffects(Front);

    CardRecord? Record => RecordOf(CardID);

    /// <summary>The parameters of an effect are its unit, bonus, map and area. All effects of a card are on one map.</summary>
    string EffectMap => Tables.Rows("CardEffect", "group", EffectID) is [var effect, ..]
        && Tables.Row("SceneEffect", effect.GetValue("effect_list")).Ids("param") is [_, _, var map, _] ? $"{map}" : "";

    RowData? LevelRow => Tables.Row(IsAnimal ? "AnimalLevel" : "CardLevel", "group", LevelID, "level", CardLevel);

    RowData? StageRow => Tables.Row("CardStar", "group", Row.Int("star"), "star", Stage);

    /// <summary>The staff card with this id.</summary>
    public static CardInfo Of(int cardId) => new(Tables.Row("Card", cardId));

    /// <summary>The card of the current variant that these fragments belong to. An unknown item gives an empty card.</summary>
    public static CardInfo GetCardInfo(string itemId) => All.FirstOrDefault(card => card.ItemID == itemId);

    /// <summary>The sprites of the areas in which the effects up to a stage work.</summary>
    public IEnumerable<string> AreaIcons(int stage = Stages)
    {
        var front = Front;
        var column = IsAnimal ? "attributes_area_0" : "area_icon_0";
        return Enumerable.Range(1, stage)
            .SelectMany(n => front.Text(column + n).Split('#', StringSplitOptions.RemoveEmptyEntries))
            .Take(MaxAreaIcons);
    }

    static CardRecord? RecordOf(int cardId) => Player.CardLvData.Find(record => record.Id == cardId);

    IEnumerable<CardEffect> StaffEffects(RowData? front) => Tables.Rows("CardEffect", "group", EffectID)
        .Take(MaxEffects)
        .Select((row, index) => CardEffect.OfStaff(row, front, index + 1))
        .Where(effect => effect.Icon != "");
}

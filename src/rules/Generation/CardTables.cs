/*
 * Turns each row of the world's "cards" table into the rows that describe one staff card. Add is
 * the entry point: for each card it writes the base row and item icon, then calls AddFront for
 * texts and pictures, AddSteps for level and promotion costs, and AddEffect once per stage. The
 * methods share no changing state. They fit together through ids derived from the card's id, and
 * through the effects array, whose order decides what each stage does.
 */
namespace Quarnel.Rules.Generation;

/// <summary>
/// Generates the staff card tables. Every card has fifteen levels in three stages, with one effect per stage. A card's id is also
/// the id of all its row groups.
/// </summary>
static class CardTables
{
    /// <summary>
    /// Card 7 gets item id 207. The same sum is written to Card's itemid and used as the ItemFacade
    /// id, so both must change together.
    /// </summary>
    const int FragmentItems = 200, LevelsOfStage = 5, Stages = 3, TopLevel = LevelsOfStage * Stages;

    /// <summary>100 %, in hundredths of a percent.</summary>
    const double DoubleEarnings = 10_000;

    /// <summary>
    /// Indexed by stage - 1, so the order is part of the data. AddEffect picks its values by stage
    /// number in a separate switch, which must be kept in step when entries move.
    /// </summary>
    static readonly (string Title, string Sign, string Icon, CardBonus Bonus, CardEffectUnit Unit)[] effects =
    [
        ("Guests pay more", "+", "kp_icon_03_shouyi", CardBonus.Earnings, CardEffectUnit.Percent),
        ("Upgrades cost less", "-", "kp_icon_03_jiage", CardBonus.UpgradePrice, CardEffectUnit.Percent),
        ("Earns double", "+", "kp_icon_03_shuangbei", CardBonus.Earnings, CardEffectUnit.HundredthsOfPercent),
    ];

    static readonly string[] pictures =
        ["package_card_picture_01", "package_big_card_picture", "package_small_card_picture", "card_picture"];

    static readonly string[] greyPictures =
        ["package_card_picture_02", "package_big_card_Gray_picture", "package_small_card_Gray_picture"];

    public static void Add(WorldDefinition world, ExcelData tables)
    {
        foreach (var card in world["cards"].rowList)
        {
            var id = int.Parse(card.id);
            tables.Open("Card").Add(id, ("itemid", FragmentItems + id), ("level", id), ("effect", id), ("star", id),
                ("color", card.GetValue("color")));
            tables.Open("ItemFacade").Add(FragmentItems + id, ("icon", $"card_{id}"));
            AddFront(world, tables, card, id);
            AddSteps(tables, id);
            for (var stage = 1; stage <= Stages; stage++) AddEffect(world, tables, card, id, stage);
        }
    }

    /// <summary>
    /// Card 12 gets level rows 1200 to 1215 and stage rows 121 to 123. Level 0 has a row too, which
    /// makes sixteen. The ids stay distinct while levels fit in two digits and stages in one.
    /// </summary>
    static void AddSteps(ExcelData tables, int id)
    {
        for (var level = 0; level <= TopLevel; level++)
            tables.Open("CardLevel").Add(id * 100 + level, ("group", id), ("level", level), ("count", PagesFrom(level)));
        // Promotion costs the same pages as the CardLevel row of the stage's last level: (5 + 2) *
        // 2 = 14 for stage 1 and 24 for stage 2. Stage 3 ends at the top level and gets -1.
        for (var stage = 1; stage <= Stages; stage++)
            tables.Open("CardStar").Add(id * 10 + stage, ("group", id), ("star", stage), ("lvmax", stage * LevelsOfStage),
                ("count", PagesFrom(stage * LevelsOfStage)));
    }

    /// <summary>The pages needed for the next step. A stage's last level costs them twice: to promote, then to go on.</summary>
    static int PagesFrom(int level) => level switch
    {
        TopLevel => -1,
        0 => 5,
        _ => (level + 2) * 2,
    };

    static void AddEffect(WorldDefinition world, ExcelData tables, RowData card, int id, int stage)
    {
        // Stage 3 of card 12 has effect id 123, which also serves as its value group, so its
        // values are rows 12300 to 12315.
        var effect = id * 10 + stage;
        var area = world.AreaOf(card, $"area_{stage}");
        tables.Open("CardEffect").Add(effect,
            ("group", id), ("star", stage), ("value_list", effect), ("effect_list", effect), ("facade", 0));
        var (_, _, _, bonus, unit) = effects[stage - 1];
        tables.Open("SceneEffect").Add(effect, ("param", $"{(int)unit}#{(int)bonus}#{area.Map}#{area.Id}"));
        // The first two effects grow in proportion to the level and are 0 at level 0: with
        // earnings of 4, level 15 gives 60. The third has the same value at every level.
        for (var level = 0; level <= TopLevel; level++)
            tables.Open("CardValue").Add(effect * 100 + level, ("group", effect), ("level", level), ("number", stage switch
            {
                1 => level * card.Number("earnings"),
                2 => level * card.Number("savings"),
                _ => DoubleEarnings,
            }), ("type", 1));
    }

    static void AddFront(WorldDefinition world, ExcelData tables, RowData card, int id)
    {
        var areas = Enumerable.Range(1, Stages).Select(n => card.GetValue($"area_{n}")).ToList();
        var names = areas.Select(area => AreaName.Texts(tables, card.Int("map"), area).Text("English")).ToList();
        var row = tables.Open("CardFront").Add(id,
            ("card_id", id), ("code_id", id), ("card_quality", card.GetValue("quality")), ("name_English", card.GetValue("name")),
            ("name_Chinese", card.GetValue("name")), ("dec_English", card.GetValue("description")));
        // The front has a fourth slot for attributes and icons, which is written blank because
        // there are only three stages.
        for (var n = 1; n <= Stages; n++)
            row.Add($"des_attributes_English_0{n}", $"{effects[n - 1].Title}#{effects[n - 1].Sign}");
        row.Add("des_attributes_English_04", "");
        for (var n = 1; n <= Stages; n++) row.Add($"effect_area_English_0{n}", names[n - 1]);
        for (var n = 1; n <= Stages; n++) row.Add($"attributes_icon_0{n}", effects[n - 1].Icon);
        row.Add("attributes_icon_04", "");
        for (var n = 1; n <= Stages; n++) row.Add($"area_icon_0{n}", world.AreaOf(card, $"area_{n}").Sprite);
        foreach (var column in pictures) row.Add(column, $"card_{id}");
        foreach (var column in greyPictures) row.Add(column, $"card_{id}_grey");
    }
}

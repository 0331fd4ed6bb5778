/*
 * Follows each card through the tables that its level, star and effect cells point to, and checks
 * that they fit together. Check tests the ids and the front texts itself, CheckSteps handles the
 * levels, stages and effects of one card, and CheckTrips the places and rewards of staff trips.
 * Whether an effect has anything to act on is decided by BonusTargets.
 */
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Checks staff cards, card boxes and staff trips.</summary>
sealed class CardRules(ExcelData tables, Findings findings) : RuleGroup(tables, findings)
{
    const string Tokens = "100";

    readonly BonusTargets targets = new(tables);

    public override void Check()
    {
        ExpectIds("Card", 1, 9);
        ExpectIds("CardFront", 1, 9);
        ExpectIds("CardBox", 1, 3);
        ExpectIds("CardBoxFront", 1, 3);
        ExpectDistinct(Rows("Card"), "itemid");
        foreach (var card in Rows("Card"))
        {
            Expect(card, "itemid", card.GetValue("itemid") != Tokens, "this id is reserved for card props");
            Expect(card, "id", Row("Animal", card.id) == null, "is also the id of an animal");
            CheckSteps(card);
        }
        foreach (var front in Rows("CardFront"))
        {
            Expect(front, "code_id", front.GetValue("code_id") == front.id && front.GetValue("card_id") == front.id,
                "must be the id");
            // Builds the column names des_attributes_English_01 to des_attributes_English_03, one
            // for each stage.
            foreach (var effect in new[] { "01", "02", "03" }.Select(stage => $"des_attributes_English_{stage}"))
                Expect(front, effect, front.GetValue(effect).Contains('#'), "needs a # before the value");
        }
        CheckTrips();
    }

    void CheckSteps(RowData card)
    {
        var levels = Rows("CardLevel", "group", card.GetValue("level"));
        var stages = Rows("CardStar", "group", card.GetValue("star"));
        var effects = Rows("CardEffect", "group", card.GetValue("effect"));
        // Levels count from 0, so 11 rows give a top level of 10. The values of each effect must
        // cover the same levels.
        var top = levels.Count - 1;
        ExpectSequence("CardLevel", levels, "level", 0, top, $"card {card.id}");
        ExpectSequence("CardStar", stages, "star", 1, 3, $"card {card.id}");
        ExpectSequence("CardEffect", effects, "star", 1, 3, $"card {card.id}");
        // Compares two truth values: a count of -1 and being the top level must both hold or both
        // fail. So -1 on a lower level is an error, and so is another count at the top.
        foreach (var level in levels)
            Expect(level, "count", level.Int("count") == -1 == (level.Int("level") == top),
                "the top level, and only that, has -1");
        foreach (var stage in stages)
        {
            // Uses lvmax as a position in the list, which works because the sequence check above
            // requires level 0 first and no gaps.
            var pages = levels.ElementAtOrDefault(stage.Int("lvmax")).Int("count");
            Expect(stage, "count", stage.Int("count") == pages, "differs from CardLevel at that level");
        }
        foreach (var effect in effects)
        {
            var values = Rows("CardValue", "group", effect.GetValue("value_list"));
            ExpectSequence("CardValue", values, "level", 0, top, $"effect {effect.id}");
            var bonus = Row("SceneEffect", effect.GetValue("effect_list"));
            var param = bonus.Ids("param");
            Expect(effect, "effect_list", param.Length == 4, "is not a SceneEffect row with four parameters");
            // The second parameter is the kind of bonus and the fourth the area. An area id that
            // is not in SceneArea skips this check.
            if (param is [_, var kind, _, var area] && Row("SceneArea", area) is { } target)
                Expect(bonus!, "param", targets.CanAct((CardBonus)kind, target),
                    $"the effect of card {card.id} cannot act in {target.GetValue("area_id")}");
        }
    }

    void CheckTrips()
    {
        // The id must have exactly three characters: 203 is place 3 of map 2, while 210 and 1003
        // fail.
        foreach (var place in Rows("CardDispatchPlace"))
            Expect(place, "id", place.id is [_, '0', >= '1' and <= '9'], "must be map, 0, and a number from 1 to 9");
        foreach (var reward in Rows("CardDispatchReward"))
        {
            // Each listed material and item counts as one kind, and diamonds as one whatever their
            // amount. Two materials and one item without diamonds make 3.
            var kinds = reward.Ids("material_list").Length + reward.Ids("item_list").Length + (reward.Int("zuan") > 0 ? 1 : 0);
            Expect(reward, "material_list", kinds is 1 or 2 or 3, "a trip must give one to three kinds of reward");
            Expect(reward, "gold", reward.Int("gold") == 0, "would be shown as cash");
            // The time is in seconds: 120 passes, 90 does not. Zero is a multiple of 60 and needs
            // the separate test.
            Expect(reward, "time", reward.Int("time") > 0 && reward.Int("time") % 60 == 0, "must be whole minutes");
        }
    }
}

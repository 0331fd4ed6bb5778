using Quarnel.Pack.Tables;
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Staff cards, their boxes, and the trips that staff are sent on.</summary>
static class CardRules
{
    const int CardTokens = 100;

    public static void Check(ExcelData tables, Findings findings)
    {
        var cards = tables.Rows("Card");
        if (!cards.Select(card => card.id).SequenceEqual(Enumerable.Range(1, 9).Select(id => $"{id}"))) findings.Add("Card", "needs the cards 1 to 9");
        foreach (var card in cards)
        {
            findings.Expect(card.Int("itemid") != CardTokens && cards.Count(other => other.Int("itemid") == card.Int("itemid")) == 1,
                card, "itemid", "each card needs pages of its own");
            findings.Expect(tables.Find("Animal")?.Find(card.id) == null, card, "id", "is an animal too");
            CheckSteps(tables, findings, card);
        }
        foreach (var (place, front) in tables.Rows("CardFront").Index())
            findings.Expect(front.id == front.GetValue("card_id") && front.Int("code_id") == place + 1 && front.id == $"{place + 1}", front, "code_id",
                "id, card and place must be the same");
        foreach (var front in tables.Rows("CardFront"))
            for (var effect = 1; effect <= 3; effect++)
                findings.Expect(front.GetValue($"des_attributes_English_0{effect}").Contains('#'), front, $"des_attributes_English_0{effect}", "needs a # before the value");

        foreach (var table in new[] { "CardBox", "CardBoxFront" })
            if (!tables.Rows(table).Select(box => box.id).SequenceEqual(["1", "2", "3"])) findings.Add(table, "needs the boxes 1, 2, 3");
        foreach (var place in tables.Rows("CardDispatchPlace"))
            findings.Expect(place.id is [_, '0', >= '1' and <= '9'], place, "id", "must be map, 0, and a number from 1 to 9");
        foreach (var reward in tables.Rows("CardDispatchReward"))
        {
            var kinds = reward.Ids("material_list").Length + reward.Ids("item_list").Length + (reward.Int("zuan") > 0 ? 1 : 0);
            findings.Expect(kinds is > 0 and <= 3, reward, "material_list", "a trip brings one to three kinds of things");
            findings.Expect(reward.Int("gold") == 0, reward, "gold", "would be shown as cash");
            findings.Expect(reward.Int("time") is > 0 and var time && time % 60 == 0, reward, "time", "must be whole minutes");
        }
    }

    static void CheckSteps(ExcelData tables, Findings findings, RowData card)
    {
        var levels = tables.Find("CardLevel")!.FindAll("group", card.GetValue("level"));
        var stages = tables.Find("CardStar")!.FindAll("group", card.GetValue("star"));
        var effects = tables.Find("CardEffect")!.FindAll("group", card.GetValue("effect"));
        findings.Expect(levels.Select(row => row.Int("level")).SequenceEqual(Enumerable.Range(0, levels.Count)), card, "level", "the levels must run from 0");
        findings.Expect(levels.Select(row => row.Int("count") == -1).SequenceEqual(levels.Select((_, i) => i == levels.Count - 1)), card, "level",
            "only the top level ends with -1");
        findings.Expect(stages.Select(row => row.Int("star")).SequenceEqual([1, 2, 3]), card, "star", "needs the stages 1, 2, 3");
        findings.Expect(effects.Select(row => row.Int("star")).SequenceEqual([1, 2, 3]), card, "effect", "needs one effect a stage");
        foreach (var stage in stages)
            findings.Expect(levels.ElementAtOrDefault(stage.Int("lvmax")).Int("count") == stage.Int("count"), stage, "count", "differs from CardLevel at that level");
        findings.Expect(stages.LastOrDefault().Int("lvmax") == levels.Count - 1, card, "star", "the last stage must end at the top level");
        foreach (var effect in effects)
        {
            var values = tables.Find("CardValue")!.FindAll("group", effect.GetValue("value_list"));
            findings.Expect(values.Select(row => row.Int("level")).SequenceEqual(Enumerable.Range(0, levels.Count)), effect, "value_list", "needs a value for each level");
            findings.Expect(tables.Find("SceneEffect")?.Find(effect.GetValue("effect_list")).Ids("param").Length == 4, effect, "effect_list", "is no row of SceneEffect");
        }
    }
}

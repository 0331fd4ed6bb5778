using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>What comes out of a card box.</summary>
static class CardBoxes
{
    /// <summary>Card fragments by item id. Rarer colours come less often, by the box's own weights.</summary>
    public static Dictionary<int, int> Draw(World world, int box)
    {
        var front = world.Tables.Row("CardBoxFront", box) ?? throw Refuse.NotFound;
        var weights = world.Settings.BoxWeights[Math.Clamp(box, 1, world.Settings.BoxWeights.Count) - 1];
        var cards = world.Tables.Rows("Card");
        var chances = cards.Select(card => weights.ElementAtOrDefault(card.Int("color") - 1)).ToList();
        var fragments = new Dictionary<int, int>();
        if (chances.Sum() == 0) return fragments;
        var least = front.Int("card_num");
        for (var left = world.Random.Next(least, Math.Max(least, front.Int("pro_num")) + 1); left > 0; left--)
        {
            var item = cards[world.Draw(chances)].Int("itemid");
            fragments[item] = fragments.GetValueOrDefault(item) + 1;
        }
        return fragments;
    }

    /// <summary>The fragments of cards that a reward names by the cards' own ids.</summary>
    public static IEnumerable<(int Id, int Count)> Fragments(this World world, IEnumerable<(int Id, int Count)> cards) =>
        cards.Select(card => (world.Tables.Row("Card", card.Id).Int("itemid"), card.Count));
}

using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>Draws the contents of card boxes.</summary>
static class CardBoxes
{
    /// <summary>Returns fragment counts by item id. Each box has its own weights for the card colours.</summary>
    public static Dictionary<int, int> Draw(ServerState server, int box)
    {
        var front = server.Tables.Row("CardBoxFront", box) ?? throw Refuse.NotFound;
        var weights = server.Settings.BoxWeights[Math.Clamp(box, 1, server.Settings.BoxWeights.Count) - 1];
        var cards = server.Tables.Rows("Card");
        var chances = cards.Select(card => weights.ElementAtOrDefault(card.Int("color") - 1)).ToList();
        var fragments = new Dictionary<int, int>();
        if (chances.Sum() == 0) return fragments;
        var min = front.Int("card_num");
        for (var left = server.Random.Next(min, Math.Max(min, front.Int("pro_num")) + 1); left > 0; left--)
        {
            var item = cards[server.DrawWeighted(chances)].Int("itemid");
            fragments[item] = fragments.GetValueOrDefault(item) + 1;
        }
        return fragments;
    }

    /// <summary>Converts card ids to the item ids of their fragments.</summary>
    public static IEnumerable<(int Id, int Count)> Fragments(this ServerState server, IEnumerable<(int Id, int Count)> cards) =>
        cards.Select(card => (server.Tables.Row("Card", card.Id).Int("itemid"), card.Count));
}

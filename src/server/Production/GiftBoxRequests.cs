/*
 * Runs a gift box through its states, all held in the current map's GiftBox. Start fills it with a
 * recipe and a finish time, Finish can bring that time forward for diamonds or after an ad, and
 * Collect grants the goods and empties it. Only an empty place accepts a new box, so a finished
 * one has to be collected first.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Each map produces one gift box at a time, which costs only time.</summary>
sealed class GiftBoxRequests(ServerState server)
{
    /// <summary>The area id that marks gift boxes in the recipe table.</summary>
    public const int Area = 1008;

    [Request(Net_StartMakingRecipes, "counter recipe 5")]
    Answer Start(Player player, [Row("SceneProductRecipe")] RowData recipe)
    {
        var id = recipe.Int("id");
        if (recipe.Int("area") != Area) throw Refuse.NotFound;
        // Recipes with roulette_get 1 can be made without owning them.
        if (recipe.Int("roulette_get") != 1 && !player.Recipes.Contains(id)) throw Refuse.Locked;
        if (player.Venue.GiftBox != null) throw Refuse.PlaceFull;
        // The table's need_power is used directly as seconds here, not divided by a facility's
        // power.
        player.Venue.GiftBox = new ProduceRecord { Recipe = id, Finish = server.Now + recipe.Int("need_power") };
        return [Answer.Updates(player.Venue.GiftBoxChanged())];
    }

    [Request(Net_GetProduction, "counter 0 recipe")]
    Answer Collect(Player player, [Row("SceneProductRecipe")] RowData recipe)
    {
        var box = player.Venue.GiftBox;
        // A missing, different or unfinished box is acknowledged without a refusal, and nothing
        // changes.
        if (box == null || box.Recipe != recipe.Int("id") || box.Finish > server.Now) return Answer.Acknowledged;
        player.Venue.GiftBox = null;
        player.Grant(new Bundle { Materials = [(recipe.Int("product"), recipe.Int("count"))] });
        player.Count(Counter.GoodsCollected, recipe.Int("count"));
        return [Answer.Updates([.. player.MaterialsChanged(), player.Venue.GiftBoxChanged()])];
    }

    [Request(Net_AtOnceFinish, "counter 0 recipe 1")]
    Answer FinishForDiamonds(Player player, int recipe) => Finish(player, recipe, isPaid: true);

    [Request(Net_AtOnceFinish, "counter 0 recipe 2")]
    Answer FinishAfterAd(Player player, int recipe) => Finish(player, recipe, isPaid: false);

    Answer Finish(Player player, int recipe, bool isPaid)
    {
        var venue = player.Venue;
        if (venue.GiftBox is not { } box || box.Recipe != recipe) throw Refuse.NotFound;
        // A box that finished in the meantime costs nothing; the client just gets its state.
        if (box.Finish <= server.Now) return [Answer.Updates(venue.GiftBoxChanged())];
        if (isPaid) venue.PayDiamonds(server.Economy.FinishProductionPrice(venue.Id, box.Finish - server.Now));
        // Finish 0 lies in the past, so Collect accepts the box at once.
        venue.GiftBox = box with { Finish = 0 };
        return [isPaid ? venue.Balances() : null, Answer.Updates(venue.GiftBoxChanged())];
    }
}

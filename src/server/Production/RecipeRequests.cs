/*
 * Unlocks a dish or gift box recipe for fragments, an ad or diamonds. Unlock picks the pricing
 * method by the recipe's area, pays the resulting Bundle, then records the recipe; both pricing
 * methods refuse by throwing before anything is paid.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

sealed class RecipeRequests(ServerState server)
{
    enum Payment { Fragments, Ad, Diamonds }

    [Request(Net_C_GetProductionFormula, "recipe payment")]
    Answer Unlock(Player player, [Row("SceneProductRecipe")] RowData recipe, Payment payment)
    {
        var id = recipe.Int("id");
        // An owned recipe is not charged again; the client just gets the current totals.
        if (!player.Recipes.Contains(id))
        {
            var isBox = recipe.Int("area") == GiftBoxRequests.Area;
            player.Venue.Pay(isBox ? PriceOfBox(recipe, payment) : PriceOfDish(player, recipe, payment));
            player.Recipes.Add(id);
            if (!isBox) player.Count(Counter.RecipesLearned);
        }
        return
        [
            Answer.AnyUpdates(player.MaterialsChanged()),
            player.Venue.Balances(),
            new RecipesOwned(player.Recipes),
        ];
    }

    Bundle PriceOfDish(Player player, RowData recipe, Payment payment)
    {
        // Dishes are learned in order: only the area's next recipe can be bought.
        if (player.NextRecipe(recipe.Int("area")) != recipe) throw Refuse.Locked;
        var fragments = recipe.Pairs("need_material_list", "need_count_list").ToList();
        // Each shortage counts separately, so a surplus of one fragment does not offset another.
        // Needing 5 and 4 while holding 3 and 9 leaves 2 missing.
        var missing = fragments.Sum(need => Math.Max(0, need.Count - player.Held(need.Id)));
        return payment switch
        {
            Payment.Fragments when player.SavePoint >= Player.TutorialOver => new Bundle { Materials = fragments },
            Payment.Diamonds => new Bundle { Diamonds = server.Economy.MissingFragmentsPrice(missing) },
            _ => Bundle.Nothing,
        };
    }

    static Bundle PriceOfBox(RowData recipe, Payment payment)
    {
        // A box has one way to pay: diamonds if it has a diamond price, otherwise ads.
        var diamonds = recipe.Int("diamond");
        return payment switch
        {
            Payment.Diamonds when diamonds > 0 => new Bundle { Diamonds = diamonds },
            Payment.Ad when diamonds < 1 && recipe.Int("need_ad_count") >= 1 => Bundle.Nothing,
            _ => throw Refuse.BadRequest,
        };
    }
}

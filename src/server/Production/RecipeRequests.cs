using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

sealed partial class Player
{
    /// <summary>The next recipe of a production area that the player can unlock: they come one after the other.</summary>
    internal RowData? NextRecipe(int area) =>
        World.Tables.Rows("SceneProductRecipe", "area", area).FirstOrDefault(recipe => !Recipes.Contains(recipe.Int("id")));
}

/// <summary>Unlocking recipes.</summary>
sealed class RecipeRequests(World world)
{
    enum Payment { Fragments, Ad, Diamonds }

    [Request(Net_C_GetProductionFormula, "recipe payment")]
    Answer Unlock(Player player, [Row("SceneProductRecipe")] RowData recipe, Payment payment)
    {
        var id = recipe.Int("id");
        if (!player.Recipes.Contains(id))
        {
            var price = recipe.Int("area") == GiftBoxRequests.Area
                ? PriceOfBox(recipe, payment)
                : PriceOfDish(player, recipe, payment);
            player.Venue.Pay(price);
            player.Recipes.Add(id);
            player.Count(Counter.RecipesUnlocked);
        }
        return
        [
            Answer.AnyUpdates(player.MaterialsChanged()),
            payment == Payment.Diamonds ? player.Venue.Balances() : null,
            new RecipesOwned(player.Recipes),
        ];
    }

    /// <summary>The form after a reconnect leaves out how it was paid: an ad.</summary>
    [Request(Net_C_GetProductionFormula, "activity recipe activity")]
    Answer UnlockAgain(Player player, [Row("SceneProductRecipe")] RowData recipe) => Unlock(player, recipe, Payment.Ad);

    Bundle PriceOfDish(Player player, RowData recipe, Payment payment)
    {
        if (player.NextRecipe(recipe.Int("area")) != recipe) throw Refuse.Locked;
        var fragments = recipe.Pairs("need_material_list", "need_count_list").ToList();
        var missing = fragments.Sum(need => Math.Max(0, need.Count - player.Held(need.Id)));
        return payment switch
        {
            Payment.Fragments when player.SavePoint >= Player.TutorialOver => new Bundle { Materials = fragments },
            Payment.Diamonds => new Bundle { Diamonds = (long)world.Cost(7001) * missing },
            _ => Bundle.Nothing,
        };
    }

    static Bundle PriceOfBox(RowData recipe, Payment payment)
    {
        var diamonds = recipe.Int("diamond");
        return payment switch
        {
            Payment.Diamonds when diamonds > 0 => new Bundle { Diamonds = diamonds },
            Payment.Ad when diamonds < 1 && recipe.Int("need_ad_count") >= 1 => Bundle.Nothing,
            _ => throw Refuse.BadRequest,
        };
    }
}

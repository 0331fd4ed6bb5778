using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    [StoredTime] public long FlyingBoxAt { get; set; }

    /// <summary>The area's next locked recipe. Recipes unlock in table order.</summary>
    internal RowData? NextRecipe(int area) =>
        Server.Tables.Rows("SceneProductRecipe", "area", area).FirstOrDefault(recipe => !Recipes.Contains(recipe.Int("id")));
}

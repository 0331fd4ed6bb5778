using Quarnel.Rules;

namespace Quarnel;

/// <summary>The recipes of one production area, in the order in which they are learned.</summary>
public sealed class RecipeBook
{
    /// <summary>This recipe is never listed or learned.</summary>
    public const int SecretRecipe = 101;

    public RecipeBook(int areaId)
    {
        All = [.. Tables.Rows("SceneProductRecipe", "area", areaId)
            .Where(row => row.Int("id") != SecretRecipe).Select(row => new Production_Recipe(row))];
        ByKey = All.ToDictionary(recipe => $"{recipe.product}");
        Formula_IsProduction();
    }

    public IReadOnlyList<Production_Recipe> All { get; }

    /// <summary>The recipes by the id of their product.</summary>
    public IReadOnlyDictionary<string, Production_Recipe> ByKey { get; }

    /// <summary>The only recipe that can be learned now, or null if all are.</summary>
    public Production_Recipe? Next => All.FirstOrDefault(recipe => !recipe.isHave);

    /// <summary>Whether the player holds all pages of any recipe that is not learned yet.</summary>
    public bool HasCompletePages => All.Any(recipe => !recipe.isHave && recipe.HasAllPages);

    /// <summary>Whether this is the recipe that can be learned now.</summary>
    public bool IsUnlock(Production_Recipe recipe) => recipe == Next;

    /// <summary>The bonus of the recipe before this one; 0 for the first.</summary>
    public int BonusBefore(Production_Recipe recipe) => All.TakeWhile(other => other != recipe).LastOrDefault()?.bonus ?? 0;

    /// <summary>Renews the list from which guests order.</summary>
    public void Formula_IsProduction()
    {
        var menu = Player.ProductionID;
        menu.Clear();
        menu.AddRange(All.Where(recipe => recipe.isHave).Select(recipe => recipe.formulaId));
    }
}

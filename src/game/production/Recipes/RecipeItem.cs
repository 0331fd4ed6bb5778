using Quarnel.Engine;

namespace Quarnel;

/// <summary>A card of the recipe list: learned, next to learn, or locked.</summary>
public sealed class RecipeItem : Component
{
    public Image item = null!, pagesFill = null!;
    public Label nameText = null!, pagesText = null!, bonusText = null!, ownedBonusText = null!;
    public RecipeStars stars = null!;

    /// <summary>The card's look in each state.</summary>
    public SceneObject[] whenOwned = [], whenNext = [], whenLocked = [];

    public SceneObject sparkle = null!;

    public void Show(Production_Recipe recipe, bool isNext, Action onTap)
    {
        var isLocked = !recipe.isHave && !isNext;
        Object.Name = $"{recipe.product}";
        Get<Button>()!.Clicked = onTap;
        item.ShowSprite(recipe.imageStr);
        item.Object.SetGray(isLocked);
        nameText.Text = recipe.name_Recipe;
        stars.StarsLevel(recipe.level);
        pagesFill.FillAmount = recipe.Progress(recipe.Pages.Held);
        pagesText.Text = $"{recipe.Pages.Held}/{recipe.suiPianCount}";
        bonusText.Text = ownedBonusText.Text = recipe.CaiPuShouYi;
        foreach (var part in whenOwned) part.SetActive(recipe.isHave);
        foreach (var part in whenNext) part.SetActive(isNext);
        foreach (var part in whenLocked) part.SetActive(isLocked);
        sparkle.SetActive(isNext && recipe.HasAllPages);
    }
}

/// <summary>A row of stars, of which a recipe's level shows the first few.</summary>
public sealed class RecipeStars : Component
{
    public void StarsLevel(int count) => Transform.ShowFirst(count);
}

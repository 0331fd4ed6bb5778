using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The panel that describes one recipe and offers the three ways to learn it.</summary>
public sealed class RecipeDetails : ProductionPanel
{
    const string WithPages = "0", AfterAd = "1", ForDiamonds = "2";

    public SceneObject group = null!;
    public Image itemImage_RecipeDetails = null!, pageIcon = null!;
    public RecipeStars starlevel_RecipeDetails = null!;

    /// <summary>The recipe's name, whether it is learned, and the line that stands in place of the buttons.</summary>
    public Label str_RecipeDetails = null!, name_RecipeDetails = null!, text_RecipeDetails = null!;

    /// <summary>The bar of collected pages.</summary>
    public Image jinDu_RecipeDetails = null!;

    public Label pagesText = null!, currentBonusText = null!, nextBonusText = null!, zuanText = null!, adCountText = null!;

    /// <summary>Shown only for the recipe that is next to learn.</summary>
    public SceneObject[] whenNext = [];

    /// <summary>The income row, which toggles <see cref="tips"/>.</summary>
    public Button shouyi_RecipeDetails = null!;

    /// <summary>Learn it for diamonds, or with its pages.</summary>
    public Button zuanBtn = null!, getBtn = null!;

    public RewardedAdButton adBtn = null!;
    public SceneObject tips = null!;
    public NewRecipePanel getUI_RecipeDetails = null!;

    Production_Recipe? recipe;

    /// <summary>The recipe that the next answer of the server can have added.</summary>
    Production_Recipe? nextToLearn;

    long DiamondPrice => GlobalDataManater.Economy.MissingFragmentsPrice(recipe!.suiPianCount - recipe.Pages.Held);

    public void Select(Production_Recipe selected, bool opens)
    {
        recipe = selected;
        if (!opens) return;
        AdvanceTutorial();
        Open();
    }

    public override void Hide()
    {
        base.Hide();
        tips.SetActive(false);
        getUI_RecipeDetails.Object.SetActive(false);
        group.SetActive(true);
    }

    public override void Dismiss()
    {
        if (tips.ActiveSelf)
        {
            tips.SetActive(false);
            return;
        }
        base.Dismiss();
        AdvanceTutorial();
    }

    public override void Refresh()
    {
        if (recipe == null || !IsShown) return;
        var isNext = Owner.Recipes.IsUnlock(recipe);
        itemImage_RecipeDetails.ShowSprite(recipe.imageStr);
        str_RecipeDetails.Text = recipe.name_Recipe;
        starlevel_RecipeDetails.StarsLevel(recipe.level);
        name_RecipeDetails.Text = Format.Text(recipe.isHave ? "productText2" : "productText1");
        text_RecipeDetails.Text = Format.Text(recipe.isHave ? "productText4" : "productText3");
        text_RecipeDetails.Object.SetActive(!isNext);
        currentBonusText.Text = isNext ? $"+{Owner.Recipes.BonusBefore(recipe)}%" : recipe.CaiPuShouYi;
        nextBonusText.Text = recipe.CaiPuShouYi;
        foreach (var part in whenNext) part.SetActive(isNext);
        if (isNext) ShowWaysToLearn(recipe);
    }

    protected override void SetUp()
    {
        nextToLearn = Owner.Recipes.Next;
        adCountText.Text = $"×{Tables.Cost(CostRow.RecipeAds)}";
        shouyi_RecipeDetails.Clicked = () => tips.SetActive(!tips.ActiveSelf);
        getBtn.Clicked = () => Learn(WithPages);
        zuanBtn.Clicked = LearnForDiamonds;
        adBtn.Bind(AdEventId.Reward_Production_New, LearnAfterAd);
        ServerMessages.Instance.Listen<RecipesOwned>(this, (_, _) => PresentLearned());
    }

    void ShowWaysToLearn(Production_Recipe next)
    {
        var held = next.Pages.Held;
        pageIcon.ShowSprite(next.PageSprite);
        jinDu_RecipeDetails.FillAmount = next.Progress(held);
        pagesText.Text = $"{held}/{next.suiPianCount}";
        zuanText.Text = Format.Number(DiamondPrice);
        adBtn.Object.SetActive(held < next.suiPianCount / 2);
        zuanBtn.Object.SetActive(!next.HasAllPages);
        getBtn.Object.SetActive(next.HasAllPages);
    }

    bool Learn(string payment) => Owner.Send([SocketMessage.Net_C_GetProductionFormula, $"{recipe!.formulaId}", payment]);

    void LearnForDiamonds()
    {
        if (CanPayDiamonds(DiamondPrice)) Learn(ForDiamonds);
    }

    void LearnAfterAd()
    {
        if (recipe != null && Learn(AfterAd)) SocketManager.instance.Resend.RecordLastRequest();
    }

    /// <summary>The same answer also reports a new gift box, which is not presented here.</summary>
    void PresentLearned()
    {
        if (nextToLearn is not { isHave: true } learned) return;
        nextToLearn = Owner.Recipes.Next;
        Owner.Refresh();
        Object.SetActive(true);
        group.SetActive(false);
        getUI_RecipeDetails.Present(learned);
        AdvanceTutorial();
    }
}

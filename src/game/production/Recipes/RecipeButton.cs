using System.Collections;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The button that opens the recipe list. A bubble over it shows won pages and the gain of a new recipe.</summary>
public sealed class RecipeButton : ProductionPart
{
    const float BeforeSeconds = 0.6f, IncomeSeconds = 1.5f, PagesSeconds = 1.8f;

    /// <summary>The fraction of the bar that fills per second.</summary>
    const float FillSpeed = 0.75f;

    const string RiseSound = "vq2_zhizao_qipao";

    public SceneObject dot = null!;
    public SceneObject incomeBubble = null!, incomeArrow = null!, pagesBubble = null!, pagesArrow = null!;
    public Label incomeText = null!, pagesText = null!;
    public Image pagesIcon = null!, pagesFill = null!;

    Routine? bubble;

    public override void Refresh() => dot.SetActive(Owner.Recipes.HasCompletePages);

    /// <summary>Shows the guests' bonus rising to that of a new recipe.</summary>
    public void ShowIncomeGain(Production_Recipe recipe) =>
        ShowBubble(IECaiPuShouYi($"+{Owner.Recipes.BonusBefore(recipe)}%", recipe.CaiPuShouYi));

    /// <summary>Shows the progress that the pages just won have made, and then puts the button back under the wheel.</summary>
    public void ShowWonPages() => ShowBubble(IESuiPianGet());

    protected override void SetUp() => Get<Button>()!.Clicked = Owner.recipeList.FabricateUIShow;

    void ShowBubble(IEnumerator steps)
    {
        bubble?.Stop();
        incomeBubble.SetActive(false);
        pagesBubble.SetActive(false);
        bubble = Owner.StartRoutine(steps);
    }

    IEnumerator IECaiPuShouYi(string lastShouYi, string currentShouYi)
    {
        PrizeFlights.Lower(this);
        incomeArrow.SetActive(false);
        incomeBubble.SetActive(true);
        incomeText.Text = lastShouYi;
        yield return BeforeSeconds;

        Cues.PlayClip(RiseSound);
        incomeText.Text = currentShouYi;
        incomeArrow.SetActive(true);
        Flight.Pulse(incomeBubble.Rect);
        yield return IncomeSeconds;
        incomeBubble.SetActive(false);
    }

    IEnumerator IESuiPianGet()
    {
        if (Owner.Recipes.Next is { } recipe)
        {
            var before = recipe.Progress(recipe.Pages.Held - recipe.Pages.LastChange);
            var now = recipe.Progress(recipe.Pages.Held);
            pagesIcon.ShowSprite(recipe.imageStr);
            pagesArrow.SetActive(false);
            pagesBubble.SetActive(true);
            ShowProgress(before);
            yield return BeforeSeconds;

            Cues.PlayClip(RiseSound);
            var seconds = (Math.Min(now, 1) - Math.Min(before, 1)) / FillSpeed;
            Tweens.Number(this, before, now, seconds, ShowProgress);
            yield return seconds;
            pagesArrow.SetActive(true);
            yield return PagesSeconds;
            pagesBubble.SetActive(false);
        }
        PrizeFlights.Lower(this);
    }

    void ShowProgress(float progress)
    {
        pagesFill.FillAmount = progress;
        pagesText.Text = ProductionFormat.Percent(progress);
    }
}

/*
 * Fills the panel from the learned recipe, slides its parts in and then turns on the sparkles.
 * Closing starts the dish's flight and hides the recipe details, whose Hide also switches this
 * panel off. The flight is tied to its own flyer, not to this panel, and ends with the income
 * bubble on the recipe button.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Celebrates a recipe that has just been learned. When it is closed, the dish flies to the recipe button.</summary>
public sealed class NewRecipePanel : ProductionPart
{
    const float SlideSeconds = 0.4f, SlideIntervalSeconds = 0.2f;
    const float FlightDelaySeconds = 0.2f, FlightSeconds = 0.8f, LandingScale = 0.25f;

    /// <summary>The name, the bonus and the sale price.</summary>
    public Label nameText = null!, shoujiaText = null!, shoujia1Text = null!;

    public Image dish = null!;
    public Button closeButton = null!;

    /// <summary>These slide in from the left, one after another.</summary>
    public RectTransform[] slides = [];

    public SceneObject sparkles = null!;

    Production_Recipe recipe = null!;
    Tween? reveal;

    public void Present(Production_Recipe learned)
    {
        recipe = learned;
        nameText.Text = recipe.name_Recipe;
        dish.ShowSprite(recipe.imageStr);
        shoujiaText.Text = recipe.CaiPuShouYi;
        shoujia1Text.Text = Format.Number(recipe.soldGreenback);
        sparkles.SetActive(false);
        Object.SetActive(true);
        Cues.PlayClip("vq2_zhizao_jianglizhanshi");
        GetUI_RecipeDetails_Effect();
    }

    protected override void SetUp() => closeButton.Clicked = Close;

    void GetUI_RecipeDetails_Effect()
    {
        // An earlier reveal that is still running would move the same slides.
        reveal?.Stop();
        var sequence = Tweens.Sequence(this);
        foreach (var (index, slide) in slides.Index())
        {
            // Starts one canvas width to the left; the height is kept.
            slide.LocalPosition = slide.LocalPosition with { X = -World.Service<Canvases>().Size.X };
            // Starts overlap: the third slide sets off at 0.4 s and arrives at 0.8 s.
            sequence.Insert(index * SlideIntervalSeconds, slide.MoveLocalX(0, SlideSeconds).Ease(Eases.OutCubic));
        }
        reveal = sequence.Call(() => sparkles.SetActive(true));
    }

    void Close()
    {
        FlyDish(recipe);
        Owner.recipeList.Fold();
        Owner.recipeDetails.Hide();
        AdvanceTutorial();
    }

    void FlyDish(Production_Recipe learned)
    {
        // Without a flyer, the income gain is not shown either.
        if (OneShotEffects.Play("FlyingDish", Owner.Transform, dish.Transform.Position) is not { } flyer) return;
        flyer.GetBelow<Image>()!.Sprite = dish.Sprite;
        // The dish moves and shrinks together after the wait, so it lands after 0.2 + 0.8 = 1 s.
        Tweens.Sequence(flyer).Wait(FlightDelaySeconds)
            .Append(flyer.Transform.Move(Owner.fabricateBtn.Transform.Position, FlightSeconds).Ease(Eases.InOutQuad))
            .Join(flyer.Transform.ScaleTo(new Vector3(LandingScale), FlightSeconds))
            .OnComplete(() =>
            {
                flyer.Destroy();
                // Uses the parameter because Present may have replaced the field during the
                // flight.
                Owner.fabricateBtn.ShowIncomeGain(learned);
            });
    }
}

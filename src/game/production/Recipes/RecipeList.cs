using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The strip of recipe cards that unfolds from the recipe button.</summary>
public sealed class RecipeList : ProductionPart
{
    const float FoldSeconds = 0.15f;

    public ScrollView recipeGroup = null!;
    public Button[] closeButtons = [];

    Tween? folding;

    /// <summary>Whether the list is open or opening.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>Whether the list is fully open. Its own close button then stands in place of the recipe button.</summary>
    public bool IsUnfolded => IsOpen && folding is { IsDone: true };

    /// <summary>The tap on the recipe button or on a close button.</summary>
    public void FabricateUIShow()
    {
        AdvanceTutorial();
        if (IsOpen && !Owner.RaffleGroup.IsShown)
        {
            Cues.PlayMenu(isOpen: false);
            Fold();
        }
        else
        {
            Open();
        }
    }

    public void Open()
    {
        Owner.RaffleGroup.Hide();
        if (IsOpen) return;
        IsOpen = true;
        Cues.PlayMenu(isOpen: true);
        Object.SetActive(true);
        Refresh();
        ScrollToNext();
        Slide(scaleX: 1, x: 0);
    }

    public void Fold()
    {
        if (!IsOpen) return;
        IsOpen = false;
        Slide(scaleX: 0, Owner.fabricateBtn.Transform.Position.X).OnComplete(() => Object.SetActive(false));
    }

    public override void Refresh()
    {
        if (IsOpen) RecipeGroupInfo();
    }

    protected override void SetUp()
    {
        foreach (var button in closeButtons) button.Clicked = FabricateUIShow;
        Transform.LocalScale = new Vector3(0, 1, 1);
        Transform.LocalPosition = Transform.LocalPosition with { X = Owner.fabricateBtn.Transform.Position.X };
    }

    void ScrollToNext()
    {
        if (Owner.Recipes.Next is not { } next || recipeGroup.Content.Find($"{next.product}") is not RectTransform card) return;

        // Scrolling measures on the canvas, where the folded list has no width.
        var scale = Transform.LocalScale;
        Transform.LocalScale = Vector3.One;
        recipeGroup.ScrollTo(card, Align.Center);
        Transform.LocalScale = scale;
    }

    Tween Slide(float scaleX, float x)
    {
        Owner.ShowTaskTip();
        folding?.Stop();
        return folding = Tweens.Sequence(this)
            .Append(Transform.ScaleTo(new Vector3(scaleX, 1, 1), FoldSeconds).Ease(Eases.InQuad))
            .Join(Transform.MoveLocalX(x, FoldSeconds).Ease(Eases.InQuad));
    }

    /// <summary>Shows one card per recipe.</summary>
    void RecipeGroupInfo()
    {
        var next = Owner.Recipes.Next;
        recipeGroup.Content.ShowRows(Owner.Recipes.All, (RecipeItem item, Production_Recipe recipe) =>
            item.Show(recipe, isNext: recipe == next, onTap: () => Owner.recipeDetails.Select(recipe, opens: true)));
    }
}

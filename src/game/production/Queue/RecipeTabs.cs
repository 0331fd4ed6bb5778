using Quarnel.Engine;

namespace Quarnel;

/// <summary>The recipes of an area on two tabs: those of level 1, and all others.</summary>
public sealed class RecipeTabs : Component
{
    /// <summary>Within this share of the strip from an end, the arrow to that end is hidden.</summary>
    const float EndZone = 0.1f;

    public Toggle[] selectItemBut = [];
    public ScrollView curScrollRect = null!;
    public SceneObject rightArrow = null!, leftArrow = null!;

    ProductInformationPage[] all = [];
    List<RecipeCell> cells = [];
    int curSel;

    /// <summary>The product whose icon bounces, or null.</summary>
    public GoodsInfo? WantedProduct
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    public bool CanScroll => curScrollRect.Content.Width > curScrollRect.Viewport.Width;

    public static int TabOf(ProductInformationPage recipe) => recipe.Level == 1 ? 0 : 1;

    public void LocalProductsInit(ProductInformationPage[] recipes)
    {
        all = recipes;
        foreach (var (tab, button) in selectItemBut.Index()) button.Clicked = () => SetCurSelectItem(tab);
        curScrollRect.Moved = _ => ArrowsRenderUpdate();
    }

    public void Refresh()
    {
        cells = curScrollRect.Content.ShowRows(all.Where(recipe => TabOf(recipe) == curSel),
            (RecipeCell cell, ProductInformationPage recipe) => cell.Show(recipe, isWanted: recipe.Product == WantedProduct),
            "localProducts");
        ArrowsRenderUpdate();
    }

    public void SetCurSelectItem(int tab)
    {
        curSel = tab;
        foreach (var (index, button) in selectItemBut.Index()) button.Set(index == tab);
        curScrollRect.NormalizedPosition = default;
        Refresh();
    }

    /// <summary>Scrolls to a recipe and lets its icon bounce.</summary>
    public void PointAt(ProductInformationPage recipe)
    {
        WantedProduct = recipe.Product;
        SetCurSelectItem(TabOf(recipe));
        if (cells.Find(cell => cell.drag.Recipe == recipe) is { } wanted)
            curScrollRect.ScrollTo(wanted.Rect, Align.Center);
    }

    void ArrowsRenderUpdate()
    {
        var position = curScrollRect.NormalizedPosition.X;
        rightArrow.SetActive(CanScroll && position < 1 - EndZone);
        leftArrow.SetActive(CanScroll && position > EndZone);
    }
}

/*
 * Fills one cell from a recipe, with either a price or the reason for its lock. Show sets both
 * states in full, so a cell can be given another recipe, and hands the same recipe and flags to
 * the drag.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A recipe of the queue panel: its draggable icon, and its price or why it is locked.</summary>
public sealed class RecipeCell : Component
{
    public Drag drag = null!;
    public Label nameText = null!, conditionText = null!;
    public AmountChip price = null!;
    public SceneObject lockIcon = null!, wantedRing = null!;

    public void Show(ProductInformationPage recipe, bool isWanted)
    {
        var isLocked = recipe.LockReason != "";
        Get<Image>()!.Skin = FindSkin(isLocked ? "lockedCard" : "plainCard");
        nameText.Text = recipe.name;
        conditionText.Text = recipe.LockReason;
        lockIcon.SetActive(isLocked);
        wantedRing.SetActive(isWanted);
        price.Object.SetActive(!isLocked);
        // The cell has room for one price, so only the first material counts; a recipe without
        // materials shows its cash cost.
        if (recipe.consumableMaterial is [var input, ..]) price.Show(input.Goods.Icon, Format.Number(input.Count));
        else price.Show(FindSprite("cash"), Format.Number(recipe.needMoney));
        drag.DataInit(recipe, isLocked, isWanted);
    }
}

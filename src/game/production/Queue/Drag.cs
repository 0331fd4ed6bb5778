/*
 * Turns touches on a recipe icon into a look at its card or a start request. A press starts a
 * timer that opens the card, and lifting the finger or beginning a drag ends it. The dragged icon
 * leaves its cell for the panel, and parentRt remembers the cell until ReturnToCell puts it back.
 * That happens at once when the drop starts nothing, otherwise when the request is answered.
 */
using System.Numerics;
using Quarnel.Engine;
using Tutorial;

namespace Quarnel;

/// <summary>A recipe's icon. Holding it shows the recipe; dropping it on the queue starts it.</summary>
public sealed class Drag : Component, IDrag, IPointerDown, IPointerUp
{
    const float HoldSeconds = 0.3f, BounceHeight = 10, CarriedScale = 1.25f;

    /// <summary>The first argument of <see cref="Msg.TutorialDragItem"/>.</summary>
    const int DragBegan = 0, Dropped = 1, Started = 3;

    /// <summary>
    /// Compared with the name of the object under the pointer, so renaming one of these objects
    /// stops drops on it.
    /// </summary>
    static readonly string[] queueTargets = ["ItemsBox0", "WaitProduction", "addIco"];

    Transform parentRt = null!;
    Routine? hold;
    Tween? tWeen;

    public ProductInformationPage Recipe { get; private set; } = null!;

    Image Icon => Get<Image>()!;
    ProductionInterface Panel => Object.GetAbove<ProductionInterface>()!;

    public void DataInit(ProductInformationPage recipe, bool isLocked, bool isWanted)
    {
        Recipe = recipe;
        Enabled = !isLocked;
        Icon.Sprite = recipe.Product.Icon;
        // An unaffordable recipe is grey but can still be dragged; TryStart then shows why it
        // fails.
        Object.SetGray(isLocked || !recipe.IsManufacture);
        // An unchanged state leaves a running bounce alone instead of restarting it midway.
        if (isWanted == (tWeen != null)) return;
        tWeen?.Stop();
        Icon.Rect.AnchoredPosition = default;
        tWeen = isWanted ? Hud.MyPingPong(Icon.Rect, Transform.LocalPosition.Y + BounceHeight) : null;
    }

    public void OnPointerDown(Pointer pointer)
    {
        Panel.OrderJumpToInformationPageHide();
        hold = After(HoldSeconds, () => Panel.informationPage.GetInformationData(Recipe, above: Icon.Rect));
    }

    public void OnPointerUp(Pointer pointer) => EndHold();

    /// <summary>A mostly sideways drag scrolls the strip instead.</summary>
    public bool TakesDrag(Pointer pointer)
    {
        var moved = Vector2.Abs(pointer.Position - pointer.Start);
        // 30 across and 20 up drags, as 40 is more than 30; 50 across and 20 up scrolls if the
        // strip can.
        return 2 * moved.Y > moved.X || !Panel.recipes.CanScroll;
    }

    public void OnBeginDrag(Pointer pointer)
    {
        EndHold();
        parentRt = Transform.Parent!;
        // Otherwise the icon itself would be found under the pointer at the drop, not the queue.
        Icon.TakesTouches = false;
        Transform.SetParent(Panel.Transform, keepWorld: true);
        Transform.LocalScale = new(CarriedScale);
        NotifyTutorial(DragBegan);
    }

    public void OnDrag(Pointer pointer) => Transform.Position = pointer.Position.AsVector3();

    public void OnEndDrag(Pointer pointer)
    {
        var isOnQueue = queueTargets.Contains(pointer.Under?.Name);
        if (!isOnQueue || !Panel.TryStart(Recipe, StartMakingRecipesReturn, onFailed: ReturnToCell)) ReturnToCell();
        NotifyTutorial(Dropped, isOnQueue);
    }

    static void NotifyTutorial(params object[] args) => TutorialManager.Notify(Msg.TutorialDragItem, args);

    void StartMakingRecipesReturn()
    {
        ReturnToCell();
        NotifyTutorial(Started);
    }

    void EndHold()
    {
        hold?.Stop();
        Panel.informationPage.Object.SetActive(false);
    }

    void ReturnToCell()
    {
        // A switch of tabs removes cells, also while their icon waits for the server.
        if (parentRt.Object.IsDestroyed)
        {
            Object.Destroy();
            return;
        }
        Transform.SetParent(parentRt, keepWorld: false);
        Transform.LocalScale = Vector3.One;
        Icon.Rect.AnchoredPosition = default;
        Icon.TakesTouches = true;
    }
}

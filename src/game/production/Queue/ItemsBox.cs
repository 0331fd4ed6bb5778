using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A slot of the production queue, or a place for finished goods.</summary>
public sealed class ItemsBox : Component
{
    public Image itemIco = null!;
    public SceneObject noOpenAreaRt = null!;
    public Button addIcoButton = null!;
    public Label priceText = null!, sumText = null!;

    Tween? motion;

    /// <summary>Shows a usable box, which is empty without a recipe.</summary>
    public void Show(ProductInformationPage? recipe)
    {
        Object.SetActive(true);
        noOpenAreaRt.SetActive(false);
        itemIco.Sprite = recipe?.Product.Icon;
        sumText.Text = recipe == null ? "" : $"×{recipe.productionVal}";
    }

    public void ShowLocked(int price, Action onBuy)
    {
        Show(recipe: null);
        noOpenAreaRt.SetActive(true);
        priceText.Text = Format.Number(price);
        addIcoButton.Object.SetGray(Player.m_diamondNum < price);
        addIcoButton.Clicked = onBuy;
    }

    /// <summary>Moves the icon through these canvas points into the box.</summary>
    public void ArriveFrom(float seconds, float delay, params Vector3[] path)
    {
        Settle();
        var icon = itemIco.Transform;
        var home = icon.Position;
        icon.Position = path[0];
        motion = icon.MoveAlong([.. path[1..], home], seconds).Delay(delay);
    }

    public void Pop()
    {
        const float Seconds = 0.2f;
        Settle();
        itemIco.Transform.LocalScale = Vector3.Zero;
        motion = itemIco.Transform.ScaleTo(1, Seconds).Ease(Eases.OutBack);
    }

    void Settle()
    {
        motion?.Stop();
        itemIco.Rect.AnchoredPosition = default;
        itemIco.Transform.LocalScale = Vector3.One;
    }
}

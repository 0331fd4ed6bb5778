using Quarnel.Engine;

namespace Quarnel;

/// <summary>A button that shows an optional icon beside its text, and turns gray while it cannot be used.</summary>
public sealed class ShopButton : Component
{
    public SceneObject face = null!;
    public Image icon = null!;
    public Label text = null!;

    public Action? Clicked
    {
        set => Get<Button>()!.Clicked = value;
    }

    /// <param name="sprite">The icon's name, or null for none.</param>
    public void Show(string? sprite, string caption, bool isUsable = true)
    {
        icon.Object.SetActive(sprite != null);
        if (sprite != null) icon.ShowSprite(sprite);
        text.Text = caption;
        Get<Button>()!.Interactable = isUsable;
        face.SetGray(!isUsable);
    }
}

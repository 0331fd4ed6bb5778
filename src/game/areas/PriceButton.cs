using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Styles a tall button that pays with cash (green) or diamonds (violet), or leads to where the missing means can be had (blue).
/// </summary>
static class PriceButton
{
    static readonly Color
        cashOutline = Color.Parse("0F4D26"), diamondOutline = Color.Parse("2E1B70"), goOutline = Color.Parse("0F3470");

    /// <param name="caption">The name of a UI text.</param>
    public static void SetUpgradeTex(Button button, string caption, bool leadsAway, bool costsDiamonds = false)
    {
        var (skin, outline) = leadsAway ? ("blueTallButton", goOutline)
            : costsDiamonds ? ("violetTallButton", diamondOutline)
            : ("greenTallButton", cashOutline);
        button.Get<Image>()!.Skin = FindSkin(skin);
        var label = button.Get<Label>()!;
        label.Text = Format.Text(caption);
        label.Outline = outline;
    }
}

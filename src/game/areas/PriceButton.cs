using Quarnel.Engine;

namespace Quarnel;

/// <summary>Styles a tall button that either pays (green) or leads to where the missing means can be had (blue).</summary>
static class PriceButton
{
    static readonly Color payOutline = Color.Parse("0F4D26"), goOutline = Color.Parse("0F3470");

    /// <param name="caption">The name of a UI text.</param>
    public static void SetUpgradeTex(Button button, string caption, bool leadsAway)
    {
        button.Get<Image>()!.Skin = FindSkin(leadsAway ? "blueTallButton" : "greenTallButton");
        var label = button.Get<Label>()!;
        label.Text = Format.Text(caption);
        label.Outline = leadsAway ? goOutline : payOutline;
    }
}

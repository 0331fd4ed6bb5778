using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// A plate that recommends the advertising offer (variant 0) or a general manager (any other). No button opens this window.
/// </summary>
public sealed class RecommendPlate : Window
{
    public Image headIco = null!;
    public Label titleText = null!, nameText = null!, presentationText = null!;

    public void CreateCloseOnClick(Action click) => Closing += click;

    public void SetDataInti(Picture? curSprite, int index)
    {
        var variant = index == 0 ? "plateAds" : "plateManager";
        headIco.Sprite = curSprite;
        titleText.Text = Format.Text(variant + "Title");
        nameText.Text = Format.Text(variant + "Name");
        presentationText.Text = Format.Text(variant + "Text");
    }
}

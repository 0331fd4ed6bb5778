using Quarnel.Engine;

namespace Quarnel;

/// <summary>The title of a section of the shop, with an optional ad button.</summary>
public sealed class TitleItem : Component
{
    public Label nameText = null!;
    public ShopButton adBtn = null!;

    public void SetItemView(string name) => nameText.Text = name;

    public void AdBtnRender(string text, Action adBtnAction)
    {
        SetAdBtnActive(true);
        adBtn.Show(Player.SkipsAds ? null : "film", text);
        adBtn.Clicked = adBtnAction;
    }

    public void SetAdBtnActive(bool isActive) => adBtn.Object.SetActive(isActive);
}

using Quarnel.Engine;

namespace Quarnel;

/// <summary>One of the three rewards in a row of the pass: an icon over its amount or name.</summary>
public sealed class PassAwardTile : Component
{
    public Button button = null!;
    public Image icon = null!;
    public Label caption = null!;
    public SceneObject placeholder = null!, highlight = null!, receivedMark = null!;

    public void Show(string sprite, string text, ClaimState state, Action onTap)
    {
        icon.ShowSprite(sprite);
        caption.Text = text;
        highlight.SetActive(state == ClaimState.Claimable);
        receivedMark.SetActive(state == ClaimState.Claimed);
        button.Clicked = onTap;
    }

    public void SetFilled(bool isFilled)
    {
        button.Object.SetActive(isFilled);
        placeholder.SetActive(!isFilled);
    }
}
